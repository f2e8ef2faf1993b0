using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>An amount of a resource: its picture and a number.</summary>
public sealed class PlayerSourceCell : Component
{
    public Image? Icon;
    public Label? Num;

    /// <summary>All there is, of which the number may show a share.</summary>
    [Derived]
    public int MaxValue { get; set; }

    /// <summary>The player has no room for it, and the cell says so instead of a number.</summary>
    [Derived]
    public bool IsCapacityMax { get; private set; }

    [Derived]
    public int ResidualValue { get; set; }

    public void SetInfo(Sprite? sprite, string text)
    {
        Icon.SetSprite(sprite);
        SetValue(text);
    }

    public void SetValue(string text) => Num!.Text = text;

    public void SetCapacityMax(Sprite? sprite, string text)
    {
        IsCapacityMax = true;
        SetInfo(sprite, text);
    }

    public void SetMaxInfo(Sprite? sprite, string text, int maxValue)
    {
        MaxValue = maxValue;
        SetInfo(sprite, text);
    }
}
