/*
 * Builds a sea with islands and lets ships find their way through it, as two fleets in a fight or
 * as one ship without it. Begin sets up the camera, the islands and the cut sea before any ship,
 * then branches on Choice: "alone" hands over to SailAlone, anything else adds the fleets, starts
 * the fight and attaches Orders, which turns taps into goals.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Resources;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class PathsGallery : GameGallery
{
    /// <summary>
    /// Camera, islands, fleets and goals are placed as offsets from here, so the whole layout moves
    /// with it.
    /// </summary>
    private static readonly Vector3 Middle = new(3600, 0, 3600);

    public override string Summary =>
        "Two fleets meet among islands by the rules of a fight; a tap sends the nearer one, paths/3 rides along with its third ship, "
        + "paths/alone has a ship sail without a fight.";

    protected override void Begin(World world)
    {
        var eye = Choice == "near" ? new Vector3(-260, 420, -900) : new Vector3(300, 1500, -2300);
        var camera = SeaStage.Build(Middle + eye, Middle, 45);
        // SeaStage.Build fits haze to the distance between eye and target. For "near" that would
        // end it at about 1640, while the northern fleet starts some 2650 from the camera, so haze
        // and far plane are widened here.
        camera.Far = 12000;
        camera.Lighting = new Lighting { FogStart = 2500, FogEnd = 11000 };
        var battle = new FleetFight(
            7,
            context => FightPools.Fill(context, new SceneObject("Pools"))
        );
        battle.AddIsland(0, Middle + new Vector3(-300, 0, 350), 0);
        battle.AddIsland(1, Middle + new Vector3(900, 0, -200), 90);
        battle.AddIsland(2, Middle + new Vector3(-1300, 0, -500), 0);
        battle.CutSea();
        if (Choice == "alone")
        {
            SailAlone();
            return;
        }
        var (south, north) = (new Vector3(0, 0, -1500), new Vector3(0, 0, 1700));
        int[] fleet = [4011, 4011, 4011, 3011, 2011, 3011, 2011, 1011, 3011];
        // The flag false marks the side that Orders commands and that the camera can ride with.
        // Each fleet gets the other's starting place as its second point.
        battle.AddFleet(false, Middle + south, Middle + north, fleet);
        battle.AddFleet(true, Middle + north, Middle + south, fleet);
        FightTestManager.Play(battle.Fight).Object.Add<Orders>();
        // A number is clamped to the fleet's nine ships and made an index: "3" gives index 2, "0"
        // the first ship, "20" the ninth. A choice that is no number leaves the camera where it
        // stands.
        if (int.TryParse(Choice, out var number))
            camera.Object.Add<Rider>().Ship = battle
                .Fight.DataSources.GetShips(false)[Math.Clamp(number, 1, fleet.Length) - 1]
                .SceneObject;
    }

    /// <summary>One ship between the islands; a tap is her goal.</summary>
    private static void SailAlone()
    {
        var ship = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.SHIPS, "Destroyer01")!;
        ship.Position = Middle + new Vector3(-700, 0, -500);
        var (way, helm) = (ship.Add<ShipAIPath>(), ship.Add<AvoidanceAgent>());
        way.Target = new SceneObject("Goal") { Position = Middle + new Vector3(500, 0, 700) };
        var test = new SceneObject("Test").Add<FightTest>();
        test.Ships.Add(new ShipTest(way, helm, 90));
        test.Object.Add<TapGesture>()
            .Recognised.Add(tap =>
            {
                // Moves the goal object that the ship already has instead of giving her a new one;
                // a tap that hits nothing keeps the old goal.
                if (tap.HasHit)
                    way.Target.Position = tap.Hit.Point;
            });
    }

    /// <summary>Sends the player's ships where he taps.</summary>
    private sealed class Orders : Component
    {
        protected override void OnStarted() =>
            Object
                .Add<TapGesture>()
                .Recognised.Add(tap =>
                {
                    // All ships of the side get the same point; those without a SelectControl are
                    // passed over.
                    if (tap.HasHit)
                        foreach (var ship in Fight.Current!.DataSources.GetShips(false))
                            ship.SelectControl?.SetMoveObject(tap.Hit.Point);
                });
    }
}
