using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Celebrates a sea that has opened. Any way out of it leads there.</summary>
public sealed class UINewSeaWindow : UIWindow
{
    public Label? Name;
    public Button? Go;

    private Action? go;

    public static void Show(int sea, Action go)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UINewSea", false)
            ?.Get<UINewSeaWindow>();
        if (window == null)
        {
            go();
            return;
        }
        window.go = go;
        window.Name?.Text = ConfigManager.GetInstance().CarbonUi().GetItem(sea)?.Name ?? "";
        SoundManager.PlaySoundEffect(window.Object, default, "PlayerLevelUp", 1, 1, false);
    }

    public override bool StepBack()
    {
        Leave();
        return true;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Go.onClickAddListener(Leave);
    }

    private void Leave()
    {
        UIManager.Instance.PopWindow(this);
        var next = go;
        go = null;
        next?.Invoke();
    }
}
