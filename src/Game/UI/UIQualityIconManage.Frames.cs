/*
 * Builds sprite names from a fixed stem and a quality or rank, then asks the atlases for them
 * through the class's Quality and Load helpers. Numbered, Recruit and OneOf turn a number outside
 * their range into null before anything is loaded. Methods such as GetCaptainInfoQuality instead
 * write the number into the name unchecked, so their callers must keep it in range. Several
 * methods draw on the same set of names, some with different limits, and none of them keeps state.
 */
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <content>The frames and backgrounds that windows put behind things, people and ranks, by quality.</content>
public sealed partial class UIQualityIconManage
{
    public Sprite? GetShipFleetQuality(int quality) => Numbered("FormationListQuality0", quality);

    public Sprite? GetShipFleetListQaulity(int quality) => GetShipFleetQuality(quality);

    public Sprite? GetListQaulity00(int quality) => GetShipFleetQuality(quality);

    public Sprite? GetEquipBoxQuality(int quality) => GetShipFleetQuality(quality);

    /// <summary>
    /// The names count from 1 while qualities count from 0, hence the shift: quality 0 gives
    /// ShopGiftQuality01, 4 gives ShopGiftQuality05, and 5 becomes 6 and yields null.
    /// </summary>
    public Sprite? GetShopGiftListQuality(int quality) =>
        Numbered("ShopGiftQuality0", quality + 1, 1);

    public Sprite? GetUnionStoreQuality(int quality) => Numbered("UnionStoreQuality0", quality);

    /// <summary>
    /// Quality 0 and 5 yield null here, though GetUnionStoreQuality accepts both.
    /// </summary>
    public Sprite? GetUnionStoreListQuality(int quality) =>
        Numbered("UnionStoreListQuality0", quality, 1, 4);

    public Sprite? GetFormationCaptainQuality(int quality) =>
        Numbered("FormationCaptainQuality0", quality);

    /// <summary>
    /// The stem already holds the tens digit, so quality 0 to 4 gives MilitaryPortQuality10 to
    /// MilitaryPortQuality14.
    /// </summary>
    public Sprite? GetMilitaryPortQuality10to14(int quality) =>
        Numbered("MilitaryPortQuality1", quality, last: 4);

    public Sprite? GetRecruityQuality(int quality) => Recruit("RecruitQuality1", quality);

    public Sprite? GetRecruityBackQuality(int quality) => Recruit("RecruitBackQuality0", quality);

    public Sprite? GetRecruityCaptainQuality(int quality) =>
        Recruit("RecruitCaptainQuality0", quality);

    public Sprite? GetRecruitySailorQuality(int quality) =>
        Recruit("RecruitSailorQuality0", quality);

    public Sprite? GetWarehouseEquipQualityIcon(int quality) =>
        Quality($"EquipWarehouseListQuality0{quality}");

    public Sprite? GetMilitaryPortListShipQualityIcon(int quality) =>
        Quality($"FormationListQuality0{quality}");

    public Sprite? GetCaptainInfoQuality(int quality) => Quality($"CaptainInfoQuality0{quality}");

    public Sprite? GetShipDispositionQuality(int quality) =>
        Quality($"ShipDispositionQuality0{quality}");

    public Sprite? GetRankCdSprite(int rankLevel) =>
        Load(AssetFamilyName.UICOMPETITION, $"cd_{rankLevel}");

    /// <summary>All ranks from the fourth on share one.</summary>
    public Sprite? GetRankNumberBg(int rank) =>
        Load(AssetFamilyName.UICOMPETITION, $"number_{Math.Min(rank, 4)}");

    public Sprite? GetAssembleListStaffQualityIcon(int quality) =>
        Numbered("ShipListQuality10", quality);

    /// <summary>
    /// Uses the names of GetShipFleetQuality but ends at 4, so quality 5 is null here and
    /// FormationListQuality05 there.
    /// </summary>
    public Sprite? GetAssembleListEquipQualityIcon(int quality) =>
        Numbered("FormationListQuality0", quality, last: 4);

    public Sprite? GetCaptainQualityIcon(int quality) =>
        Numbered("FormationCaptainQuality0", quality, last: 4);

    public Sprite? GetFactoryQuality(int quality) => Numbered("FactoryQuality", quality, 1);

    public Sprite? GetShopGiftQualityIcon(int quality) => GetShopGiftListQuality(quality);

    public Sprite? GetEquipBoxIcon(int quality) =>
        OneOf(quality, "EquipEmpty", "EquipGreen", "EquipBlue", "EquipPurple", "EquipOrange");

    public Sprite? GetListQualityIcon(int quality) =>
        OneOf(quality, "RankGreen", "RankGreen", "RankBlue", "RankPurple", "RankOrange");

    /// <summary>
    /// Qualities below 3 have no title sprite, so callers must cope with null for ordinary
    /// captains.
    /// </summary>
    public Sprite? GetCaptainTitleQuality(int quality) =>
        quality switch
        {
            3 => Load(AssetFamilyName.UICOMMAND, "QualityColorPurple"),
            4 => Load(AssetFamilyName.UICOMMAND, "QualityColorOrange"),
            5 => Load(AssetFamilyName.UICOMMAND, "QualityColorRed"),
            _ => null,
        };

    /// <summary>
    /// Both limits are inclusive, and the number is appended without padding, so a leading zero
    /// must be part of the stem.
    /// </summary>
    private static Sprite? Numbered(string name, int number, int first = 0, int last = 5) =>
        number >= first && number <= last ? Quality($"{name}{number}") : null;

    private static Sprite? Recruit(string name, int quality) =>
        quality is >= 0 and <= 5 ? Load(AssetFamilyName.ATLAS_RECRUIT, $"{name}{quality}") : null;

    /// <summary>
    /// The quality is an index into the names. Cast to uint, a negative one becomes huge, so the
    /// single comparison rejects both ends.
    /// </summary>
    private static Sprite? OneOf(int quality, params ReadOnlySpan<string> names) =>
        (uint)quality < (uint)names.Length ? Quality(names[quality]) : null;
}
