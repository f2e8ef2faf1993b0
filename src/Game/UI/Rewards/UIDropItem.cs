using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;

namespace Saltmere.Game.UI;

/// <summary>A possible reward as a small icon with a count; a click tells more.</summary>
public sealed class UIDropItem : Component
{
    public Image? Icon;
    public Label? Num;
    public Button? cellClickBtn;

    public void Init(int type, int count, int id, int level)
    {
        var goods = GoodsDataManager.Instance.Make(type, id, level, count);
        Object
            .GetOrAddComponent<ButtonItem>()
            .SetOnClickAction(() =>
                GoodsDataManager.Instance.DisplayGoodDetail(goods, Object, true)
            );
        Icon!.Sprite = goods.GoodsIconSprite;
        Num!.Text = type switch
        {
            >= RewardType.SHIP and <= RewardType.SAILOR => "",
            RewardType.MILITARY_TIME or RewardType.GOVERNMENT_TIME => goods.GoodsRewardNum,
            _ => count.ToString("n0", CultureInfo.InvariantCulture),
        };
    }
}
