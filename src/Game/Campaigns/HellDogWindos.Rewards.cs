/*
 * Builds the bar of waves and sets the rewards on it. MakeWaves clones the cells once and files
 * them by wave number; AnalysisJsonObject then redraws after each reply or push. It pairs the
 * configured rewards with the server's states by position, so both must have the same order and
 * length. An untaken reward on the current wave brings up blockImage, whose button claims it.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <content>The rewards on their waves. That of the wave just reached has to be taken before the next attack.</content>
public sealed partial class HellDogWindos
{
    /// <summary>From here on the bar shows the later waves.</summary>
    private const int FirstOfSecondHalf = 10;

    private static readonly Vector2 SecondHalfMin = new(-667, -40);
    private static readonly Vector2 SecondHalfMax = new(9, 0.8f);

    public SceneObject? maskImageParent;

    /// <summary>What each wave is copied from.</summary>
    public HellDogRewardBtnCell? maskImage;

    /// <summary>Offers a reward, and covers the attack button meanwhile.</summary>
    public SceneObject? blockImage;

    /// <summary>Lights up the offered reward on the bar.</summary>
    public SceneObject? effectTransform;
    public Button? reciverBtn;
    public Image? waveStageReward;

    /// <summary>
    /// Keyed by wave number from 1 to 20; the cell at 0 is not in it.
    /// </summary>
    private readonly Dictionary<int, HellDogRewardBtnCell> all_rewardBtn = [];
    /// <summary>
    /// After InitUIInfo this is the data manager's own list, not a copy.
    /// </summary>
    private List<int> rewarStateList = [];

    public void AnalysisJsonObject()
    {
        // Comes first, because it fetches the reward states that InitRewardCell compares and Place
        // reads.
        InitUIInfo();
        if (Event.currentWaveIndex >= FirstOfSecondHalf)
        {
            var bar = maskImageParent!.Rect!;
            (bar.OffsetMax, bar.OffsetMin) = (SecondHalfMax, SecondHalfMin);
        }
        if (ConfigManager.GetInstance().WaveStageReward().GetItem(1) is { } row)
            InitRewardCell(row);
    }

    public void InitRewardCell(ConfigItemWaveStageReward data)
    {
        List<int> positions = [];
        List<RewardCellData> rewards = [];
        InitConfigDataList(data, positions, rewards);
        // Hidden before each redraw; Place shows it again only if the reached wave's reward is
        // still untaken.
        blockImage!.SetActive(false);
        // States are matched to rewards by index alone. The seven columns always give seven
        // rewards, so any other number of states stops the drawing.
        if (rewarStateList.Count != rewards.Count)
        {
            DebugHelp.LogError("[HellDog analysis Fail]");
            return;
        }
        // A reward whose wave has no cell is skipped, such as one from an empty column, which gets
        // wave 0.
        foreach (var (at, reward) in rewards.Index())
            if (all_rewardBtn.TryGetValue(positions[at], out var cell))
                Place(reward, at, cell, positions[at] == Event.currentWaveIndex);
    }

    public static void InitConfigDataList(
        ConfigItemWaveStageReward data,
        List<int> positions,
        List<RewardCellData> rewards
    )
    {
        // The order counts: a column's index picks its state, and index plus one is the number
        // sent to claim it.
        JsonData?[] columns =
        [
            data.WaveAward1,
            data.WaveAward2,
            data.WaveAward3,
            data.WaveAward4,
            data.WaveAward5,
            data.WaveAward6,
            data.WaveAward7,
        ];
        foreach (var column in columns)
        {
            var reward = new RewardCellData();
            GetWaveStage(column, out var position, reward);
            positions.Add(position);
            rewards.Add(reward);
        }
    }

    /// <summary>Reads a reward and the wave that brings it.</summary>
    public static void GetWaveStage(JsonData? data, out int waveIndex, RewardCellData cell)
    {
        waveIndex = JsonUtil.GetInt32(data, "score", 0);
        // Only the first entry under "reward" is used.
        cell.Init(JsonUtil.GetValues(data, "reward").FirstOrDefault());
    }

    public void SetBlockImageEnable()
    {
        // Hidden before the request goes out, so the offer cannot be tapped twice. If the claim
        // fails, AnalysisJsonObject redraws and offers it again.
        blockImage!.SetActive(false);
        all_rewardBtn[Event.currentWaveIndex].ReciverRewardBtn(AnalysisJsonObject);
    }

    private void MakeWaves()
    {
        // Makes 21 cells, 0 to 20, each 70 further right, so wave 3 stands at 210.
        for (var number = 0; number <= wave; number++)
        {
            var cell = maskImage!.Object.Clone(maskImageParent).Get<HellDogRewardBtnCell>()!;
            cell.Object.Name = $"ShipModifySliderMaskCell_{number}";
            cell.Object.SetActive(true);
            cell.Object.Rect!.AnchoredPosition = new Vector2(number * cellWidth, 0);
            var name = cell.Object.Find("WaveNum")!;
            if (number == 0)
            {
                // Cell 0 only marks the start of the bar, without picture, name or reward.
                cell.Object.Get<Image>()!.Enabled = false;
                name.SetActive(false);
                continue;
            }
            name.Get<Label>()!.Text = Localization.Instance.GetStringFormat(
                Language.HellDog_WaveNumber,
                number
            );
            all_rewardBtn[number] = cell;
        }
        reciverBtn.onClickAddListener(SetBlockImageEnable);
    }

    private void Place(RewardCellData reward, int at, HellDogRewardBtnCell cell, bool isReached)
    {
        var goods = GoodsDataManager.Instance.GetGoodType(reward.rewardBagType);
        goods.InitGoodsData(reward.reward_id, reward.rewardlevel, reward.rewardNum);
        cell.SetReciverBtn();
        cell.SetGoodsIcon(goods.GoodsIconSprite);
        cell.SetCurrentGoodInfo(goods);
        cell.SetGoodsNumn();
        cell.Reward_Index = at + 1;
        if (rewarStateList[at] == 1)
            cell.SetReciverBtnEnable(false, false);
        else if (isReached)
        {
            // The effect is first centred in the cell, then moved under blockImage with its world
            // position kept. So it stays over the reward but appears and vanishes with the cover.
            cell.SetParent(effectTransform!);
            effectTransform!.SetParent(blockImage, keepWorld: true);
            waveStageReward.SetSprite(goods.GoodsIconSprite);
            blockImage!.SetActive(true);
        }
    }
}
