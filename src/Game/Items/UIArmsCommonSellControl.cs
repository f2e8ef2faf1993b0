using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>A panel on which scripts ask before a sale, with room for what it brings.</summary>
public sealed class UIArmsCommonSellControl : Component
{
    public Button? btnCancel;
    public Button? btnConfirm;
    public SceneObject? cellObj;
    public SceneObject? resPanel;

    [Derived]
    public Action? OnConfirmEvent { get; set; }

    [Derived]
    public bool IsShow
    {
        set => Object.SetActive(value);
    }

    public void OnExitClick() => IsShow = false;

    public void OnConfirmClick() => OnConfirmEvent?.Invoke();

    protected override void OnStarted()
    {
        btnCancel.onClickAddListener(OnExitClick);
        btnConfirm.onClickAddListener(OnConfirmClick);
    }
}
