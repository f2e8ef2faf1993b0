namespace Saltmere.Engine;

/// <summary>A movement with a name: how objects change over time, and the methods that it calls on the way.</summary>
public sealed class Clip : Asset
{
    private readonly List<ClipTrack> tracks = [];
    private readonly List<ClipCall> calls = [];

    public Clip(string name, float length = 0)
    {
        Name = name;
        Length = length;
    }

    /// <summary>Seconds from its begin to its end.</summary>
    public float Length { get; private set; }

    /// <summary>Begins again at its end.</summary>
    public bool Loops { get; set; }

    /// <summary>The clip that a controller plays after it.</summary>
    public string? Then { get; set; }

    /// <summary>What leads a controller to it; without conditions, the trigger or switch of its own name.</summary>
    public IReadOnlyList<ClipCondition> When { get; set; } = [];

    public IReadOnlyList<ClipTrack> Tracks => tracks;

    /// <summary>In the order of their times.</summary>
    public IReadOnlyList<ClipCall> Calls => calls;

    public void Add(ClipTrack track)
    {
        tracks.Add(track);
        Length = Math.Max(Length, track.Keys.End);
    }

    /// <summary>
    /// Has it call a method by name on the components of the player's object. Instances of a template share their
    /// clips, so a call that is there already isn't added again.
    /// </summary>
    public void AddCall(float time, string method, object? argument = null)
    {
        if (calls.Contains(new ClipCall(time, method, argument)))
            return;
        var place = calls.FindIndex(call => call.Time > time);
        calls.Insert(place < 0 ? calls.Count : place, new ClipCall(time, method, argument));
        Length = Math.Max(Length, time);
    }
}

/// <summary>What one property of an object below the player does.</summary>
public sealed record ClipTrack(string Path, ClipChannel Channel, Keys Keys, Ease Ease);

/// <summary>A method that a clip calls on the way, with its argument.</summary>
public sealed record ClipCall(float Time, string Method, object? Argument);

/// <summary>A switch of a controller that must be on, or off.</summary>
public sealed record ClipCondition(string Name, bool IsOn);
