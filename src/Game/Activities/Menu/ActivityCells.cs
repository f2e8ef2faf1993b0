/*
 * Draws one row each for the lists of activities, of goals and of joined steps, and answers the
 * clicks on them. A list controller calls Refresh with a record; the cell keeps it in shown and
 * sets labels, pictures and buttons from it. Listeners are added once in OnStarted and read shown
 * only when clicked, so a cell that is refreshed with another record acts for the new one. Refresh
 * must therefore have run before a click. Both kinds of reward button end in ActivityRewards.Take.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>An entry in the list of activities.</summary>
public sealed class UIActivityBtnCell : TableViewCell
{
    public Label? textReward;
    public Image? imgSelected;

    /// <summary>Shows that rewards wait.</summary>
    public Image? imgRed;
    public Button? ButtonChick;

    private ActivityBtnData? shown;

    public void ReloadChick(bool state) => imgSelected!.Object.SetActive(state);

    public void Refresh(ActivityBtnData data, int index, int ChickIndx)
    {
        shown = data;
        textReward!.SetValue(data.buttnName);
        imgRed!.Object.SetActive(data.redNumber > 0);
        ReloadChick(index == ChickIndx);
    }

    /// <summary>
    /// The window is looked up at the click, not kept. Without a UINewActivityWindow above the cell
    /// the click does nothing.
    /// </summary>
    protected override void OnStarted() =>
        ButtonChick.onClickAddListener(() =>
            Object.GetInParents<UINewActivityWindow>()?.BtnFunction(shown!.activityId)
        );
}

/// <summary>A goal of an activity, with its rewards.</summary>
public sealed class UIActivityCumulativecCell : TableViewCell
{
    public Label? textTitle;
    public Label? textNumber;
    public Label? textTotal;

    /// <summary>Tells that the goal has paid.</summary>
    public Label? textReceive;
    public Button? btnGetReward;
    public Button? btnGoto;
    public Image? imgReward1;
    public Image? imgReward2;
    public Image? imgReward3;
    public Image? imgReward4;

    private ActivityCumData? shown;

    public void Refresh(ActivityCumData data, int index)
    {
        shown = data;
        textTitle!.SetValue(data.cName);
        // Caps the count at the goal: 12 done of 10 reads "10" beside "/ 10".
        textNumber!.SetValue(Math.Min(data.consumptionNumbre, data.totalNum));
        textTotal!.SetValue($"/ {data.totalNum}");
        var goal = ConfigAchievementService.Instance.GetAchievement(data.cId);
        btnGetReward!.Object.SetActive(data.btnState == 1);
        // The way to the goal is offered only while it is unfinished and its row names a guide. A
        // goal without a row, or with Guideid 0, gets no button.
        btnGoto!.Object.SetActive(data.btnState == 0 && goal is { Guideid: not 0 });
        textReceive!.Object.SetActive(data.btnState == 2);
        // The parentheses make Elements run even when goal is null; with a plain ?. chain the call
        // would be skipped and rewards left null.
        var rewards = (goal?.Rewards).Elements();
        Image?[] places = [imgReward1, imgReward2, imgReward3, imgReward4];
        // With two rewards, i = 2 and 3 give null, which hides the last two places. A fifth reward
        // would not be shown.
        for (var i = 0; i < places.Length; i++)
            ShowReward(places[i]!, rewards.ElementAtOrDefault(i));
    }

    protected override void OnStarted()
    {
        btnGetReward.onClickAddListener(() => ActivityRewards.Take(shown!.cId));
        btnGoto.onClickAddListener(() =>
            EventEmitter.Instance.Emit(
                GuideEventType.kGotoTagetUI,
                ConfigAchievementService.Instance.GetAchievement(shown!.cId)
            )
        );
    }

    private static void ShowReward(Image place, JsonData? reward)
    {
        // Set both ways, since a refreshed cell may still show or hide the place for its former
        // goal.
        place.Object.SetActive(reward != null);
        if (reward == null)
            return;
        var item = new SignRewardItemData();
        // Init takes a list of rewards, so the single one is wrapped in an array.
        item.Init(JsonData.NewArray(reward), SignRewardItemData.NoEffect);
        var goods = item.MakeGoods();
        place.SetSprite(goods.GoodsIconSprite);
        place
            .Object.Find("Number")!
            .Get<Label>()!
            .SetValue(SignRewardItemData.CountOf(item.Reward_Type, item.Reward_Num));
        // A place is filled again with each refresh, so an existing ButtonItem is used before a
        // new one is added. The action holds the goods of this refresh.
        place
            .Object.GetOrAdd<ButtonItem>()
            .SetOnClickAction(() =>
                GoodsDataManager.Instance.DisplayGoodDetail(goods, place.Object, true)
            );
    }
}

/// <summary>A step of an activity that the player joins.</summary>
public sealed class UIActivityGroupCell : HorizontalTabelViewCell
{
    public Label? textNum;
    public Label? textTltle;

    /// <summary>Marks a step that has paid.</summary>
    public Image? ImgRecove;
    public Button? btnGetReward;

    /// <summary>Stands there until the step is reached.</summary>
    public Button? btnNoReward;
    public Button? btnHasRewrad;
    public Image? RewardIcon;

    private ActivityGroupData? shown;

    public void Refresh(ActivityGroupData data, int index)
    {
        shown = data;
        textTltle!.SetValue(data.cTitle);
        textNum!.SetValue(data.goldNum);
        var reward = new SignRewardItemData();
        reward.Init(
            ConfigAchievementService.Instance.GetAchievement(data.cId)?.Rewards,
            SignRewardItemData.NoEffect
        );
        RewardIcon.SetSprite(reward.MakeGoods().GoodsIconSprite);
        // The three buttons share one state: 0 shows btnNoReward, 1 btnGetReward, 2 btnHasRewrad.
        // Only the middle one can be pressed; the others just show how things stand.
        btnNoReward!.Object.SetActive(data.btnState == 0);
        btnNoReward.IsInteractable = false;
        btnGetReward!.Object.SetActive(data.btnState == 1);
        btnHasRewrad!.Object.SetActive(data.btnState == 2);
        btnHasRewrad.IsInteractable = false;
        ImgRecove!.Object.SetActive(data.btnState == 2);
    }

    protected override void OnStarted() =>
        btnGetReward.onClickAddListener(() => ActivityRewards.Take(shown!.cId));
}

/// <summary>Collects what goals pay.</summary>
internal static class ActivityRewards
{
    public static void Take(int goal)
    {
        // Set before the request goes out, so that the choice of display is in place when the
        // reply arrives.
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.List;
        new AchievementRequest().GetReward(goal);
    }
}
