/*
 * Shows things that move along paths: ships on closed courses with wakes behind them, and shells
 * in arcs, with a rectangle of lines around the scene. Build starts it all, and from then on it
 * keeps itself going: the end of each lap starts the next, and Volleys fires from a routine. Ships
 * and shells both move by Tween.Along, and what comes after the movement hangs on its Ends.
 */
using System.Collections;
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class TrailsGallery : GalleryScene
{
    public override string Summary =>
        "Wakes behind ships under way, shells that trace their arcs, lines.";

    public override void Build(World world)
    {
        SeaStage.Build(new Vector3(-60, 150, -420), new Vector3(10, 8, 0), 44);
        AddCourse("Destroyer01", new Vector2(250, 150), 62, 0);
        // Same course and speed as the ship before, but begun half a lap further on, so the two
        // stay opposite each other.
        AddCourse("Destroyer01", new Vector2(250, 150), 62, 0.5f);
        AddCourse("Cruiser01", new Vector2(110, 60), 40, 0.25f);
        new SceneObject("Shells").Add<Volleys>();
        var lines = new SceneObject("Lines") { Position = new Vector3(0, 2, 0) }.Add<Lines>();
        lines.Color = new Color(0.85f, 0.64f, 0.25f);
        lines.Width = 1.5f;
        var corners = new Vector3[]
        {
            new(-330, 0, -210),
            new(330, 0, -210),
            new(330, 0, 230),
            new(-330, 0, 230),
        };
        // The remainder joins the last corner to the first and closes the rectangle.
        for (var i = 0; i < corners.Length; i++)
            lines.Add(corners[i], corners[(i + 1) % corners.Length]);
    }

    private static void AddCourse(string model, Vector2 size, float speed, float start)
    {
        // Thirteen points make twelve steps, so the last falls on the first and the laps join.
        // start is a share of the lap: 0.25 begins a quarter of the way round, at X 0 and Z
        // size.Y.
        var points = new Vector3[13];
        for (var i = 0; i < points.Length; i++)
        {
            var (sine, cosine) = MathF.SinCos((start + i / 12f) * MathF.Tau);
            points[i] = new Vector3(cosine * size.X, 0, sine * size.Y);
        }
        var ship = SeaStage.AddShip(model, "Gun127", points[0], 0);
        var hull = ship.GetAllInChildren<MeshRenderer>()[0].Mesh!.Bounds;
        var wake = Template.Load("fighteffects/ShipTrail")?.Create(ship);
        // Sets the wake 6 units inside the low Z end of the hull: a hull that begins at -60 gives
        // -54. Without the template the ship sails on with no wake.
        if (wake != null)
            wake.LocalPosition = new Vector3(0, 0, hull.Min.Z + 6);
        // A model without a "Splash" part carries the effect on the ship itself.
        var splash = Template.Load("fighteffects/ShipSplash")?.Create(ship.Find("Splash") ?? ship);
        splash?.Get<Animator>()?.SetBool("Start", true);
        Sail();

        void Sail() => Tween.Along(ship, points, speed).Ends(Sail);
    }

    /// <summary>Sends shells over the scene, a few at a time.</summary>
    private sealed class Volleys : Component
    {
        /// <summary>
        /// The fixed seed repeats the same sequence of shots on each run.
        /// </summary>
        private readonly Random random = new(5);

        protected override void OnStarted() => StartRoutine(Fire());

        private IEnumerator Fire()
        {
            var shell = Template.Load("fighttarget/FX_kaipao_zidan_big");
            var splash = Template.Load("uifx/Fx_paojishuihua_small");
            // Neither template changes inside the loop, so a missing one ends the routine before
            // the first shot; otherwise it fires on without an end of its own.
            while (shell != null && splash != null)
            {
                var from = new Vector3(-320, 4, random.Next(-160, 160));
                var to = new Vector3(random.Next(40, 300), 0, random.Next(-160, 180));
                for (var i = 0; i < 3; i++)
                {
                    // The three shells start 10 apart but aim 16 apart, so the salvo spreads on
                    // its way. Chance moves the aim along X only, by -14 to 13.
                    var aim = to + new Vector3(random.Next(-14, 14), 0, i * 16);
                    Launch(shell.Create(), splash, from + new Vector3(0, 0, i * 10), aim);
                }
                yield return Wait.Seconds(0.7f);
            }
        }

        private static void Launch(SceneObject shell, Template splash, Vector3 from, Vector3 to)
        {
            shell.Position = from;
            // The middle point lies halfway and is raised by 0.24 of the distance: a shot over 500
            // units is lifted by 120.
            var top = (from + to) / 2 + new Vector3(0, Vector3.Distance(from, to) * 0.24f, 0);
            Tween
                .Along(shell, [from, top, to], 260)
                .Ends(() =>
                {
                    shell.Destroy();
                    var column = splash.Create();
                    column.Position = to;
                    column.Destroy(3);
                });
        }
    }
}
