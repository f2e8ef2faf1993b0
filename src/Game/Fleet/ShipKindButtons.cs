using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Base of the rows of buttons for kinds, mostly of ships. Each has its number as a tag.</summary>
public abstract class ShipKindButtons : Component
{
    public Button[] listButton = [];
    public Sprite? IconOn;
    public Sprite? IconDown;

    private Button? nowBtn;

    public void OnClick(Button button)
    {
        nowBtn?.Object.Get<Image>().SetSprite(IconDown);
        button.Object.Get<Image>().SetSprite(IconOn);
        nowBtn = button;
        OnKindChosen(button.Object.Get<UITag>()!.TagUser);
    }

    /// <summary>The kind that is chosen at first.</summary>
    protected virtual int First => ShipType.All;

    protected abstract void OnKindChosen(int kind);

    protected override void OnStarted()
    {
        foreach (var button in listButton)
        {
            button.onClickAddListener(() => OnClick(button));
            if (button.Object.Get<UITag>()!.TagUser == First)
                OnClick(button);
            else
                button.Object.Get<Image>().SetSprite(IconDown);
        }
    }
}

/// <summary>The kinds for a military port.</summary>
public sealed class UIMilitaryPortTypeListControl : ShipKindButtons
{
    [Derived]
    public Action<int>? OnShipTypeChangeEvent { get; set; }

    protected override void OnKindChosen(int kind) => OnShipTypeChangeEvent?.Invoke(kind);
}

/// <summary>The kinds for a fleet; its owner decides what a choice does.</summary>
public sealed class UIShipFleetShipTypeControl : ShipKindButtons
{
    [Derived]
    public Action<int>? OnPlaneTypeChangeEvent { get; set; }

    protected override void OnKindChosen(int kind) => OnPlaneTypeChangeEvent?.Invoke(kind);
}
