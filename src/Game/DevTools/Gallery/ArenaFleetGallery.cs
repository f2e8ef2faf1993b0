using System.Collections;
using System.Globalization;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class ArenaFleetGallery : GameGallery
{
    public override string Summary =>
        "The arena's fleet with nine ships; arenafleet/1 with one, arenafleet/menu what can be done with a ship.";

    public override void Build(World world)
    {
        var camera = new SceneObject("UICamera").Add<Camera>();
        (camera.Mask, camera.Clear) = (0, ClearKind.Nothing);
        base.Build(world);
    }

    protected override void Begin(World world)
    {
        WindowSamples.GiveShips(fleet: 0);
        if (Choice == "menu")
            App.Instance!.StartRoutine(OpenMenu());
        var ships = int.TryParse(Choice, CultureInfo.InvariantCulture, out var chosen) ? chosen : 9;
        Choice = "";
        UICompetitionWindow.groupData =
        [
            new ServerShipGroupData
            {
                ship_list =
                [
                    .. DataPool
                        .Instance.shipDataMgr.ListShipItem.Take(ships)
                        .Select((ship, at) => new ServerShipFleetData(at + 1, ship.ShipId)),
                ],
            },
        ];
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_ARENAFLEET, false);
    }

    private static IEnumerator OpenMenu()
    {
        yield return Wait.Until(() =>
            World.Current.FindFirst<UICompetitionShipFleetWindow>() != null
        );
        yield return Wait.Seconds(1);
        World.Current.FindFirst<UICompetitionShipFleetWindow>()!.OnRelease(4);
    }
}
