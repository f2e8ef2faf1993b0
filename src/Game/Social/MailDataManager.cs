using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Social;

/// <summary>Letters and battle reports.</summary>
public sealed class MailDataManager()
    : DataManager(ProtocolFeature.OnMail, scripts => scripts.CB_OnMailChange)
{
    /// <summary>Unread letters of the server, reports, rewards and letters of other players.</summary>
    public int MailSystemNum { get; private set; }

    public int MailReportNum { get; private set; }

    public int MailRewardNum { get; private set; }

    public int MailPrivateNum { get; private set; }

    /// <summary>The letters by id.</summary>
    public Dictionary<int, JsonData> AllMailData { get; } = [];

    /// <summary>The battle reports that were read, by the id of their letter.</summary>
    public Dictionary<int, FightReport> Reports { get; } = [];

    /// <summary>Keeps a battle's report with its letter; false when there is no such letter.</summary>
    public bool ModifyRecordData(int mailid, FightReport report)
    {
        if (!AllMailData.ContainsKey(mailid))
            return false;
        Reports[mailid] = report;
        return true;
    }
}
