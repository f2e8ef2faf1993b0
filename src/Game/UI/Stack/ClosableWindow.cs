using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Base of the windows with a button that closes them.</summary>
public abstract class ClosableWindow : UIWindow
{
    public Button? closeBtn;

    public void OnCloseButtonClicked() => UIManager.Instance.PopWindow();

    protected override void OnStarted()
    {
        base.OnStarted();
        closeBtn.onClickAddListener(OnCloseButtonClicked);
    }
}
