namespace Saltmere.Engine.Sdl.Tests;

/// <summary>A test that draws. Where the machine has no OpenGL, it is skipped and says what is missing.</summary>
public sealed class WindowFactAttribute : FactAttribute
{
    private static readonly Lazy<string?> Missing = new(TryWindow);

    public override string? Skip
    {
        get => base.Skip ?? Missing.Value;
        set => base.Skip = value;
    }

    private static string? TryWindow()
    {
        try
        {
            using var world = new World(new ManualTime());
            using var window = new Window(world, "Test", 16, 16, hidden: true);
            return null;
        }
        catch (WindowException failure)
        {
            return failure.Message;
        }
    }
}
