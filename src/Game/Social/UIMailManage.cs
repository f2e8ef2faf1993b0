using System.Globalization;

namespace Saltmere.Game.Social;

/// <summary>What the parts of the mail screen share.</summary>
public sealed class UIMailManage
{
    public static UIMailManage Instance { get; } = new();

    /// <summary>The opened report hears that fleets and losses have come.</summary>
    public Action? OnReportContentDataRefresh;

    /// <summary>When a mail was sent, by the player's own clock.</summary>
    public static string GetTimeStyle(int time) =>
        ConfigMailService
            .Instance.ConverIntDataTime(time)
            .ToString("yy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture);
}
