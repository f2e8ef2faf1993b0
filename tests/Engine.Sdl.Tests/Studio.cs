using System.Numerics;

namespace Saltmere.Engine.Sdl.Tests;

/// <summary>A small window that nobody sees, with a camera at z = -10 that sees 20 units around the origin.</summary>
public sealed class Studio : IDisposable
{
    public const int Size = 64;

    private static readonly Mesh Sheet = new(
        "Sheet",
        [
            new(new Vector3(-1, -1, 0), -Vector3.UnitZ, new Vector2(0, 1), uint.MaxValue),
            new(new Vector3(-1, 1, 0), -Vector3.UnitZ, new Vector2(0, 0), uint.MaxValue),
            new(new Vector3(1, 1, 0), -Vector3.UnitZ, new Vector2(1, 0), uint.MaxValue),
            new(new Vector3(1, -1, 0), -Vector3.UnitZ, new Vector2(1, 1), uint.MaxValue),
        ],
        [0, 1, 2, 0, 2, 3]
    );

    private readonly ManualTime time = new();
    private byte[] pixels = [];

    public Studio()
    {
        World = new World(time);
        Log.Written += Note;
        // With smooth edges, as on a graphics card.
        Window = new Window(World, "Test", Size, Size, samples: 4, hidden: true);
        Clock.TargetFrameRate = 0;
        World.Drawing.Lighting.HasFog = false;
        Camera = AddCamera();
        Camera.Object.Tag = "MainCamera";
    }

    public World World { get; }

    public Window Window { get; }

    public Camera Camera { get; }

    public List<string> Errors { get; } = [];

    public Camera AddCamera()
    {
        var made = new SceneObject("Camera") { Position = new Vector3(0, 0, -10) }.Add<Camera>();
        made.IsOrthographic = true;
        made.OrthographicSize = 10;
        made.Clear = ClearKind.Color;
        made.Background = Color.Black;
        return made;
    }

    /// <summary>A sheet before the camera, by its middle and half its size.</summary>
    public MeshRenderer AddSheet(
        Color color,
        Vector3 at = default,
        float half = 10,
        string shader = "unlit"
    )
    {
        var made = new SceneObject("Sheet")
        {
            Position = at,
            LocalScale = new Vector3(half, half, 1),
        }.Add<MeshRenderer>();
        made.Mesh = Sheet;
        made.SharedMaterials = [new Material("Paint", shader) { Color = color }];
        return made;
    }

    public void Draw()
    {
        time.Seconds += 1 / 60d;
        Window.RunFrame();
        pixels = Window.Shoot().Pixels;
    }

    /// <summary>What the window shows at a place in the camera's units: a letter for each plain colour.</summary>
    public char At(float x, float y)
    {
        var column = (int)((x + 10) / 20 * Size);
        var row = (int)((10 - y) / 20 * Size);
        var at = (row * Size + column) * 4;
        var isOn = (pixels[at] > 127, pixels[at + 1] > 127, pixels[at + 2] > 127);
        return isOn switch
        {
            (false, false, false) => '-',
            (true, false, false) => 'R',
            (false, true, false) => 'G',
            (false, false, true) => 'B',
            (true, true, false) => 'Y',
            (true, false, true) => 'M',
            (false, true, true) => 'C',
            _ => 'W',
        };
    }

    /// <summary>Four places: upper left, upper right, lower left, lower right.</summary>
    public string Corners() => $"{At(-5, 5)}{At(5, 5)}{At(-5, -5)}{At(5, -5)}";

    public void Dispose()
    {
        Log.Written -= Note;
        Window.Dispose();
        World.Dispose();
    }

    private void Note(LogLevel level, string text, string? stack)
    {
        if (level >= LogLevel.Error)
            Errors.Add(text);
    }
}
