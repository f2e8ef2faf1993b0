using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.DevTools;

public class GalleryTests
{
    public static TheoryData<string> Names => [.. GalleryScene.All.Select(scene => scene.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void Every_scene_runs_and_draws_without_an_error(string name)
    {
        using var run = new Run(name);
        run.Step(120);
        Assert.Empty(run.Errors);
        Assert.NotEmpty(run.Frame.Passes.SelectMany(pass => pass.Draws));
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void No_scene_fails_under_clumsy_hands(string name)
    {
        using var run = new Run(name);
        for (var seed = 0; seed < 3; seed++)
            run.Fumble(new Random(seed), frames: 200);
        Assert.True(run.Errors.Count == 0, string.Join('\n', run.Errors));
    }

    [Fact]
    public void The_window_of_controls_can_be_used()
    {
        using var run = new Run("widgets");
        run.Step(3);
        run.Tap(900, 324);
        Assert.Equal("Set sail.", run.Text("Message"));
        run.Tap(570, 238);
        run.Tap(500, 330);
        Assert.Equal("Brave Heart leads the fleet.", run.Text("Message"));
        run.Tap(570, 150);
        run.World.Pointers.Selected!.Get<InputField>()!.Type("Nelson");
        run.World.Pointers.Selected!.Get<InputField>()!.Submit();
        Assert.Equal("Welcome aboard, Nelson.", run.Text("Message"));
        run.Drag(200, 450, 200, 160);
        run.Tap(200, 164);
        Assert.NotEqual("Welcome aboard, Nelson.", run.Text("Message"));
        run.Drag(104, 552, 400, 552);
        Assert.False(run.World.FindFirst<Berth>()!.Ship!.Object.IsActive);
        Assert.Empty(run.Errors);
    }

    [Fact]
    public void Taps_pick_ships_and_drags_move_the_view()
    {
        using var run = new Run("picking");
        run.Step(3);
        run.Tap(177, 293);
        Assert.Equal("Cruiser01", run.Text("Name"));
        run.Tap(683, 227);
        Assert.Equal("Lighthouse", run.Text("Name"));
        run.Tap(568, 560);
        Assert.Equal("Lighthouse", run.Text("Name"));
        var before = Camera.Main!.Object.Position;
        run.Drag(300, 500, 200, 500);
        Assert.InRange(Camera.Main.Object.Position.X - before.X, 50, 70);
        run.Tap(568, 480);
        Assert.Equal("Sea", run.Text("Name"));
        Assert.Empty(run.Errors);
    }

    /// <summary>A scene without a window, with a finger that counts from the upper left corner.</summary>
    private sealed class Run : IDisposable
    {
        private readonly ManualTime time = new();

        /// <summary>For scenes that need the game's tables and assets.</summary>
        private readonly WindowGame? game;

        public Run(string name)
        {
            Log.Written += Note;
            if (GalleryScene.Find(name) is GameGallery)
                game = new WindowGame(world => GalleryScene.Open(world, name));
            World = game?.World ?? new World(time);
            if (game != null)
                return;
            World.Drawing.Resize(new Vector2(1136, 640));
            GalleryScene.Open(World, name);
        }

        public World World { get; }

        public FrameData Frame { get; } = new();

        public List<string> Errors { get; } = [];

        public void Step(int frames = 1)
        {
            for (var i = 0; i < frames; i++)
            {
                time.Seconds += 1 / 60d;
                if (game == null)
                    World.Step();
                else
                    game.Core.Step();
                World.Drawing.Draw(Frame);
                if (game == null)
                    World.EndFrame();
            }
        }

        /// <summary>Lets three fingers, the wheel and the keys do whatever comes, in a window that changes its size.</summary>
        public void Fumble(Random random, int frames)
        {
            var input = World.Input;
            for (var i = 0; i < frames * 3; i++)
            {
                var place = new Vector2(random.Next(1200), random.Next(700));
                var touch = random.Next(3);
                switch (random.Next(8))
                {
                    case 0:
                        input.Press(touch, place);
                        break;
                    case 1:
                        input.Release(touch, place);
                        break;
                    case 2:
                        input.Scroll(place, new Vector2(0, random.Next(-2, 3)));
                        break;
                    case 3:
                        input.Press((Key)random.Next(1, 32), (KeyModifiers)random.Next(8));
                        break;
                    case 4:
                        input.Type("-1 <b>e\u0301\ud83d\ude00\n"[random.Next(6)..]);
                        break;
                    case 5 when random.Next(20) == 0:
                        World.Drawing.Resize(place + Vector2.One);
                        break;
                    default:
                        input.Move(touch, place);
                        break;
                }
                if (i % 3 == 0)
                    Step();
            }
        }

        public void Tap(float x, float y) => Drag(x, y, x, y);

        public void Drag(float x, float y, float toX, float toY)
        {
            Vector2 from = new(x, 640 - y),
                to = new(toX, 640 - toY);
            World.Pointers.Press(0, from);
            for (var i = 1; i <= 10; i++)
            {
                World.Pointers.Move(0, Vector2.Lerp(from, to, i / 10f));
                Step();
            }
            World.Pointers.Release(0, to);
            Step(60);
        }

        public string Text(string name) => World.Find(name)!.Get<Label>()!.Text;

        public void Dispose()
        {
            Log.Written -= Note;
            if (game == null)
                World.Dispose();
            else
                game.Dispose();
        }

        private void Note(LogLevel level, string text, string? context)
        {
            if (level >= LogLevel.Error && !NoServer.IsMeant(text))
                Errors.Add(text);
        }
    }
}
