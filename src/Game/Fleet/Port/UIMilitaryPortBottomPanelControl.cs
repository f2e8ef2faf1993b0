/*
 * Passes a choice in the list of ship kinds on to whoever has set OnTypeSelect, and then has the
 * folding base show that kind.
 */
using Saltmere.Engine;

namespace Saltmere.Game.Fleet;

/// <summary>The bar of a military port with the kinds of ships.</summary>
public sealed class UIMilitaryPortBottomPanelControl : FoldingKinds
{
    public UIMilitaryPortTypeListControl? typeControl;

    [Derived]
    public Action<int>? OnTypeSelect { get; set; }

    protected override float FullHeight => 400;

    public void OnShipTypeChangeClick(int iShipType)
    {
        // The listener is told before the bar itself changes, and may be missing.
        OnTypeSelect?.Invoke(iShipType);
        ShowKind(iShipType);
    }

    protected override void OnCreated() =>
        typeControl!.OnShipTypeChangeEvent = OnShipTypeChangeClick;
}
