using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>How many of the dock's berths are taken, with the way to more.</summary>
public sealed class UIDockSpaceControl : Component
{
    public Label? spaceNum;
    public Button? btnAdd;

    /// <summary>The player wants more berths.</summary>
    [Derived]
    public Action? OnAddSpaceEvent { get; set; }

    public void InitSpace()
    {
        spaceNum!.Text = Localization.Instance.GetStringFormat(
            Language.WAREHOUSE_SHIP_UI_SPACE,
            Berths.Taken,
            Berths.Count
        );
        btnAdd?.IsInteractable = Berths.AreOnSale;
    }

    public void OnClick() => OnAddSpaceEvent?.Invoke();

    protected override void OnStarted()
    {
        btnAdd.onClickAddListener(OnClick);
        InitSpace();
    }
}
