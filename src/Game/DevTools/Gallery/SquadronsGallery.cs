/*
 * Begin picks one of three scenes by Choice: a test formation, a test file of planes, or two
 * carriers that face each other. In the carrier scene the own ship gets the chosen kinds of plane
 * and is handed to a Follower on the camera. From then on the camera trails the last squadron in
 * that ship's command list.
 */
using System.Numerics;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class SquadronsGallery : FightStage
{
    public override string Summary =>
        "Planes at work: squadrons/fighters, /torpedoes, /bombers and /scouts show one kind each, /flock a formation, "
        + "/file planes behind each other.";

    protected override void Begin(World world, FightRange range)
    {
        var camera = SeaStage.Build(new Vector3(-260, 150, -330), new Vector3(60, 90, 160), 50);
        camera.Lighting = new Lighting { FogStart = 900, FogEnd = 7000 };
        if (Choice == "flock")
        {
            // They circle around the middle.
            camera.Object.Position = new Vector3(0, 230, -560);
            camera.Object.LookAt(new Vector3(0, 100, 0));
            new SceneObject("Bench").Add<PlaneTestManager>().Begin(range.Context);
            return;
        }
        // The plane may fail to load; then no position is set and the bench gets null as its
        // template.
        if (Choice == "file")
        {
            camera.Object.Position = new Vector3(-95, 105, -215);
            camera.Object.LookAt(new Vector3(0, 60, -115));
            var plane = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.FIGHTTARGET, "Plane");
            plane?.Position = new Vector3(0, 60, -60);
            new SceneObject("Bench").Add<PlaneTestCreate>().Template = plane;
            return;
        }
        // Without a known choice the carrier has all four kinds.
        int[] kinds = Choice switch
        {
            "fighters" => [PlaneType.Fighter],
            "torpedoes" => [PlaneType.Torpedo],
            "bombers" => [PlaneType.Bombing],
            "scouts" => [PlaneType.Scout],
            _ => [PlaneType.Fighter, PlaneType.Torpedo, PlaneType.Bombing, PlaneType.Scout],
        };
        var type = FightRange.Type(ShipType.AircraftCarrier);
        camera.Object.Add<Follower>().Carrier = range.Add(
            type,
            false,
            default,
            0,
            _ => new() { Planes = [.. kinds.Select(FightRange.Plane)] },
            Lasting
        );
        // Fighters need something to hunt.
        range.Add(
            type,
            true,
            new Vector3(500, 0, 1900),
            180,
            _ =>
                new()
                {
                    Planes =
                    [
                        FightRange.Plane(PlaneType.Bombing),
                        FightRange.Plane(PlaneType.Scout),
                    ],
                },
            Lasting
        );
    }

    /// <summary>Follows the squadron that left last.</summary>
    private sealed class Follower : Component
    {
        private static readonly Vector3 Away = new(-190, 60, -210);

        public ShipBase? Carrier { get; set; }

        protected override void OnLateFrame()
        {
            // Without a carrier, without commands, or when the last command is no squadron, the
            // camera stays where it is.
            if (Carrier?.PlaneCommand?.CommandList.LastOrDefault() is not SquadronBase squadron)
                return;
            // Moves a part of the way to a point beside the squadron: with a delta of 0.02 it is 6
            // percent. The cap at 1 keeps a long frame, over a third of a second, from carrying
            // the camera past that point.
            Object.Position = Vector3.Lerp(
                Object.Position,
                squadron.Position + Away,
                Math.Min(1, 3 * Clock.Delta)
            );
            Object.LookAt(squadron.Position);
        }
    }
}
