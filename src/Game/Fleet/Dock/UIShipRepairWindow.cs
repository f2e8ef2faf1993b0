using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Shows what a ship's repair costs. It stays open until the server has begun it.</summary>
public sealed class UIShipRepairWindow : UIWindow
{
    public Label? shipName;
    public Label? timeValue;
    public Image? kindIcon;
    public Image? shipIcon;
    public Image? shipLevel;
    public Image? quality;
    public Button? btnConfirm;
    public SceneObject? cellObj;
    public SceneObject? infoPopContent;

    private JsonData? repairCostObj;

    [Derived]
    public int ShipId { get; set; }

    /// <summary>Runs once the player can pay, with the ship's id.</summary>
    [Derived]
    public Action<int>? OnRepairConfirmEvent { get; set; }

    public void OnConfirmRepairClick() =>
        ResourceConversionManager.Instance.ShowResourceConversion(
            JsonUtil.GetInt64(repairCostObj, "gold", 0),
            JsonUtil.GetInt64(repairCostObj, "steel", 0),
            JsonUtil.GetInt64(repairCostObj, "oil", 0),
            JsonUtil.GetInt64(repairCostObj, "aluminum", 0),
            _ => OnRepairConfirmEvent?.Invoke(ShipId)
        );

    protected override void OnStarted()
    {
        base.OnStarted();
        btnConfirm.onClickAddListener(OnConfirmRepairClick);
        // The docks of guilds tell no time.
        var isUnion = UIDockManger.Instance.NowOpScene == UIDockManger.OpenScene.Union;
        btnConfirm!.Object.Find("TimeValue")!.SetActive(!isUnion);
        btnConfirm.Object.Find("UnionRepaitTitle")!.SetActive(isUnion);
        var ship = DataPool.Instance.shipDataMgr.GetShipItemData(ShipId);
        if (ship?.ShipConfig is not { } row)
        {
            DebugHelp.LogError("ship id = {0} -----> ship non-existent", ShipId);
            return;
        }
        var icons = UIQualityIconManage.Instance;
        shipName!.Text = ship.FullName;
        shipIcon.SetSprite(AssetFamilyName.ATLAS_SHIP, row.Icon);
        kindIcon.SetSprite(
            icons.GetShipType(row.Kind, UIQualityIconManage.GoodTypeSpriteColorKind.White)
        );
        shipLevel.SetSprite(AssetFamilyName.ATLAS_TYPE, $"Level_Icon_{row.Level}");
        quality.SetSprite(icons.GetGoodQualitySprite(row.Quality));
        repairCostObj = ShipDataInfoManager.Instance.GetShipRepairCost(ShipId);
        ResourceCells.Make(cellObj!, infoPopContent!, repairCostObj);
        timeValue!.Text = Timestamp.ToTimeString(
            JsonUtil.GetInt32(repairCostObj, "repair_time", 0),
            0
        );
    }
}
