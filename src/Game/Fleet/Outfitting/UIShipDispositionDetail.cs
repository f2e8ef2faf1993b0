using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// Fits out one kind of places on a ship: a header with what she has of it, a strip of what lies free, and beside them what
/// that makes of her.
/// </summary>
public sealed class UIShipDispositionDetail : UIAnimationWindow
{
    public Label? ShipName;
    public Label? Power;
    public ShipTypeControl? ShipTypeControl;
    public Label? TonnageValue;
    public Image? TonnageBar;

    /// <summary>Where header and strip go.</summary>
    public SceneObject? EquipObject;
    public SceneObject? TableViewObject;

    /// <summary>Her values, in the order in which <see cref="ShowValues"/> tells them.</summary>
    public UIShipDispositionDetailItem[] items = [];

    /// <summary>The orders that fill or empty all places; for the ship's owner only.</summary>
    public SceneObject? orders;

    /// <summary>Says who or what doesn't stand in the strip, and why.</summary>
    public Label? Note;
    public Button? BackBtn;
    public Button? ChangeBtn;
    public Button? OneKeyBtn;
    public Button? OneKeyUninstallBtn;

    public int ShipID { get; private set; }

    public UIShipDispositionDetailTable? TableView { get; private set; }

    public UIShipDispositionDetailEquip? Equip { get; private set; }

    /// <summary>Fills and empties all places of the kind; without one the buttons do nothing.</summary>
    [Derived]
    public OneKeyProcessBase? OneKeyProcessBase { get; set; }

    /// <summary>Whether the dock shows a ship of another player.</summary>
    private static bool IsView => DockSceneParams.Instance.isEnemy;

    internal static UIShipDispositionDetail? Open(int shipId, FittingKind kind)
    {
        var panel = UIManager
            .Instance.PushWindow(AssetFamilyName.UISHIPDISPOSITION, nameof(UIShipDispositionDetail))
            ?.Get<UIShipDispositionDetail>();
        if (panel == null)
            return null;
        panel.ShowDetail(shipId);
        panel.OneKeyProcessBase = kind.Order();
        panel.Note!.Text = kind.Note == 0 ? "" : Localization.Instance.GetString(kind.Note);
        kind.SetUp(panel);
        panel.ShowOrders();
        return panel;
    }

    /// <summary>Gives the panel its strip. It gets the ship, so she comes first.</summary>
    public T SetTable<T>()
        where T : UIShipDispositionDetailTable, new()
    {
        var table = TableViewObject!.Add<T>();
        table.ShipID = ShipID;
        table.InitTabs();
        table.OnEquipSuccess = ShowEffect;
        TableView = table;
        return table;
    }

    /// <inheritdoc cref="SetTable"/>
    public T SetEquip<T>()
        where T : UIShipDispositionDetailEquip, new()
    {
        var header = EquipObject!.Add<T>();
        header.ShipID = ShipID;
        Equip = header;
        return header;
    }

    public override void OnEnter()
    {
        base.OnEnter();
        var news = PushEventNotifyCenter.Instance;
        news.AddNotification(ProtocolFeature.OnShip, this);
        news.AddNotification(ProtocolFeature.OnBag, this);
        news.AddNotification(ProtocolFeature.OnCaptain, this);
        news.AddNotification(ProtocolFeature.OnSailor, this);
    }

    public void OnShip() => RefreshSoon(Refresh);

    public void OnBag() => RefreshSoon(Refresh);

    public void OnCaptain() => RefreshSoon(Refresh);

    public void OnSailor() => RefreshSoon(Refresh);

    public void ShowDetail(int shipId)
    {
        ShipID = shipId;
        TableViewObject!.SetActive(!IsView);
        orders!.SetActive(!IsView);
        ChangeBtn!.Object.SetActive(!IsView);
        if (ShipRoom.Of(DataPool.Instance.shipDataMgr.GetDockShipItemData(ShipID)) is not { } room)
            return;
        ShipName!.Text = room.Ship.FullName;
        ShipTypeControl!.Init(room.Row.Kind, room.Row.Quality, room.Row.Level);
        Power!.Text = room.Ship.FightPower.ToCurrencyFormat();
        TonnageValue!.Text = string.Create(Spelling.Player, $"{room.Carried:n0}/{room.Most:n0}");
        TonnageBar!.Amount = room.Most == 0 ? 0 : Math.Min(1, (float)room.Carried / room.Most);
        ShowValues(room.Ship);
    }

    public void ShowEffect() => Object.World.FindFirst<UIDockShip>()?.ShowEffect();

    public void Close() => UIManager.Instance.PopWindow(this);

    /// <summary>Gives the ship another name.</summary>
    public void ChangName() => ShipCare.Rename(ShipID);

    public void OneKey()
    {
        if (IsView || OneKeyProcessBase is not { } order)
            return;
        order.OnRequestSuccessAction = this.WhileHere(ShowEffect);
        order.SendRequest(ShipID);
    }

    public void OnOneKeyUninstall() => OneKeyProcessBase?.SendUninstallRequest(ShipID);

    protected override void OnCreated()
    {
        base.OnCreated();
        BackBtn.onClickAddListener(Close);
        ChangeBtn.onClickAddListener(ChangName);
        OneKeyBtn.onClickAddListener(OneKey);
        OneKeyUninstallBtn.onClickAddListener(OnOneKeyUninstall);
    }

    private void Refresh()
    {
        ShowDetail(ShipID);
        if (!IsView)
            TableView?.RefreshData();
        Equip?.RefreshData();
        ShowOrders();
    }

    private void ShowOrders()
    {
        if (
            IsView
            || Equip == null
            || DataPool.Instance.shipDataMgr.GetShipItemData(ShipID) is not { } ship
        )
            return;
        OneKeyBtn.SetIdle(OneKeyProcessBase?.CanFill(ShipID) == false);
        OneKeyUninstallBtn!.IsIdle = Equip.Kind.CountFitted(ship) == 0;
    }

    private void ShowValues(ShipItemData ship)
    {
        if (ShipWorth.Instance.Get(ship)?.Total is not { } total)
            return;
        int[] values =
        [
            total.Hp,
            total.Armor,
            total.Agility,
            total.Speed,
            total.SeaAttack,
            total.AirAttack,
            total.TorpedoAttack,
            total.Radar,
            total.TorpedoArmor,
        ];
        foreach (var (item, value) in items.Zip(values))
            item.SetNum(value);
    }
}
