using System.Numerics;

namespace Saltmere.Engine;

/// <summary>What can be typed into an input field.</summary>
public enum InputKind
{
    Any,
    Whole,
    Decimal,
    LettersAndDigits,
    Email,

    /// <summary>Shows dots.</summary>
    Password,

    /// <summary>Digits, shown as dots.</summary>
    Pin,
}

/// <summary>A line, or several, that the player types into.</summary>
public class InputField : Selectable, IDrag, IPointerClick, IUpdateSelected
{
    private const char Dot = '•';
    private const double DoubleClickTime = 0.35;

    private readonly TextEditor editor = new();
    private Label? label;
    private TextCaret? caret;
    private string composition = "";
    private string textBefore = "";
    private double lastPress = -1;
    private int limit;

    /// <summary>Shows the text; its parent should cut off what is longer.</summary>
    public Label? Label
    {
        get => label;
        set
        {
            label = value;
            if (IsActiveAndEnabled)
                Show();
        }
    }

    /// <summary>Seen while there is no text.</summary>
    public Graphic? Placeholder { get; set; }

    public InputKind Accepts { get; set; }

    /// <summary>The most characters that it takes; 0 takes any number.</summary>
    public int Limit
    {
        get => limit;
        set
        {
            limit = Math.Max(0, value);
            Text = Text;
        }
    }

    /// <summary>Tells what the field takes of a text that is typed: comes with the text that stays around it.</summary>
    public Func<string, string, string>? Filter { get; set; }

    public bool IsMultiline { get; set; }

    public bool IsReadOnly { get; set; }

    public Color CaretColor { get; set; } = new(0.85f, 0.64f, 0.25f);

    public Color SelectionColor { get; set; } = new(0.85f, 0.64f, 0.25f, 0.35f);

    public string Text
    {
        get => editor.Text;
        set
        {
            if (SetText(value ?? ""))
                Changed.Raise(Text);
        }
    }

    public Signal<string> Changed { get; } = new();

    /// <summary>The player left the field or pressed Enter.</summary>
    public Signal<string> Ended { get; } = new();

    public Signal<string> Submitted { get; } = new();

    /// <summary>What is being edited, with caret and selection.</summary>
    public TextEditor Editor => editor;

    /// <summary>What an input method has composed so far; shown at the caret, not yet part of the text.</summary>
    public string Composition => composition;

    private bool IsHidden => Accepts is InputKind.Password or InputKind.Pin;

    /// <summary>Sets the text without telling listeners.</summary>
    public void SetQuietly(string text) => SetText(text);

    /// <summary>Types a text at the caret, leaving out what the field doesn't take.</summary>
    public void Type(string text)
    {
        composition = "";
        if (IsReadOnly || !Answers)
            return;
        if (!IsMultiline)
            text = text.ReplaceLineEndings(" ");
        var taken = new string([.. text.Where((c, i) => Takes(c, editor.Start + i, editor.Text))]);
        if (limit > 0)
        {
            var room = limit - (Text.Length - (editor.End - editor.Start));
            if (taken.Length > room)
                taken = taken[..CutAt(taken, Math.Max(0, room))];
        }
        if (Filter != null)
            taken = Filter(Text.Remove(editor.Start, editor.End - editor.Start), taken);
        if (taken.Length == 0 && !editor.HasSelection)
            return;
        Edit(() => editor.Insert(taken));
    }

    public void Compose(string text)
    {
        composition = IsReadOnly ? "" : text;
        Show();
    }

    public void Erase(bool forward, bool byWord = false)
    {
        if (!IsReadOnly && Answers)
            Edit(() => editor.Erase(forward, byWord));
    }

    public void Move(bool forward, bool byWord, bool selects)
    {
        editor.Move(forward, byWord, selects);
        Show();
    }

    /// <summary>Moves to the start or end of the line.</summary>
    public void MoveToEdge(bool end, bool selects)
    {
        var place = end ? Text.Length : 0;
        if (label != null && IsMultiline)
        {
            var layout = label.Layout;
            var line = layout.Lines[layout.PlaceOf(editor.Caret).Line];
            place =
                end && line.End < Text.Length ? line.End - 1
                : end ? line.End
                : line.First;
        }
        editor.MoveTo(place, selects);
        Show();
    }

    /// <summary>Moves a line up or down.</summary>
    public void MoveLine(bool down, bool selects)
    {
        if (label == null)
            return;
        var layout = label.Layout;
        var (x, line) = layout.PlaceOf(editor.Caret);
        line += down ? 1 : -1;
        if (line < 0 || line >= layout.Lines.Count)
            MoveToEdge(down, selects);
        else
            editor.MoveTo(layout.CharacterAt(line, x), selects);
        Show();
    }

    public void SelectAll()
    {
        editor.SelectAll();
        Show();
    }

    /// <summary>Lets the player type without a click, over what stands there.</summary>
    public void Begin()
    {
        Object.World.Pointers.Select(Object);
        SelectAll();
    }

    /// <summary>Enter: a new line where there can be several, else the end of editing.</summary>
    public void Submit()
    {
        if (IsMultiline)
        {
            Type("\n");
            return;
        }
        // Who doesn't take the text can lead back into the field.
        Leave();
        Submitted.Raise(Text);
    }

    /// <summary>Gives up editing and takes the text back that was there before.</summary>
    public void Cancel()
    {
        Text = textBefore;
        Leave();
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!Answers)
            return;
        var place = PlaceAt(pointer.Position);
        if (Clock.Real - lastPress < DoubleClickTime)
            editor.SelectWord(place);
        else
            editor.MoveTo(place, false);
        lastPress = Clock.Real;
        Show();
    }

    public virtual void OnPointerClick(PointerEvent pointer) { }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!Answers)
            return;
        editor.MoveTo(PlaceAt(pointer.Position), true);
        Show();
    }

    public override void OnSelect()
    {
        base.OnSelect();
        textBefore = Text;
        Show();
    }

    public override void OnDeselect()
    {
        base.OnDeselect();
        composition = "";
        editor.MoveTo(editor.Caret, false);
        Show();
        Ended.Raise(Text);
    }

    public virtual void OnUpdateSelected()
    {
        if (!caret.IsGone())
            caret.Blink();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }

    private void Leave()
    {
        if (Object.World.Pointers.Selected == Object)
            Object.World.Pointers.Select(null);
    }

    private void Edit(Action change)
    {
        var before = Text;
        change();
        Show();
        if (Text != before)
            Changed.Raise(Text);
    }

    private bool SetText(string text)
    {
        if (!IsMultiline)
            text = text.ReplaceLineEndings(" ");
        if (limit > 0 && text.Length > limit)
            text = text[..CutAt(text, limit)];
        var isNew = text != Text;
        editor.Set(text);
        Show();
        return isNew;
    }

    /// <summary>Keeps the two halves of a character together.</summary>
    private static int CutAt(string text, int length) =>
        length > 0 && length < text.Length && char.IsLowSurrogate(text[length])
            ? length - 1
            : length;

    private bool Takes(char c, int place, string present) =>
        Accepts switch
        {
            _ when char.IsControl(c) => c == '\n' && IsMultiline,
            InputKind.Whole or InputKind.Decimal when c == '-' => place == 0
                && !present.StartsWith('-'),
            InputKind.Decimal when c == '.' => !present.Contains('.'),
            InputKind.Whole or InputKind.Decimal or InputKind.Pin => char.IsAsciiDigit(c),
            InputKind.LettersAndDigits => char.IsLetterOrDigit(c),
            InputKind.Email => char.IsAsciiLetterOrDigit(c) || "!#$%&'*+-/=?^_`{|}~.@".Contains(c),
            _ => true,
        };

    private int PlaceAt(Vector2 screen)
    {
        if (label == null)
            return Text.Length;
        var point = label.Rect.ScreenToLocal(screen);
        var corner = label.Corner;
        var layout = label.Layout;
        var line = 0;
        while (line + 1 < layout.Lines.Count && corner.Y - point.Y > layout.Lines[line + 1].Top)
            line++;
        return layout.CharacterAt(line, point.X - corner.X - label.Indent(line));
    }

    private void Show()
    {
        if (label.IsGone())
            return;
        var shown = IsHidden ? new string(Dot, Text.Length) : Text;
        label.IsRich = false;
        label.Wraps = IsMultiline;
        label.Text = shown.Insert(editor.Caret, composition);
        if (!Placeholder.IsGone())
            Placeholder.Enabled = label.Text.Length == 0;
        if (caret.IsGone())
        {
            if (!IsSelected)
                return;
            caret = TextCaret.Make(label);
        }
        caret.Show(this, label);
        KeepCaretInView();
    }

    /// <summary>Shifts a text that is longer than the field, so that the caret is seen.</summary>
    private void KeepCaretInView()
    {
        if (IsMultiline || label!.Object.Parent?.Rect is not { } view)
            return;
        var width = label.Layout.Size.X;
        var (x, line) = label.Layout.PlaceOf(editor.Caret + composition.Length);
        var indent = label.Indent(line);
        var room = view.Width;
        var shift = label.Rect.AnchoredPosition.X;
        if (!IsSelected || width <= room)
            shift = 0;
        else
        {
            var seen = indent + x + shift;
            shift += Math.Max(0, -seen) - Math.Max(0, seen + 2 - room);
        }
        label.Rect.AnchoredPosition = label.Rect.AnchoredPosition with { X = shift };
        caret!.Rect.AnchoredPosition = caret.Rect.AnchoredPosition with { X = shift };
    }
}
