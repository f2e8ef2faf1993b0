using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A list of all kinds of planes, the chosen one lit. Each button carries its kind as a tag.</summary>
public sealed class UIAirportTypeListControl : Component
{
    public Button[] listButton = [];
    public Sprite? IconOn;
    public Sprite? IconDown;

    private Button? nowBtn;

    [Derived]
    public Action<int>? OnPlaneTypeChangeEvent { get; set; }

    public void OnClick(SceneObject button)
    {
        ButtonExtend.PlaySound(AudioType.UI_general, button);
        var kind = KindOf(button);
        Show(kind);
        OnPlaneTypeChangeEvent?.Invoke(kind);
    }

    /// <summary>Lights the button of a kind without telling anyone.</summary>
    public void Show(int kind)
    {
        nowBtn?.Object.Get<Image>()!.Sprite = IconDown;
        nowBtn = Array.Find(listButton, button => KindOf(button.Object) == kind);
        nowBtn?.Object.Get<Image>()!.Sprite = IconOn;
    }

    protected override void OnStarted()
    {
        foreach (var button in listButton)
        {
            button.Object.Get<Image>()!.Sprite = IconDown;
            button.Object.GetInChildren<Label>()!.Text =
                UIAirportBottomPanelControl.GetPlaneTypeLocalizationName(KindOf(button.Object));
            EventTriggerListener.Get(button.Object).OnClick = OnClick;
        }
        Show(0);
        OnPlaneTypeChangeEvent?.Invoke(0);
    }

    private static int KindOf(SceneObject button) => button.Get<UITag>()!.TagUser;
}
