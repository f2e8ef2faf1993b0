using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.DevTools;

namespace Saltmere.Game;

/// <summary>The film that every installation shows once, before its first login.</summary>
public sealed partial class UILoginWindow
{
    private const string OpeningKey = "bFirstEnterHandledAfterInstall";
    private const int Seen = 10000;

    public Button? JumpBtn;

    private VideoControl? Cutscene;

    /// <summary>For starts that nobody watches.</summary>
    public static void SkipOpening() => Preferences.SetInt(OpeningKey, Seen);

    /// <summary>The opening has begun; it can be skipped.</summary>
    public void OnCGMoveBeginPlaying()
    {
        PlayerLocalData.SetBool("music", true);
        PlayerLocalData.SetBool("sound", true);
        SkipOpening();
        Preferences.Save();
        Show(JumpBtn, true);
        BackGround?.SetActive(false);
        PerfGuard.Instance.GuardChainAdd("--Show CG()");
        Cutscene?.Object.SetActive(true);
    }

    private void FindCutscene()
    {
        Cutscene = Object.World.Find("GameRoot/VideoPlayer")?.Get<VideoControl>();
        if (Cutscene == null)
            return;
        Cutscene.VideoLoadComplete = OnCGMoveBeginPlaying;
        Cutscene
            .videoPlayer
            ?.Ended += film =>
            {
                if (!film.IsLooping)
                    BeginInitSDK();
            };
    }

    /// <summary>True when the opening plays, which the login then waits for.</summary>
    private bool PlayOpening()
    {
        if (
            Cutscene == null
            || Preferences.GetInt(OpeningKey) == Seen
            || PressureTestConfig.Instance.bAutoLogin
        )
            return false;
        Cutscene.PlayCGMovie();
        return Cutscene.videoPlayer is { IsPlaying: true };
    }
}
