/*
 * Draws the reward boxes for activity points, those along the day's bar and those for the week,
 * and finds the chests whose contents they tell of. The owner gives a box its Index and click
 * action, then pushes score and state into it on a refresh; a click only hands the Index back, so
 * a box decides nothing about claiming. Contents are looked up by Index and the command post's
 * level, and TaskBoxes.ChestsIn turns the entry found into chest items. A day box must get its
 * picture number before its state, because the sprite names are built from that number.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>A box along the bar of the day's points.</summary>
public sealed class UIActivityMask : Component
{
    private const float LargeBox = 150;

    public Button? PrizeBtn;
    public Label? ValueText;
    public Label? GetTitle;

    /// <summary>Shines while the box can be opened.</summary>
    public SceneObject? uiFxSceneObject;

    public Image? treasure_image;

    /// <summary>Shows what is in the box while it can't be opened.</summary>
    public SceneObject? TipButton;

    private string format_normal = "";
    private string format_open = "";
    private Action<int>? ClickAction;

    /// <summary>
    /// Counts from 0. It picks the contents to describe and, through the click action, the reward
    /// to ask for.
    /// </summary>
    [Derived]
    public int Index { get; set; }

    /// <summary>The points that it asks for.</summary>
    public int ActivityValue { get; private set; }

    /// <summary>
    /// Goes before RefreshBtn, which chooses between the two names built here. The index counts
    /// from 0 and the sprites from 1, so 2 gives reward_icon3 and reward_icon3_open, and that
    /// picture alone gets the larger square.
    /// </summary>
    public void SetRewardPicNumber(int index)
    {
        format_normal = $"reward_icon{index + 1}";
        format_open = $"reward_icon{index + 1}_open";
        if (index == 2)
            treasure_image!.Rect.Size = new(LargeBox);
    }

    public void RefreshBtn(int value, bool isComplete, bool isGet)
    {
        ActivityValue = value;
        ValueText!.SetValue(value);
        // Two flags make three looks: short of points is closed with the tip, reached but not
        // taken shines and can be clicked, and taken shows the open sprite with the tip back
        // again.
        var isOpen = isComplete && !isGet;
        PrizeBtn!.IsInteractable = isOpen;
        uiFxSceneObject!.SetActive(isOpen);
        TipButton!.SetActive(!isOpen);
        GetTitle!.Enabled = false;
        treasure_image.SetSprite(AssetFamilyName.ATLAS_CHEST, isGet ? format_open : format_normal);
    }

    public void SetClickAction(Action<int> action) => ClickAction = action;

    public void OnClick() => ClickAction?.Invoke(Index);

    /// <summary>Has a tap on the closed box tell of its contents.</summary>
    public void ShowDetailReward()
    {
        // OnStarted comes here, so Index must be set before the box starts. The level is read at
        // that moment too, unlike in the week's boxes, which look again at each press.
        var box = ConfigTaskGroupService.Instance.GetDailyActiveTaskGroup(TaskBoxes.Level, Index);
        foreach (var chest in TaskBoxes.ChestsIn(box))
            TipButton!
                .GetOrAdd<ButtonItem>()
                .SetOnClickAction(() =>
                    GoodsDataManager.Instance.DisplayGoodDetail(chest, TipButton, true)
                );
    }

    protected override void OnStarted()
    {
        PrizeBtn.onClickAddListener(OnClick);
        ShowDetailReward();
    }
}

/// <summary>A box for the points of the week. While it is held, it tells of its contents.</summary>
public sealed class UIActivityWeekCell : Component
{
    public Button? WeekBtn;
    public Label? ValueText;
    public Label? TitleText;
    public SceneObject? uifxObject;
    public Color canGetColor = Color.White;
    public Color notGetColor = Color.White;
    public Image? box;

    private SceneObject? tipObj;
    private Action<int>? ClickAction;

    [Derived]
    public int Index { get; set; }

    public void SetValue(int value) => ValueText!.SetValue(value);

    /// <summary>
    /// The caller has already worked out isCanClick as reached and not yet taken. A taken box
    /// therefore has the same colour as one short of points, and its sprite and title tell the two
    /// apart.
    /// </summary>
    public void SetTilte(string title, bool isCanClick, bool isGet)
    {
        WeekBtn!.Enabled = isCanClick;
        TitleText!.Color = isCanClick ? canGetColor : notGetColor;
        uifxObject!.SetActive(isCanClick);
        box.SetSprite(AssetFamilyName.ATLAS_CHEST, isGet ? "reward_icon3_open" : "reward_icon3");
        TitleText.Text = title;
    }

    public void SetClickAction(Action<int> action) => ClickAction = action;

    public void OnClick() => ClickAction?.Invoke(Index);

    public void ShowDetailReward(SceneObject go)
    {
        // A press without a release before it would otherwise leave the former tip hanging with
        // nothing to destroy it.
        HideDetailReward(go);
        var held = ConfigTaskGroupService.Instance.GetWeekActiveTaskGroup(TaskBoxes.Level, Index);
        // If this gives null, the conditional calls below are skipped and the press shows nothing.
        tipObj = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIMAIN,
            "UIMainResIntroductionDown"
        );
        tipObj
            ?.Get<UIMainResIntroduction>()!
            .ResIntroduction(
                "",
                string.Join('\n', TaskBoxes.ChestsIn(held).Select(chest => chest.GoodsEffectDes))
            );
        tipObj?.SetParent(Object, keepWorld: false);
        tipObj?.LocalPosition = new(0, 40, 0);
        // The finger that holds the box opens it when it lets go.
        tipObj?.GetOrAdd<Group>().BlocksTouches = false;
    }

    public void HideDetailReward(SceneObject go)
    {
        tipObj?.Destroy();
        tipObj = null;
    }

    protected override void OnStarted()
    {
        WeekBtn.onClickAddListener(OnClick);
        WeekBtn!.Object.GetTriggerOnDown(ShowDetailReward);
        WeekBtn.Object.GetTriggerOnUp(HideDetailReward);
    }
}

/// <summary>What is in the boxes for points.</summary>
internal static class TaskBoxes
{
    /// <summary>
    /// Higher levels share the contents of this one: a command post at 34 looks up 30, one at 12
    /// looks up 12.
    /// </summary>
    private const int HighestGroup = 30;

    /// <summary>The command post chooses the contents by its present level.</summary>
    public static int Level =>
        Math.Min(
            DataPool.Instance.buildDataMgr.GetBuildLvByType(BUILD_TYPE.COMMAND_POST),
            HighestGroup
        );

    /// <summary>
    /// Items are made only while the caller walks through them, and a second walk asks for them
    /// again. A null box gives an empty sequence.
    /// </summary>
    public static IEnumerable<GoodsItemBase> ChestsIn(JsonData? box)
    {
        foreach (var reward in box?["reward"].Elements() ?? [])
        {
            var chest = GoodsDataManager.Instance.GetGoodType(RewardType.CHEST);
            chest.InitGoodsData(JsonUtil.GetInt32(reward, "reward_id", 0), 0, 0);
            yield return chest;
        }
    }
}
