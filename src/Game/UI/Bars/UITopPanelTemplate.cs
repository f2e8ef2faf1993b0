using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>What shows of a simple top bar.</summary>
public sealed class UITopPanelTemplate : Component
{
    public Label? interfaceNmae;
    public SceneObject? resLayoutPanel;
    public Button? btnClick;

    /// <summary>What the way back does; without it, it closes the top window.</summary>
    [Derived]
    public Action? action_OnBtnPopEvent { get; set; }

    [Derived]
    public string InterfaceName
    {
        set => interfaceNmae!.Text = value;
    }

    protected override void OnStarted()
    {
        DebugHelp.DebugAssert(interfaceNmae != null, "interfaceNmae is null");
        if (action_OnBtnPopEvent == null)
            btnClick!.Object.GetOrAdd<UIPop>();
        else
            btnClick.onClickAddListener(action_OnBtnPopEvent);
    }
}
