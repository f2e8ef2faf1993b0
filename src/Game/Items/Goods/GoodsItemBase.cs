using Saltmere.Core.Data;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Lua;
using Saltmere.HotFix;

namespace Saltmere.Game.Items;

/// <summary>
/// How one reward or thing is shown. <see cref="GoodsDataManager.GetGoodType"/> makes it, then <see cref="InitGoodsData"/>
/// fills it; it may be filled again.
/// </summary>
public class GoodsItemBase
{
    private static readonly Dictionary<int, LuaFunction> s_dictAwardType2Fnc = [];

    /// <summary>The reward kind that it was made for.</summary>
    public int iRewardType;

    /// <summary>The Id of its row; 0 for money and the like.</summary>
    public int GoodsItemsTypeId;

    public string GoodsName = "";
    public int GoodsQuality;
    public string GoodsIconName = "";

    /// <summary>Which of its kind: the type of a ship, plane, gun, piece of equipment or sailor.</summary>
    public int GoodsTypeKind;

    public int GoodsLevel;

    /// <summary>The chest that it came out of, from 1; 0 for none.</summary>
    public int ChestNum;

    public string GoodsFightPower = "";
    public string GoodsRewardNum = "";
    public string GoodsEffectDes = "";

    /// <summary>For lists.</summary>
    public Sprite? GoodsIconSprite;

    /// <summary>For <see cref="GoodsDisplayCell"/>.</summary>
    public Sprite? GoodsaBigIconSprite;

    public Sprite? GoodsTypeSprite;
    public Sprite? GoodsQualitySprite;
    public Sprite? GoodsQulityLevelSprite;

    /// <summary>The quality of captains and sailors.</summary>
    public Sprite? StarLevelSprite;

    /// <summary>The reward kind that it is, see <see cref="RewardType"/>; 0 until it is filled.</summary>
    public int GoodsType;

    /// <summary>Lets a script finish all goods of a reward kind.</summary>
    public static void RegisterGoodsItemHdlr(int iRewardType, LuaFunction fnc) =>
        s_dictAwardType2Fnc[iRewardType] = fnc;

    public virtual void InitGoodsData(int GoodsID, int GoodsLevel, int GoodsRewardNum)
    {
        this.GoodsRewardNum = GoodsType is RewardType.MILITARY_TIME or RewardType.GOVERNMENT_TIME
            ? Timestamp.AccelerateTimeToString(GoodsRewardNum)
            : ShortNumber.Short(GoodsRewardNum);
        OnInitGoodsData(GoodsID, GoodsLevel, GoodsRewardNum);
    }

    public void OnInitGoodsData(int GoodsID, int GoodsLevel, int GoodsRewardNum) =>
        s_dictAwardType2Fnc
            .GetValueOrDefault(iRewardType)
            .Tell(this, GoodsID, GoodsLevel, GoodsRewardNum);

    /// <summary>Shows a text such as a maximum in place of the count.</summary>
    public void ShowMax(string strMax) => GoodsRewardNum = strMax;
}
