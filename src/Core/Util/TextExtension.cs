using System.Globalization;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>Fills labels: plain, in a colour, in the colour of a quality, or cut to what fits.</summary>
public static class TextExtension
{
    public const string qualityC = "25b56c";
    public const string qualityB = "12adff";
    public const string qualityA = "ab2bc9";
    public const string qualityS = "b67638";
    public const string qualitySS = "bc4444";

    /// <summary>What an adjusted label is wider than its text.</summary>
    private const float Margin = 50;

    public static void SetValue(this Label textObj, string? value, bool isAdjustWidth = false)
    {
        textObj.Text = value ?? "";
        if (isAdjustWidth)
            textObj.Rect.Width = textObj.PreferredWidth + Margin;
    }

    public static void SetValue(this Label textObj, int value, bool isAdjustWidth = false) =>
        textObj.SetValue(value.ToString(CultureInfo.InvariantCulture), isAdjustWidth);

    /// <summary>Shows a text in a colour, six hex digits without "#".</summary>
    public static void SetValue(this Label textObj, string? value, string colorStr) =>
        textObj.Text = $"<color=#{colorStr}>{value}</color>";

    public static void SetValue(this Label textObj, int value, string colorStr) =>
        textObj.SetValue(value.ToString(CultureInfo.InvariantCulture), colorStr);

    public static void SetValueByQuality(this Label textObj, string? value, int qualiaty) =>
        textObj.SetValue(value, ColorOfQuality(qualiaty));

    /// <summary>Hex digits without "#"; empty for a quality that there isn't.</summary>
    public static string ColorOfQuality(int quality) =>
        quality switch
        {
            1 => qualityC,
            2 => qualityB,
            3 => qualityA,
            4 => qualityS,
            5 => qualitySS,
            _ => "",
        };

    /// <summary>Colours the label from a hex text without "#"; one that can't be read makes it invisible.</summary>
    public static void SetColor(this Label textObj, string httpColorStr)
    {
        _ = Color.TryParse("#" + httpColorStr, out var color);
        textObj.Color = color;
    }

    /// <summary>Shows as much of a text as fits, with dots where it goes on.</summary>
    public static void SetTextWithEllipsis(this Label textComponent, string value)
    {
        textComponent.Text = value;
        var visible = textComponent.VisibleCharacters;
        if (!textComponent.Wraps)
            // A single line runs out at its side.
            for (visible = value.Length; visible > 1 && IsTooWide(); visible--)
                textComponent.Text = value[..(visible - 1)].TrimEnd() + "...";
        else if (visible < value.Length)
            textComponent.Text = value[..Math.Max(0, visible - 1)] + "...";

        bool IsTooWide() => textComponent.PreferredWidth > textComponent.Rect.Width;
    }

    /// <summary>Makes the label high enough for a text of its width.</summary>
    public static void AutoCalCulateLength(this Label textObj, string value)
    {
        var lines = MathF.Ceiling(value.Length * textObj.FontSize / textObj.Rect.Width);
        textObj.Rect.Height = textObj.FontSize * lines;
    }
}
