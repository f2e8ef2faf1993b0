/*
 * Ties the controls of a window to one message label, so that a touch shows at once what the
 * control reported. OnCreated attaches the handlers, OnStarted then sets the starting values and
 * fills the list, and the handlers report through Say, which overwrites the last message. The
 * control fields must be filled before OnCreated runs.
 */
using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Lets the parts of windows be tried: boxes to choose, tabs, numbers, buttons, slots.</summary>
public sealed class PartsWindow : UIWindow
{
    public UICheckBoxControl? Kinds;
    public CheckBoxControl? Choices;
    public UITabsMenu? Tabs;
    public UINumberRange? Range;
    public UINumberRange? Percent;
    public UISpaceTemplate? Space;
    public UILongPressButton? Long;
    public Button? Small;
    public Button? Spark;
    public SceneObject? Ships;
    public UICSList? Classes;
    public Label? Message;
    public Button? BtnClose;

    protected override void OnCreated()
    {
        Kinds!.OnDataTypeChangeEvent = tag => Say($"Kind {tag}");
        Choices!.onClickAddListener(tag => Say($"Choice {tag}"));
        Tabs!.OnTabsMenuSelectEvent = tag => Say($"Tab {tag}");
        // The format has a part each for plus, minus and zero: a change of 2 that ends at 5 reads
        // "5 (+2)".
        Range!.OnValueChanged = (change, number) => Say($"{number} ({change:+0;-0;0})");
        Percent!.OnValueChanged = (_, number) => Say($"{number} percent");
        Long!.OnLongPressEvent = _ => Say("Held");
        Long.OnClickUpEvent = _ => Say("Released");
        Small!.onClickDynamicEffect(() => Say("Clicked"));
        BtnClose.onClickAddListener(() => UIManager.Instance.PopWindow(this));
        foreach (var slot in Ships!.GetAllInChildren<UIDragOrDropImage>())
            slot.OnDropEvent = Swap;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Range!.number = 3;
        Percent!.number = 40;
        Space!.SpaceName = "ships";
        Space.SetSpaceValue(12, 40);
        Space.OnAddButtonEvent = () => Say("More room");
        Spark!
            .Object.Get<UIButtonAnimation>()!
            .onEndAnimationEvent.Add(() => Say("Sparks are out"));
        Classes!.Init(12, FillClass, 4);
        // Comes last so that the greeting replaces whatever the handlers may have written while
        // the values above were set.
        Say("Try them.");
    }

    private void FillClass(UICSListItem cell, int index)
    {
        // The remainder walks through four consecutive ship types, so cells 0, 4 and 8 show the
        // same one, while index + 1 goes on counting.
        cell.Object.GetInChildren<ShipTypeControl>(true)!
            .Init(ShipType.AircraftCarrier + index % 4, 1, index + 1);
        cell.SetAction(at => Say($"Cell {at}"));
    }

    private void Swap(SceneObject? dragged, SceneObject onto)
    {
        // Both ends must yield a drag image; if either has none, the drop changes nothing and says
        // nothing.
        if (
            UIDragOrDropImage.GetDragImage(dragged) is not { } from
            || UIDragOrDropImage.GetDragImage(onto) is not { } to
        )
            return;
        (from.Sprite, to.Sprite) = (to.Sprite, from.Sprite);
        Say("They have changed places.");
    }

    private void Say(string text) => Message!.Text = text;
}
