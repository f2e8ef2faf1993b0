/*
 * Fills the display record for rewards that are only an amount, such as gold, oil, speed-up time
 * or ship space. The abstract class does the work: each sealed class hands its reward kind, icon
 * name and text ids to the constructor and overrides a property only where it differs.
 * GoodsDataManager picks the class from its table of kinds; InitGoodsData then copies those values
 * into the public fields, loads the sprites and ends in the base class, which formats the amount.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Money, points, time and room: what has a count but no row of its own.</summary>
/// <param name="type">The reward kind.</param>
/// <param name="icon">In the atlas of currencies.</param>
/// <param name="name">The text's id.</param>
/// <param name="description">The text's id; 0 for none.</param>
public abstract class CurrencyGoods(int type, string icon, int name, int description = 0)
    : GoodsItemBase
{
    /// <summary>
    /// Looked up when the record is filled, not when it is made, so a subclass can replace the text
    /// id with a fixed word.
    /// </summary>
    protected virtual string Name => Localization.Instance.GetString(name);

    /// <summary>Whether it keeps the level that it is given; all others have none.</summary>
    protected virtual bool HasLevel => false;

    /// <summary>Whether it has a frame and a picture for the large cell.</summary>
    protected virtual bool HasFrame => true;

    /// <summary>
    /// GoodsID is only passed on to the base class: GoodsItemsTypeId is not written here and stays
    /// 0 on a new record.
    /// </summary>
    public override void InitGoodsData(int GoodsID, int GoodsLevel, int GoodsRewardNum)
    {
        // Must be set before the base call, which reads it to choose the format: MILITARY_TIME and
        // GOVERNMENT_TIME are written as a duration, other kinds as a shortened number.
        GoodsType = type;
        GoodsIconName = icon;
        GoodsName = Name;
        // Id 0 is not looked up; it gives an empty text, which the detail view takes as "show the
        // name alone".
        GoodsEffectDes = description == 0 ? "" : Localization.Instance.GetString(description);
        // The parameter hides the field of the same name, hence "this". Given level 3, diamonds
        // store 3 and gold stores 0.
        this.GoodsLevel = HasLevel ? GoodsLevel : 0;
        GoodsIconSprite = AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_BUYRES, icon);
        // Without a frame both sprites are left untouched, so they are null on a new record. The
        // small icon above is loaded either way.
        if (HasFrame)
        {
            GoodsaBigIconSprite = GoodsIconSprite;
            GoodsQualitySprite = UIQualityIconManage.Instance.GetGoodQuanlityNormalSprite(0);
        }
        // Comes last because it also runs a script handler registered for the kind, which then
        // finds the fields filled. The handler gets the level as passed in, even where the field
        // was set to 0.
        base.InitGoodsData(GoodsID, GoodsLevel, GoodsRewardNum);
    }
}

public sealed class GoldGoodsItem()
    : CurrencyGoods(
        RewardType.GOLD,
        "MainResourceIconGold",
        Language.STORE_RES_TAB_GOLD,
        Language.GOLD_TIP_DES
    );

public sealed class SteelGoodItem()
    : CurrencyGoods(
        RewardType.STEEL,
        "MainResourceIconSteel",
        Language.STEEL,
        Language.STEEL_TIP_DES
    );

public sealed class OilGoodsItem()
    : CurrencyGoods(RewardType.OIL, "MainResourceIconOil", Language.OIL, Language.OIL_TIP_DES);

public sealed class AluminumGoodItem()
    : CurrencyGoods(
        RewardType.ALUMINUM,
        "MainResourceIconAluminum",
        Language.STORE_RES_TAB_ALUMINUM,
        Language.ALUMINUM_TIP_DES
    )
{
    protected override bool HasLevel => true;
}

public sealed class DiamondGoodItem()
    : CurrencyGoods(
        RewardType.DIAMOND,
        "MainResourceIconDiamond",
        Language.STORE_TYPE_DIAMOND_TITLE,
        Language.Diamond_TIP_DES
    )
{
    protected override bool HasLevel => true;
}

public sealed class ExpGoodItem()
    : CurrencyGoods(RewardType.EXP, "MainExp", Language.EXP_TIPS, Language.EXP_TIP_DES)
{
    /// <summary>The same in all languages.</summary>
    protected override string Name => "EXP";
}

public sealed class MedalGoodItem()
    : CurrencyGoods(RewardType.MEDAL, "CommandMedal", Language.MEDAL_DES, Language.MEDAL_TIP_DES);

public sealed class PrizeGoodItem()
    : CurrencyGoods(RewardType.PRIZE, "UnionCup02", Language.PRIZE, Language.PRIZE_TIP_DES);

public sealed class UnionMoneyGoodItem()
    : CurrencyGoods(
        RewardType.UNIONCOIN,
        "MainUnionCoin",
        Language.UNION_COIN_TITLE,
        Language.UNIONCOIN_TIP_DES
    );

public sealed class UnioncontributionGoodItem()
    : CurrencyGoods(
        RewardType.UNIONCONTRIBUTION,
        "UnionPoint",
        Language.UNION_POINT_TITLE,
        Language.UNION_POINT_TIP
    )
{
    protected override bool HasFrame => false;
}

public sealed class MilitaryGoodItem()
    : CurrencyGoods(
        RewardType.MILITARY_TIME,
        "MilitaryTimeIcon",
        Language.MILITARY_TITLE,
        Language.MILITARY_TIP
    );

public sealed class GovernMentTimeItem()
    : CurrencyGoods(
        RewardType.GOVERNMENT_TIME,
        "GovernmentTimeIcon",
        Language.GOVERNMENT_TITLE,
        Language.GOVERNMENT_TIP
    );

/// <summary>
/// Shares icon and name with SilverGoodItem but has its own reward kind and no description, so
/// GoodsEffectDes is empty.
/// </summary>
public sealed class RoleShopGoodItem()
    : CurrencyGoods(RewardType.ROLE_SHOP, "Recruit_Silver", Language.SILVER_DES);

public sealed class SilverGoodItem()
    : CurrencyGoods(
        RewardType.SILVER,
        "Recruit_Silver",
        Language.SILVER_DES,
        Language.SILVER_TIP_DES
    );

public sealed class GoldenGoodItem()
    : CurrencyGoods(
        RewardType.GOLDEN,
        "Recruit_Gold",
        Language.GOLDEN_DES,
        Language.Golden_TIP_DES
    );

public sealed class ShipSpaceGoodsitem()
    : CurrencyGoods(
        RewardType.SHIPSPACE,
        "MainExp",
        Language.SHIPSPACE,
        Language.ShipSpace_TIP_DES
    );

public sealed class WarehouseSpaceGoodsItem()
    : CurrencyGoods(
        RewardType.WAREHOUSESPACE,
        "MainExp",
        Language.WAREHOUSESPACE,
        Language.WarehouseSpace_TIP_DES
    );

public sealed class ActivityScorceGoodsitem()
    : CurrencyGoods(
        RewardType.ACTIVITY_SCORE,
        "MainExp",
        Language.ACTIVITY_SCORCE,
        Language.ACTIVITY_TIP_DES
    );

public sealed class RewardTypeTickeItem()
    : CurrencyGoods(
        RewardType.REWAED_TYPE_TICKET,
        "MoneyIcon",
        Language.COIN,
        Language.TICKET_TIP_DES
    );
