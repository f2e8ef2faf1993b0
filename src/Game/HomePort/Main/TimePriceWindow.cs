using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>
/// Base of the windows that ask whether to end a work now for diamonds, at a price that falls with the time left. For a work
/// that hasn't begun it stands still.
/// </summary>
public abstract class TimePriceWindow : UIAnimationWindow
{
    public Button? btnConfirm;

    /// <summary>In server seconds. The window goes when it has come.</summary>
    [Derived]
    public int EndTime { get; set; }

    /// <summary>What the work would take that hasn't begun; 0 for one under way.</summary>
    [Derived]
    public int WholeTime { get; set; }

    protected abstract Label PriceText { get; }

    protected abstract Button CancelButton { get; }

    protected long Price =>
        WholeTime > 0 ? BusyBuilder.PriceOf(WholeTime) : BusyBuilder.PriceUntil(EndTime);

    protected abstract void OnConfirm();

    protected void Close() => UIManager.Instance.PopWindow(this);

    protected override void OnStarted()
    {
        base.OnStarted();
        btnConfirm.onClickAddListener(OnConfirm);
        CancelButton.onClickAddListener(Close);
    }

    protected override void OnFrame()
    {
        PriceText.Text = $"{Price}";
        if (WholeTime > 0 || EndTime - TimeSync.Instance.GetServerTime() >= 1)
            return;
        Enabled = false;
        Close();
    }
}
