/*
 * Fills one window with the picture, name, fight power and values of a single thing, and gives its
 * button a meaning that depends on how the window was opened. The opener sets the kind, the id and
 * the level first, since OnStarted reads them once and doesn't look again. A thing from the bag is
 * first turned into a reward kind and a config row id, so both ways of opening meet in Fill. From
 * there GetValues picks the table, and the base class draws the result.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Tells all about something that can be had: ships, arms, paints and people.</summary>
public sealed class UIArms2DInfoCommonWindow : ArmsInfoWindow
{
    public static class OpenBuildType
    {
        /// <summary>
        /// Being 0, this is what a window has until its opener sets something: OnStarted then fills
        /// nothing, and a tap only passes ArmsId to OnClickEvent.
        /// </summary>
        public const int Unknown = 0;

        /// <summary>The id is one of the player's bag.</summary>
        public const int Warehouse = 1;

        /// <summary>In these the id is that of a row.</summary>
        public const int UnionShop = 2;

        public const int Reward = 3;
    }

    // Rows of the table AbilityInFor.
    private const int Armor = 6;
    /// <summary>
    /// The same row as in ArmsValues, but Armor is row 6 here and row 5 there, so the two sets of
    /// constants can't be shared.
    /// </summary>
    private const int Speed = 34;
    private const int Load = 36;

    public Label? title;

    /// <summary>What a ship is told of in words.</summary>
    public Label? shipDes;

    /// <summary>Of captains and sailors.</summary>
    [Derived]
    public int Level { get; set; } = 1;

    [Derived]
    public int iOpenBuildType { get; set; }

    /// <summary>See <see cref="RewardType"/>; of things in the bag <see cref="BagType.Type"/>.</summary>
    [Derived]
    public int iNowRewardType { get; set; }

    public static void Open(int reward, int id, int level)
    {
        var window = UIManager
            .Instance.PushWindow(
                AssetFamilyName.UIWAREHOUSE,
                nameof(UIArms2DInfoCommonWindow),
                false
            )
            ?.Get<UIArms2DInfoCommonWindow>();
        // When no window came back, these assignments are skipped and nothing is shown.
        window?.iOpenBuildType = OpenBuildType.UnionShop;
        window?.iNowRewardType = reward;
        window?.ArmsId = id;
        window?.Level = level;
    }

    public override void OnClick()
    {
        // The kind here is still a BagType.Type, which is what the selling window takes. Windows
        // opened on a row do nothing on a tap.
        if (iOpenBuildType == OpenBuildType.Warehouse)
            OfferSale(iNowRewardType);
        else if (iOpenBuildType == OpenBuildType.Unknown)
            OnConfirmClick(ArmsId);
    }

    protected override void OnStarted()
    {
        // Must run before Fill, because the base blanks the plane count and hides the plane type
        // that ShowGroup may turn on.
        base.OnStarted();
        shipDes!.Text = "";
        var isOwn = iOpenBuildType == OpenBuildType.Warehouse;
        // OnClickEvent has to be set before this point, or the button stays hidden for anything
        // not from the bag.
        btnClick!.Object.SetActive(isOwn || OnClickEvent != null);
        if (isOwn)
            Fill(RewardOf(iNowRewardType), GetOwnType());
        else if (iOpenBuildType != OpenBuildType.Unknown)
            Fill(iNowRewardType, ArmsId);
    }

    private void Fill(int reward, int type)
    {
        var text = reward switch
        {
            RewardType.SHIP => Language.EQUIP_POP_TITLE_SHIP,
            RewardType.PLANE or RewardType.GUNS or RewardType.EQUIP =>
                Language.EQUIP_POP_TITLE_EQUIP,
            RewardType.CAPTAIN => Language.EQUIP_POP_TITLE_CAPTAIN,
            RewardType.SAILOR => Language.EQUIP_POP_TITLE_SAILOR,
            RewardType.SHIPSKIN => Language.SHIP_SKIN_POP_TITLE,
            _ => 0,
        };
        // Kinds without a title, among them the 0 from RewardOf, leave the window unfilled.
        if (text == 0)
            return;
        title!.Text = Localization.Instance.GetString(text);
        // Besides returning the values, this call writes the ship's text or the plane group. A
        // null power leaves the power label empty.
        var (power, values) = GetValues(reward, type);
        var goods = GoodsDataManager.Instance.Make(reward, type, Level, 1);
        Show(
            goods.GoodsName,
            goods.GoodsaBigIconSprite ?? goods.GoodsIconSprite,
            goods.GoodsQuality,
            power
        );
        cellObj!.Show(values, infoPanel!);
    }

    /// <summary>
    /// A missing row fails its case's guard and falls to the default, so the title and the goods
    /// still show, without power or values.
    /// </summary>
    private (int? Power, IEnumerable<ArmsValue> Values) GetValues(int reward, int type)
    {
        switch (reward)
        {
            case RewardType.SHIP when ConfigShipService.Instance.GetShipInfo(type) is { } row:
                shipDes!.Text = row.ShipDes;
                return (row.FightCapacity, []);
            case RewardType.PLANE when ConfigPlaneService.Instance.GetPlaneInfo(type) is { } row:
                ShowGroup(row.PlaneType, row.FormationNum);
                return (row.FightCapacity, ArmsValues.Of(row));
            case RewardType.GUNS when ConfigGunService.Instance.GetGunInfo(type) is { } row:
                return (row.FightCapacity, ArmsValues.Of(row));
            case RewardType.EQUIP when ConfigEquipService.Instance.GetEquipInfo(type) is { } row:
                return (row.FightCapacity, ArmsValues.Of(row));
            case RewardType.SHIPSKIN
                when ConfigShipSkinService.Instance.GetShipSkin(type) is { } row:
                return (row.FightCapacity, []);
            case RewardType.CAPTAIN
                when ConfigCaptainService.Instance.GetCaptainLevelInfo(type, Level) is { } row:
                return (row.FightCapacity, Told(row.Armor, row.Speed, row.Load));
            case RewardType.SAILOR
                when ConfigSailorService.Instance.GetSailorLevelInfo(type, Level) is { } row:
                return (null, Told(row.Armor, row.Speed, row.Load));
            default:
                return (null, []);
        }

        // Drops zeros as ArmsValues does: armor 5, speed 0 and load 12 give two entries, armor and
        // then load.
        static IEnumerable<ArmsValue> Told(float armor, float speed, float load) =>
            new ArmsValue[] { new(Armor, armor), new(Speed, speed), new(Load, load) }.Where(value =>
                value.Value != 0
            );
    }

    /// <summary>
    /// Turns the id of an owned thing into the id of its config row; a sailor or bag item that
    /// isn't found gives 0. Level isn't looked up, so it stays as set, or 1.
    /// </summary>
    private int GetOwnType()
    {
        var data = DataPool.Instance;
        return iNowRewardType switch
        {
            BagType.Type.Ship => data.shipDataMgr.GetShipType(ArmsId),
            BagType.Type.Captain => data.captainDataMgr.GetCaptainType(ArmsId),
            BagType.Type.Salior => data.sailorDataMgr.GetSailorItemData(ArmsId)?.SailorType ?? 0,
            _ => data.bagDataMgr.GetAllById(ArmsId)?.ConfigID ?? 0,
        };
    }

    /// <summary>
    /// Guns and torpedoes share one reward kind, so a torpedo from the bag is looked up in the gun
    /// table and gets the equipment title.
    /// </summary>
    private static int RewardOf(int kind) =>
        kind switch
        {
            BagType.Type.Ship => RewardType.SHIP,
            BagType.Type.Plane => RewardType.PLANE,
            BagType.Type.Gun or BagType.Type.Torpedo => RewardType.GUNS,
            BagType.Type.Equip => RewardType.EQUIP,
            BagType.Type.Captain => RewardType.CAPTAIN,
            BagType.Type.Salior => RewardType.SAILOR,
            BagType.Type.ShipSkin => RewardType.SHIPSKIN,
            _ => 0,
        };
}
