using Saltmere.Core.Data;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Items;

/// <summary>How one reward or thing is shown: name, icons and count.</summary>
public class GoodsItemBase
{
    /// <summary>The reward kind that it was made for.</summary>
    public int iRewardType;

    public int GoodsItemsTypeId;
    public string GoodsName = "";
    public int GoodsLevel;

    /// <summary>The chest that it came out of, from 1; 0 for none.</summary>
    public int ChestNum;

    public string GoodsRewardNum = "";
    public Sprite? GoodsIconSprite;

    /// <summary>The reward kind, see <see cref="RewardType"/>.</summary>
    public int GoodsType;

    public virtual void InitGoodsData(int GoodsID, int GoodsLevel, int GoodsRewardNum) =>
        this.GoodsRewardNum = GoodsType is RewardType.MILITARY_TIME or RewardType.GOVERNMENT_TIME
            ? Timestamp.AccelerateTimeToString(GoodsRewardNum)
            : ShortNumber.Short(GoodsRewardNum);

    /// <summary>Shows a text such as a maximum in place of the count.</summary>
    public void ShowMax(string strMax) => GoodsRewardNum = strMax;
}
