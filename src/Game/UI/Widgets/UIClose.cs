using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Makes the button on its object close the top window.</summary>
public sealed class UIClose : Component
{
    public void OnButtonClose() => LogicGlobalVars.Instance.UIMgr_PopWindow?.Invoke(null);

    protected override void OnStarted() => Object.Get<Button>().onClickAddListener(OnButtonClose);
}

/// <summary>The same without pacing or sound: every click closes a window.</summary>
public sealed class UIPop : Component
{
    public void OnButtonPop() => LogicGlobalVars.Instance.UIMgr_PopWindow?.Invoke(null);

    protected override void OnStarted() => Object.Get<Button>()?.Clicked.Add(OnButtonPop);
}
