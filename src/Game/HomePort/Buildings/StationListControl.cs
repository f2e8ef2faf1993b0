using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Base of the strips with what is free in the player's store. Two take turns when another kind is chosen.</summary>
public abstract class StationListControl
    : Component,
        IHorizontalTabelViewDataSource,
        IHorizontalTabelViewAnimation
{
    /// <summary>A strip shows as many cells at least; those without a thing are empty.</summary>
    private const int FewestCells = 6;

    public HorizontalTabelView? currentTableView;
    public HorizontalTabelView? nextTableView;

    protected readonly List<BagAllItemData> listData = [];
    private StripPair? strips;

    /// <summary>The clips that cells play when they come and go.</summary>
    protected abstract (string Enter, string Exit) Clips { get; }

    /// <summary>The strongest first.</summary>
    public static int Sort(BagAllItemData a, BagAllItemData b) =>
        (b.FightCapacity, b.Quality, a.Id).CompareTo((a.FightCapacity, a.Quality, b.Id));

    public void ChangTableView()
    {
        strips!.Turn();
        (currentTableView, nextTableView) = (strips.Current, strips.Next);
    }

    /// <param name="kind">0 for all.</param>
    public virtual void RefreshData(int kind)
    {
        Fill(kind);
        listData.Sort(Sort);
        currentTableView!.ReloadData();
    }

    /// <summary>What was mounted elsewhere leaves the list too.</summary>
    public abstract void OnBag();

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) =>
        Math.Max(listData.Count, FewestCells);

    public abstract float GetWidthForRowInTableView(HorizontalTabelView tableView, int column);

    public abstract HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    );

    public void HorizontalTabelViewEnter(HorizontalTabelView tableView) =>
        UITableViewAnimation.TableViewEnter(tableView, Object, "", Clips.Enter);

    public void HorizontalTabelViewEnterEnd() { }

    public void HorizontalTabelViewExit(HorizontalTabelView tableView) =>
        UITableViewAnimation.TableViewExit(tableView, Object, nameof(OnExitEnd), Clips.Exit);

    public void HorizontalTabelViewExitEnd() { }

    /// <summary>The old strip's cells have gone.</summary>
    public void OnExitEnd() => strips!.HorizontalTabelViewExitEnd();

    protected abstract void Fill(int kind);

    protected override void OnCreated()
    {
        strips = new StripPair(currentTableView!, nextTableView!, this);
        currentTableView!.DataSource = nextTableView!.DataSource = this;
    }

    protected override void OnEnabled() =>
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBag, this);

    protected override void OnDestroyed() =>
        PushEventNotifyCenter.Instance.RemoveAllEventNotifyByObserver(this);
}
