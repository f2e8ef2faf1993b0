using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Battle;

public sealed class HurtValueTests : RangeTests
{
    [Fact]
    public void Each_hit_miss_and_repair_rises_over_the_ship_for_a_second()
    {
        var (ship, numbers) = Begin();

        Attack(MissType.Hit, 1234);
        Attack(MissType.Miss);
        Attack(MissType.Miss);
        Attack(MissType.NotBreakDown);
        foreach (var repair in (int[])[1200, 50, 50])
            ship.ShowRepair(repair, 0);
        ship.ShowDeBuffName("Fire");
        var shown = numbers.GetAllInChildren<HurtValue>();
        // The latest lies behind the others.
        shown.Reverse();
        var missed = Localization.Instance.GetString(Language.GUN_MISS);
        Assert.Equal(
            [
                "-1234",
                missed,
                missed,
                Localization.Instance.GetString(Language.NOT_BREAK_DOWN),
                "+1200",
                "+34",
                "+0",
                "Fire",
            ],
            shown.Select(each => each.Text!.Text)
        );

        var before = shown.ConvertAll(each => each.Object.Position);
        Game.Run(0.5);
        var risen = shown.Select((each, at) => each.Object.Position - before[at]).ToList();
        Assert.All(risen[..7], way => Assert.InRange(way.Y, 20, 40));
        Assert.Equal(0, risen[7].Y, 1);
        Game.Run(0.7);
        Assert.DoesNotContain(shown, each => each.Object.IsActiveInTree);

        void Attack(int result, int damage = 0) =>
            ship.ShowMissType(result, damage, 0, null, WeaponType.SecondaryGun, Range.Context);
    }

    /// <summary>Her picture glides between the places of two steps: words that don't go with it would tremble.</summary>
    [Fact]
    public void Words_stay_over_the_picture_of_a_ship_under_way()
    {
        var (ship, numbers) = Begin();
        ship.BuffManager.CaptainID = 1001;
        ship.ShowDeBuffName("Fire");
        ship.ShowCaptainDialogue(11);
        var harm = numbers.GetInChildren<HurtValue>()!.Object;
        var call = ship.Dialogue!.Bg!.Rect;
        var frames = 0;
        var hull = ship.SceneObject!;
        hull.Add<Voyage>().Shown = () =>
        {
            frames++;
            call.Canvas!.Arrange();
            Near(Overhead.Place(hull.Position + new Vector3(0, 120, 0)), harm.Position);
            Near(
                Overhead.PlaceInside(hull.Position + new Vector3(0, 160, 0), call),
                call.Object.Position
            );
        };
        Game.Run(0.5);
        Assert.Equal(30, frames);
        Assert.Empty(Game.Core.Errors);

        static void Near(Vector3 expected, Vector3 actual) =>
            Assert.InRange(Vector3.Distance(expected, actual), 0, 0.1f);
    }

    /// <summary>A ship in view, and where her numbers show.</summary>
    private (ShipBase Ship, SceneObject Numbers) Begin()
    {
        var canvas = new SceneObject("Overhead").Add<Canvas>().Object;
        var numbers = new SceneObject("Numbers", canvas);
        numbers.Add<Rect>();
        Restart(watched: true, canvas: numbers);
        var eye = Camera.Main!;
        (eye.Object.Position, eye.Object.Euler) = (new(0, 1300, -2000), new(30, 0, 0));
        var ship = Hulk(ShipType.Cruiser, false, Vector3.Zero);
        Range.Play(0.1f);
        return (ship, numbers);
    }

    /// <summary>Sails on in each step, and looks at each frame as it will be drawn.</summary>
    private sealed class Voyage : Component
    {
        public Action Shown { get; set; } = null!;

        protected override void OnPhysicsStep()
        {
            Object.Translate(new Vector3(0, 0, 9));
            Object.Euler += new Vector3(0, 2, 0);
        }

        protected override void OnSettle() => Shown();
    }
}
