using System.Globalization;
using Saltmere.Engine;

namespace Saltmere.Game.Fleet;

/// <summary>A value with a bar for its share, for panels that scripts fill.</summary>
public sealed class UIShipDispositionInfoItem : Component
{
    public Label? Decp;
    public Image? Bar;
    public Label? Num;

    public void SetDecp(string? decp) => Decp?.Text = decp ?? "";

    public void SetInfo(float currentValue, float maxValue)
    {
        Num?.Text = MathF.Ceiling(currentValue).ToString("F0", CultureInfo.InvariantCulture);
        Bar?.Amount = currentValue / maxValue;
    }
}
