/*
 * Picks sprite names for goods, weapons, ships, crew and player heads, and loads each from the
 * atlas of its family. The type methods combine a kind with a look word from Look, and GetAllType
 * chooses among them by bag type, with the silvery look. Captain and ship icons first go through a
 * configuration row and are null without one. The only state is iQualityFunctionManager:
 * SetReadFunctionQuality sets it, and the next call for a goods frame uses it up, so the two calls
 * must follow each other directly.
 */
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.UI;

/// <summary>Turns qualities, kinds and ids into the sprites that mark them; null where there is none.</summary>
public sealed partial class UIQualityIconManage : Singleton<UIQualityIconManage>
{
    /// <summary>Frames for gifts of the shop, asked for by <see cref="SetReadFunctionQuality"/>.</summary>
    private const int ShopGift = 1;

    private UIQualityIconManage() { }

    /// <summary>The look of a kind's mark.</summary>
    public static class GoodTypeSpriteColorKind
    {
        /// <summary>
        /// Look doesn't test for this value: any number other than Silvery gives the same "Type"
        /// names.
        /// </summary>
        public const int White = 0;
        public const int Silvery = 1;
    }

    /// <summary>Which frames the next record of goods gets, and only that one.</summary>
    public int iQualityFunctionManager { get; set; }

    /// <summary>
    /// The choice waits until a goods frame is asked for, whoever asks. With 1 set,
    /// GetGoodQualitySprite(2) gives ShopGiftQuality03, and the same call again gives
    /// FormationListQuality02.
    /// </summary>
    public void SetReadFunctionQuality(int iQualityFunction) =>
        iQualityFunctionManager = iQualityFunction;

    /// <summary>The frame of goods that have a quality.</summary>
    public Sprite? GetGoodQualitySprite(int quality) =>
        TakeFunction() == ShopGift ? GetShopGiftListQuality(quality) : GetShipFleetQuality(quality);

    /// <summary>The frame of goods that have none, such as money.</summary>
    public Sprite? GetGoodQuanlityNormalSprite(int quality) =>
        Quality(TakeFunction() == ShopGift ? "ShopGiftQuality00" : "CurrencyQualityBG");

    /// <summary>
    /// Level 0 and below mean no mark, so null comes back without a load.
    /// </summary>
    public Sprite? GetGoodLevel(int level) => level > 0 ? Type($"Level_Icon_{level}") : null;

    /// <summary>
    /// The type appears in the name twice, as its number and as a word, so both must agree with the
    /// atlas. A position that isn't listed gets the torpedo word but keeps its own number.
    /// </summary>
    public Sprite? GetGunTypeIcon(int type, int iGoodTypeSpriteColorKind)
    {
        var kind = type switch
        {
            BagType.GunPosition.MainGun => "GunBig",
            BagType.GunPosition.SecondGun => "GunAir",
            BagType.GunPosition.CommonGun => "GunSmall",
            _ => "Torpedo",
        };
        return Type($"Fort{Look(iGoodTypeSpriteColorKind)}{type}{kind}");
    }

    public Sprite? GetEquipType(int type, int iGoodTypeSpriteColorKind) =>
        Type($"equip{Look(iGoodTypeSpriteColorKind)}{type}");

    /// <summary>
    /// Type 3 with the silvery look gives PlaneIconBomber. An unknown type asks for the bare look
    /// word, "Icon" or "Type", rather than returning null at once.
    /// </summary>
    public Sprite? GetPlaneType(int type, int iGoodTypeSpriteColorKind)
    {
        var look = Look(iGoodTypeSpriteColorKind);
        return Type(
            type switch
            {
                1 => $"Plane{look}Fighter",
                2 => $"Plane{look}Torpedo",
                3 => $"Plane{look}Bomber",
                4 => $"Plane{look}Scout",
                _ => look,
            }
        );
    }

    /// <summary>
    /// ShipType.All is tested first because its sprite has one name for both looks. A type for
    /// which SpriteOf has no word falls back to the bare look word.
    /// </summary>
    public Sprite? GetShipType(int type, int iGoodTypeSpriteColorKind)
    {
        var look = Look(iGoodTypeSpriteColorKind);
        return Type(
            type == ShipType.All ? "TypeAll"
            : ShipType.SpriteOf(type) is { } kind ? $"Formation{look}{kind}"
            : look
        );
    }

    /// <summary>
    /// Group 1 has no case of its own: it shares "Fighter" with every unlisted number.
    /// </summary>
    public Sprite? GetSailorType(int iSailorGroupType, int iGoodTypeSpriteColorKind)
    {
        var kind = iSailorGroupType switch
        {
            2 => "Service",
            3 => "Turbine",
            4 => "Warehouse",
            _ => "Fighter",
        };
        return Type($"Sailor{Look(iGoodTypeSpriteColorKind)}{kind}");
    }

    /// <param name="bag_type">A <see cref="BagType.Type"/>.</param>
    public Sprite? GetAllType(int bag_type, int goodType) =>
        bag_type switch
        {
            BagType.Type.Equip => GetEquipType(goodType, GoodTypeSpriteColorKind.Silvery),
            BagType.Type.Gun or BagType.Type.Torpedo => GetGunTypeIcon(
                goodType,
                GoodTypeSpriteColorKind.Silvery
            ),
            BagType.Type.Plane => GetPlaneType(goodType, GoodTypeSpriteColorKind.Silvery),
            BagType.Type.Ship => GetShipType(goodType, GoodTypeSpriteColorKind.Silvery),
            _ => null,
        };

    public Sprite? GetCaptainIcon(string iconName) => Load(AssetFamilyName.ATLAS_CAPTAIN, iconName);

    /// <param name="captainId">The Id of the captain's row.</param>
    public Sprite? GetCaptainSmallIcon(int captainId) =>
        ConfigCaptainService.Instance.GetCaptainInfo(captainId) is { } row
            ? GetCaptainIcon(row.HeadIcon3)
            : null;

    /// <param name="captainId">One of the player's own captains.</param>
    public Sprite? GetCaptainSmallIconById(int captainId) =>
        GetCaptainSmallIcon(DataPool.Instance.captainDataMgr.GetCaptainType(captainId));

    public Sprite? GetShipIcon(int type) =>
        ConfigShipService.Instance.GetShipInfo(type) is { } row
            ? Load(AssetFamilyName.ATLAS_SHIP, row.Icon)
            : null;

    public Sprite? GetPlayerHead(int id) =>
        Load(AssetFamilyName.ATLAS_PLAYERHEAD, $"PlayerHead{id}");

    /// <summary>
    /// Reads and clears in one step, so a choice can't leak into later goods. Both goods frame
    /// methods call it, even when the choice isn't ShopGift, so asking for a frame twice gives the
    /// second call the default.
    /// </summary>
    private int TakeFunction()
    {
        var function = iQualityFunctionManager;
        iQualityFunctionManager = 0;
        return function;
    }

    private static string Look(int colorKind) =>
        colorKind == GoodTypeSpriteColorKind.Silvery ? "Icon" : "Type";

    private static Sprite? Type(string name) => Load(AssetFamilyName.ATLAS_TYPE, name);

    private static Sprite? Quality(string name) => Load(AssetFamilyName.ATLAS_QUALITY, name);

    private static Sprite? Load(string family, string name) =>
        AssetLoader.Instance.LoadSprite(family, name);
}
