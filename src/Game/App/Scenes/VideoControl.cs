using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game;

/// <summary>Plays the login scene's two films: the opening once, the other over and over.</summary>
public sealed class VideoControl : Component
{
    /// <summary>What films let be heard.</summary>
    private const string Sounds = "Common";

    public VideoPlayer? videoPlayer;
    public Template? Cutscene;
    public Template? LoginVideo;

    /// <summary>Runs as the opening begins.</summary>
    [Derived]
    public Action? VideoLoadComplete { get; set; }

    /// <summary>Runs as the login's film begins.</summary>
    [Derived]
    public Action? LoginMoiveComplete { get; set; }

    public void PlayCGMovie() => PlayMovie(Cutscene, VideoLoadComplete, false);

    public void PlayLoginMovie() => PlayMovie(LoginVideo, LoginMoiveComplete, true);

    public void AdvanceCallLoginMovie()
    {
        DebugHelp.LogApp("AdvanceCallLoginMovie 1");
        PlayLoginMovie();
    }

    /// <summary>Where the settings hide films, none shows, but all goes on as if it did.</summary>
    public void PlayMovie(Template? clip, Action? PrepareComplete, bool loop)
    {
        ClearCG();
        if (videoPlayer != null)
        {
            if (Object.World.Find("Canvas_new/CanvasParent/UICamera")?.Get<Camera>() is { } camera)
                videoPlayer.TargetCamera = camera;
            videoPlayer.Clip = clip;
            if (!ProfileSetting.Instance.bHideCGCamera)
            {
                Object.World.Sounds.LoadBank(Sounds);
                videoPlayer.IsLooping = loop;
                videoPlayer.Play();
            }
        }
        PrepareComplete?.Invoke();
    }

    public void ClearCG()
    {
        videoPlayer?.Stop();
        videoPlayer?.Clip = null;
    }

    /// <summary>For scripts; films don't wait.</summary>
    public void Pause() { }

    protected override void OnDestroyed() => AssetCache.GarbageCollect();
}
