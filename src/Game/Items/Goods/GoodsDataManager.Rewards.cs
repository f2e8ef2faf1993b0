using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <content>Shows rewards at home and on the world map; a fight has its own way.</content>
public sealed partial class GoodsDataManager
{
    private const float GainHeight = 35;
    private const float GainDelay = 0.1f;

    /// <summary>The scenes in which rewards are shown.</summary>
    internal List<string> all_DisplayTipStr { get; } =
    [GameScenes.Home, GameScenes.ResourceIslands];

    /// <summary>
    /// How the next rewards show themselves, see <see cref="DisPlayRewardType"/>; a window sets it before it asks for
    /// them, and experience has them rise from then on.
    /// </summary>
    public int iDisPlayRewardType { get; set; } = DisPlayRewardType.List;

    /// <summary>The server gave these, and no window of their own shows them.</summary>
    public void ShowRewardUI(IEnumeratorJsonObj? rewards) =>
        ShortRewardDisplay(rewards, iDisPlayRewardType == DisPlayRewardType.OneByOne);

    /// <summary>Shows rewards as rising gains or in a window.</summary>
    public void ShortRewardDisplay(IEnumeratorJsonObj? reward_list, bool isOneByOneDisplay)
    {
        var rewards = Read(reward_list);
        if (rewards.Count == 0)
            return;
        var goods = List(rewards);
        if (isOneByOneDisplay || iDisPlayRewardType == DisPlayRewardType.Exp)
            ShowGains(goods);
        else
            Push<UIShortRewardWindows>()?.BegingDisplayReward(goods);
    }

    /// <summary>Rewards with what was in their chests behind them, for a window that shows them itself.</summary>
    internal GoodsItemBase[] List(IEnumerable<JsonData> rewards) => List(ReadAll(rewards));

    /// <summary>Shows rewards one after another, each large.</summary>
    public void ReceiveRewardDispaly(IEnumeratorJsonObj? reward_list, bool oneByoneDisplay)
    {
        var rewards = Read(reward_list);
        if (UIManager.Instance.IsTopWindow(nameof(UIRewardWindows)))
            UIManager.Instance.PopWindow();
        if (rewards.Count == 0)
            return;
        try
        {
            List<GoodsItemBase> goods =
            [
                .. rewards.Select(reward =>
                    Make(
                        reward.rewardBagType,
                        reward.reward_id,
                        reward.rewardlevel,
                        Math.Max(1, reward.rewardNum)
                    )
                ),
            ];
            if (Push<UIRewardWindows>() is not { } window)
                return;
            window.DataList = goods;
            window.BeginDisplayGoodsEvent();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "Init Goods ReceiveRewardDispaly Fail");
        }
    }

    private static T? Push<T>()
        where T : Component
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIREWARD, typeof(T).Name, false)
            ?.Get<T>();
        DebugHelp.DebugAssertNoException(window != null, "{0} didn't open", typeof(T).Name);
        return window;
    }

    /// <summary>The rewards with what was in their chests behind each; none in scenes that don't show any.</summary>
    private List<RewardCellData> Read(IEnumeratorJsonObj? rewards)
    {
        if (!all_DisplayTipStr.Contains(World.Current.Scenes.Active.Name))
            return [];
        var read = ReadAll(
            Enumerable.Range(0, rewards?.Count ?? 0).Select(at => rewards!.GetObjAt(at))
        );
        if (read.Exists(reward => reward.rewardBagType == RewardType.EXP))
            iDisPlayRewardType = DisPlayRewardType.Exp;
        return read;
    }

    private GoodsItemBase[] List(List<RewardCellData> rewards) =>
        [
            .. rewards
                .Select(reward =>
                {
                    var made = Make(
                        reward.rewardBagType,
                        reward.reward_id,
                        reward.rewardlevel,
                        reward.rewardNum
                    );
                    made.ChestNum = reward.chestCellId;
                    return made;
                })
                .OrderBy(made => made.ChestNum),
        ];

    private static List<RewardCellData> ReadAll(IEnumerable<JsonData?> rewards)
    {
        List<RewardCellData> read = [];
        var chests = 0;
        foreach (var sent in rewards)
        {
            var reward = new RewardCellData();
            reward.Init(sent);
            DebugHelp.LogApp("rewardBagType:{0}", reward.rewardBagType);
            if (reward.rewardBagType == RewardType.BuattleBuff)
                continue;
            read.Add(reward);
            if (reward.rewardBagType != RewardType.CHEST)
                continue;
            reward.chestCellId = ++chests;
            foreach (var content in reward.chestRewardCellDatas)
            {
                content.chestCellId = chests;
                read.Add(content);
            }
        }
        return read;
    }

    private static void ShowGains(GoodsItemBase[] goods)
    {
        var windows = UIManager.Instance;
        // The achievements have their own rewards in the middle.
        var aside = windows.IsCurrentUI("uiachievement") ? 90 : 0;
        var shown = 0;
        foreach (var item in goods)
        {
            if (item.GoodsRewardNum == "0")
                continue;
            var made = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIMAIN, "GainLine");
            if (made?.Get<GainRes>() is not { } gain)
                continue;
            made.SetParent(windows.GetCurrentCanvas()?.Object, keepWorld: false);
            made.LocalPosition = new Vector3(aside, -GainHeight * shown, 0);
            gain.InitData(item.GoodsIconSprite, $"+{item.GoodsRewardNum}");
            gain.PlayAnimotionWithDelay(GainDelay * shown++);
        }
    }
}
