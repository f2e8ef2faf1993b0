using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.Island;

/// <summary>The buttons over a new building that is being placed.</summary>
public class CreateBuildPanel : PlacingPanel
{
    public Button? btnBuildOk;
    public Button? btnBuildCancel;
    public Button? btnBuildRotate;

    public Action? OnBtnCreateBuildOk;

    /// <summary>Also takes the server's refusal; the button gives none.</summary>
    public Action<RequestData?>? OnBtnCreateBuildCancel;

    public Action? OnBtnCreateBuildRotate;

    public void SetTarget(SceneObject? target) =>
        Object.GetOrAdd<UIFollowWithoutScale>().SetTarget(target);

    protected override void OnStarted()
    {
        Bind(btnBuildOk, Language.MAIN_BTN_OK, () => OnBtnCreateBuildOk?.Invoke());
        Bind(btnBuildCancel, Language.MAIN_BTN_CANCEL, () => OnBtnCreateBuildCancel?.Invoke(null));
        Bind(btnBuildRotate, Language.MAIN_BTN_ROTATE, () => OnBtnCreateBuildRotate?.Invoke());
    }
}

/// <summary>The same over a building that has lost its place and is put back.</summary>
public sealed class ReCreateBuildPanel : CreateBuildPanel;
