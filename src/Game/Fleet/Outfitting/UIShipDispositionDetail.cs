using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// Fits out one kind of places on a ship: what she has of it above, what lies free below, and beside it what that makes of
/// her.
/// </summary>
public sealed class UIShipDispositionDetail : UIAnimationWindow, IHorizontalTabelViewDataSource
{
    private const float CellWidth = 132;

    public Label? Title;
    public Label? ShipName;
    public Label? TonnageValue;
    public Image? TonnageBar;

    /// <summary>Where the ship's places go, and what one looks like.</summary>
    public SceneObject? EquipObject;
    public UIShipDispositionDetailCell? placeModel;

    /// <summary>Her values, in the order in which <see cref="ShowValues"/> tells them.</summary>
    public UIShipDispositionDetailItem[] items = [];

    public FittingTabs? Kinds;
    public HorizontalTabelView? TableView;

    /// <summary>What is for the ship's owner only.</summary>
    public SceneObject? store;
    public SceneObject? orders;

    /// <summary>Shown in place of an empty store.</summary>
    public SceneObject? nothing;

    /// <summary>Leads to where more people or things come from.</summary>
    public Button? sourceBtn;
    public Button? BackBtn;
    public Button? OneKeyBtn;
    public Button? OneKeyUninstallBtn;

    private readonly List<int> free = [];
    private FittingKind kind = null!;
    private int tab;

    public int ShipID { get; private set; }

    /// <summary>Whether the dock shows a ship of another player.</summary>
    private static bool IsView => DockSceneParams.Instance.isEnemy;

    internal static void Open(int shipId, FittingKind kind) =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UISHIPDISPOSITION, nameof(UIShipDispositionDetail))
            ?.Get<UIShipDispositionDetail>()
            ?.ShowDetail(shipId, kind);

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

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => free.Count;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => CellWidth;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(
            tableView.Object.Find("Cell")!.Get<UIShipDispositionDetailCell>()!
        );
        cell.Show(free[column], kind.Describe(free[column]));
        cell.ClickAction = id => kind.Tell(id, Text(Language.SHARE_BTN_USER), () => Fit(id));
        return cell;
    }

    internal void ShowDetail(int shipId, FittingKind kind)
    {
        (ShipID, this.kind) = (shipId, kind);
        Kinds!.Tabs = kind.Tabs;
        tab = kind.Tabs.FirstOrDefault().Tag;
        store!.SetActive(!IsView);
        orders!.SetActive(!IsView);
        Write(OneKeyUninstallBtn!, kind.IsCrew ? kind.Off : Language.DOCK_EMPTY);
        nothing!.Find("Text")!.Get<Label>()!.Text = Text(
            kind.IsCrew ? Language.DOCK_NOBODY : Language.NOT_EQUIP
        );
        Write(
            sourceBtn!,
            kind.IsCrew ? Language.COMMAND_RECRUIT_TITLE : Language.FACTORY_EQUIP_TITLE
        );
        Refresh();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        TableView!.DataSource = this;
        Kinds!.OnDataTypeChangeEvent = OnSelectType;
        BackBtn.onClickAddListener(() => UIManager.Instance.PopWindow(this));
        OneKeyBtn.onClickAddListener(() =>
        {
            var order = kind.Order();
            order.OnRequestSuccessAction = ShowEffect;
            order.SendRequest(ShipID);
        });
        sourceBtn.onClickAddListener(() =>
        {
            if (kind.IsCrew)
                UIManager.Instance.PushWindow(AssetFamilyName.UICOMMAND, "UICommandPostRecruit");
            else
                UIMainBuildListCountDownControl.OnToArmsProdClick();
        });
        OneKeyUninstallBtn.onClickAddListener(() => kind.Order().SendUninstallRequest(ShipID));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        TableView!.ReloadData();
    }

    private static string Text(int id) => Localization.Instance.GetString(id);

    private static void Write(Button button, int text) =>
        button.Object.GetInChildren<Label>(true)!.Text = Text(text);

    private void OnSelectType(int type)
    {
        tab = type;
        Refresh();
        TableView!.ReloadData();
    }

    private void Fit(int id)
    {
        kind.Process.OnEquipSuccess = ShowEffect;
        kind.Fit(ShipID, id, tab);
    }

    /// <summary>Holds nothing of this window, as the orders outlive it.</summary>
    private static void ShowEffect() => World.Current.FindFirst<UIDockShip>()?.ShowEffect();

    private void Refresh()
    {
        var ship = DataPool.Instance.shipDataMgr.GetDockShipItemData(ShipID);
        if (ShipRoom.Of(ship) is not { } room)
            return;
        var places = kind.Places(room);
        Title!.Text = $"{Text(kind.Name)}  {kind.CountFitted(room.Ship)}/{places}";
        ShipName!.Text = ShipTile.NameOf(room.Ship);
        TonnageValue!.Text = string.Create(Spelling.Player, $"{room.Carried:n0}/{room.Most:n0}");
        TonnageBar!.Amount = room.Most == 0 ? 0 : Math.Min(1, (float)room.Carried / room.Most);
        ShowPlaces(kind.Fitted(room.Ship), places);
        ShowValues(room.Ship);
        FillStore(room.Row);
        TableView!.ReloadDataWithoutScroll();
    }

    private void ShowPlaces(IReadOnlyList<int> fitted, int places)
    {
        var count = Math.Max(places, fitted.Count);
        while (EquipObject!.ChildCount < count)
            placeModel!.Object.Clone(EquipObject);
        for (var i = 0; i < EquipObject.ChildCount; i++)
        {
            var cell = EquipObject.Child(i).Get<UIShipDispositionDetailCell>()!;
            cell.Object.SetActive(i < count);
            var id = fitted.ElementAtOrDefault(i);
            cell.Show(id, id == 0 ? null : kind.Describe(id));
            cell.ClickAction = thing =>
                kind.Tell(thing, IsView ? null : Text(kind.Off), () => kind.Remove(ShipID, thing));
        }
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
        ];
        foreach (var (item, value) in items.Zip(values))
            item.SetNum(value);
    }

    /// <summary>The best first.</summary>
    private void FillStore(ConfigItemShip hull)
    {
        free.Clear();
        free.AddRange(
            kind.Free(hull, tab)
                .OrderByDescending(id =>
                    kind.Describe(id) is { } its ? (its.FightCapacity, its.Quality) : default
                )
        );
        nothing!.SetActive(free.Count == 0);
    }
}

/// <summary>The kinds of what lies free; its window says which before the first frame.</summary>
public sealed class FittingTabs : UITypeTabControl
{
    [Derived]
    public IReadOnlyList<(int Tag, int Name)> Tabs { get; set; } = [];

    protected override IReadOnlyList<(int Tag, int Name)> Kinds => Tabs;
}
