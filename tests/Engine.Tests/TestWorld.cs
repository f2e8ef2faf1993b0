namespace Saltmere.Engine.Tests;

/// <summary>A world whose time the test moves, and the errors that it logged.</summary>
public sealed class TestWorld : IDisposable
{
    private readonly ManualTime time = new();

    public TestWorld()
    {
        World = new World(time);
        Log.Written += Note;
    }

    public World World { get; }

    public List<string> Errors { get; } = [];

    public void Step(double seconds = 1 / 60d)
    {
        time.Seconds += seconds;
        World.Step();
        World.EndFrame();
    }

    public void Dispose()
    {
        Log.Written -= Note;
        World.Dispose();
    }

    private void Note(LogLevel level, string text, string? stack)
    {
        if (level >= LogLevel.Error)
            Errors.Add(text);
    }
}
