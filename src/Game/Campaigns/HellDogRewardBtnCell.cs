/*
 * Draws one wave of the event island's bar and claims its reward. HellDogWindos clones a cell for
 * each wave and fills in goods, picture and number only where a reward belongs. A tap on the
 * reward shows its details; the claim itself is started by the window through ReciverRewardBtn,
 * which needs Reward_Index set.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>A wave on the event island's bar, which may carry a reward.</summary>
public sealed class HellDogRewardBtnCell : Component
{
    private static readonly Vector2 ChestSize = new(70, 70);

    /// <summary>Holds the reward; hidden on waves without.</summary>
    public Button? reciverBtn;
    public Image? itemImg;
    public Label? GoodsNum;

    private GoodsItemBase? currentGoodInfo;
    /// <summary>
    /// Runs once the server has granted the reward, not on a tap.
    /// </summary>
    private Action? GetRewardSuccefulAction;

    /// <summary>The number of its reward, from 1.</summary>
    [Derived]
    public int Reward_Index { get; set; }

    /// <summary>
    /// Has to come before SetGoodsNumn, which reads the goods stored here. Only chests change the
    /// button's size.
    /// </summary>
    public void SetCurrentGoodInfo(GoodsItemBase goodItem)
    {
        currentGoodInfo = goodItem;
        if (goodItem.GoodsType == RewardType.CHEST)
            reciverBtn!.Object.Rect!.Size = ChestSize;
    }

    /// <summary>Puts something into the middle of the reward.</summary>
    public void SetParent(SceneObject childerTransform)
    {
        childerTransform.SetParent(reciverBtn!.Object, keepWorld: false);
        // Taking the new parent keeps the old local offset, so it is zeroed to centre the child.
        childerTransform.LocalPosition = Vector3.Zero;
    }

    public void SetReciverBtn() => reciverBtn!.Object.SetActive(true);

    public void SetGoodsIcon(Sprite? goodsIcon) => itemImg.SetSprite(goodsIcon);

    public void SetGoodsNumn() => GoodsNum!.Text = currentGoodInfo?.GoodsRewardNum ?? "";

    /// <summary>Shows whether the reward is still there.</summary>
    public void SetReciverBtnEnable(bool enable, bool onlySetEnable)
    {
        if (onlySetEnable)
            return;
        var holder = reciverBtn!.Object;
        // A taken reward turns grey, shows its hook and hides its number; one still there is drawn
        // the other way round.
        if (enable)
            itemImg!.Material = null;
        else
            itemImg.SetGrayMaterial();
        holder.Find("ItemImg/Hook")?.SetActive(!enable);
        holder.Find("Num")?.SetActive(enable);
    }

    public void SetButtonAction(Action? buttonAction) => GetRewardSuccefulAction = buttonAction;

    /// <param name="failed">The reward is still to be taken.</param>
    public void ReciverRewardBtn(Action? failed = null) =>
        new HellDogActivityRequest
        {
            Owner = this,
            Always = _ => UITipUtil.ShowEx(Language.REWARDTIP),
            OnSuccess = _ =>
            {
                // Marks the cell as taken at once, without waiting for the window to redraw the
                // bar.
                SetReciverBtnEnable(false, false);
                GetRewardSuccefulAction?.Invoke();
            },
            OnError = _ => failed?.Invoke(),
            OnFail = failed,
        }.GetRewardBtn(Reward_Index);

    protected override void OnStarted() =>
        reciverBtn.onClickAddListener(() =>
        {
            // Goods are missing until SetCurrentGoodInfo has run, and a tap then does nothing.
            if (currentGoodInfo != null)
                GoodsDataManager.Instance.DisplayGoodDetail(
                    currentGoodInfo,
                    reciverBtn!.Object,
                    true
                );
        });
}
