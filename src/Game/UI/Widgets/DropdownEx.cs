using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A dropdown that shows in a colour of its own which entry is chosen.</summary>
public sealed class DropdownEx : Dropdown
{
    public Color SelectColor = Color.White;

    public override void Show()
    {
        base.Show();
        var chosen = Object
            .Find("Dropdown List")
            ?.GetAllInChildren<Toggle>()
            .Find(toggle => toggle.IsOn);
        if (chosen?.Object.GetInChildren<Label>() is { } text)
            text.Color = SelectColor;
    }
}
