using Saltmere.Core.Data;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>One day of the calendar.</summary>
public sealed class UISignCell : Component
{
    public Image? icon;

    /// <summary>Shows behind the present day.</summary>
    public Image? currentBG;
    public Label? rewardNum;
    public Label? serializeNum;
    public SceneObject? signFlag;
    public Label? GiftName;

    public void InitInifo(int day_index, SignRewardItemData rewardData, int havasignDays)
    {
        var effect = Object.Find("UIFxPoint")!;
        effect.SetActive(rewardData.UIFxName != SignRewardItemData.NoEffect);
        if (effect.IsActive)
            effect.GetOrAdd<UIFXBlueprintLoad>().SetBlueprintName(rewardData.UIFxName);
        serializeNum!.SetValue(day_index);
        signFlag!.SetActive(havasignDays >= day_index);
        if (day_index != havasignDays + 1)
            currentBG!.Object.SetActive(false);
        var goods = rewardData.MakeGoods();
        icon.SetSprite(goods.GoodsIconSprite);
        rewardNum!.SetValue(
            SignRewardItemData.CountOf(rewardData.Reward_Type, rewardData.Reward_Num)
        );
        // One ship or arm needs no number, and what is in a chest tells its name.
        rewardNum!.Object.SetActive(
            goods.GoodsType
                is not (
                    RewardType.SHIP
                    or RewardType.PLANE
                    or RewardType.GUNS
                    or RewardType.EQUIP
                    or RewardType.CHEST
                )
        );
        GiftName!.SetValue(goods.GoodsName);
        Object
            .GetOrAdd<ButtonItem>()
            .SetOnClickAction(() =>
                GoodsDataManager.Instance.DisplayGoodDetail(goods, Object, true)
            );
    }
}
