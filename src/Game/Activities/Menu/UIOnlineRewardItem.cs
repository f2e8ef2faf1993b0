using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>A gift for time in the game.</summary>
public sealed class UIOnlineRewardItem : Component
{
    public Label? _textGotReward;
    public Label? _textTimeNode;
    public Label? _textRewardName;
    public Image? _imgReward;
    public Button? _btnGetReward;
    public SceneObject? _imgGotReward;
    public Image? _imgQuality;
    public Label? _rewardNum;

    private GoodsItemBase? goods;

    /// <summary>The gift's row; its state stands one place before that.</summary>
    [Derived]
    public int Index { get; private set; }

    /// <summary>The seconds that open it.</summary>
    [Derived]
    public float _timeNode { get; private set; }

    [Derived]
    public ConfigItemOnlineReward? _rewardItem { get; private set; }

    [Derived]
    public bool IsTaken { get; private set; }

    public void SetRewardItem(ConfigItemOnlineReward rewardItem, int index)
    {
        (_rewardItem, Index, _timeNode) = (rewardItem, index, rewardItem.Day);
        var reward = new SignRewardItemData();
        reward.Init(rewardItem.Reward, SignRewardItemData.NoEffect);
        _rewardNum ??= _imgReward!.Object.GetInChildren<Label>(inactive: true);
        _textTimeNode!.SetValue(
            Localization.Instance.GetStringFormat(Language.MINUTE, rewardItem.Day / 60)
        );
        _textRewardName!.SetValue(rewardItem.Note);
        _rewardNum!.SetValue(SignRewardItemData.CountOf(reward.Reward_Type, reward.Reward_Num));
        goods = GoodsDataManager.Instance.Make(
            reward.Reward_Type,
            reward.Reward_ID,
            JsonUtil.GetInt32(rewardItem.Reward.Elements().FirstOrDefault(), "reward_level", 0),
            reward.Reward_Num
        );
        _imgReward.SetSprite(goods.GoodsIconSprite);
        _imgQuality.SetSprite(goods.GoodsQualitySprite);
        _imgQuality!
            .Object.GetOrAdd<ButtonItem>()
            .SetOnClickAction(() =>
                GoodsDataManager.Instance.DisplayGoodDetail(goods, _imgQuality.Object, true)
            );
    }

    public void SetButton(bool gotReward)
    {
        IsTaken = gotReward;
        _btnGetReward!.Object.SetActive(!gotReward);
        _textGotReward!.Object.SetActive(gotReward);
        _imgGotReward!.SetActive(gotReward);
    }

    public void SetButtonInteractable(bool interactable)
    {
        _btnGetReward!.IsInteractable = interactable;
        _btnGetReward.Object.Get<Image>()!.Material = interactable
            ? null
            : ImageExtension.GrayMaterial;
    }

    public void OnRole()
    {
        var states = DataPool.Instance.roleDataMgr.onlineRewardList.Elements();
        if (states.ElementAtOrDefault(Index - 1)?.ToString() == "1")
            SetButton(true);
    }

    public void SendMsg()
    {
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.List;
        new DailyActivityRequest().GetOnlineRewardSuc(_rewardItem!.Id);
    }

    protected override void OnStarted()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
        SetButton(IsTaken);
        _btnGetReward.onClickAddListener(SendMsg);
    }
}
