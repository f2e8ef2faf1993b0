using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Factory;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>
/// Leads from a task to the window where it is done, over another scene if need be; the application carries it from the
/// start.
/// </summary>
public sealed class GuideCenter : Component
{
    /// <summary>The kind of tasks that ask for a campaign's stage.</summary>
    private const int ClearStage = 20;

    private static readonly string[] Reachable =
    [
        GameScenes.ResourceIslands,
        "DockScene",
        GameScenes.Home,
    ];

    private readonly Dictionary<string, string> m_DictWindows = new()
    {
        ["UIPVEIslandInfo"] = AssetFamilyName.UIRESISLAND,
        ["UIFactory"] = AssetFamilyName.UIFACTORY,
        ["UICommandPostRecruit"] = AssetFamilyName.UICOMMAND,
        ["UICommandPost"] = AssetFamilyName.UICOMMAND,
        ["UIWarehouse"] = AssetFamilyName.UIWAREHOUSE,
        ["UICreateBuilding"] = AssetFamilyName.UISHOP,
        ["UIDock"] = AssetFamilyName.UIDOCK,
        ["UITechnologyCenter"] = AssetFamilyName.UITACTICALCENTER,
    };

    /// <summary>The scene in which the last way goes on, once the player is there.</summary>
    private string m_TargetName = "";
    private Way? last;

    public void OnGotoTargetUI(object? row)
    {
        if (row is ConfigItemAchievement task)
            LaunchTargetGuidance(
                task.Guideid,
                task.Param1,
                task.Param2,
                task.Sub_type > ACHIEVEMENT_SUBTYPE.ACTIVITY_GOALS
                    ? task.Sub_type - ACHIEVEMENT_SUBTYPE.ACTIVITY_GOALS
                    : task.Sub_type
            );
    }

    public void OnActivityGotoTargetUI(object? row)
    {
        if (row is ConfigItemActiveTask task)
            LaunchTargetGuidance(task.Guideid, task.Param1, task.Param2, task.Sub_type);
    }

    /// <summary>Leads to where a task is done.</summary>
    /// <param name="guideId">A row of the table AchievementGuidance.</param>
    /// <param name="param1">What the task counts, with <paramref name="param2"/>.</param>
    /// <param name="subType">The task's kind.</param>
    public void LaunchTargetGuidance(int guideId, int param1, int param2, int subType)
    {
        if (ConfigAchievementService.Instance.GetAchievementGuidance(guideId) is { } target)
            OnLaunchTaget(new Way(target, param1, subType));
        else
            DebugHelp.LogError(
                "undefined guidance.guideId:{0} param1:{1} param2:{2} subType:{3}",
                guideId,
                param1,
                param2,
                subType
            );
    }

    public void OnLoadSceneCompleted(object? family) =>
        // It is told while the old scene still stands.
        StartRoutine(Arrive(SceneManagerEx.Instance.GetSceneName(family as string ?? "")));

    public void OnLoadWindowCompleted(object? window) =>
        DebugHelp.LogDebug(
            "OnLoadWindowCompleted GUIDE CENTER:  {0}  has loaded successfully.",
            window
        );

    protected override void OnStarted()
    {
        var events = EventEmitter.Instance;
        events.AddEventListener(
            GuideEventType.kWindowLoadCompleted,
            this,
            nameof(OnLoadWindowCompleted)
        );
        events.AddEventListener(
            GuideEventType.kSceneLoadCompleted,
            this,
            nameof(OnLoadSceneCompleted)
        );
        events.AddEventListener(GuideEventType.kGotoTagetUI, this, nameof(OnGotoTargetUI));
        events.AddEventListener(
            GuideEventType.kLaunchToTagetUI,
            this,
            nameof(OnActivityGotoTargetUI)
        );
    }

    private System.Collections.IEnumerator Arrive(string? scene)
    {
        while (Object.World.Scenes.Active.Name != scene)
            yield return null;
        // The scene's own window comes first.
        yield return null;
        if (scene == m_TargetName && last != null)
            OnLaunchTaget(last);
    }

    private void OnLaunchTaget(Way way)
    {
        (last, m_TargetName) = (way, "");
        var target = way.Target;
        if (Object.World.Scenes.Active.Name != target.TargetScene)
        {
            if (way.Kind == ClearStage)
                SceneState.Instance.LookAt(RES_TARGET_TYPE.PVE, way.Param);
            LaunchScene(target.TargetScene);
            UIManager.Instance.PopWindow();
        }
        else if (target.TargetWindow.Trim() != "")
            LaunchWindow(target.TargetWindow, target.TargetControl, way);
        else
        {
            UIManager.Instance.PopWindow();
            if (way.Kind == ClearStage)
                Object.World.FindFirst<ResIslandCarbonLoader>()?.OpenIslandOf(way.Param);
        }
    }

    /// <summary>Goes to a scene, or waits until the player gets there by himself.</summary>
    private void LaunchScene(string scene)
    {
        m_TargetName = scene;
        if (Reachable.Contains(scene))
            WayBack.Go(SceneManagerEx.Instance.GetAssetFamilyBySceneName(scene), null);
    }

    /// <summary>Once the buildings stand, and the player has seen that he was promoted, if that is due.</summary>
    private void GoOnInPort(Action go)
    {
        if (IsPortReady())
            go();
        else
            StartRoutine(Later());

        bool IsPortReady() =>
            !UICommonManager.Instance.IsTellingLevel
            && Object.World.FindFirst<BuildLoader>() is null or { IsFilled: true };

        System.Collections.IEnumerator Later()
        {
            yield return Wait.Until(IsPortReady);
            go();
        }
    }

    private void LaunchWindow(string window, string control, Way way)
    {
        if (!m_DictWindows.TryGetValue(window, out var family))
            return;
        switch (way.Kind)
        {
            case ClearStage or 520 or 521:
                var stage = Open();
                stage?.Get<UIPVEIslandInfoWindow>()?.CarbonId = way.Param;
                Point(stage);
                break;
            // What doesn't stand yet can't be raised, and makes nothing.
            case 40 when DataPool.Instance.buildDataMgr.GetBuildItemData(way.Param) == null:
            case 100 or 511 when !DataPool.Instance.buildDataMgr.IsBuildExist(BUILD_TYPE.ARSENAL):
            case 210:
                UIManager.Instance.PopWindow();
                GoOnInPort(() => Object.World.FindFirst<UIMainWindow>()?.GotoBuildPanel());
                break;
            case 40:
                UIManager.Instance.PopWindow();
                GoOnInPort(() =>
                    EventEmitter.Instance.Emit(GuideEventType.kLockBuildAndOpenUpgrade, way.Param)
                );
                break;
            case 70:
                UIMainBuildListCountDownControl.OnToSkillStuyClick();
                break;
            case 90 or 91 or 510:
                Make(FactoryType.ShipFactory);
                break;
            // It makes nothing before it is finished.
            case 100
            or 511 when DataPool.Instance.buildDataMgr.GetBuildLv(BUILD_TYPE.ARSENAL) == 0:
                UITipUtil.ShowEx(Language.IN_BUILD);
                break;
            case 100 or 511:
                Make(FactoryType.ArmsFactory);
                break;
            case 140 or 150 or ACHIEVEMENT_SUBTYPE.RECRUITED:
                Point(Open());
                break;
            case 160 or 170 or 180 or 190 or ACHIEVEMENT_SUBTYPE.IMPROVED:
                Open()?.GetInChildren<UINewWarehouseTypeCtrl>()?.Wanted = way.Param;
                break;
            case 200 or 522:
                UINewDockWindow.Open();
                break;
        }

        SceneObject? Open() => UIMainWindow.Open(family, window);

        void Make(int type)
        {
            var factory = UIMainWindow.OpenFactory(type);
            factory?.Get<UIFactoryWindow>()!.Wanted = way.Param;
            Point(factory);
        }

        void Point(SceneObject? opened)
        {
            if (control != "" && opened != null)
                StartRoutine(PointAt(opened, control));
        }
    }

    /// <summary>Some windows make what they show only in their first frames. Who has pressed it knows the way.</summary>
    private static System.Collections.IEnumerator PointAt(SceneObject window, string control)
    {
        for (var frame = 0; frame < 5 && !window.IsGone(); frame++)
        {
            if (window.Find(control) is { } at)
            {
                var factory = window.Get<UIFactoryWindow>();
                at = factory?.FindWay() ?? at;
                var pointer = AssetLoader.Instance.LoadSceneObject(
                    AssetFamilyName.UITASK,
                    "UIPointer"
                );
                pointer?.Name = "Pointer";
                pointer?.SetParent(at, keepWorld: false);
                // Other entries of a list have the same button.
                foreach (var button in window.GetAllInChildren<Button>(inactive: true))
                    if (button.Object.Name == at.Name)
                        button.Clicked.Add(() => pointer?.Destroy());
                // He may choose something else there.
                while (factory != null && !pointer.IsGone())
                {
                    if (factory.FindWay() is { } way && way != pointer!.Parent)
                        pointer.SetParent(way, keepWorld: false);
                    yield return null;
                }
                yield break;
            }
            yield return null;
        }
    }

    /// <summary>Where a task leads, what it counts, and its kind.</summary>
    private sealed record Way(ConfigItemAchievementGuidance Target, int Param, int Kind);
}
