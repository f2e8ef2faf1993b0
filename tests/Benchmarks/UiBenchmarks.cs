using BenchmarkDotNet.Attributes;
using Saltmere.Engine;

namespace Saltmere.Benchmarks;

/// <summary>What changes of the UI cost in a frame: layout, vertices and draws, without the renderer.</summary>
[MemoryDiagnoser]
public class UiBenchmarks
{
    private const int Rows = 200;

    private readonly ManualTime time = new();
    private readonly FrameData frame = new();
    private readonly List<Label> texts = [];
    private readonly List<Label> names = [];
    private World world = null!;
    private int round;

    [GlobalSetup(Target = nameof(Set300Texts))]
    public void MakeTexts()
    {
        var canvas = Begin();
        for (var i = 0; i < 300; i++)
        {
            var label = new SceneObject("Text", canvas.Object).Add<Label>();
            label.Rect.Size = new System.Numerics.Vector2(160, 24);
            texts.Add(label);
        }
        Set300Texts();
    }

    /// <summary>As a fight does with its counters: every text is a new one.</summary>
    [Benchmark]
    public void Set300Texts()
    {
        round++;
        for (var i = 0; i < texts.Count; i++)
            texts[i].Text = $"Power {(round * 7919 + i * 104729) % 100000}";
        Run();
    }

    /// <summary>A list of 200 rows with ten objects each: rows as high as their texts, bars and buttons in them.</summary>
    [GlobalSetup(Targets = [nameof(Change100Of2000), nameof(ChangeNothing)])]
    public void MakeTree()
    {
        var canvas = Begin();
        var list = new SceneObject("List", canvas.Object).Add<Column>();
        list.Expand = Axes.Width;
        list.Object.Rect!.Size = new System.Numerics.Vector2(600, 100);
        list.Object.Add<SizeFitter>().Axes = Axes.Height;
        for (var i = 0; i < Rows; i++)
        {
            var row = new SceneObject("Row", list.Object);
            row.Add<Image>();
            row.Add<Row>().Gap = 4;
            row.Add<SizeFitter>().Axes = Axes.Height;
            for (var part = 0; part < 3; part++)
            {
                var cell = new SceneObject("Cell", row).Add<Image>();
                cell.Rect.Size = new System.Numerics.Vector2(150, 40);
                var label = new SceneObject("Text", cell.Object).Add<Label>();
                label.Rect.Fill(4, 4, 4, 4);
                label.Text = $"Ship {i}";
                new SceneObject("Icon", cell.Object).Add<Image>();
                if (part == 0)
                    names.Add(label);
            }
        }
        Run();
    }

    /// <summary>50 texts and the sizes of 50 cells, whose rows and all rows below follow.</summary>
    [Benchmark]
    public void Change100Of2000()
    {
        round++;
        for (var i = 0; i < 50; i++)
        {
            names[i * 4].Text = round % 2 == 0 ? "Albatross" : "Cormorant";
            names[i * 4 + 1].Object.Parent!.Rect!.Height = 40 + round % 2 * 8;
        }
        Run();
    }

    [Benchmark]
    public void ChangeNothing() => Run();

    private Canvas Begin()
    {
        world = new World(time);
        return new SceneObject("Canvas").Add<Canvas>();
    }

    private void Run()
    {
        time.Seconds += 1 / 60d;
        world.Step();
        world.Drawing.Draw(frame);
    }
}
