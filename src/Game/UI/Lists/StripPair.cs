using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>
/// Two strips that take turns when a tab changes: the old one goes while the new one comes. Load <see cref="Current"/>
/// after each <see cref="Turn"/>.
/// </summary>
public sealed class StripPair : IHorizontalTabelViewAnimation
{
    private readonly CellSlide enter;
    private readonly CellSlide exit;
    private readonly Action? entered;
    private bool hasBegun;

    /// <param name="entered">Told when the cells of the new strip have arrived.</param>
    public StripPair(
        HorizontalTabelView current,
        HorizontalTabelView next,
        CellSlide enter,
        CellSlide exit,
        Action? entered = null
    )
        : this(current, next, null) =>
        (this.enter, this.exit, this.entered) = (enter, exit, entered);

    /// <param name="slides">
    /// Moves the cells, and calls <see cref="HorizontalTabelViewExitEnd"/> when the old ones are gone.
    /// </param>
    public StripPair(
        HorizontalTabelView current,
        HorizontalTabelView next,
        IHorizontalTabelViewAnimation? slides
    )
    {
        (Current, Next) = (current, next);
        current.TableViewAnimation = next.TableViewAnimation = slides ?? this;
        next.Object.SetActive(false);
    }

    public HorizontalTabelView Current { get; private set; }

    /// <summary>The strip that is hidden, or on its way.</summary>
    public HorizontalTabelView Next { get; private set; }

    /// <summary>Changes the strips; the first time there is only one to come.</summary>
    public void Turn()
    {
        if (hasBegun)
        {
            Current.IsPlayExitAnimation = true;
            (Current, Next) = (Next, Current);
            // The new one is drawn above the old one, but not above its other neighbours.
            Current.Object.SiblingIndex = Math.Max(
                Current.Object.SiblingIndex,
                Next.Object.SiblingIndex
            );
            Current.IsPlayExitAnimation = false;
            Current.Object.SetActive(true);
        }
        hasBegun = true;
        Current.IsPlayEnterAnimation = true;
    }

    public void HorizontalTabelViewEnter(HorizontalTabelView tableView) =>
        enter.Enter(tableView.List, HorizontalTabelViewEnterEnd);

    public void HorizontalTabelViewEnterEnd() => entered?.Invoke();

    public void HorizontalTabelViewExit(HorizontalTabelView tableView) =>
        exit.Exit(
            tableView.List,
            () =>
            {
                // It may have become the present one again meanwhile.
                if (tableView == Next)
                    HorizontalTabelViewExitEnd();
            }
        );

    public void HorizontalTabelViewExitEnd() => Next.Object.SetActive(false);
}
