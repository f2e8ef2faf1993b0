/*
 * Wraps texts in colour tags. A colour kind or an item quality is first mapped to a hex string,
 * and the GetStringColor overload that takes a string then builds the tag, so all other ways end
 * there.
 */
namespace Saltmere.Core.Util;

public static class StringColorType
{
    public const int Unknown = 0;
    public const int White = 1;
    public const int Red = 2;
    public const int Green = 3;
    public const int Blue = 4;
    public const int Yellow = 5;
    public const int Cyan = 6;
}

/// <summary>Colour tags around texts, by kind of colour or by an item's quality.</summary>
public static class StringColor
{
    /// <summary>
    /// The colours can be replaced at run time; texts already built keep the old one.
    /// </summary>
    public static string WHITE { get; set; } = "FFFFFF";

    public static string RED { get; set; } = "FF0000";

    public static string GREEN { get; set; } = "00FF00";

    public static string BLUE { get; set; } = "0000FF";

    public static string YELLOW { get; set; } = "FFFF29";

    public static string CYAN { get; set; } = "B4DFFFFF";

    /// <summary>
    /// Unknown and any number without a case fall back to white.
    /// </summary>
    public static string GetString(int iStringColorType) =>
        iStringColorType switch
        {
            StringColorType.Red => RED,
            StringColorType.Green => GREEN,
            StringColorType.Blue => BLUE,
            StringColorType.Yellow => YELLOW,
            StringColorType.Cyan => CYAN,
            _ => WHITE,
        };

    public static string GetStringColor(string dsp, int iStringColorType) =>
        GetStringColor(dsp, GetString(iStringColorType));

    /// <summary>
    /// Expects the colour without the hash sign, which is added here; six digits and the eight of
    /// CYAN both pass through unchanged.
    /// </summary>
    public static string GetStringColor(string dsp, string color) =>
        $"<color=#{color}>{dsp}</color>";

    /// <summary>
    /// Only 2 to 5 have their own colour; 1, like any number outside that range, gets qualityC.
    /// </summary>
    public static string GetColorByQuality(int quality) =>
        quality switch
        {
            2 => TextExtension.qualityB,
            3 => TextExtension.qualityA,
            4 => TextExtension.qualityS,
            5 => TextExtension.qualitySS,
            _ => TextExtension.qualityC,
        };

    public static string GetStringByQuality(string dsp, int qulity) =>
        GetStringColor(dsp, GetColorByQuality(qulity));
}
