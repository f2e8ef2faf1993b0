/*
 * Supplies what is particular to arms in an idle slot: the prices, the possible draws and the body
 * of the order. Prices and draws follow the arsenal's level, which is read anew on each call. The
 * body from Describe reaches UIFactoryArmsControl through UIFactoryArmsCell, and the slot's number
 * is added only there.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

public sealed class UIFactoryArmsCellIdleControl : FactoryIdleControl
{
    public JsonData? GetNeedResJsonObject(int lv, int kind) =>
        kind switch
        {
            BagType.Type.Equip => ConfigEquipService.Instance.GetEquipProductResNeed(lv),
            BagType.Type.Gun => ConfigGunService.Instance.GetGunProductResNeed(lv),
            BagType.Type.Plane => ConfigPlaneService.Instance.GetPlaneProductResNeed(lv),
            _ => null,
        };

    public JsonData? GetResAddJsonObject(int lv, int kind) =>
        kind switch
        {
            BagType.Type.Equip => ConfigEquipService.Instance.GetEquipProductResAdd(lv),
            BagType.Type.Gun => ConfigGunService.Instance.GetGunProductResAdd(lv),
            BagType.Type.Plane => ConfigPlaneService.Instance.GetPlaneProductResAdd(lv),
            _ => null,
        };

    protected override string ChoiceName => "arms_choice";

    protected override int BuildingLevel =>
        DataPool.Instance.buildDataMgr.GetBuildLv(BUILD_TYPE.ARSENAL);

    /// <summary>
    /// Both halves come from the same level and kind; for a kind other than equipment, gun or plane
    /// both are null.
    /// </summary>
    protected override (JsonData? Need, JsonData? Add) FindPrices(int type) =>
        (GetNeedResJsonObject(BuildingLevel, type), GetResAddJsonObject(BuildingLevel, type));

    /// <summary>
    /// Works in two lookups: the arsenal's level finds a row whose Group list is indexed by steps,
    /// and the resulting id finds the lottery group whose rows become the draw. An unknown kind or
    /// a missing group gives an empty sequence, not null.
    /// </summary>
    protected override IEnumerable<(int Kind, int Product, int Share)> FindDraw(int type, int steps)
    {
        var (tables, level) = (ConfigManager.GetInstance(), BuildingLevel);
        return type switch
            {
                BagType.Type.Equip => tables
                    .EquipLotteryGroup()
                    .GetListItem(Group(tables.EquipProductPoint().GetItem(level)?.Group))
                    ?.Values.Select(row => (type, row.EquipType, row.Ratio)),
                BagType.Type.Gun => tables
                    .GunLotteryGroup()
                    .GetListItem(Group(tables.GunProductPoint().GetItem(level)?.Group))
                    ?.Values.Select(row => (type, row.GunType, row.Ratio)),
                BagType.Type.Plane => tables
                    .PlaneLotteryGroup()
                    .GetListItem(Group(tables.PlaneProductPoint().GetItem(level)?.Group))
                    ?.Values.Select(row => (type, row.PlaneType, row.Ratio)),
                _ => null,
            } ?? [];

        // Steps count from zero: with groups 11, 12 and 13, steps 1 gives 12, while steps 3 is
        // past the end and gives 0.
        int Group(JsonData? groups) => groups.Elements().ElementAtOrDefault(steps)?.ToInt32() ?? 0;
    }

    protected override JsonData Describe(int type)
    {
        var body = new JsonData { ["gold_num"] = GoldNum, ["product_type"] = type };
        // Just one second resource goes along with the gold, and whatever is neither aluminium nor
        // oil is sent as steel.
        var other = NeedResourceType switch
        {
            RewardType.ALUMINUM => "alum_num",
            RewardType.OIL => "oil_num",
            _ => "steel_num",
        };
        body[other] = OtherNum;
        return body;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Title!.Text = Localization.Instance.GetString(Language.FACTORY_LIST_EQUIP_TIPS);
    }
}
