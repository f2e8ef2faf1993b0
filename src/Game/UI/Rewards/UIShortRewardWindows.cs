using System.Collections;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Items;

namespace Saltmere.Game.UI;

/// <summary>
/// Shows rewards as a short play: plain ones appear one after another, then the chests open and what was in them comes
/// out. It can be skipped, and ends with all of them and a button.
/// </summary>
public class UIShortRewardWindows : UIWindow
{
    /// <summary>How many fit into the list at once.</summary>
    private const int Shown = 6;

    /// <summary>How many chests fit into their row.</summary>
    private const int ChestsShown = 4;

    private const float PushTime = 0.5f;

    public GoodsDisplayCell? cellBlueprint;

    /// <summary>Skips the rest of the play.</summary>
    public Button? closeBtn;

    /// <summary>Closes the window; there at the end.</summary>
    public Button? ButtonSelect;

    public SceneObject? allCellParent;

    /// <summary>The list, with its "Grounp".</summary>
    public ScrollArea? GoodsTabview;

    /// <summary>The row of chests, with its "Grounp".</summary>
    public SceneObject? ChestGoodsTabview;

    public SceneObject? ChestBg;

    /// <summary>Seconds in which a reward appears, and from one plain reward to the next.</summary>
    public float FadeOutTime = 1;

    public float FadeOutDelaytime = 0.5f;

    /// <summary>Seconds of which the list waits before it moves on.</summary>
    public float flyTime = 0.6f;

    /// <summary>Seconds until what was in a chest begins to appear, and from one such reward to the next.</summary>
    public float ScaleChangeDelaytime = 0.6f;

    public float NextRewardTime = 0.6f;

    private readonly List<GoodsDisplayCell> ChestList = [];
    private readonly List<GoodsDisplayCell> GoodsList = [];
    private readonly List<GoodsDisplayCell> GoodsList_origanal = [];

    // They are kept: the play may end in the frame in which the window goes, when nothing is found on it any more.

    private SceneObject DataGroup => field ??= GoodsTabview!.Object.Find("Grounp")!;

    private SceneObject ChestGroup => field ??= ChestGoodsTabview!.Find("Grounp")!;

    public virtual void BegingDisplayReward(IReadOnlyList<GoodsItemBase> rewards)
    {
        allCellParent!.SetActive(true);
        foreach (var reward in rewards)
        {
            var isChest = reward.GoodsType == RewardType.CHEST;
            var cell = MakeCell(reward, isChest ? ChestGroup : DataGroup);
            if (isChest)
                ChestList.Add(cell);
            else if (reward.ChestNum != 0)
                GoodsList.Add(cell);
            else
            {
                GoodsList_origanal.Add(cell);
                var count = GoodsList_origanal.Count;
                cell.FadeOut(FadeOutTime, count * FadeOutDelaytime);
                if (count % Shown == 0 && count != rewards.Count)
                    PushDownAfter(count * FadeOutDelaytime + 0.4f);
            }
        }
        ChestBg!.SetActive(ChestList.Count > 0);
        closeBtn!.Object.SetActive(true);
        ButtonSelect!.Object.SetActive(false);
        // In the middle, a row that is too long would be cut off at both ends.
        if (ChestList.Count > ChestsShown)
            ChestGroup.Get<LineGroup>()!.Align = Alignment.Left;
        foreach (var chest in ChestList)
            chest.StopAnimation();
        StartRoutine(Play());
    }

    /// <summary>Where a chest stands in the world, for scripts.</summary>
    public Vector3 ChestTransForm(int chestNum) =>
        FindChest(chestNum)?.Object.Position ?? Vector3.Zero;

    public void SkipShowReward()
    {
        StopRoutines();
        Tween.StopAll(DataGroup);
        ButtonSelect!.Object.SetActive(true);
        closeBtn!.Object.SetActive(false);
        ChestGoodsTabview!.SetActive(KeepsChests);
        // Its place stays, or all the rest would jump.
        ChestBg!.Get<Image>()!.Enabled = KeepsChests;
        GoodsTabview!.Enabled = true;
        foreach (var cell in GoodsList_origanal.Concat(GoodsList))
            cell.StopAnimation();
    }

    public void PopWindows() => UIManager.Instance.PopWindow();

    /// <summary>Whether closed chests stay in sight at the end, as nobody has opened them.</summary>
    protected virtual bool KeepsChests => false;

    protected override void OnStarted()
    {
        base.OnStarted();
        closeBtn.onClickAddListener(SkipShowReward);
        ButtonSelect.onClickAddListener(PopWindows);
    }

    private GoodsDisplayCell MakeCell(GoodsItemBase reward, SceneObject group)
    {
        var made = cellBlueprint!.Object.Clone(group);
        made.SetActive(true);
        var cell = made.Get<GoodsDisplayCell>()!;
        cell.InitGoodsData(reward);
        return cell;
    }

    private GoodsDisplayCell? FindChest(int chestNum) =>
        ChestList.Find(chest => chest.ChecstNum == chestNum);

    /// <summary>Brings the next rows into view.</summary>
    private void PushDownAfter(float delay)
    {
        StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Seconds(delay);
            var list = DataGroup;
            var up = new Vector3(0, GoodsTabview!.Object.Rect!.Height, 0);
            Tween.MoveLocal(list, list.LocalPosition + up, PushTime).With(Ease.Linear);
        }
    }

    private IEnumerator Play()
    {
        GoodsTabview!.Enabled = false;
        yield return Wait.Seconds(0.05f + GoodsList_origanal.Count * FadeOutDelaytime);
        var open = 0;
        for (var i = 0; i < GoodsList.Count; i++)
        {
            if (i > 0 && (i + GoodsList_origanal.Count) % Shown == 0)
            {
                PushDownAfter(flyTime + NextRewardTime + 0.3f);
                yield return Wait.Seconds(2 * NextRewardTime);
            }
            yield return Wait.Seconds(NextRewardTime);
            var cell = GoodsList[i];
            cell.FadeOut(FadeOutTime, ScaleChangeDelaytime);
            if (cell.ChecstNum == open)
                continue;
            yield return Wait.Seconds(0.5f);
            open = cell.ChecstNum;
            FindChest(open)?.OpenChest();
            if (open >= ChestsShown)
                PushChests();
        }
        yield return Wait.Seconds(2);
        SkipShowReward();
    }

    private void PushChests()
    {
        var row = ChestGroup;
        var step = cellBlueprint!.Object.Rect!.Width + row.Get<LineGroup>()!.Gap;
        Tween
            .MoveLocal(row, row.LocalPosition - new Vector3(step, 0, 0), PushTime)
            .With(Ease.Linear);
    }
}
