using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>
/// Leads new players through the game, one step after another. It knows the player's place, shows the present step when its
/// scene and window are there, and goes on when the player has done what it asks.
/// </summary>
public sealed partial class GuideDataManager : SingletonMono<GuideDataManager>
{
    /// <summary>The step that the server takes for the end of the last lesson.</summary>
    private const int LastStep = 13;

    private SceneObject? canvasNew;

    /// <summary>Seconds after which what a step has locked opens by itself.</summary>
    public static int TIMEOUT_SECONDS_GUIDE_LOCK { get; set; } = 20;

    public GuideDataClass GuideDataClass { get; private set; } = new();

    [Derived]
    public int CurrentStep
    {
        get => GuideDataClass.CurrentGuideSetp;
        set => GuideDataClass.CurrentGuideSetp = value;
    }

    /// <summary>The present step's row; an empty one when there is no step.</summary>
    [Derived]
    public ConfigItemGuide CurrentData
    {
        get => IsDropLineData.IsDropLine ? fightDropItemData : field;
        set
        {
            if (IsDropLineData.IsDropLine)
                fightDropItemData = value;
            else
                field = value;
        }
    } = new();

    /// <summary>The present step waits for a tap on a building.</summary>
    public bool IsClickBuild { get; set; }

    /// <summary>The present step waits for a tap on an island of the world map.</summary>
    public bool IsClickCarbonIsland { get; set; }

    /// <summary>The arrow over what a step points at in the scene.</summary>
    [Derived]
    public SceneObject? effect { get; set; }

    /// <summary>Runs when the repair of a whole fleet has begun; for steps that wait for it.</summary>
    public Action? repairShipAction { get; set; }

    public GuideDataCtrl guideDataCtrl { get; private set; } = null!;

    public GuideDataEventCtrl guideDataEventCtrl { get; private set; } = null!;

    public GuideDataUnforceCtrl guideDataUnforceCtrl { get; private set; } = null!;

    public GuideScreen Screen { get; private set; } = null!;

    /// <summary>Lies above all windows; the tutorial's own things are on it.</summary>
    public SceneObject? Canvas_New =>
        canvasNew = canvasNew.IsGone() ? Object.World.Find("Canvas_new/CanvasParent") : canvasNew;

    public bool IsGuideSet => GuideDataClass.GuideType != 0;

    /// <summary>Whether there is a present step at all.</summary>
    public bool HasStep => CurrentData.Id != 0;

    /// <summary>A step's kind of lesson, see <see cref="GuideModel"/>.</summary>
    public static int GetCurrentGuideType(int modelType) => modelType / 10000;

    public bool IsDontDestroy() => true;

    /// <summary>Whether only what the tutorial points at may be used now.</summary>
    public bool IsInForcePeriod()
    {
        var lesson = GuideDataClass.GuideType;
        DebugHelp.LogApp("IsInForcePeriod:{0}", lesson);
        return lesson
                is not 0
                    and not GuideTypeNew.Fight_DropLine
                    and <= GuideTypeNew.ForceGuideENdID
            && CurrentData.Model_type != 0;
    }

    /// <summary>Keeps touches from the game until the next step shows, but not for long.</summary>
    public void AddGuidePanel()
    {
        if (
            CurrentData.Type == 0
            || GuideDataClass.GuideForceEnd
            || !ProfileSetting.Instance.bEnableGuide
            || !IsInForcePeriod()
        )
            return;
        guideSteps.Make("GuidePanel");
        Screen.Await(CurrentData.DelayTime);
    }

    /// <summary>Takes all that the tutorial shows from the screen, and opens the game.</summary>
    public void DestoryGuidePanel()
    {
        Screen.Open();
        effect = null;
        (IsClickBuild, IsClickCarbonIsland) = (false, false);
    }

    /// <summary>Reads the rows of the present lesson anew.</summary>
    public OrderedDictionary<int, ConfigItemGuide>? GetCurrentGroupData() =>
        guideDataCtrl.currentGroupData = ConfigManager
            .GetInstance()
            .Guide()
            .GetListItem(GuideDataClass.GuideType);

    /// <summary>The first row of the lesson after the present one.</summary>
    public ConfigItemGuide? GetNextGuideData() =>
        ConfigManager
            .GetInstance()
            .Guide()
            .GetListItem(GuideDataClass.GuideType + 1)
            ?.Values.FirstOrDefault(row => row.Order == 1);

    /// <summary>An achievement that was reached may open a lesson.</summary>
    public void UnForceGuide(object? achievement)
    {
        if (achievement is int id)
            guideDataUnforceCtrl.AddUnforceData(id);
    }

    public void OnPushUIEvent(object? window) =>
        guideDataEventCtrl.UIPushEvent(window as string ?? "");

    public void OnPopUIEvent(object? window) =>
        guideDataEventCtrl.UIPopEvent(window as string ?? "");

    /// <summary>Another scene is about to stand.</summary>
    public void OnLoadSceneCompleted(object? family)
    {
        DestoryGuidePanel();
        var scene = SceneManagerEx.Instance.GetSceneName(family as string ?? "");
        guideDataEventCtrl.ResetFightState(scene);
        if (!HasStep || GuideDataClass.GuideType == GuideTypeNew.Fight_DropLine)
            return;
        var isOptional = CurrentData.Type == 0;
        if (isOptional && scene != CurrentData.SceneName)
        {
            // It begins anew when he is back.
            (GuideDataClass.GuideType, CurrentStep) = (0, 1);
            guideDataCtrl.RefreshGuideData();
        }
        else if (
            isOptional
                ? scene == GameScenes.Home && GuideDataClass.FunctionID != FunctionID.ResIsland
                : IsBackWhereItBegan(scene)
        )
        {
            CurrentStep = 1;
            guideDataCtrl.RefreshGuideData();
        }
    }

    public void Internal_OnPlayerLogoout(object? reason) =>
        guideDataEventCtrl.Listener_OnPlayerLogoout($"{reason}");

    public override void OnPlayerLogout() => Begin();

    protected override void OnCreated()
    {
        Screen = Object.Add<GuideScreen>();
        guideSteps = new GuideSteps(this);
        Begin();
        var events = EventEmitter.Instance;
        events.AddEventListener(UIEventType.GUIDE_UNFROCE_TYPE, this, nameof(UnForceGuide));
        events.AddEventListener(
            GuideEventType.kSceneLoadCompleted,
            this,
            nameof(OnLoadSceneCompleted)
        );
        events.AddEventListener(UIEventType.UIPUSH_EVENT, this, nameof(OnPushUIEvent));
        events.AddEventListener(UIEventType.UIPOP_EVENT, this, nameof(OnPopUIEvent));
        events.AddEventListener(
            UIEventType.ONPLAYER_LOGOOUT,
            this,
            nameof(Internal_OnPlayerLogoout)
        );
        ListenToFights();
    }

    protected override void OnDestroyed()
    {
        LeaveFights();
        base.OnDestroyed();
    }

    private void Begin()
    {
        GuideDataClass = new GuideDataClass();
        GuideDataClass.GuideTypeValueChange = CheckGuideTypeValueChange;
        FightDropLineClass = new FightDropLineClass();
        fightDropGuideClassData = null;
        CurrentData = new ConfigItemGuide();
        IsClickBuild = IsClickCarbonIsland = hasGoneBack = false;
        guideDataCtrl = new GuideDataCtrl(this);
        guideDataEventCtrl = new GuideDataEventCtrl(this);
        guideDataUnforceCtrl = new GuideDataUnforceCtrl(this);
    }

    private void CheckGuideTypeValueChange() => GuideDataClass.FunctionID = CurrentData.Model_type;
}
