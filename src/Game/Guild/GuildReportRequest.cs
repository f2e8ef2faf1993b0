using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Guild;

/// <summary>The guild's log and the reports of its battles.</summary>
public sealed class GuildReportRequest : BaseRequest
{
    public void GetInfo() => Request(ProtocolRoute.GUILD_REPORT_INFO, empty_JO);

    public void Read(int reportId) => Request(ProtocolRoute.GUILD_REPORT_READ, Report(reportId));

    public void RemoveReport(int reportId) =>
        Request(ProtocolRoute.GUILD_REPORT_REMOVE, Report(reportId));

    public void GetGuildDomainLog(int pageIndex, int itemNum) =>
        Request(ProtocolRoute.UNION_LOG_GET_DOMAIN_LOGLIST, Page(pageIndex, itemNum));

    public void GetGuildMemberLog(int pageIndex, int itemNum) =>
        Request(ProtocolRoute.UNION_LOG_GET_MEMBER_LOGLIST, Page(pageIndex, itemNum));

    public void GetGuildLogInfo(int infoId, int PageMaxNum, int logType) =>
        Request(
            ProtocolRoute.UNION_LOG_GET_LOGLIST_BY_MSGID,
            new JsonData
            {
                ["msgid"] = infoId,
                ["log_num"] = PageMaxNum,
                ["log_type"] = logType,
            }
        );

    internal static JsonData Report(int reportId) => new() { ["report_id"] = reportId };

    private static JsonData Page(int pageIndex, int itemNum) =>
        new() { ["current_index"] = pageIndex, ["item_num"] = itemNum };
}

public sealed class GuildReplayRequest : BaseRequest
{
    public void Replay(int reportId) =>
        Request(ProtocolRoute.UNION_REPORT_REPLAY, GuildReportRequest.Report(reportId));
}
