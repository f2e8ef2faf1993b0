using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>Base of the rows of rewards that copy their first entry for the others.</summary>
public abstract class ArenaRewards : Component
{
    /// <summary>Has the entries.</summary>
    public SceneObject? itemContent;

    /// <summary>Makes so many entries seen, and answers the parts of each.</summary>
    protected IEnumerable<UIComponentCollectorForCS> Entries(int count)
    {
        var model = itemContent!.Child(0);
        while (itemContent.ChildCount < count)
            model.Clone(itemContent);
        for (var at = 0; at < itemContent.ChildCount; at++)
        {
            itemContent.Child(at).SetActive(at < count);
            if (at < count)
                yield return UIComponentCollectorForCS.Of(itemContent.Child(at));
        }
    }

    protected static GoodsItemBase GoodsOf(ArenaRewardInfo reward) =>
        GoodsDataManager.Instance.Make(reward.reward_type, reward.reward_id, 1, reward.reward_num);

    protected static void OnClick(Component icon, Action? action) =>
        icon.Object.Parent!.GetOrAddComponent<ButtonItem>().SetOnClickAction(action);

    /// <summary>Explains a reward beside its icon.</summary>
    protected static void Explain(GoodsItemBase goods, Component icon) =>
        GoodsDataManager.Instance.DisplayGoodDetail(goods, icon.Object.Parent, true);
}

/// <summary>The rewards for a place at the end of the season.</summary>
public sealed class UICompetitionRewardItem : ArenaRewards
{
    public void ShowRewardList(JsonData? rewards)
    {
        var rewardList = ArenaRewardInfo.Read(rewards);
        foreach (var (parts, reward) in Entries(rewardList.Count).Zip(rewardList))
        {
            var (goods, icon) = (GoodsOf(reward), parts.GetTargetUIComponent<Image>("Image_icon")!);
            icon.Sprite = goods.GoodsIconSprite;
            var type = parts.GetTargetUIComponent<Image>("Image_type");
            type?.Object.SetActive(goods.GoodsTypeSprite != null);
            type?.Sprite = goods.GoodsTypeSprite;
            parts
                .GetTargetUIComponent<Label>("Text_amount")
                ?.Text = reward.reward_type == RewardType.SHIPSKIN ? "" : goods.GoodsRewardNum;
            OnClick(icon, () => Explain(goods, icon));
        }
    }
}

/// <summary>The rewards of a section along a track, for scripts; the player takes each of them once.</summary>
public sealed class UICompetitionRankRewardItem : ArenaRewards
{
    private const float Length = 1400;

    /// <param name="totalNumber">The places of the section.</param>
    public void ShowRankRewards(
        List<ConfigItemRankReward> rewardList,
        int totalNumber,
        ArenaBaseInfo baseinfo,
        UICompetitionWindow window
    )
    {
        // Scripts add it to a strip of their own.
        itemContent ??= Object.Child(0);
        foreach (var (parts, row) in Entries(rewardList.Count).Zip(rewardList))
        {
            parts.Object.LocalScale = Vector3.One;
            parts.Object.Rect!.AnchoredPosition = new(
                Length * (totalNumber + 1 - row.RankNum) / totalNumber,
                0
            );
            var icon = parts.GetTargetUIComponent<Image>("ExImage_icon")!;
            if (ArenaRewardInfo.Read(row.Rewards).FirstOrDefault() is not { } reward)
                continue;
            var goods = GoodsOf(reward);
            icon.Sprite = goods.GoodsIconSprite;
            parts.GetTargetUIComponent<Label>("Text_amount")?.Text = goods.GoodsRewardNum;
            var (isReceived, isReady) = (
                baseinfo.IsRewardReceived(row.Id),
                baseinfo.CanGetReward(row)
            );
            Mark(parts, isReceived, isReady && !isReceived);
            OnClick(
                icon,
                isReceived ? null
                    : isReady ? () => Claim(row.Id, parts, icon, baseinfo)
                    : () => Explain(goods, icon)
            );
        }
    }

    private static void Claim(
        int id,
        UIComponentCollectorForCS parts,
        Component icon,
        ArenaBaseInfo baseinfo
    ) =>
        new ArenaRequest
        {
            Owner = parts,
            Always = _ => baseinfo.AddReceivedWeward(id),
            OnSuccess = _ =>
            {
                Mark(parts, isReceived: true, isReady: false);
                OnClick(icon, null);
            },
        }.GetSectionReward(id);

    private static void Mark(UIComponentCollectorForCS parts, bool isReceived, bool isReady)
    {
        parts.GetTargetUIComponent<Image>("Image_got")?.Object.SetActive(isReceived);
        parts.GetTargetUIComponent<Image>("Image_finish")?.Object.SetActive(isReady);
    }
}
