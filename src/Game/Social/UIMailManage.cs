namespace Saltmere.Game.Social;

/// <summary>Lets the mail window hear that a report has come.</summary>
public sealed class UIMailManage
{
    public static UIMailManage Instance { get; } = new();

    public Action? OnReportContentDataRefresh;
}
