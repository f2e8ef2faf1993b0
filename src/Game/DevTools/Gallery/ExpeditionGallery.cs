/*
 * Gives the player sample ships and expedition bases and opens the game's expedition scene in the
 * state that Choice names. Build adds a camera and leaves the rest to GameGallery, which calls
 * Begin once the tables are loaded. Begin fills the data, picks a base and only then loads the
 * scene, which is to find both in place. The routine Show then waits for the window that belongs
 * to the choice and works on it.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class ExpeditionGallery : GameGallery
{
    /// <summary>
    /// Divided by 4 this leaves 1, so Fill puts the fleet of this base to sea; the base before it,
    /// 4, stays idle.
    /// </summary>
    private const int Base = 5;

    /// <summary>So far a fleet has come after an hour.</summary>
    private static readonly Vector3 anHour = new(144_000, 0, 115_000);

    public override string Summary =>
        "An expedition's fleet without ships; expedition/3 with three, expedition/5 with those that suit the base, "
        + "expedition/away under way and expedition/hour an hour later; expedition/places has the places that scripts use.";

    public override void Build(World world)
    {
        var camera = new SceneObject("UICamera").Add<Camera>();
        (camera.Mask, camera.Clear) = (0, ClearKind.Nothing);
        base.Build(world);
    }

    /// <summary>Gives the player ships and bases, each doing something else.</summary>
    public static void Fill()
    {
        MapGallery.Fill(10);
        WindowSamples.GiveShips(fleet: 0);
        // All times are relative to this one moment. The id's remainder by 4 decides: base 1
        // finishes in its row's time less 60, base 2 cools for another 600, base 3 finished 5 ago,
        // and base 4 has zeros for both.
        var now = TimeSync.Instance.GetServerTime();
        var bases = new JsonData();
        foreach (var row in ConfigManager.GetInstance().Expedition().GetConfig().Values)
            bases[$"{100 + row.Id}"] = new JsonData
            {
                ["base_id"] = 100 + row.Id,
                ["base_type"] = row.Id,
                ["finish_time"] =
                    row.Id % 4 == 1 ? now + row.Time - 60
                    : row.Id % 4 == 3 ? now - 5
                    : 0,
                ["cooling_time"] = row.Id % 4 == 2 ? now + 600 : 0,
                ["condition"] = JsonData.NewArray(row.Condition.Elements().Take(3)),
                ["expedition_fleet"] = JsonData.NewArray(1, 2, 3, 4, 5),
            };
        DataPool.Instance.expeditionDataMgr.Init(bases);
        // Begin chooses again after Fill, so this base stands only where Fill is called by itself.
        UIExpeditionManager.GetInstance().SetNowOperationExpeditionBaseId(Base);
    }

    protected override void Begin(World world)
    {
        Fill();
        var isAway = Choice is "away" or "hour";
        // Of the bases, every fourth has its fleet at sea, and every fourth is idle.
        UIExpeditionManager
            .GetInstance()
            .SetNowOperationExpeditionBaseId(isAway ? Base : Base - 1);
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_EXPEDITION, false);
        // The choice is handed over as an argument because the property is emptied right after,
        // while the routine still waits for its window.
        App.Instance!.StartRoutine(Show(Choice));
        Choice = "";
    }

    private static IEnumerator Show(string choice)
    {
        if (choice == "hour")
        {
            yield return Wait.Until(() =>
                World.Current.FindFirst<UIOnAnExpeditionWindow>() != null
            );
            // Window origin and camera move by the same offset, so the view stays the same
            // relative to the origin.
            World.Current.FindFirst<UIOnAnExpeditionWindow>()!.origlePoint += anHour;
            Camera.Main!.Object.Position += anHour;
            yield break;
        }
        yield return Wait.Until(() => World.Current.FindFirst<UIExpeditionMainWindow>() != null);
        yield return Wait.Seconds(1);
        var window = World.Current.FindFirst<UIExpeditionMainWindow>()!;
        if (choice == "places")
            ShowPlaces(window.origlePoint);
        // Words such as "places" and an empty choice end here; only a number goes on to fill the
        // fleet.
        if (!int.TryParse(choice, CultureInfo.InvariantCulture, out var ships))
            yield break;
        // From iCanGoExpeditionNum upwards the window chooses the fleet itself; a smaller number
        // adds the ships 1 up to that number, so "3" adds 1, 2 and 3.
        if (ships >= ExpeditionConditionMgr.iCanGoExpeditionNum)
            window.OnOneKeyConfigExpeditionShip();
        else
            for (var ship = 1; ship <= ships; ship++)
                window.AddShip(ship);
        window.UpdateBottom();
    }

    private static void ShowPlaces(Vector3 first)
    {
        for (var ship = 1; ship <= 3; ship++)
        {
            var place = Template.Load("fleet/Place")!.Create().Add<UIExpeditionMainMoveItem>();
            // The first place lies at the origin's x and the others 300 further each: the third is
            // at 600, all of them 60 back in z. The model is put on the same spot before the item
            // receives it.
            place.Object.Position = first + new Vector3(300 * ship - 300, 0, -60);
            var model = ShipPlace.LoadShipTransform(ship)!;
            model.Position = place.Object.Position;
            place.SetShipInifo(ship, 0, 0, model, BeyondClass: false);
        }
    }
}
