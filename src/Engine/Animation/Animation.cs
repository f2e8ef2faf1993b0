namespace Saltmere.Engine;

/// <summary>Plays clips by name on its object and what is below it.</summary>
public class Animation : Component
{
    private readonly List<SceneObject?> targets = [];
    private Clip? bound;
    private int nextCall;

    public List<Clip> Clips = [];

    /// <summary>The clip that plays when the object appears, by name.</summary>
    public string Start { get; set; } = "";

    public float Speed { get; set; } = 1;

    /// <summary>Goes on while the game's time stands still.</summary>
    public bool IsInRealTime { get; set; }

    /// <summary>The clip that it plays, or has shown last.</summary>
    [Derived]
    public Clip? Current { get; private set; }

    /// <summary>Seconds into the present clip.</summary>
    public float Time { get; private set; }

    public bool IsPlaying { get; private set; }

    public Clip? Find(string name)
    {
        foreach (var clip in Clips)
            if (clip.Name == name)
                return clip;
        return null;
    }

    /// <summary>Plays a clip from its begin; an unknown one is logged and changes nothing.</summary>
    public bool Play(string name)
    {
        if (Find(name) is not { } clip)
        {
            Log.Warning($"{this} has no clip {name}");
            return false;
        }
        Play(clip);
        return true;
    }

    public void Play(Clip clip)
    {
        Jump(clip, 0);
        IsPlaying = true;
    }

    /// <summary>Rests on one moment of a clip, at once.</summary>
    public bool Jump(string name, float time)
    {
        if (Find(name) is not { } clip)
        {
            Log.Warning($"{this} has no clip {name}");
            return false;
        }
        Jump(clip, time);
        return true;
    }

    /// <summary>Ends the clip where it is.</summary>
    public void Stop() => IsPlaying = false;

    protected override void OnEnabled()
    {
        if (Start != "")
            Play(Start);
    }

    protected override void OnAnimate()
    {
        if (!IsPlaying)
            return;
        var clip = Current!;
        Time += (IsInRealTime ? Clock.RealDelta : Clock.Delta) * Speed;
        while (Time >= clip.Length && clip is { Loops: true, Length: > 0 })
        {
            Time -= clip.Length;
            RunCalls(clip, clip.Length);
            nextCall = 0;
            if (Current != clip || !IsPlaying)
                return;
        }
        var isOver = Time >= clip.Length;
        Time = Math.Min(Time, clip.Length);
        Show();
        // It counts as over before its last calls run, so that they can play another.
        if (isOver)
            IsPlaying = false;
        RunCalls(clip, Time);
        if (isOver && !IsPlaying && Current == clip)
            OnClipEnd(clip);
    }

    private protected virtual void OnClipEnd(Clip clip) { }

    private void Jump(Clip clip, float time)
    {
        Current = clip;
        Time = time;
        IsPlaying = false;
        nextCall = 0;
        while (nextCall < clip.Calls.Count && clip.Calls[nextCall].Time < time)
            nextCall++;
        Show();
    }

    private void Show()
    {
        Bind();
        for (var i = 0; i < targets.Count; i++)
        {
            var track = bound!.Tracks[i];
            if (!targets[i].IsGone())
                track.Channel.Apply(targets[i]!, track.Keys.At(Time, track.Ease));
        }
    }

    private void RunCalls(Clip clip, float until)
    {
        while (nextCall < clip.Calls.Count && clip.Calls[nextCall].Time <= until)
        {
            var call = clip.Calls[nextCall++];
            Object.Send(call.Method, call.Argument);
            if (Current != clip || IsDestroyed)
                return;
        }
    }

    private void Bind()
    {
        if (bound == Current && targets.Count == bound!.Tracks.Count)
            return;
        bound = Current!;
        targets.Clear();
        foreach (var track in bound.Tracks)
        {
            var target = Object.Find(track.Path);
            if (target == null)
                Log.Warning($"{this}: clip {bound.Name} moves {track.Path}, which isn't there");
            targets.Add(target);
        }
    }
}
