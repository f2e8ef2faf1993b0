using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere;

/// <summary>Waits for a scene of the game, and knows what the player went through until it stood.</summary>
internal sealed class Arrival
{
    /// <summary>Seconds.</summary>
    private const double Patience = 60;

    /// <summary>Seconds in which fog clears and what loads behind the scene comes in.</summary>
    private const double Settling = 3;

    private const string Step = "[LoginStep]";

    private readonly World world;
    private readonly string scene;
    private double arrivedAt;
    private TimeSpan slowest;
    private string slowestIn = "";
    private string lastStep = "none";
    private bool hasBegun;

    public Arrival(World world, string scene)
    {
        (this.world, this.scene) = (world, scene);
        // The tutorial would lead elsewhere.
        ProfileSetting.IsGuided = false;
        Log.Written += (_, text, _) =>
        {
            var at = text.IndexOf(Step, StringComparison.Ordinal);
            if (at >= 0)
                lastStep = text[(at + Step.Length)..];
        };
    }

    public bool HasArrived => arrivedAt > 0;

    /// <summary>Whether the scene has stood long enough for a picture, or isn't to be hoped for any more.</summary>
    public bool IsOver => FrameTimes.SinceStart() > (HasArrived ? arrivedAt + Settling : Patience);

    public void Note(TimeSpan frame)
    {
        var active = world.Scenes.Active.Name;
        if (!HasArrived && active == scene)
            arrivedAt = FrameTimes.SinceStart();
        // The first frame makes the window's own things.
        if (hasBegun && frame > slowest)
            (slowest, slowestIn) = (frame, active);
        hasBegun = true;
    }

    public string Describe() =>
        HasArrived
            ? $"{scene} after {arrivedAt:F1} s; slowest frame {slowest.TotalMilliseconds:F0} ms, in {slowestIn}"
            : $"{scene} wasn't reached; the last step was {lastStep}";
}
