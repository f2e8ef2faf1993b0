/*
 * Fills a slot's icon, shadow, type mark, level and name from the config row of one product. Kind
 * and ProductType have to be set before Init runs, because Init passes them to Find, which picks
 * the table by kind and returns the looks together with the production seconds. FactoryInControl
 * extends Init and then divides by ProductTime to fill its slider.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Shows the product of a slot.</summary>
public abstract class FactoryProductControl : Component
{
    public Image? ProductIcon;
    public Image? ShadowIcon;
    public Image? TypeImage;
    public Image? Level;
    public Label? ProductName;

    /// <summary>The production.</summary>
    [Derived]
    public int ProductId { get; set; }

    /// <summary>The row of what is made.</summary>
    [Derived]
    public int ProductType { get; set; }

    /// <summary>See <see cref="BagType"/>.</summary>
    [Derived]
    public int Kind { get; set; } = BagType.Type.Ship;

    [Derived]
    public bool IsShow
    {
        set => Object.SetActive(value);
    }

    /// <summary>Seconds that it takes to make.</summary>
    public int ProductTime { get; private set; }

    public virtual void Init()
    {
        // Without a row it returns early, so the widgets and ProductTime keep whatever an earlier
        // product left in them.
        if (Find(Kind, ProductType) is not var (look, seconds))
            return;
        ProductTime = seconds;
        ProductIcon.SetSprite(look.Icon);
        // It keeps the shadow's colour.
        ShadowIcon!.Sprite = look.Icon;
        TypeImage.SetSprite(look.Type);
        Level.SetSprite(UIQualityIconManage.Instance.GetGoodLevel(look.Level));
        ProductName!.SetValueByQuality(look.Name, look.Quality);
    }

    /// <summary>
    /// A case matches only if the kind fits and its table has the row, so a known kind with an
    /// unknown type ends in null just as an unknown kind does.
    /// </summary>
    internal static (ItemDetails Look, int Seconds)? Find(int kind, int type)
    {
        switch (kind)
        {
            case BagType.Type.Ship when ConfigShipService.Instance.GetShipInfo(type) is { } ship:
                return (ItemDetails.Of(ship), ship.ProductTime);
            case BagType.Type.Equip
                when ConfigEquipService.Instance.GetEquipInfo(type) is { } piece:
                return (ItemDetails.Of(piece), piece.ProductTime);
            case BagType.Type.Gun when ConfigGunService.Instance.GetGunInfo(type) is { } gun:
                return (ItemDetails.Of(gun), gun.ProductTime);
            case BagType.Type.Plane
                when ConfigPlaneService.Instance.GetPlaneInfo(type) is { } plane:
                return (ItemDetails.Of(plane), plane.ProductTime);
            default:
                return null;
        }
    }
}
