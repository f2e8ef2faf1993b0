using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.DevTools;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>The home port: the first place that a player sees after the login, and where all ways lead back to.</summary>
public sealed class MainScene : SceneBase
{
    /// <summary>With the tutorial off, the server counts it as done from here.</summary>
    private const int LastStep = 13;

    /// <summary>Asks the player to sign the maker's agreements when that is due.</summary>
    public override void NoticeWindow()
    {
        if (!GameClientConfig.Instance.IsEnableLoginNoSDK())
            AgreementController.Instance.IsCompleteCondition_Agreement();
        DebugHelp.LogApp("UserRoleRequest 2");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        PrologueStateMgr.Instance.OnMainScene_Awake();
        new UserRoleRequest
        {
            OnSuccess = _ =>
                DebugHelp.LogDebugHint(
                    "*Timecalibration Succeed nowTime:*{0}",
                    TimeSync.Instance.GetServerTime()
                ),
        }.Timecalibration();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        SoundManager.Instance.PlayBackgroundMusic("Main", true);
    }

    protected override void OnStarted()
    {
        DebugHelp.WriteLogLoginStep("MainScene start .");
        UIManager.Instance.PushWindowSimple(AssetFamilyName.UIMAIN, true);
        UICommonManager.Instance.AddUITipNotify();
        base.OnStarted();
        if (!GuideDataManager.Instance.IsInForcePeriod())
            NoticeWindow();
        PressureTest.OnEnterMainScene();
        DebugHelp.WriteLogLoginStep("MainScene end .");
        if (!ProfileSetting.Instance.bEnableGuide)
            new UserRoleRequest().SendCompleteGuideId(GuideTypeNew.ForceGuideENdID, LastStep);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        AssetLoader.Instance.UnloadAssetBundle(AssetFamilyName.SCENE_MAIN);
    }
}
