using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Shows a ship while she is built, until she is finished.</summary>
public sealed class UIFactoryInfoPanelWindow : UIWindow
{
    private const int Power = 2;

    public Label? powerValue;
    public Label? armsName;
    public Label? shipDes;
    public Image? imgIcon;
    public Image? imgQuality;
    public Image? imgPlaneType;
    public Image? CostIcon;
    public Label? CostValue;
    public Button? btnSell;
    public Button? btnTake;

    private int endTime;

    /// <summary>The production.</summary>
    [Derived]
    public int Id { get; set; }

    /// <summary>The first button.</summary>
    [Derived]
    public Action<int>? OnSellEvent { get; set; }

    [Derived]
    public Action<int>? OnTakeEvent { get; set; }

    public void InitData()
    {
        var ships = DataPool.Instance.shipDataMgr;
        endTime = ships.GetShipProductEndTime(Id);
        if (ConfigShipService.Instance.GetShipInfo(ships.GetProductTypeId(Id)) is not { } row)
            return;
        var look = ItemDetails.Of(row);
        armsName!.SetValueByQuality(look.Name, look.Quality);
        shipDes!.Text = row.ShipDes;
        imgIcon.SetSprite(look.Icon);
        imgPlaneType.SetSprite(look.Type);
        imgQuality.SetSprite(
            UIQualityIconManage.Instance.GetWarehouseEquipQualityIcon(row.Quality)
        );
        var power = ConfigAbilityInForService.Instance.GetInfo(Power);
        powerValue!.Text = Spelling.Fill(
            $"<color=#FFFF26FF>{power?.Name}:</color> {power?.Unit}",
            row.FightCapacity
        );
        // Stored time has no price.
        var isPaid = DataPool.Instance.roleDataMgr.MilitaryAccelerateTime == 0;
        CostIcon!.Enabled = CostValue!.Enabled = isPaid;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnSell.onClickAddListener(() => OnSellEvent?.Invoke(Id));
        btnTake.onClickAddListener(() => OnTakeEvent?.Invoke(Id));
        InitData();
    }

    protected override void OnFrame()
    {
        if (TimeSync.Instance.GetServerTime() < endTime)
        {
            CostValue!.Text = BusyBuilder.PriceUntil(endTime).ToCurrencyFormat();
            return;
        }
        Enabled = false;
        if (Object == UIManager.Instance.GetTopWindowSceneObject())
            UIManager.Instance.PopWindow(this);
    }
}
