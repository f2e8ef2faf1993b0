/*
 * Asks the player to confirm before a production is ended early, and runs the caller's action on
 * agreement. Open pushes the window and hands it the end time and the action; cancelling closes it
 * without running anything.
 */
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Asks whether to end a production now.</summary>
public sealed class UIFactoryAccelerateWindow : TimePriceWindow
{
    public Label? costValue;
    public Button? CancelBtn;

    /// <summary>Runs with the window closed.</summary>
    [Derived]
    public Action? OnConfirmEvent { get; set; }

    protected override Label PriceText => costValue!;

    protected override Button CancelButton => CancelBtn!;

    public static void Open(int endTime, Action agreed)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIFACTORY, "UIFactoryAccelerate", false)
            ?.Get<UIFactoryAccelerateWindow>();
        // If no window comes back, nothing is asked and the action doesn't run.
        if (window != null)
            (window.EndTime, window.OnConfirmEvent) = (endTime, agreed);
    }

    public void OnConfirmClick()
    {
        Close();
        OnConfirmEvent?.Invoke();
    }

    public void OnCancelClick() => Close();

    protected override void OnConfirm() => OnConfirmClick();
}
