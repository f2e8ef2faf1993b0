/*
 * Turns a drawn product into a goods object and shows that in whichever widgets the cell has.
 * SetInfo picks the table by bag type, builds the goods, displays them through
 * SetinfoByGoodItemBase and returns them, so that a second cell can show the same object without
 * another lookup. The detail button works on the goods that were set last.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Shows a drawn product. The box has its picture, the window over it all the rest.</summary>
public sealed class UIFactoryLotteryCell : HorizontalTabelViewCell
{
    public Image? Quailty;
    public Image? Icon;
    public Image? Type;
    public Image? Level;
    public Label? Name;
    public Label? typeName;
    public Button? goodDetailBtn;

    /// <summary>
    /// Read at the moment of the tap, so the goods must be set before the detail button can be
    /// used.
    /// </summary>
    public GoodsItemBase? goodsItemBase { get; private set; }

    /// <param name="iGoodBagType">See <see cref="BagType"/>.</param>
    public GoodsItemBase SetInfo(int iGoodBagType, int goodID)
    {
        // Whatever isn't equipment, a gun or a plane is taken for a ship.
        var (reward, level) = iGoodBagType switch
        {
            BagType.Type.Equip => (
                RewardType.EQUIP,
                ConfigEquipService.Instance.GetEquipInfo(goodID)?.Level
            ),
            BagType.Type.Gun => (
                RewardType.GUNS,
                ConfigGunService.Instance.GetGunInfo(goodID)?.Level
            ),
            BagType.Type.Plane => (
                RewardType.PLANE,
                ConfigPlaneService.Instance.GetPlaneInfo(goodID)?.Level
            ),
            _ => (RewardType.SHIP, ConfigShipService.Instance.GetShipInfo(goodID)?.Level),
        };
        var goods = GoodsDataManager.Instance.GetGoodType(reward);
        // A product without a row has no level and is set up with level 1.
        goods.InitGoodsData(goodID, level ?? 1, 1);
        SetinfoByGoodItemBase(goods);
        return goods;
    }

    public void SetinfoByGoodItemBase(GoodsItemBase goods)
    {
        goodsItemBase = goods;
        Quailty.SetSprite(goods.GoodsQualitySprite);
        Icon.SetSprite(goods.GoodsaBigIconSprite);
        Show(Type, goods.GoodsTypeSprite);
        Show(Level, goods.GoodsQulityLevelSprite);
        Name?.SetValueByQuality(goods.GoodsName, goods.GoodsQuality);
        // Guns are named after their position, the other kinds after GoodsTypeKind. The cast needs
        // goods of type RewardType.GUNS to be a GunGoodItem and throws otherwise.
        var kind = goods.iRewardType switch
        {
            RewardType.EQUIP => GoodsDataManager.GetEquipTypeLocalizationName(goods.GoodsTypeKind),
            RewardType.GUNS => GoodsDataManager.GetGunLocalizationType(
                ((GunGoodItem)goods).GunPosition
            ),
            RewardType.PLANE => GoodsDataManager.GetPlaneTypeLocalizationName(goods.GoodsTypeKind),
            _ => GoodsDataManager.GetShipTypeLocalizationName(goods.GoodsTypeKind),
        };
        typeName?.SetValue(kind);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        if (goodDetailBtn != null)
            goodDetailBtn.onClickAddListener(() =>
                GoodsDataManager.Instance.DisplayGoodDetail(goodsItemBase!, null, true)
            );
    }

    private static void Show(Image? mark, Sprite? sprite)
    {
        // Goods without such a sprite hide the mark, so no empty picture is left.
        mark?.Object.SetActive(sprite != null);
        mark.SetSprite(sprite);
    }
}
