using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Social;

/// <summary>Asks the server for and about mail. What it changes comes back as a push.</summary>
public sealed class MailRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.MAIL_GETINFO, new JsonData());

    public void Send(long recipient, string title, string content) =>
        Request(
            ProtocolRoute.MAIL_SEND,
            new JsonData
            {
                ["recipiend_uid"] = recipient,
                ["title"] = title,
                ["content"] = content,
            }
        );

    /// <param name="ids">An array.</param>
    /// <param name="isOneKeyDel">1 when it is all mail of a tab.</param>
    public void Delete(JsonData ids, int isOneKeyDel) =>
        Request(
            ProtocolRoute.MAIL_DELETE,
            new JsonData { ["delete_id_list"] = ids, ["isOneKeyDel"] = isOneKeyDel }
        );

    /// <summary>Lists come as pushes; their replies only tell that it is time to show them.</summary>
    public void GetPrivateList() => Request(ProtocolRoute.MAIL_GET_PRIVATE_LIST, new JsonData());

    public void GetReportList() => Request(ProtocolRoute.MAIL_GET_REPOR_LIST, new JsonData());

    public void GetRewardList() => Request(ProtocolRoute.MAIL_GET_REWARD_LIST, new JsonData());

    public void GetSystemList() => Request(ProtocolRoute.MAIL_GET_SYSTEM_LIST, new JsonData());

    /// <summary>Each fetches one mail, which is read then.</summary>
    public void GetPrivateContent(int mailId) =>
        Request(ProtocolRoute.MAIL_GET_PRIVATE_CONTENT, Named(mailId));

    public void GetReportContent(int mailId) =>
        Request(ProtocolRoute.MAIL_GET_REPOR_CONTENT, Named(mailId));

    public void GetRewardContent(int mailId) =>
        Request(ProtocolRoute.MAIL_GET_REWARD_CONTENT, Named(mailId));

    public void GetSystemContent(int mailId) =>
        Request(ProtocolRoute.MAIL_GET_SYSTEM_CONTENT, Named(mailId));

    public void RecevieReward(int mailId) =>
        Claim(ProtocolRoute.MAIL_REWARD_RECEIVE, Named(mailId));

    public void GetOneKeyRecive() => Claim(ProtocolRoute.MAIL_MAILONEKEY_RECIVE, new JsonData());

    /// <param name="type">1 notices, 2 presents, 3 reports.</param>
    /// <param name="ids">An array.</param>
    public void SetOneKeyReadMail(int type, JsonData ids) =>
        Request(
            ProtocolRoute.MAIL_MAILONEKEY_READ,
            new JsonData { ["mail_type"] = type, ["read_id_list"] = ids }
        );

    public void GetTreasureChestOpen(int mailId) =>
        Claim(ProtocolRoute.MAIL_TREASURE_CHEST_OPEN, Named(mailId));

    private static JsonData Named(int mailId) => new() { ["mail_id"] = mailId };
}
