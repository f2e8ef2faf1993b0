/*
 * Shows the arena's fleet scene with sample data in place of a server's. Begin gives a player and
 * ships, puts the fleet into UICompetitionWindow.groupData and loads the scene last, so that the
 * data is there beforehand. For a menu choice, a routine waits for the fleet window and then calls
 * its OnRelease for the wanted place.
 */
using System.Collections;
using System.Globalization;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class ArenaFleetGallery : GameGallery
{
    private const string Menu = "menu";

    public override string Summary =>
        "The arena's fleet with nine ships; arenafleet/1 with one, arenafleet/menu4 what can be done with the fourth ship.";

    public override void Build(World world)
    {
        var camera = new SceneObject("UICamera").Add<Camera>();
        (camera.Mask, camera.Clear) = (0, ClearKind.Nothing);
        base.Build(world);
    }

    protected override void Begin(World world)
    {
        WindowSamples.GivePlayer();
        WindowSamples.GiveShips(fleet: 0);
        // "menu4" leaves "4" after the prefix, so the place is 4; a bare "menu" makes int.Parse
        // throw. This must come before Choice is emptied.
        if (Choice.StartsWith(Menu, StringComparison.Ordinal))
            App.Instance!.StartRoutine(OpenMenu(int.Parse(Choice[Menu.Length..])));
        // Text that is no number, menu choices included, gives nine ships.
        var ships = int.TryParse(Choice, CultureInfo.InvariantCulture, out var chosen) ? chosen : 9;
        Choice = "";
        UICompetitionWindow.groupData =
        [
            new ServerShipGroupData
            {
                // Places count from 1, and fewer sample ships than asked for give a shorter list.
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

    private static IEnumerator OpenMenu(int place)
    {
        yield return Wait.Until(() =>
            World.Current.FindFirst<UICompetitionShipFleetWindow>() != null
        );
        yield return Wait.Seconds(1);
        World.Current.FindFirst<UICompetitionShipFleetWindow>()!.OnRelease(place);
    }
}
