/*
 * Stages two ships against each other to show one kind of gunfire at a time. Begin picks the view,
 * both ship types, the first ship's outfit and the foe's place by Choice, builds the sea and then
 * adds the ships to the range. The choice "shells" uses only the view and puts a barrage there
 * instead of ships.
 */
using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Engine;
using Saltmere.Game.Ships;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class GunneryGallery : FightStage
{
    public override string Summary =>
        "Guns at work: gunnery/broadside, /torpedoes and /flak show one kind each, /shells their ways.";

    protected override void Begin(World world, FightRange range)
    {
        // "broadside", "shells" and an empty choice all take the last arm. The cast in the first
        // arm gives the tuple its delegate type, without which the lambdas would have none to
        // convert to.
        var (eye, lookAt, kind, foe, arm, place) = Choice switch
        {
            "torpedoes" => (
                new Vector3(-60, 560, -330),
                new Vector3(300, 0, 60),
                ShipType.Chaser,
                ShipType.BattleShip,
                (Func<FightOutfit, FightOutfit>)OnlyTubes,
                new Vector3(700, 0, 120)
            ),
            "flak" => (
                new Vector3(-260, 50, -460),
                new Vector3(40, 240, 160),
                ShipType.BattleShip,
                ShipType.AircraftCarrier,
                outfit => outfit,
                new Vector3(300, 0, 1500)
            ),
            _ => (
                new Vector3(-230, 75, 90),
                new Vector3(60, 22, 10),
                ShipType.BattleShip,
                ShipType.BattleShip,
                outfit => outfit,
                new Vector3(700, 0, 240)
            ),
        };
        var camera = SeaStage.Build(eye, lookAt, 50);
        camera.Lighting = new Lighting { FogStart = 900, FogEnd = 6000 };
        if (Choice == "shells")
        {
            new SceneObject("Bench").Add<ShellBarrage>();
            return;
        }
        var ship = range.Add(FightRange.Type(kind), false, default, 0, arm, Lasting);
        // The ship stands at the origin, so the eye serves both as the camera's first position and
        // as its distance from her.
        var rider = camera.Object.Add<Rider>();
        (rider.Ship, rider.Aside, rider.LookAt) = (ship.SceneObject, eye, lookAt);
        range.Add(FightRange.Type(foe), true, place, 0, change: Lasting);
    }

    /// <summary>
    /// Whatever is not copied here keeps the value of a new outfit, so only the tubes come along.
    /// </summary>
    private static FightOutfit OnlyTubes(FightOutfit outfit) =>
        new() { Torpedoes = outfit.Torpedoes };
}
