using System.Numerics;

namespace Saltmere.Engine;

/// <summary>An entry of a dropdown.</summary>
public sealed record DropdownOption(string Text, Sprite? Sprite = null);

/// <summary>
/// Chooses one of several entries from a list that opens below it. The list is made from an inactive child, whose
/// first toggle is the model of an entry.
/// </summary>
public class Dropdown : Selectable, IPointerClick
{
    private const int ListOrder = 30000;

    private readonly List<DropdownOption> options = [];
    private int value;
    private SceneObject? list;
    private SceneObject? blocker;

    /// <summary>Shows the chosen entry's text.</summary>
    public Label? Caption { get; set; }

    public Image? CaptionImage { get; set; }

    /// <summary>The model of the list.</summary>
    public SceneObject? Model { get; set; }

    public IReadOnlyList<DropdownOption> Options => options;

    /// <summary>The number of the chosen entry.</summary>
    public int Value
    {
        get => value;
        set
        {
            if (Set(value))
                Changed.Raise(this.value);
        }
    }

    public bool IsOpen => !list.IsGone();

    public Signal<int> Changed { get; } = new();

    public void SetOptions(IEnumerable<DropdownOption> entries)
    {
        options.Clear();
        options.AddRange(entries);
        value = Math.Clamp(value, 0, Math.Max(0, options.Count - 1));
        ShowCaption();
    }

    public void SetOptions(IEnumerable<string> entries) =>
        SetOptions(entries.Select(entry => new DropdownOption(entry)));

    public void SetQuietly(int value) => Set(value);

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (Answers)
            BeHeard();
        Show();
    }

    /// <summary>Opens the list.</summary>
    public virtual void Show()
    {
        if (!Answers || IsOpen || Model.IsGone() || Rect.Canvas is not { } canvas)
            return;
        var root = canvas.Root.Object;
        blocker = MakeBlocker(root);
        list = Model.Clone(Object);
        list.Name = "Dropdown List";
        list.SetActive(true);
        var above = list.GetOrAdd<Canvas>();
        above.SortingOrder = ListOrder;
        if (list.GetInChildren<Toggle>(inactive: true) is { } model)
            Fill(model);
        else
            Log.Error($"{this}: the model of its list has no toggle");
        Object.World.LayOut();
        if (list.GetInChildren<ScrollArea>() is { Content: { } entries } area)
        {
            // The model's height is the most that the list takes.
            list.Rect!.Height -= Math.Max(0, area.Seen.Height - entries.Height);
            area.Stop();
        }
        KeepOnScreen(list.Rect!, canvas.Root.Rect);
    }

    public virtual void Hide()
    {
        if (!list.IsGone())
            list.Destroy();
        if (!blocker.IsGone())
            blocker.Destroy();
        list = blocker = null;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (!Model.IsGone())
            Model.SetActive(false);
        ShowCaption();
    }

    protected override void OnDisabled()
    {
        Hide();
        base.OnDisabled();
    }

    private void Fill(Toggle model)
    {
        var parent = model.Object.Parent!;
        for (var i = 0; i < options.Count; i++)
        {
            var number = i;
            var entry = model.Object.Clone(parent).Get<Toggle>()!;
            entry.Object.Name = $"Item {i}: {options[i].Text}";
            entry.Object.SetActive(true);
            entry.SetQuietly(i == value);
            if (entry.Object.GetInChildren<Label>() is { } label)
                label.Text = options[i].Text;
            if (options[i].Sprite != null && entry.Object.Find("Icon")?.Get<Image>() is { } icon)
                icon.Sprite = options[i].Sprite;
            entry.Changed.Add(_ =>
            {
                Value = number;
                Hide();
            });
        }
        model.Object.SetActive(false);
    }

    /// <summary>Lies over everything below the list and closes it when it is pressed.</summary>
    private SceneObject MakeBlocker(SceneObject root)
    {
        var made = new SceneObject("Blocker", root);
        made.Add<Canvas>().SortingOrder = ListOrder - 1;
        var image = made.Add<Image>();
        image.Color = Color.Clear;
        image.Rect.Fill();
        var button = made.Add<Button>();
        button.ShowsState = false;
        button.Clicked.Add(Hide);
        return made;
    }

    /// <summary>Opens it upward where it would leave the screen below.</summary>
    private static void KeepOnScreen(Rect opened, Rect screen)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        opened.GetWorldCorners(corners);
        if (screen.Object.PointToLocal(corners[0]).Y >= screen.Min.Y)
            return;
        opened.AnchorMin = opened.AnchorMin with { Y = 1 };
        opened.AnchorMax = opened.AnchorMax with { Y = 1 };
        opened.Pivot = opened.Pivot with { Y = 0 };
        opened.AnchoredPosition = opened.AnchoredPosition with { Y = -opened.AnchoredPosition.Y };
    }

    private bool Set(int wanted)
    {
        wanted = Math.Clamp(wanted, 0, Math.Max(0, options.Count - 1));
        if (wanted == value)
            return false;
        value = wanted;
        ShowCaption();
        return true;
    }

    private void ShowCaption()
    {
        var chosen = value < options.Count ? options[value] : null;
        if (!Caption.IsGone())
            Caption.Text = chosen?.Text ?? "";
        if (CaptionImage.IsGone())
            return;
        CaptionImage.Sprite = chosen?.Sprite;
        CaptionImage.Enabled = chosen?.Sprite != null;
    }
}
