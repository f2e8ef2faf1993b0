using System.Diagnostics;
using Saltmere.Engine;

namespace Saltmere;

/// <summary>Waits for a scene of the game, and knows what the player went through until it stood.</summary>
internal sealed class Arrival(World world, string scene)
{
    private const double Patience = 60;

    /// <summary>Seconds in which fog clears and what loads behind the scene comes in.</summary>
    private const double Settling = 3;

    private const string Step = "[LoginStep]";

    private double arrivedAt;
    private double slowest;
    private string slowestIn = "";
    private string lastStep = "none";
    private int frames;

    public bool HasArrived => arrivedAt > 0;

    /// <summary>Whether the scene has stood long enough for a picture, or isn't to be hoped for any more.</summary>
    public bool IsOver =>
        HasArrived ? SinceStart() > arrivedAt + Settling : SinceStart() > Patience;

    public void Listen() =>
        Log.Written += (_, text, _) =>
        {
            if (text.Contains(Step))
                lastStep = text[(text.IndexOf(Step, StringComparison.Ordinal) + Step.Length)..];
        };

    public void Note(double frameSeconds)
    {
        var active = world.Scenes.Active.Name;
        if (!HasArrived && active == scene)
            arrivedAt = SinceStart();
        // The first frame makes the window's own things.
        if (frames++ == 0 || frameSeconds <= slowest)
            return;
        slowest = frameSeconds;
        slowestIn = active;
    }

    public string Describe() =>
        HasArrived
            ? $"{scene} after {arrivedAt:F1} s; slowest frame {slowest * 1000:F0} ms, in {slowestIn}"
            : $"{scene} wasn't reached; the last step was {lastStep}";

    /// <summary>Seconds since the process began.</summary>
    public static double SinceStart()
    {
        using var process = Process.GetCurrentProcess();
        return (DateTime.Now - process.StartTime).TotalSeconds;
    }
}
