/*
 * Passes the presses of three buttons on to callbacks that the owner sets. The callbacks are read
 * at the press, so they may be set or replaced after OnStarted, and one left unset makes its
 * button do nothing.
 */
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>The buttons over a new island that is being placed.</summary>
public sealed class CreateIslandPanel : PlacingPanel
{
    public Button? btnCreateIslandOk;
    public Button? btnCreateIslandCancel;
    public Button? btnCreateIslandRotate;
    public Action? OnCreateIslandOk;
    public Action? OnCreateIslandCancel;
    public Action? OnCreateIslandRotate;

    public void SetTarget(SceneObject? target) => Object.GetOrAdd<UIFocus>().SetTarget(target);

    protected override void OnStarted()
    {
        Bind(btnCreateIslandOk, Language.MAIN_BTN_OK, () => OnCreateIslandOk?.Invoke());
        Bind(btnCreateIslandCancel, Language.MAIN_BTN_CANCEL, () => OnCreateIslandCancel?.Invoke());
        Bind(btnCreateIslandRotate, Language.MAIN_BTN_ROTATE, () => OnCreateIslandRotate?.Invoke());
    }
}
