using Saltmere.Core.Data.Services;
using Saltmere.Game.Fleet;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>The way from the world map into a stage and back to the stage's island.</summary>
public static class CampaignRoad
{
    private const int FromCampaign = 2;

    /// <summary>
    /// Has the island's window open again on the return to the map, unless a new sea area is to be shown there, or the way
    /// home.
    /// </summary>
    public static void LeaveMap(object? island)
    {
        // Notes of earlier ways would open a window each.
        while (UICommonManager.Instance.PopChangeSceneData(true) != null) { }
        var note = new ChangeSceneData();
        note.SetIsAutoPopWindowCondition(() =>
            CarbonManager.Instance.NewOpenedFogID == 0
            && !GuideDataManager.Instance.IsAwaitedAfterFirstVictory
        );
        note.InitChangeSceneData(
            AssetFamilyName.SCENE_RESISLAND,
            AssetFamilyName.UIRESISLAND,
            GameScenes.ResourceIslands,
            "UICarbonInfoWindow",
            nameof(UICarbonWindow)
        );
        UICommonManager.Instance.PushChangeSceneData(note);
        UICommonManager.Instance.SetLastSceneParameter(island);
    }

    /// <summary>Has the player choose the fleet that is to fight for a stage.</summary>
    public static void ToFleet(int stage)
    {
        var fleets = UIShipFleetManager.Instance;
        fleets.OilCost = ConfigCarbonService.Instance.GetCarbonItemByID(stage)?.ConsumeOil ?? 0;
        fleets.NowShipFleetType = ShipFleetType.CarbonAttack;
        fleets.CurrentCarboneAttackId = stage;
        fleets.PreviousWindowsType = FromCampaign;
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_FLEET, false);
    }
}
