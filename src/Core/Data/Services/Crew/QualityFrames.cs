namespace Saltmere.Core.Data.Services;

/// <summary>Names the sprites of the frames that show a crew member's quality.</summary>
public static class QualityFrames
{
    /// <param name="suffix">Tells the frame's variant.</param>
    public static string GetName(int quality, string? suffix) =>
        quality is >= 1 and <= 5 ? $"UICommandCentre_FormationListQuality{quality:00}{suffix}" : "";
}
