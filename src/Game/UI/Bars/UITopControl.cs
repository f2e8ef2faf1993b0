using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A top bar for windows that have something to do after they were closed.</summary>
public sealed class UITopControl : UITopPanelTempBase
{
    [Derived]
    public Action? OnCloseCallback { get; set; }

    protected override void OnStarted()
    {
        OnPopEvent = () =>
        {
            UIManager.Instance.PopWindow();
            OnCloseCallback?.Invoke();
        };
        base.OnStarted();
    }
}
