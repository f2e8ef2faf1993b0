/*
 * Opens the game's fleet screen with nine sample ships. Begin sets ships and fleet type before it
 * loads the scene; for a choice such as "menu5" the routine OpenMenu then waits for the places and
 * opens one ship's menu.
 */
using System.Collections;
using System.Globalization;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class FormationGallery : GameGallery
{
    private const string Menu = "menu";

    public override string Summary =>
        "The fleet screen with nine ships; formation/3 as it opens before a campaign's stage, "
        + "formation/menu5 what can be done with the fifth ship.";

    public override void Build(World world)
    {
        var camera = new SceneObject("UICamera").Add<Camera>();
        (camera.Mask, camera.Clear) = (0, ClearKind.Nothing);
        base.Build(world);
    }

    protected override void Begin(World world)
    {
        WindowSamples.GivePlayer();
        WindowSamples.GiveShips(fleet: 9);
        // A failed parse leaves 0, so an empty choice and "menu5" both open type 0.
        _ = int.TryParse(Choice, CultureInfo.InvariantCulture, out var type);
        UIShipFleetManager.Instance.NowShipFleetType = type;
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_FLEET, false);
        if (Choice.StartsWith(Menu, StringComparison.Ordinal))
            App.Instance!.StartRoutine(OpenMenu(int.Parse(Choice[Menu.Length..])));
    }

    private static IEnumerator OpenMenu(int ship)
    {
        // Holds the search itself, not its result, so each call sees the places that exist by
        // then.
        var places = World.Current.FindAll<UISHipFleetMoveItem>;
        yield return Wait.Until(() => places().Count >= ship);
        yield return Wait.Seconds(1);
        // Ships count from 1: "menu5" takes the place at index 4.
        UIShipFleetButtonItem.Open(places()[ship - 1]);
    }
}
