using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Tells all about a ship of another player, for scripts; players see her in the dock.</summary>
public sealed class UIShipAssembleSeeWindow : UIAnimationWindow
{
    public ShipTypeControl? shipType;
    public Label? shipName;
    public Label? shipDes;
    public UIShipDispositionCaptainInfo? captain;
    public UIShipAssembleInfoControl? info;
    public Button? btnWindowHid;
    public Button? btnWindowShow;
    public Button? btnPop;

    /// <summary>What these two hide and show.</summary>
    public SceneObject[] listHidOrShowObj = [];

    /// <summary>The ship as the server describes her to others; to be set before the first frame.</summary>
    [Derived]
    public JsonData? ShipInfoObj { get; set; }

    public override void OnExit()
    {
        base.OnExit();
        WharfSceneParams.Instance.IsWharfShow = DockSceneParams.Instance.isEnemy = false;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnPop.onClickAddListener(() => UIManager.Instance.PopWindow());
        btnWindowHid.onClickAddListener(() => ShowParts(false));
        btnWindowShow.onClickAddListener(() => ShowParts(true));
        ShowParts(true);
        if (ShipInfoObj == null)
            return;
        var pool = DataPool.Instance;
        DockSceneParams.Instance.isEnemy = true;
        pool.shipDataMgr.SetListEnemyShipItem(ShipInfoObj);
        var ship = pool.shipDataMgr.ListEnemyShipIten[0];
        var wharf = WharfSceneParams.Instance;
        (wharf.ShipId, wharf.NowOpenType) = (ship.ShipId, ShipAssembleOpenType.AppointUserDataShow);
        wharf.IsWharfShow = true;
        if (ship.ShipConfig is not { } row)
            return;
        shipType!.Init(row.Kind, row.Quality, row.Level);
        shipName!.Text = ship.FullName;
        shipDes!.Text = row.ShipDes;
        captain!.Show(pool.captainDataMgr.GetCaptainItemData(ship.Captain));
        info!.ShipId = ship.ShipId;
        info.InitInfo();
    }

    private void ShowParts(bool areShown)
    {
        btnWindowHid!.Object.SetActive(areShown);
        btnWindowShow!.Object.SetActive(!areShown);
        foreach (var part in listHidOrShowObj)
            part.SetActive(areShown);
    }
}
