using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Ships;

/// <summary>Shows a ship's kind and level as two pictures.</summary>
public sealed class ShipTypeControl : Component
{
    public Image? TypeIcon;
    public Image? LvIcon;

    public static string GetShipName(int iShipType) =>
        ShipType.SpriteOf(iShipType) is { } kind
            ? $"FormationIcon{kind}"
            : "FormationTypeAircraftCarrier";

    public static string GetFlatShipName(int iShipType) =>
        $"FormationType{ShipType.SpriteOf(iShipType) ?? "AircraftCarrier"}";

    public void Init(int iShipType, int iShipQuality, int lv)
    {
        TypeIcon.SetSprite(AssetFamilyName.ATLAS_TYPE, GetShipName(iShipType));
        LvIcon.SetSprite(AssetFamilyName.ATLAS_TYPE, $"Level_Icon_{lv}");
        TypeIcon?.SetNativeSize();
        LvIcon?.SetNativeSize();
    }

    public void InitFlatIcon(int iShipType, int iShipQuality, int lv)
    {
        TypeIcon.SetSprite(AssetFamilyName.ATLAS_TYPE, GetFlatShipName(iShipType));
        LvIcon.SetSprite(AssetFamilyName.ATLAS_TYPE, $"Level_{lv}");
        LvIcon?.SetNativeSize();
    }

    public void InitEmpty()
    {
        TypeIcon.SetSprite(AssetFamilyName.UICOMMON, "Mask");
        LvIcon.SetSprite(AssetFamilyName.UICOMMON, "Mask");
    }

    public void SetColor(float color_r, float color_g, float color_b, float color_a)
    {
        var color = new Color(color_r, color_g, color_b, color_a);
        TypeIcon?.Color = color;
        LvIcon?.Color = color;
    }
}

/// <summary>The player's ships of one kind, for its tab.</summary>
public sealed class ShipTypeData(int iShipType)
{
    public int iShipType = iShipType;

    public Sprite? typeSprite = UIQualityIconManage.Instance.GetShipType(
        iShipType,
        UIQualityIconManage.GoodTypeSpriteColorKind.White
    );

    public List<ShipItemData> shipList = DataPool.Instance.shipDataMgr.GetShipDataList(iShipType);

    /// <summary>Null for the tab of all kinds.</summary>
    public string? typeName = iShipType switch
    {
        ShipType.AircraftCarrier => Text(Language.SHARE_SHIP_AIRCEAFTCARRIER),
        ShipType.BattleShip => Text(Language.SHARE_SHIP_BATTLESHIP),
        ShipType.Cruiser => Text(Language.SHARE_SHIP_CRUISER),
        ShipType.Chaser => Text(Language.SHARE_SHIP_CHASER),
        _ => null,
    };

    private static string Text(int id) => Localization.Instance.GetString(id);
}
