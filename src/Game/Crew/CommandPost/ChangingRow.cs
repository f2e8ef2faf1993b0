using System.Globalization;
using Saltmere.Engine;

namespace Saltmere.Game.Crew;

/// <summary>Base of the rows that tell for a moment by how much their value has changed.</summary>
public abstract class ChangingRow : Component
{
    private const float FadeTime = 2;

    public Label? skillDesValue;
    public Label? currentValue;

    /// <summary>The change; it fades away.</summary>
    public Label? addValue;
    public Color red;
    public Color green;

    private bool isFirstEnter = true;

    [Derived]
    protected float OldValue { get; private set; }

    /// <summary>Shows a change without an end.</summary>
    public void AddValueChange(float AddValue)
    {
        var text = AddValue.ToString(CultureInfo.InvariantCulture);
        addValue!.Text =
            AddValue == 0 ? ""
            : AddValue > 0 ? "+" + text
            : text;
        addValue.Color = AddValue < 0 ? red : green;
    }

    /// <param name="value">How much of the change is left to see, from 1 to 0.</param>
    public void AnimationUpdata(object value) =>
        addValue!.Color = addValue.Color.WithAlpha(
            Convert.ToSingle(value, CultureInfo.InvariantCulture)
        );

    /// <summary>Notes a value, and shows no change.</summary>
    protected void Begin(string name, float value)
    {
        skillDesValue!.Text = name;
        currentValue!.Text = value.ToString(CultureInfo.InvariantCulture);
        (OldValue, isFirstEnter) = (value, false);
    }

    /// <summary>Notes a value, and shows what has changed since the last one.</summary>
    protected void Follow(string name, float value)
    {
        var change = isFirstEnter ? 0 : value - OldValue;
        Begin(name, value);
        // The last change may still be fading away.
        if (change == 0)
            return;
        AddValueChange(change);
        Tween.Value(Object, 1, 0, FadeTime, left => AnimationUpdata(left));
    }
}

/// <summary>A row of text alone.</summary>
public sealed class UICommandPostCaptainAttreTipCell : ChangingRow
{
    public void initCaptainTipCell(string desValue, float currentValue) =>
        Follow(desValue, currentValue);
}
