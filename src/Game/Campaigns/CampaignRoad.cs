using Saltmere.Core.Data.Services;
using Saltmere.Game.Fleet;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>The way from the world map into a stage and back to the stage's island.</summary>
public static class CampaignRoad
{
    /// <summary>
    /// Has an island's window open again on the return to the map, unless a new sea area is to be shown there, or the way
    /// home.
    /// </summary>
    /// <param name="island">Its name on the map.</param>
    public static ChangeSceneData From(object? island)
    {
        var note = WayBack.Here(
            AssetFamilyName.UIRESISLAND,
            "UICarbonInfoWindow",
            nameof(UICarbonWindow),
            island
        );
        note.SetIsAutoPopWindowCondition(() =>
            CarbonManager.Instance.NewOpenedFogID == 0
            && !GuideDataManager.Instance.IsAwaitedAfterFirstVictory
        );
        return note;
    }

    /// <summary>Has the player choose the fleet that is to fight for a stage.</summary>
    public static void ToFleet(int stage, ChangeSceneData from)
    {
        SceneState.Instance.LookAt(RES_TARGET_TYPE.PVE, stage);
        var fleets = UIShipFleetManager.Instance;
        fleets.OilCost = ConfigCarbonService.Instance.GetCarbonItemByID(stage)?.ConsumeOil ?? 0;
        fleets.NowShipFleetType = ShipFleetType.CarbonAttack;
        fleets.CurrentCarboneAttackId = stage;
        FleetPlan.ChooseFleetAtHome();
        WayBack.Go(AssetFamilyName.SCENE_FLEET, from);
    }
}
