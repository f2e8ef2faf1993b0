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

    protected override int BuildingLevel =>
        DataPool.Instance.buildDataMgr.GetBuildLv(BUILD_TYPE.DOCK);

    protected override (JsonData? Need, JsonData? Add) FindPrices(int type) =>
        ConfigShipService.Instance.GetShipPrductData(BuildingLevel, type) is { } row
            ? (row.ResNeed, row.ResAdd)
            : default;

    protected override (int Kind, JsonData? Products) FindProducts(int type) =>
        (
            BagType.Type.Ship,
            ConfigShipService.Instance.GetShipPrductData(BuildingLevel, type)?.Item
        );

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
