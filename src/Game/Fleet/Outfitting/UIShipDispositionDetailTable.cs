using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Base of the strips of what the player could fit to a ship.</summary>
public abstract class UIShipDispositionDetailTable : TwoStripList
{
    private const float CellWidth = 204;

    /// <summary>By then the last cell of a new strip has arrived, or a refresh has put it there.</summary>
    private const float TurnTime = 0.7f;

    public int ShipID;

    private List<FreeThing> free = [];
    private (HorizontalTabelView? Current, HorizontalTabelView? Next) strips;
    private UIShipDispositionDetailCell? cellModel;
    private FittingTabs tabs = null!;
    private int tab;

    /// <summary>Something was fitted.</summary>
    [Derived]
    public Action? OnEquipSuccess { get; set; }

    internal abstract FittingKind Kind { get; }

    protected override int Count => free.Count;

    protected override (string Enter, string Exit) Clips =>
        (UIMilitaryPortTableView.Come, UIMilitaryPortTableView.Go);

    protected override (HorizontalTabelView? Current, HorizontalTabelView? Next) Strips
    {
        get => strips;
        set => strips = value;
    }

    private UIShipDispositionDetailCell? Model
    {
        get
        {
            if (cellModel != null)
                return cellModel;
            cellModel = AssetLoader
                .Instance.LoadSceneObject(AssetFamilyName.UISHIPDISPOSITION, Kind.CellName)
                ?.Get<UIShipDispositionDetailCell>();
            cellModel?.Object.SetParent(Object, keepWorld: false);
            cellModel?.Object.SetActive(false);
            return cellModel;
        }
    }

    /// <summary>Reads what lies free by now; the strip begins at its first cell again.</summary>
    public void RefreshData()
    {
        Fill();
        strips.Current!.ReloadData();
    }

    public void ReloadData() => RefreshData();

    /// <summary>For scripts: has the cells come once more.</summary>
    public void PlayEnterAnimation()
    {
        strips.Current!.IsPlayEnterAnimation = true;
        strips.Current.ReloadData();
    }

    /// <summary>For scripts: has them go.</summary>
    public void PlayExitAnimation()
    {
        strips.Current!.IsPlayExitAnimation = true;
        strips.Current.ReloadData();
    }

    /// <summary>Says what the tabs are, of which the first one opens by itself when they come.</summary>
    internal void InitTabs()
    {
        tabs.Tabs = Kind.Tabs;
        tabs.OnDataTypeChangeEvent = OnSelectType;
    }

    public void OnSelectType(int type)
    {
        tab = type;
        // Whoever taps on while the strips change would mix them up.
        tabs.AreOpen = false;
        CallLater(nameof(OnEnterEnd), TurnTime);
        Turn();
        Fill();
        strips.Current!.ReloadData();
    }

    public void OnEnterEnd() => tabs.AreOpen = true;

    public override float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) =>
        CellWidth;

    public override HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(Model!);
        if (column >= free.Count)
            cell.Show(0, null);
        else
        {
            var id = free[column].Id;
            cell.Show(id, Kind.Describe(id), Kind.StarsOf?.Invoke(id) ?? 0);
        }
        cell.ClickAction = OnCellClick;
        return cell;
    }

    public void OnCellClick(int id) =>
        Kind.Tell(
            id,
            Localization.Instance.GetString(Language.SHARE_BTN_USER),
            () =>
            {
                // An order from before may have put it aboard while the player read about it.
                if (Kind.Offer(tab).Exists(each => each.Id == id))
                    SendRequest(id);
            }
        );

    public override void HorizontalTabelViewEnter(HorizontalTabelView tableView) =>
        UIShipDispositionTableViewAnimation.TableViewEnter(tableView, Object, "", Clips.Enter);

    public override void HorizontalTabelViewExit(HorizontalTabelView tableView) =>
        UIShipDispositionTableViewAnimation.TableViewExit(
            tableView,
            Object,
            nameof(OnExitEnd),
            Clips.Exit
        );

    /// <summary>As many as fill the strip.</summary>
    protected override int FewestCells(HorizontalTabelView tableView) =>
        (int)MathF.Ceiling(tableView.Object.Rect!.Size.X / CellWidth);

    protected override void OnCreated()
    {
        strips = (
            Object.Find("Mask/HTableView")!.Get<HorizontalTabelView>(),
            Object.Find("Mask/HTableViewTemp")!.Get<HorizontalTabelView>()
        );
        tabs = Object.Find("Kinds")!.Get<FittingTabs>()!;
        base.OnCreated();
    }

    protected override void OnStarted()
    {
        if (tabs.Tabs.Count == 0)
            OnSelectType(0);
    }

    /// <summary>Fits a thing or a person to the ship.</summary>
    public void SendRequest(int id)
    {
        Kind.Process?.OnEquipSuccess = OnEquipSuccess;
        Kind.Fit(ShipID, id, tab);
    }

    private void Fill() => free = Kind.Offer(tab);
}

/// <summary>The kinds of what lies free.</summary>
public sealed class FittingTabs : UITypeTabControl
{
    [Derived]
    public IReadOnlyList<(int Tag, int Name)> Tabs { get; set; } = [];

    [Derived]
    public bool AreOpen
    {
        set
        {
            foreach (var box in listData)
                box.Object.Get<Image>()!.TakesHits = value;
        }
    }

    protected override IReadOnlyList<(int Tag, int Name)> Kinds => Tabs;
}

public sealed class UIShipDispositionCaptainTable : UIShipDispositionDetailTable
{
    internal override FittingKind Kind => FittingKind.Captain;
}

public sealed class UIShipDispositionSailorTable : UIShipDispositionDetailTable
{
    internal override FittingKind Kind => FittingKind.Sailors;
}

public sealed class UIShipDispositionGunTable : UIShipDispositionDetailTable
{
    /// <summary>See <see cref="BagType.GunPosition"/>.</summary>
    public int GunType = BagType.GunPosition.MainGun;

    internal override FittingKind Kind =>
        GunType == BagType.GunPosition.MainGun ? FittingKind.MainGuns : FittingKind.SecondaryGuns;
}

public sealed class UIShipDispositionTorpedoTable : UIShipDispositionDetailTable
{
    internal override FittingKind Kind => FittingKind.Torpedoes;
}

public sealed class UIShipDispositionPlaneTable : UIShipDispositionDetailTable
{
    internal override FittingKind Kind => FittingKind.Planes;
}

public sealed class UIShipDispositionEquipTable : UIShipDispositionDetailTable
{
    internal override FittingKind Kind => FittingKind.Equipment;
}
