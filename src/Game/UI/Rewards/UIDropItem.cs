/*
 * Fills a small reward icon: Init makes a goods item from the raw numbers and draws picture, text
 * and click from it. GetMark decides the picture, where a name leads to a shared sprite of kind
 * and quality, and null to the item's own.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>
/// A possible reward as a small icon with a count; a click tells more. Of ships and arms it shows only kind and quality.
/// </summary>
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
        Icon!.Sprite = GetMark(goods) is { } mark
            ? AssetLoader.Instance.LoadSprite(
                AssetFamilyName.NEWTYPE,
                $"{mark}_{goods.GoodsQuality}"
            )
            : goods.GoodsIconSprite;
        // The first case covers the whole range of values from SHIP to SAILOR; those show no
        // number, even for a count above 1.
        Num!.Text = type switch
        {
            >= RewardType.SHIP and <= RewardType.SAILOR => "",
            RewardType.MILITARY_TIME or RewardType.GOVERNMENT_TIME => goods.GoodsRewardNum,
            _ => count.ToCurrencyFormat(),
        };
    }

    /// <summary>
    /// The torpedo case has to stand before the plain gun, which would match it too. A torpedo of
    /// quality 3 gets the sprite "Torpedo_3".
    /// </summary>
    private static string? GetMark(GoodsItemBase goods) =>
        goods switch
        {
            ShipGoodItem => "Ship",
            PlaneGoodItem => "Plane",
            GunGoodItem { GunPosition: BagType.GunPosition.Torpedo } => "Torpedo",
            GunGoodItem => "Gun",
            EquipGoodItem => $"EquipType_{goods.GoodsTypeKind}",
            _ => null,
        };
}
