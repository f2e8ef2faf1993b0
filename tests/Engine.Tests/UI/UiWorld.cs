using System.Numerics;

namespace Saltmere.Engine.Tests;

/// <summary>A world with a canvas of one unit a pixel, and a finger to use it with.</summary>
public sealed class UiWorld : IDisposable
{
    public UiWorld()
    {
        Canvas = new SceneObject("Canvas").Add<Canvas>();
        World.Drawing.Resize(new Vector2(1136, 640));
    }

    public TestWorld Test { get; } = new();

    public World World => Test.World;

    public Canvas Canvas { get; }

    public List<string> Errors => Test.Errors;

    /// <summary>A component on an object of its own, placed from the upper left corner of its parent.</summary>
    public T Add<T>(float x, float y, float width, float height, SceneObject? parent = null)
        where T : Component, new()
    {
        var made = new SceneObject(typeof(T).Name, parent ?? Canvas.Object);
        var rect = made.Add<Rect>();
        rect.Pin(new Vector2(0, 1));
        rect.AnchoredPosition = new Vector2(x, -y);
        rect.Size = new Vector2(width, height);
        return made.GetOrAdd<T>();
    }

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            Test.Step();
    }

    public void Tap(float x, float y)
    {
        World.Pointers.Press(0, Pixel(x, y));
        Step();
        World.Pointers.Release(0, Pixel(x, y));
        Step();
    }

    /// <summary>Presses, moves in ten steps, a frame each, and lets go.</summary>
    public void Drag(float x, float y, float toX, float toY, bool release = true)
    {
        World.Pointers.Press(0, Pixel(x, y));
        for (var i = 1; i <= 10; i++)
        {
            World.Pointers.Move(0, Vector2.Lerp(Pixel(x, y), Pixel(toX, toY), i / 10f));
            Step();
        }
        if (release)
            World.Pointers.Release(0, Pixel(toX, toY));
    }

    public FrameData Draw()
    {
        var frame = new FrameData();
        World.Drawing.Draw(frame);
        return frame;
    }

    public void Dispose() => Test.Dispose();

    /// <summary>Tests count from the upper left corner, like people who look at a picture.</summary>
    public static Vector2 Pixel(float x, float y) => new(x, 640 - y);
}
