using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Asks whether to end a work now for diamonds, at a price that falls with the time left.</summary>
public sealed class UIFactoryAccelerateWindow : UIAnimationWindow
{
    public Label? costValue;
    public Button? btnConfirm;
    public Button? CancelBtn;

    /// <summary>In server seconds.</summary>
    [Derived]
    public int EndTime { get; set; }

    /// <summary>Runs with the window closed.</summary>
    [Derived]
    public Action? OnConfirmEvent { get; set; }

    public static void Open(int endTime, Action agreed)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIFACTORY, "UIFactoryAccelerate", false)
            ?.Get<UIFactoryAccelerateWindow>();
        if (window != null)
            (window.EndTime, window.OnConfirmEvent) = (endTime, agreed);
    }

    public void OnConfirmClick()
    {
        UIManager.Instance.PopWindow(this);
        OnConfirmEvent?.Invoke();
    }

    public void OnCancelClick() => UIManager.Instance.PopWindow(this);

    protected override void OnStarted()
    {
        btnConfirm.onClickAddListener(OnConfirmClick);
        CancelBtn.onClickAddListener(OnCancelClick);
    }

    protected override void OnFrame()
    {
        if (EndTime - TimeSync.Instance.GetServerTime() < 1)
        {
            Enabled = false;
            UIManager.Instance.PopWindow(this);
        }
        costValue!.Text = BusyBuilder
            .PriceUntil(EndTime)
            .ToString("N0", CultureInfo.InvariantCulture);
    }
}
