using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>The title above the tasks of the day or the week, with the time that is left for them.</summary>
public sealed class UIBattlePassActiveTaskTitleCell : TableViewCell
{
    private const float Renewed = 30;

    public Label? title;
    public Label? cutDownTime;

    private int type;

    /// <summary>Seconds until the text is written anew.</summary>
    private float time = Renewed;

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    private static int Now => TimeSync.Instance.GetServerTime();

    public void Refresh(int iUIBattlePassTaskCellType)
    {
        type = iUIBattlePassTaskCellType;
        if (type == UIBattlePassTaskCellType.WeekTask)
        {
            title!.SetValue(Localization.Instance.GetString(Language.WEEKLYTASKS));
            cutDownTime!.SetValue(CutdownWeek());
        }
        else if (type == UIBattlePassTaskCellType.DailyTask)
        {
            title!.SetValue(Localization.Instance.GetString(Language.DAILYTASKS));
            cutDownTime!.SetValue(CutDownDaily());
        }
    }

    /// <summary>Asks the server for the new tasks when the day is over.</summary>
    public string CutDownDaily()
    {
        var left = Role.DayLeftSec - Now;
        if (left < 1)
            new BattlePassRequest().Info();
        var span = TimeSpan.FromSeconds(Math.Max(left, 0));
        return Localization.Instance.GetStringFormat(
            Language.BATTLEPASSCUTDOWNTIME_DAY,
            span.Hours,
            span.Minutes
        );
    }

    public string CutdownWeek()
    {
        var span = TimeSpan.FromSeconds(Math.Max(Role.WeekayLeftSec - Now, 0));
        return Localization.Instance.GetStringFormat(
            Language.BATTLEPASSCUTDOWNTIME_WEEK,
            span.Days,
            span.Hours,
            span.Minutes
        );
    }

    protected override void OnFrame()
    {
        time -= Clock.Delta;
        if (time > 0)
            return;
        Refresh(type);
        time = Renewed;
    }
}

/// <summary>Two chains of tasks, side by side.</summary>
public sealed class UIBattlePassActiveTaskCell : TableViewCell
{
    public UIBattlePassTaskChildCell? leftCell;
    public UIBattlePassTaskChildCell? rightCell;

    public void Refresh(ActiveTaskCellInfo CellInfo)
    {
        leftCell!.InitInfo(
            CellInfo.leftTaskListId,
            CellInfo.leftTaskId,
            CellInfo.leftStartNum,
            CellInfo.leftMaxNum,
            CellInfo.leftCurNum,
            CellInfo.leftProgressMaxNum,
            CellInfo.leftProgressCurrnetNum,
            CellInfo.leftAllFinished
        );
        rightCell!.InitInfo(
            CellInfo.rightTaskListId,
            CellInfo.rightTaskId,
            CellInfo.rightStartNum,
            CellInfo.rightMaxNum,
            CellInfo.rightCurNum,
            CellInfo.rightProgressMaxNum,
            CellInfo.rightProgressCurrnetNum,
            CellInfo.rightAllFinished
        );
    }
}

/// <summary>A chain of tasks: the step that comes next, its stars, and how many steps are done.</summary>
public sealed class UIBattlePassTaskChildCell : Component
{
    private const float FlyTime = 0.6f;

    /// <summary>From one star to the next.</summary>
    private const float IntervalTime = 0.6f;

    /// <summary>From a star's start to its light.</summary>
    private const float DelayTime = 0.57f;

    public Image? taskIcon;
    public Label? taskTitle;
    public Label? taskDesc;

    /// <summary>Its children are the stars.</summary>
    public SceneObject? starPanel;

    /// <summary>Its children are the steps.</summary>
    public SceneObject? progressPanel;

    /// <summary>Shows while a step is reached but not paid yet, and has its stars fly.</summary>
    public Button? btnGetTaskReward;

    /// <summary>Shows when all steps are done.</summary>
    public SceneObject? allFinishTip;

    /// <summary>The stars that are shown.</summary>
    [Derived]
    public List<SceneObject> StartsObj { get; private set; } = [];

    /// <summary>The star beside the pass's level.</summary>
    private SceneObject? targetObj;

    /// <summary>The task that is shown: its id, that of its chain, and whether it is one of the day or the week.</summary>
    private (int Id, int ListId, int Type) shown;

    public void InitInfo(
        int TaskListId,
        int taskId,
        int starNum,
        int MaxNum,
        int currentNum,
        int progressMaxNum,
        int progressCurrentNum,
        bool allfinished
    )
    {
        var chain = ConfigManager.GetInstance().activeTaskList().GetItem(TaskListId);
        Object.SetActive(chain != null);
        if (chain == null)
            return;
        shown = (taskId, TaskListId, chain.TaskType);
        allFinishTip!.SetActive(allfinished);
        taskTitle!.SetValue(chain.Title);
        taskIcon.SetSprite(AssetFamilyName.ATLAS_MISSION, chain.Icon);
        taskDesc!.SetValue(
            Spelling.Fill(
                PassTask.Find(taskId, chain.TaskType)?.Words ?? "",
                MaxNum,
                currentNum,
                MaxNum
            )
        );
        StartsObj = Show(starPanel!, starNum);
        var steps = Show(progressPanel!, progressMaxNum);
        for (var i = 0; i < steps.Count; i++)
            steps[i]
                .Get<Image>()
                .SetSprite(
                    AssetFamilyName.UIBATTLEPASS,
                    i < progressCurrentNum ? "CountYellow" : "CountBlue"
                );
        btnGetTaskReward!.Object.SetActive(!allfinished && currentNum >= MaxNum);
    }

    /// <summary>The stars fly to the one beside the pass's level, one after the other.</summary>
    public IEnumerator PlayStarMoveUIFX(int id, int listId, int type)
    {
        foreach (var star in StartsObj)
        {
            star.GetOrAdd<UIFXBlueprintLoad>()
                .SetBlueprintName(
                    "FX_BattlePass_Levelup_Trail",
                    trail =>
                    {
                        // The list changes meanwhile, so the trail doesn't belong to it.
                        trail.SetParent(UIManager.Instance.GetCurrentCanvas()!.Object);
                        trail.Destroy(2);
                        Tween.Move(trail, targetObj!.Position, FlyTime).With("easeInOutQuad");
                    }
                );
            CallLater(nameof(InvolePalyANimation), DelayTime);
            yield return Wait.Seconds(IntervalTime);
        }
        onGetRewardBtnClick(id, listId, type);
    }

    /// <summary>Runs once the stars have flown; for scripts, which can replace it.</summary>
    public void onGetRewardBtnClick(int id, int listId, int type) { }

    public void InvolePalyANimation() =>
        targetObj!
            .GetOrAdd<UIFXBlueprintLoad>()
            .SetBlueprintName("FX_BattlePass_Levelup_Star", effect => effect.Destroy(2));

    protected override void OnStarted()
    {
        targetObj = Object
            .GetInParents<UIBattlePassWindow>()
            ?.Object.Find("Window/TypePanel/MedalPanel/ProcessPanel/ImgStar");
        btnGetTaskReward.onClickAddListener(() =>
        {
            StartRoutine(PlayStarMoveUIFX(shown.Id, shown.ListId, shown.Type));
            GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.OneByOne;
        });
    }

    /// <summary>The first so many children.</summary>
    private static List<SceneObject> Show(SceneObject panel, int count)
    {
        for (var i = 0; i < panel.ChildCount; i++)
            panel.Child(i).SetActive(i < count);
        return [.. panel.Children.Take(count)];
    }
}
