/*
 * Writes the login scene's creation, start and end to the login-step log, and sets the background
 * music to "Login" when the scene is enabled and to "None" when it is destroyed.
 */
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Game.Resources;

namespace Saltmere.Game;

/// <summary>The scene behind the login.</summary>
public sealed class LoginScene : SceneBase
{
    public override SceneWindow OwnWindow => SceneWindow.None;

    protected override void OnCreated() =>
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_LoginScene_Awake);

    protected override void OnEnabled()
    {
        // The base starts the routine that emits kTouchOnTransitionExit, on which SceneManagerEx
        // ends the transition; without this call nothing here would end it.
        base.OnEnabled();
        DebugHelp.LogApp("LoginScene enable");
        if (OrbekCore.Instance.GetAudioManager() is { } audio)
            audio.PlayAudioClipStateBgChordaFadeIn("BGM", "BGM", "Login", 0, 0);
        else
            DebugHelp.LogError("ChordaAudioManage.Instance is null!");
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_LoginScene_Start);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_LoginScene_Destroy);
        AssetLoader.Instance.UnloadAssetBundle(AssetFamilyName.UILOGIN);
        AssetLoader.Instance.UnloadAssetBundle(AssetFamilyName.SCENE_LOGIN);
        // Without an audio manager this does nothing, and unlike OnEnabled it logs no error.
        OrbekCore
            .Instance.GetAudioManager()
            ?.PlayAudioClipStateBgChordaFadeIn("BGM", "BGM", "None", 0, 0);
    }
}
