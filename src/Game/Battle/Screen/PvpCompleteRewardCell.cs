/*
 * Fills one cell of a fight's result with an icon, a number text, a name and a frame. Init first
 * loads the goods object with the reward's id, level and number, then reads sprites and texts from
 * it; SetData needs no goods and sets only icon and number.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Screen;

/// <summary>A reward in the result of a fight.</summary>
public sealed class PvpCompleteRewardCell : HorizontalTabelViewCell
{
    public Image? Icon;
    public Label? Num;
    public Image? Bg;
    public Label? TextName;

    /// <summary>Shines behind a captain or a ship.</summary>
    public SceneObject? Rare;

    public void Init(RewardListData data)
    {
        var goods = GoodsDataManager.Instance.GetGoodType(data.RewardType);
        goods.InitGoodsData(data.RewardId, data.RewardLv, data.RewardNum);
        Icon.SetSprite(goods.GoodsaBigIconSprite);
        // The text depends on the type: a ship, captain or sailor shows a level, and level 0 reads
        // as 1; gear shows nothing.
        Num?.Text = data.RewardType switch
        {
            RewardType.SHIP or RewardType.CAPTAIN or RewardType.SAILOR => LevelText.Apart(
                Math.Max(goods.GoodsLevel, 1)
            ),
            RewardType.PLANE or RewardType.GUNS or RewardType.EQUIP => "",
            RewardType.MILITARY_TIME or RewardType.GOVERNMENT_TIME => goods.GoodsRewardNum,
            _ => data.RewardNum.ToCurrencyFormat(),
        };
        TextName?.Text =
            data.RewardType == RewardType.EXP
                ? Localization.Instance.GetString(Language.DailyCheckIn_Gift_EXP)
                : goods.GoodsName;
        // Goods without a quality sprite leave the frame as it was.
        if (goods.GoodsQualitySprite is { } frame)
            Bg.SetSprite(frame);
        Rare?.SetActive(data.RewardType is RewardType.CAPTAIN or RewardType.SHIP);
    }

    public void SetData(Sprite? sprite, int num)
    {
        Icon.SetSprite(sprite);
        Num?.Text = num.ToCurrencyFormat();
    }
}
