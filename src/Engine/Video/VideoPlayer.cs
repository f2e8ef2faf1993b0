namespace Saltmere.Engine;

/// <summary>
/// Plays films before everything else that its camera sees but behind the windows. A film is a template that moves
/// by itself: it lasts as long as the first clip that plays on its root.
/// </summary>
public sealed class VideoPlayer : Component
{
    private const int BehindWindows = -1000;

    private Template? clip;
    private SceneObject? screen;
    private Animation? film;

    /// <summary>Another clip ends the one that plays.</summary>
    public Template? Clip
    {
        get => clip;
        set
        {
            if (clip == value)
                return;
            Stop();
            clip = value;
        }
    }

    public bool IsLooping { get; set; }

    /// <summary>Null shows the film over the whole window.</summary>
    public Camera? TargetCamera { get; set; }

    /// <summary>Seconds into the film.</summary>
    public float Time => film.IsGone() ? 0 : film.Time;

    public bool IsPlaying { get; private set; }

    /// <summary>The film's first picture is about to show.</summary>
    public event Action<VideoPlayer>? Prepared;

    /// <summary>The film is over; a looping one says so each time.</summary>
    public event Action<VideoPlayer>? Ended;

    /// <summary>Begins the film, or goes on with a paused one.</summary>
    public void Play()
    {
        if (clip == null || IsPlaying)
            return;
        IsPlaying = true;
        if (!screen.IsGone())
        {
            film?.Speed = 1;
            return;
        }
        Show(clip);
        Guarded.Run(Prepared, this, $"{this} is prepared");
    }

    public void Pause()
    {
        IsPlaying = false;
        film?.Speed = 0;
    }

    /// <summary>Ends the film and takes its picture away.</summary>
    public void Stop()
    {
        IsPlaying = false;
        screen?.Destroy();
        screen = null;
        film = null;
    }

    protected override void OnLateFrame()
    {
        // A film that went with its scene is over too.
        film = film.OrNull();
        if (!IsPlaying || film is { IsPlaying: true })
            return;
        if (IsLooping && film?.Current is { Length: > 0 } again)
            film.Play(again);
        else
            IsPlaying = false;
        Guarded.Run(Ended, this, $"{this} has ended");
    }

    protected override void OnDisabled() => Stop();

    private void Show(Template shown)
    {
        screen = new SceneObject("Video");
        var canvas = screen.Add<Canvas>();
        canvas.Camera = TargetCamera;
        canvas.SortingOrder = BehindWindows;
        canvas.TakesTouches = false;
        if (!TargetCamera.IsGone())
            screen.Layer = TargetCamera.Object.Layer;
        var made = shown.Create(screen);
        made.Add<FilmSounds>();
        film = made.Get<Animation>();
    }
}

/// <summary>Lets the clips of a film post sound events: a call of "PlaySound" with the event's name.</summary>
internal sealed class FilmSounds : Component
{
    private void PlaySound(string name) => Object.World.Sounds.Post(name, Object);
}
