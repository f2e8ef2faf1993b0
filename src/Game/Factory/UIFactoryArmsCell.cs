/*
 * Joins the idle, working and finished panels of one arms slot to the actions that its owner sets.
 * OnStarted does the wiring. It copies OnView, OnSellEvent and OnReceiveEvent into the panels, so
 * these must be set before it runs, while OnFastProduceEvent and OnConfirmBuildingEvent are read
 * only at the click.
 */
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>A slot of the arms factory. Its actions get the kind, and the production or the slot's number.</summary>
public sealed class UIFactoryArmsCell : FactoryCell
{
    /// <summary>The kind of what is made; see <see cref="Core.Data.BagType"/>.</summary>
    [Derived]
    public int bag_type { get; set; }

    [Derived]
    public Action<int, int>? NotCreateBuildEvent { get; set; }

    [Derived]
    public Action<int, int>? OnSellEvent { get; set; }

    [Derived]
    public Action<int, int>? OnReceiveEvent { get; set; }

    [Derived]
    public Action<int, int>? OnView { get; set; }

    [Derived]
    public Action<int, int>? OnFastProduceEvent { get; set; }

    [Derived]
    public Action<int, int, JsonData>? OnConfirmBuildingEvent { get; set; }

    public override void NotCreateBuildProduct()
    {
        // Raises the event only while the lottery window isn't active and this slot has an
        // unfinished draw, so repeated calls don't announce the draw again over an open window.
        if (
            UIManager.Instance.CheckUIIsActive("uifactorylottery") == null
            && DataPool.Instance.bagDataMgr.GetUnfinishSchedule(TagUser) is { } drawn
        )
            NotCreateBuildEvent?.Invoke(drawn.ProductType, drawn.ProductId);
    }

    public override void InitInBuild()
    {
        // A panel's Kind starts as Ship, so it is set before the base method runs; otherwise Find
        // would search the ships.
        inBuild!.Kind = bag_type;
        base.InitInBuild();
    }

    public override void InitFinishBuilding()
    {
        finishBuild!.Kind = bag_type;
        base.InitFinishBuilding();
    }

    /// <summary>Finishes the work now.</summary>
    public void OnFastBuildClick() => OnFastProduceEvent?.Invoke(bag_type, ProductId);

    public void OnConfirmBuildClick(int kind, JsonData body) =>
        OnConfirmBuildingEvent?.Invoke(kind, TagUser, body);

    protected override void OnStarted()
    {
        base.OnStarted();
        // NowType is read when the order is confirmed, not here, and must hold a kind by then, as
        // Value throws on null.
        idleBuild!.OnConfirmBuildingEvent = body =>
            OnConfirmBuildClick(idleBuild.NowType!.Value, body);
        inBuild!.OnBuildEndEvent = OnFastBuildClick;
        ((UIFactoryArmsCellInControl)inBuild).OnView = OnView;
        var finished = (UIFactoryArmsCellFinishControl)finishBuild!;
        (finished.OnSellEvent, finished.OnReceiveEvent) = (OnSellEvent, OnReceiveEvent);
        finished.OnView = OnView;
    }
}
