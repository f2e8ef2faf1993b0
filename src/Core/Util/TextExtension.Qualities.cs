namespace Saltmere.Core.Util;

/// <summary>Texts of the UI, and the colours of the five qualities.</summary>
public static partial class TextExtension
{
    public const string qualityC = "25b56c";
    public const string qualityB = "12adff";
    public const string qualityA = "ab2bc9";
    public const string qualityS = "b67638";
    public const string qualitySS = "bc4444";
}
