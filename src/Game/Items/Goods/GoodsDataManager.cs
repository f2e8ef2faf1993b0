/*
 * Creates the display record for a reward kind, from a built-in table of factories or, for kinds
 * not in it, as a GoodsItemEx that a script class can shape. GetGoodType makes an empty record and
 * stamps it with its kind; InitGoodsData must then fill it, and Make does both in one call.
 * Scripts register their classes in a static table, which is read at the moment a record is made.
 */
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.HotFix;

namespace Saltmere.Game.Items;

/// <summary>Makes the record by which goods of any kind are shown, and shows what the player gets.</summary>
public sealed partial class GoodsDataManager : Singleton<GoodsDataManager>
{
    /// <summary>
    /// Registering a kind again replaces its class. Records made earlier keep what they were given.
    /// </summary>
    private static readonly Dictionary<int, LuaTable> s_dictAwardType2TemplateName = [];

    /// <summary>
    /// Holds factories, not instances, because records are mutable and each call needs its own. A
    /// new built-in kind must be added here, or it is made as a GoodsItemEx.
    /// </summary>
    private static readonly Dictionary<int, Func<GoodsItemBase>> allGoodsRelationList = new()
    {
        [RewardType.GOLD] = () => new GoldGoodsItem(),
        [RewardType.STEEL] = () => new SteelGoodItem(),
        [RewardType.OIL] = () => new OilGoodsItem(),
        [RewardType.ALUMINUM] = () => new AluminumGoodItem(),
        [RewardType.DIAMOND] = () => new DiamondGoodItem(),
        [RewardType.EXP] = () => new ExpGoodItem(),
        [RewardType.MEDAL] = () => new MedalGoodItem(),
        [RewardType.SHIP] = () => new ShipGoodItem(),
        [RewardType.PLANE] = () => new PlaneGoodItem(),
        [RewardType.GUNS] = () => new GunGoodItem(),
        [RewardType.EQUIP] = () => new EquipGoodItem(),
        [RewardType.CAPTAIN] = () => new CaptainGoodItem(),
        [RewardType.SAILOR] = () => new SaliorGoodItem(),
        [RewardType.PRIZE] = () => new PrizeGoodItem(),
        [RewardType.UNIONCOIN] = () => new UnionMoneyGoodItem(),
        [RewardType.UNIONCONTRIBUTION] = () => new UnioncontributionGoodItem(),
        [RewardType.SHIPSKIN] = () => new ShipSkinGoodItem(),
        [RewardType.MILITARY_TIME] = () => new MilitaryGoodItem(),
        [RewardType.GOVERNMENT_TIME] = () => new GovernMentTimeItem(),
        [RewardType.CHEST] = () => new ChestGoodItem(),
        [RewardType.ROLE_SHOP] = () => new RoleShopGoodItem(),
        [RewardType.SILVER] = () => new SilverGoodItem(),
        [RewardType.GOLDEN] = () => new GoldenGoodItem(),
        [RewardType.SHIPSPACE] = () => new ShipSpaceGoodsitem(),
        [RewardType.WAREHOUSESPACE] = () => new WarehouseSpaceGoodsItem(),
        [RewardType.ACTIVITY_SCORE] = () => new ActivityScorceGoodsitem(),
        [RewardType.REWAED_TYPE_TICKET] = () => new RewardTypeTickeItem(),
        [RewardType.BuattleBuff] = () => new BattlePassBuffGoodItem(),
        [RewardType.BuffBuild] = () => new BuffBuildGoodItem(),
        [RewardType.GiftPackage] = () => new GiftPackageGoodItem(),
    };

    private GoodsDataManager() { }

    /// <summary>Gives a reward kind that the game itself doesn't know a script's class.</summary>
    public static void RegisterGoodsItemClass(int iRewardType, LuaTable cls) =>
        s_dictAwardType2TemplateName[iRewardType] = cls;

    /// <summary>
    /// A kind without a registered class is no error: the item just gets no template.
    /// </summary>
    public static void OnCreateGoogdsItemBase(GoodsItemEx item)
    {
        if (s_dictAwardType2TemplateName.TryGetValue(item.iRewardType, out var script))
            item.InitTemplate(script);
    }

    /// <summary>A new record for goods of a reward kind; fill it with <see cref="GoodsItemBase.InitGoodsData"/>.</summary>
    public GoodsItemBase GetGoodType(int iRewardType)
    {
        // The built-in table wins, so a script class registered for a kind listed there, such as
        // GOLD, is not used by this method.
        if (allGoodsRelationList.TryGetValue(iRewardType, out var make))
        {
            var goods = make();
            // Needed before filling: the base class finds a script's handler by iRewardType.
            // GoodsType is a separate field, set only when the record is filled.
            goods.iRewardType = iRewardType;
            return goods;
        }
        // The kind is set in the initializer because the next call looks up the script class by
        // it.
        var item = new GoodsItemEx { iRewardType = iRewardType };
        OnCreateGoogdsItemBase(item);
        return item;
    }

    /// <summary>The same, filled.</summary>
    internal GoodsItemBase Make(int iRewardType, int id, int level, int count)
    {
        var goods = GetGoodType(iRewardType);
        // Runs after GetGoodType has set the kind, so handlers registered for it are found. The
        // count is passed on as it is, including 0.
        goods.InitGoodsData(id, level, count);
        return goods;
    }
}
