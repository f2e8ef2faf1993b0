/*
 * Measures frames of a long scrolling list that makes cells only for what it shows: after a jump,
 * during a drag and after a full reload. Setup builds the canvas, the scroll area and the list,
 * and runs a first frame. The list calls back into FillRow, which reuses a spare row or makes one;
 * each benchmark changes the list and then runs one frame.
 */
using BenchmarkDotNet.Attributes;
using Saltmere.Engine;

namespace Saltmere.Benchmarks;

/// <summary>Frames of a list with 10,000 rows of ten elements each, without the renderer.</summary>
[MemoryDiagnoser]
public class ListBenchmarks
{
    private const int Rows = 10_000;
    private const float Height = 46;

    private readonly ManualTime time = new();
    private readonly FrameData frame = new();
    private World world = null!;
    private LoopList<Image> list = null!;
    private int round;

    [GlobalSetup]
    public void Make()
    {
        world = new World(time);
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        world.Drawing.Resize(new System.Numerics.Vector2(1136, 640));
        var area = new SceneObject("List", canvas.Object).Add<ScrollArea>();
        area.Object.Rect!.Size = new System.Numerics.Vector2(500, 480);
        area.Content = new SceneObject("Content", area.Object).Add<Rect>();
        area.Content.Pin(new System.Numerics.Vector2(0.5f, 1));
        list = new LoopList<Image>(area.Object, Growth.Down)
        {
            SizeOf = _ => Height,
            CellFor = FillRow,
            KindOf = _ => "Row",
        };
        // Has to follow the assignment above, because FillRow reads the list field.
        list.Reload(Rows);
        Run();
    }

    /// <summary>Anywhere, so that every row in view is filled anew.</summary>
    [Benchmark]
    public void Jump()
    {
        round++;
        // The remainder is taken before the height is applied: round 1 goes to row 7919, round 2
        // to row 5838. As 7919 shares no factor with 10,000, the first 10,000 rounds visit
        // different rows.
        list.ScrollTo(round * 7919 % Rows * Height);
        Run();
    }

    /// <summary>As fast as a finger flings: most frames bring a row.</summary>
    [Benchmark]
    public void Drag()
    {
        round++;
        // 30 units a frame against rows of 46 bring a new row in about two frames of three. After
        // 460,000 units, some 15,333 rounds, it starts again at the top.
        list.ScrollTo(round * 30 % (Rows * Height));
        Run();
    }

    [Benchmark]
    public void Reload()
    {
        list.Reload(Rows);
        Run();
    }

    private Image FillRow(int index)
    {
        // "Row" must match what KindOf returns, or no spare row would be found and each call would
        // build a new one.
        var row = list.Take("Row") ?? MakeRow();
        foreach (var child in row.Object.Children)
            if (child.Get<Label>() is { } label)
                label.Text = $"Ship {index}";
        return row;
    }

    private Image MakeRow()
    {
        var row = new SceneObject("Row", list.Content.Object).Add<Image>();
        for (var i = 0; i < 9; i++)
        {
            var part = new SceneObject("Part", row.Object);
            // Parts 0, 3 and 6 are labels, the other six images; with the row's own image that
            // makes ten elements.
            var rect = i % 3 == 0 ? part.Add<Label>().Rect : part.Add<Image>().Rect;
            rect.Size = new System.Numerics.Vector2(50, 30);
            rect.AnchoredPosition = new System.Numerics.Vector2(i * 52 - 220, 0);
        }
        return row;
    }

    private void Run()
    {
        time.Seconds += 1 / 60d;
        world.Step();
        world.Drawing.Draw(frame);
    }
}
