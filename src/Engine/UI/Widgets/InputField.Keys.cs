using System.Numerics;

namespace Saltmere.Engine;

public partial class InputField
{
    /// <summary>The caret's place on the screen in pixels, beside which input methods open their lists.</summary>
    internal Vector4 CaretArea
    {
        get
        {
            if (label.IsGone())
                return default;
            var (x, line) = label.Layout.PlaceOf(editor.Caret);
            var found = label.Layout.Lines[line];
            var corner =
                label.Corner + new Vector2(label.Indent(line) + x, -found.Top - found.Height);
            var low = label.Rect.LocalToScreen(corner);
            var high = label.Rect.LocalToScreen(corner + new Vector2(1, found.Height));
            return new Vector4(low, high.X - low.X, high.Y - low.Y);
        }
    }

    public void OnText(string text) => Type(text);

    public void OnComposition(string text) => Compose(text);

    /// <summary>Edits by keys; while it is selected, letters reach nobody else.</summary>
    public virtual bool OnKeyDown(Key key)
    {
        var selects = Input.IsDown(Key.Shift);
        var control = Input.IsDown(Key.Control);
        switch (key)
        {
            case Key.Left or Key.Right:
                Move(key == Key.Right, control, selects);
                break;
            case Key.Up or Key.Down when IsMultiline:
                MoveLine(key == Key.Down, selects);
                break;
            case Key.Home or Key.End:
                MoveToEdge(key == Key.End, selects);
                break;
            case Key.Backspace or Key.Delete:
                Erase(key == Key.Delete, control);
                break;
            case Key.Enter:
                Submit();
                break;
            case Key.Escape:
                Cancel();
                break;
            case Key.A when control:
                SelectAll();
                break;
            case Key.C or Key.X when control:
                Copy(key == Key.X);
                break;
            case Key.V when control:
                Type(Device.Clipboard);
                break;
        }
        return key is < Key.Shift;
    }

    private void Copy(bool removes)
    {
        if (!editor.HasSelection || IsHidden)
            return;
        Device.Clipboard = editor.Selection;
        if (removes)
            Type("");
    }
}
