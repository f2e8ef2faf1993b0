/*
 * Fills one row of a table with an achievement, a task for points, or the title of a group.
 * SetIsTitleCell switches between title and task; SetConfigItemData then fills in an achievement,
 * or ShowActivity a task for points, and both finish through SetRes, which handles the reward
 * slots. The cell keeps no game state: progress comes from DataPool or from the task passed in.
 * Presses leave through OnReceiveClick and OnGoClick with RowIndex, so the owner has to set these
 * for the buttons to work.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>A row of the achievements: one of them, or a title.</summary>
public sealed class UIAchievementCell : TableViewCell
{
    /// <summary>
    /// Tasks of this subtype get no go button in ShowActivity, even when they have a guide.
    /// </summary>
    private const int BuildingsOfType = ACHIEVEMENT_SUBTYPE.ACHIEVEMENT_SUBTYPE_CREATE_BUILD;

    public SceneObject? m_TaskObject;
    public Label? m_TxtGroupTitle;
    public Button? m_ReceiveBtn;
    public Button? m_GoBtn;
    public Label? m_TitleText;

    /// <summary>How far the player is.</summary>
    public Label? m_DetailText;

    public SceneObject? m_ResOil;
    public SceneObject? m_ResSteel;
    public SceneObject? m_ResAlum;
    public SceneObject? m_ResGold;
    public SceneObject? m_ResGem;
    public SceneObject? m_GovTime;
    public SceneObject? m_MilTime;

    /// <summary>Points.</summary>
    public SceneObject? m_Activity;

    /// <summary>What a task for points asks for.</summary>
    public Label? m_decp;

    /// <summary>Tells that a task for points has paid.</summary>
    public Label? GotReward;

    public Image? image_mission;

    /// <summary>Both are told the row.</summary>
    [Derived]
    public Action<int>? OnReceiveClick { get; set; }

    [Derived]
    public Action<int>? OnGoClick { get; set; }

    /// <summary>
    /// Read at the moment of a press, so it must be set again whenever the cell is given another
    /// row.
    /// </summary>
    [Derived]
    public int RowIndex { get; set; }

    public void SetIsTitleCell(bool isTitle)
    {
        m_TaskObject!.SetActive(!isTitle);
        m_TxtGroupTitle!.Object.SetActive(isTitle);
    }

    public void SetGroupTitle(string title) => m_TxtGroupTitle!.Text = title;

    public void SetGroupTitleColor(Color color) => m_TxtGroupTitle!.Color = color;

    public void SetConfigItemData(ConfigItemAchievement? row)
    {
        // Title rows pass null and leave the task widgets as they were; SetIsTitleCell hides
        // m_TaskObject for them.
        if (row == null)
            return;
        m_TitleText!.Text = TitleOf(row);
        image_mission.SetSprite(AssetFamilyName.ATLAS_MISSION, row.Icon);
        // A missing entry counts as unfinished with a count of 0, so a goal of 10 reads "0/10".
        var progress = DataPool.Instance.achievementDataMgr.GetItemData(row.Id);
        var isFinished = progress is { Status: not 0 };
        // One of the two buttons shows at a time: a finished achievement gets a live receive
        // button, an unfinished one with a guide gets the go button, and an unfinished one without
        // a guide gets a grey receive button.
        m_GoBtn!.Object.SetActive(!isFinished && row.Guideid != 0);
        SetReciverBtnActive(isFinished || row.Guideid == 0, isFinished);
        m_DetailText!.Object.SetActive(row.Num != 0);
        m_DetailText.Text = $"{progress?.Number ?? 0}/{row.Num}";
        SetRes(row.Rewards);
    }

    /// <summary>Shows a task for points.</summary>
    public void ShowActivity(AchievementItemData task)
    {
        if (ConfigActivityService.Instance.GetActivityTaskByID(task.ID) is not { } row)
            return;
        image_mission.SetSprite(AssetFamilyName.ATLAS_MISSION, row.Icon);
        m_TitleText!.Text = Fill(row.Title, row.Num);
        m_decp!.Object.SetActive(true);
        m_decp.Text = Fill(row.Desc, row.Num);
        m_DetailText!.Object.SetActive(row.Num != 0);
        m_DetailText.Text = $"{task.Number}/{row.Num}";
        // Status 0 shows a grey receive button, 1 a live one, and 2 hides it and shows GotReward
        // in its place.
        SetReciverBtnActive(task.Status != 2, task.Status == 1);
        GotReward!.Enabled = task.Status == 2;
        m_GoBtn!.Object.SetActive(
            task.Status == 0 && row.Guideid != 0 && row.Sub_type != BuildingsOfType
        );
        SetRes(row.Rewards);
    }

    /// <summary>What an achievement asks for, with its number.</summary>
    public static string TitleOf(ConfigItemAchievement row) => Fill(row.Title, row.Num);

    public void SetRes(JsonData? rewards)
    {
        Show(m_ResOil, RewardType.OIL);
        Show(m_ResSteel, RewardType.STEEL);
        Show(m_ResAlum, RewardType.ALUMINUM);
        Show(m_ResGold, RewardType.GOLD);
        Show(m_ResGem, RewardType.DIAMOND);
        Show(m_GovTime, RewardType.GOVERNMENT_TIME);
        Show(m_MilTime, RewardType.MILITARY_TIME);
        Show(m_Activity, RewardType.ACTIVITY_SCORE);

        void Show(SceneObject? slot, int type)
        {
            // The last entry of a kind wins and amounts are not added up: two oil entries of 100
            // and 50 show 50.
            var amount = JsonUtil.GetInt32(
                rewards
                    .Elements()
                    .LastOrDefault(reward => JsonUtil.GetInt32(reward, "reward_type", 0) == type),
                "reward_num",
                0
            );
            slot!.SetActive(amount != 0);
            // The slot may just have been hidden, so the search has to include inactive children.
            slot.GetInChildren<Label>(inactive: true)!.Text = type
                is RewardType.GOVERNMENT_TIME
                    or RewardType.MILITARY_TIME
                ? Timestamp.AccelerateTimeToString(amount)
                : amount.ToCurrencyFormat();
        }
    }

    public void SetReciverBtnActive(bool active, bool interactable)
    {
        m_ReceiveBtn!.IsInteractable = interactable;
        m_ReceiveBtn.Object.SetActive(active);
        var image = m_ReceiveBtn.Object.Get<Image>();
        // The material is set back as well as greyed, because the same cell can show a finished
        // row after an unfinished one.
        if (interactable)
            image?.Material = null;
        else
            image.SetGrayMaterial();
    }

    public void OnReceiveRewardButtonClicked()
    {
        // Without a listener the press stays silent too, since the sound comes after this check.
        if (OnReceiveClick == null)
            return;
        SoundManager.PlaySoundEffect(Object, default, "UI_receive_award", 1, 1, false);
        OnReceiveClick(RowIndex);
    }

    public void OnGotoButtonClicked() => OnGoClick?.Invoke(RowIndex);

    private static string Fill(string words, int number) =>
        words.Contains("{0}") ? Spelling.Fill(words, number) : words;

    protected override void OnCreated()
    {
        base.OnCreated();
        // Hidden from the start because SetConfigItemData doesn't touch this label; only
        // ShowActivity turns it on.
        GotReward?.Enabled = false;
    }

    protected override void OnStarted()
    {
        GotReward!.Text = Localization.Instance.GetString(Language.ACTIVITY_GET_REWARD);
        m_ReceiveBtn.onClickAddListener(OnReceiveRewardButtonClicked);
        m_GoBtn.onClickAddListener(OnGotoButtonClicked);
    }
}
