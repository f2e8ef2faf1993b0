/*
 * Turns a key press into an edit of the selected text field. Input.Press calls it only while that
 * field is active and enabled, and raises KeyPressed afterwards. Letters without Control match no
 * case here, because text arrives separately through Input.Type.
 */
namespace Saltmere.Engine;

/// <summary>What keys do in a text field.</summary>
internal static class FieldKeys
{
    public static void Press(InputField field, Key key, KeyModifiers modifiers)
    {
        var selects = modifiers.HasFlag(KeyModifiers.Shift);
        var control = modifiers.HasFlag(KeyModifiers.Control);
        switch (key)
        {
            case Key.Left or Key.Right:
                field.Move(key == Key.Right, control, selects);
                break;
            case Key.Home or Key.End:
                field.MoveToEdge(key == Key.End, selects);
                break;
            case Key.Up or Key.Down when field.IsMultiline:
                field.MoveLine(key == Key.Down, selects);
                break;
            case Key.Backspace or Key.Delete:
                field.Erase(key == Key.Delete, control);
                break;
            // Control+Enter fails this guard and falls to the next case, so it submits a multiline
            // field too.
            case Key.Enter when field.IsMultiline && !control:
                field.Type("\n");
                break;
            case Key.Enter:
                field.Submit();
                break;
            case Key.Back:
                field.Cancel();
                break;
            case Key.A when control:
                field.SelectAll();
                break;
            // The guard covers both keys, so the text of a password or PIN field is neither copied
            // nor cut.
            case Key.C
            or Key.X when control && field.Accepts is not (InputKind.Password or InputKind.Pin):
                Device.Clipboard = field.Editor.Selection;
                if (key == Key.X)
                    field.Erase(false);
                break;
            case Key.V when control:
                field.Type(Device.Clipboard);
                break;
        }
    }
}
