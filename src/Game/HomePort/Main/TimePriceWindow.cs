using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Base of the windows that ask whether to end a work now for diamonds, at a price that falls with the time left.</summary>
public abstract class TimePriceWindow : UIAnimationWindow
{
    public Button? btnConfirm;

    /// <summary>In server seconds. The window goes when it has come.</summary>
    [Derived]
    public int EndTime { get; set; }

    protected abstract Label PriceText { get; }

    protected abstract Button CancelButton { get; }

    protected long Price => BusyBuilder.PriceUntil(EndTime);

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
        PriceText.Text = Price.ToCurrencyFormat();
        if (EndTime - TimeSync.Instance.GetServerTime() >= 1)
            return;
        Enabled = false;
        Close();
    }
}
