using System.Collections;
using Saltmere.Core.Logging;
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

    /// <summary>Enough for a sea that lies far below.</summary>
    private const int WaterLevel = 100;

    public override SceneWindow OwnWindow => SceneWindow.OnStack;

    public CameraManagerEx? CameramagerXObject;

    /// <summary>A sea whose shader has levels of detail; may be missing.</summary>
    public SceneObject? waterTransform;

    /// <summary>Asks the player to sign the maker's agreements when that is due.</summary>
    public override void NoticeWindow()
    {
        DisplayerAgreementWindown();
        DebugHelp.LogApp("UserRoleRequest 2");
    }

    public override void OnTriggerguidance()
    {
        if (!ProfileSetting.Instance.bEnableGuide)
            return;
        var guide = GuideDataManager.Instance;
        var present = guide.GuideDataClass;
        if (present.GuideType == 0)
        {
            Fingers.PressInterval = 0;
            StartRoutine(WhenFilled(guide.guideDataUnforceCtrl.TellNews));
        }
        else if (guide.CurrentData is { Type: 0 })
            guide.guideDataUnforceCtrl.TriggerUnforceDelegate();
        else if (
            (present.GuideType, present.CurrentGuideSetp) is not ((100008, 10) or (100016, 13))
        )
        {
            guide.AddGuidePanel();
            // A lesson may point at any building.
            StartRoutine(WhenFilled(NextGuid));
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Fights and other maps have a width of their own.
        BuildPositionUtil.ResetMapSize();
        PrologueStateMgr.Instance.OnMainScene_Awake();
        CameramagerXObject ??= Object.World.FindFirst<CameraManagerEx>();
        if (waterTransform != null)
            GameQualitySetting.Instance.SetShaderMaximumLOD(waterTransform, WaterLevel);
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
        SetCompleteGuideEnable();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        AssetLoader.Instance.UnloadAssetBundle(AssetFamilyName.SCENE_MAIN);
    }

    private IEnumerator WhenFilled(Action then)
    {
        while (Object.World.FindFirst<BuildLoader>() is { IsFilled: false })
            yield return null;
        then();
    }

    private static void DisplayerAgreementWindown()
    {
        if (!GameClientConfig.Instance.IsEnableLoginNoSDK())
            AgreementController.Instance.IsCompleteCondition_Agreement();
    }

    private static void SetCompleteGuideEnable()
    {
        if (!ProfileSetting.Instance.bEnableGuide)
            new UserRoleRequest().SendCompleteGuideId(GuideTypeNew.ForceGuideENdID, LastStep);
    }
}
