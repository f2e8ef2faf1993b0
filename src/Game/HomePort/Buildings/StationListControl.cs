using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Base of the lists with what is free in the player's store.</summary>
public abstract class StationListControl : TwoStripList
{
    public HorizontalTabelView? currentTableView;
    public HorizontalTabelView? nextTableView;

    protected readonly List<BagAllItemData> listData = [];

    protected override (HorizontalTabelView? Current, HorizontalTabelView? Next) Strips
    {
        get => (currentTableView, nextTableView);
        set => (currentTableView, nextTableView) = value;
    }

    protected override int Count => listData.Count;

    /// <summary>The strongest first.</summary>
    public static int Sort(BagAllItemData a, BagAllItemData b) =>
        (b.FightCapacity, b.Quality, a.Id).CompareTo((a.FightCapacity, a.Quality, b.Id));

    public void ChangTableView() => Turn();

    /// <param name="kind">0 for all.</param>
    public virtual void RefreshData(int kind)
    {
        Fill(kind);
        listData.Sort(Sort);
        currentTableView!.ReloadData();
    }

    /// <summary>What was mounted elsewhere leaves the list too.</summary>
    public abstract void OnBag();

    protected abstract void Fill(int kind);

    protected override void OnEnabled() =>
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBag, this);
}
