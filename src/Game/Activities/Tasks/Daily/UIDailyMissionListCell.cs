/*
 * Draws one task of the day as a table row, with its texts, its rewards and the button that fits
 * its state. RefreshCell finds the task's entry in the tables by id, sets buttons and colours by
 * whether the task is finished, and has the award control build a panel for each reward. The row
 * doesn't act on clicks itself: they go out through callbacks, as does the end of its animation,
 * and the window sets these before it shows a task. The clicks carry Index or OpenType, so both
 * must match what the row shows.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>A task of the day with its rewards, and the way to it or the reward's button.</summary>
public sealed class UIDailyMissionListCell : TableViewCell
{
    /// <summary>Behind a finished task, and behind the others.</summary>
    public Sprite? cellBg;

    public Sprite? unCellBg;
    public Label? missionDes;
    public Label? missionName;
    public Label? missionProgress;
    public Label? rewTitle;
    public Image? taskTypeIcon;
    public Button? btnGo;
    public Button? btnReceive;
    public UIDailyMissionCellAwardControl? awardControl;

    /// <summary>
    /// Gets Index, the row's place in the window's list, and not a task id.
    /// </summary>
    [Derived]
    public Action<int>? OnReceiveAwardEvent { get; set; }

    [Derived]
    public Action<int>? OnOpenSceneEvent { get; set; }

    [Derived]
    public Action? OnAnimationCallBack { get; set; }

    /// <summary>
    /// Read at the click, so the window has to set it again when rows move up; an old value would
    /// collect another task's reward.
    /// </summary>
    [Derived]
    public int Index { get; set; }

    /// <summary>
    /// 0 means that there is no place to go to.
    /// </summary>
    public int OpenType { get; private set; }

    public string MissionDes
    {
        set => missionDes!.Text = value;
    }

    public string MissionName
    {
        set => missionName!.Text = value;
    }

    public string MissionProgress
    {
        set => missionProgress!.Text = value;
    }

    /// <summary>Shows a task; null leaves the row as it is.</summary>
    public void RefreshCell(DailyTaskItemData? task)
    {
        // An id that the tables lack also ends here, before anything is changed.
        if (task == null || ConfigDailyTaskService.Instance.GetInfo(task.TaskId) is not { } row)
            return;
        InitBtnInfo(task.IsFinished);
        MissionDes = row.Des;
        MissionName = row.Name;
        // Capped for show: 7 of 5 reads 5/5.
        MissionProgress = $"{Math.Min(task.Progress, task.TotalProgress)}/{task.TotalProgress}";
        awardControl!.InitAwardInfo(task.TaskId, task.IsFinished);
        taskTypeIcon.SetSprite(AssetFamilyName.ATLAS_MISSION, row.TypeIcon);
        OpenType = row.OpenType;
        // Must come after InitBtnInfo, which turns this button on for an unfinished task and would
        // undo it.
        if (OpenType == 0)
            btnGo!.Object.SetActive(false);
    }

    /// <summary>
    /// Leaves one of the two buttons on: the reward's for a finished task, the way to it for the
    /// others.
    /// </summary>
    public void InitBtnInfo(bool isFinished)
    {
        btnGo!.Object.SetActive(!isFinished);
        btnReceive!.Object.SetActive(isFinished);
        Object.Get<Image>().SetSprite(isFinished ? cellBg : unCellBg);
        rewTitle!.SetColor(isFinished ? "B1CFE5FF" : "8096A6FF");
        missionDes!.SetColor(isFinished ? "8DA6B8FF" : "8096A6FF");
    }

    /// <summary>
    /// Played on each row that the window fills, as a reused one may last have played Finish.
    /// </summary>
    public void Stay() => Object.Get<Animation>()?.Play("UIDailyMissionCellStay");

    /// <summary>
    /// The window blocks collecting until the end of this is reported through AnimationCallback.
    /// </summary>
    public void Finish() => Object.Get<Animation>()?.Play("UIDailyMissionCellFinish");

    public void AnimationCallback() => OnAnimationCallBack?.Invoke();

    protected override void OnCreated()
    {
        base.OnCreated();
        // The callback and Index are read at the click and not here, so a reused row can get new
        // ones without a new listener.
        btnReceive.onClickAddListener(() => OnReceiveAwardEvent?.Invoke(Index));
        btnGo.onClickAddListener(() => OnOpenSceneEvent?.Invoke(OpenType));
        Object.Get<AnimatorCallBack>()?.SetCallBack(AnimationCallback);
    }
}

/// <summary>The rewards of a task of the day.</summary>
public sealed class UIDailyMissionCellAwardControl : Component
{
    public SceneObject? groupPanel;

    public void InitAwardInfo(int missionId, bool isComplete)
    {
        // A reused row still has the panels of its last task; without this the new rewards would
        // pile up behind them.
        groupPanel!.DestroyChildrenByTrans();
        if (ConfigDailyTaskService.Instance.GetRewardInfo(missionId) is not { } rewards)
            return;
        // The same two colours that InitBtnInfo gives the title above the rewards.
        foreach (var (_, reward) in rewards)
            InitReward(reward.RewardType, reward.RewardNum, isComplete ? "B1CFE5FF" : "8096A6FF");
    }

    public void InitReward(int rewardType, int number, string color)
    {
        var award = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UITASK,
            "UIMissionAwardPanel"
        );
        // If the panel or its control is missing, this reward is left out and the next ones still
        // show.
        if (award?.Get<UIDailyMissionResAwardControl>() is not { } shown)
            return;
        shown.ResIconName = IconOf(rewardType);
        shown.SetResNumber($"{number}", color);
        award.SetParent(groupPanel, keepWorld: false);
    }

    /// <summary>
    /// The names are sprites of the atlas that ResIconName loads from. A type that isn't listed
    /// falls to the last arm, so a new one needs its own line to get an icon.
    /// </summary>
    private static string IconOf(int rewardType) =>
        rewardType switch
        {
            Core.Data.RewardType.GOLD => "MainResourceIconGold",
            Core.Data.RewardType.STEEL => "MainResourceIconSteel",
            Core.Data.RewardType.OIL => "MainResourceIconOil",
            Core.Data.RewardType.ALUMINUM => "MainResourceIconAluminum",
            Core.Data.RewardType.DIAMOND => "MainResourceIconDiamond",
            Core.Data.RewardType.EXP => "MainExp",
            Core.Data.RewardType.MEDAL => "MainCommandMedal",
            Core.Data.RewardType.SHIP => "CarbonRewardIconShip",
            Core.Data.RewardType.PLANE => "CarbonRewardIconPlane",
            Core.Data.RewardType.GUNS => "CarbonRewardIconGun",
            Core.Data.RewardType.EQUIP => "CarbonRewardIconEquip",
            Core.Data.RewardType.CAPTAIN => "CarbonRewardIconCaptain",
            Core.Data.RewardType.SAILOR => "CarbonRewardIconSailor",
            Core.Data.RewardType.PRIZE => "Trophy",
            _ => "",
        };
}

/// <summary>One of the rewards.</summary>
public sealed class UIDailyMissionResAwardControl : Component
{
    public Label? resNum;
    public Image? resIcon;

    public string ResIconName
    {
        set =>
            ResIcon =
                value == ""
                    ? null
                    : AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_BUYRES, value);
    }

    public string ResNumber
    {
        set => resNum!.Text = value;
    }

    public Sprite? ResIcon
    {
        set => resIcon.SetSprite(value);
    }

    public void SetResNumber(string value, string color)
    {
        ResNumber = value;
        resNum!.SetColor(color);
    }
}
