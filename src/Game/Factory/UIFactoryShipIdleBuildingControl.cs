using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

public sealed class UIFactoryShipIdleBuildingControl : FactoryIdleControl
{
    /// <summary>The tutorial chooses a kind for the player.</summary>
    public void OnTypeChanged(int tp) => OnTypeChangeClick(tp);

    protected override string ChoiceName => "ship_choice";

    protected override int BuildingLevel =>
        DataPool.Instance.buildDataMgr.GetBuildLv(BUILD_TYPE.DOCK);

    protected override (JsonData? Need, JsonData? Add) FindPrices(int type) =>
        ConfigShipService.Instance.GetShipPrductData(BuildingLevel, type) is { } row
            ? (row.ResNeed, row.ResAdd)
            : default;

    protected override IEnumerable<(int Kind, int Product, int Share)> FindDraw(
        int type,
        int steps
    ) =>
        ConfigManager
            .GetInstance()
            .ShipLotteryGroup()
            .GetListItem(
                ConfigShipService
                    .Instance.GetShipPrductData(BuildingLevel, type)
                    ?.Group.Elements()
                    .ElementAtOrDefault(steps)
                    ?.ToInt32()
                    ?? 0
            )
            ?.Values.Select(row => (BagType.Type.Ship, row.ShipId, row.Ratio))
        ?? [];

    protected override JsonData Describe(int type) =>
        new()
        {
            ["gold_extra_num"] = GoldNum,
            ["steel_extra_num"] = NeedResourceType == RewardType.STEEL ? OtherNum : 0,
            ["alum_extra_num"] = NeedResourceType == RewardType.ALUMINUM ? OtherNum : 0,
            ["product_type"] = type,
        };

    protected override void OnStarted()
    {
        base.OnStarted();
        Title!.Text = Localization.Instance.GetString(Language.FACTORY_LIST_SHIP_TIPS);
    }
}
