/*
 * Fills a window of controls with sample data, and lets ships be dragged from berth to berth.
 * WidgetsWindow wires everything once in OnStarted; afterwards the controls' callbacks do the work
 * and report through Say. A Berth is both source and target: OnBeginDrag makes a copy that follows
 * the pointer, OnDrop exchanges which ships are shown, and OnEndDrag removes the copy. OnDrop
 * needs the source's copy to be still there, so it has to run before OnEndDrag.
 */
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>The window of the scene "widgets": all controls at work.</summary>
public sealed class WidgetsWindow : Component
{
    private static readonly string[] Names =
    [
        "Albatross",
        "Brave Heart",
        "Cormorant",
        "Dauntless",
        "Evening Star",
        "Fair Isle",
        "Gannet",
        "Halcyon",
    ];

    private static readonly Color On = new(0.35f, 0.75f, 0.54f);

    public ScrollArea? List;
    public Button? Row;
    public Slider? Volume;
    public Label? VolumeText;
    public SceneObject? Progress;
    public Dropdown? Ships;
    public InputField? Captain;
    public Label? Message;
    public Button[] Buttons = [];

    protected override void OnStarted()
    {
        for (var i = 0; i < 40; i++)
            AddRow(i);
        // Listens before the value is set, so that a change raised by the assignment already
        // reaches the text and the bar.
        Volume!.Changed.Add(ShowVolume);
        Volume.Value = 0.7f;
        Ships!.SetOptions(Names);
        Ships.Changed.Add(chosen => Say($"{Names[chosen]} leads the fleet."));
        Captain!.Submitted.Add(name => Say($"Welcome aboard, {name}."));
        foreach (var button in Buttons)
            button.Clicked.Add(() => Say(button.Object.GetInChildren<Label>()!.Text + "."));
    }

    private void AddRow(int number)
    {
        var row = Row!.Object.Clone(List!.Content!.Object);
        row.SetActive(true);
        // The eight names repeat while the number runs on: row 8 reads "Albatross 9".
        row.Find("Name")!.Get<Label>()!.Text = $"{Names[number % Names.Length]} {number + 1}";
        // Scatters the powers between 500 and 9499, the same at every start: row 0 gets 1700, row
        // 1 gets 619.
        row.Find("Power")!.Get<Label>()!.Text = $"{(number * 7919 + 1200) % 9000 + 500:N0}";
        row.Get<Button>()!.Clicked.Add(() => Say($"Ship {number + 1} is ready."));
    }

    /// <summary>
    /// Takes a share from 0 to 1; 0.7 gives "70 %" and "1680 / 2400".
    /// </summary>
    private void ShowVolume(float value)
    {
        VolumeText!.Text = $"{value * 100:0} %";
        var fill = Progress!.Find("Fill")!.Get<Image>()!;
        fill.Amount = value;
        fill.Color = Color.Lerp(new Color(0.88f, 0.33f, 0.24f), On, value);
        Progress.Find("Text")!.Get<Label>()!.Text = $"{value * 2400:0} / 2400";
    }

    private void Say(string text) => Message!.Text = text;
}

/// <summary>A berth whose ship can be dragged to another one.</summary>
public sealed class Berth : Component, IBeginDrag, IDrag, IEndDrag, IDrop
{
    public Image? Ship;

    private SceneObject? carried;

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (!Ship!.Object.IsActive)
            return;
        carried = Ship.Object.Clone(Object.Rect!.Canvas!.Object);
        var rect = carried.Rect!;
        rect.Pin(new System.Numerics.Vector2(0.5f));
        rect.Size = Ship.Rect.Size;
        Ship.Color = Color.White.WithAlpha(0.3f);
        OnDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!carried.IsGone())
            carried.Rect!.AnchoredPosition = carried.Parent!.Rect!.ScreenToLocal(pointer.Position);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        Ship!.Color = Color.White;
        if (!carried.IsGone())
            carried.Destroy();
        carried = null;
    }

    public void OnDrop(PointerEvent pointer)
    {
        // A drag that began on an empty berth made no copy and so changes nothing here.
        if (pointer.Dragged?.Get<Berth>() is not { } from || from.carried.IsGone())
            return;
        // Read before the next line overwrites it: an empty target leaves the source empty, a full
        // one leaves both shown, as does a drop on the same berth.
        var own = Ship!.Object.IsActive;
        Ship.Object.SetActive(true);
        from.Ship!.Object.SetActive(own);
    }
}
