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

    /// <param name="isOneKeyDel">Whether it is all mail of a tab.</param>
    public void Delete(IEnumerable<int> mails, bool isOneKeyDel) =>
        Request(
            ProtocolRoute.MAIL_DELETE,
            new JsonData
            {
                ["delete_id_list"] = ToJsonArray(mails),
                ["isOneKeyDel"] = isOneKeyDel ? 1 : 0,
            }
        );

    /// <summary>Fetches one mail, which is read then.</summary>
    public void GetContent(int mailType, int mailId) =>
        Request(
            mailType switch
            {
                MailType.PRIVATE => ProtocolRoute.MAIL_GET_PRIVATE_CONTENT,
                MailType.PVP_REPORT => ProtocolRoute.MAIL_GET_REPOR_CONTENT,
                MailType.SYSTEM_REWARD => ProtocolRoute.MAIL_GET_REWARD_CONTENT,
                _ => ProtocolRoute.MAIL_GET_SYSTEM_CONTENT,
            },
            Named(mailId)
        );

    public void RecevieReward(int mailId) =>
        Request(ProtocolRoute.MAIL_REWARD_RECEIVE, Named(mailId));

    public void GetOneKeyRecive() => Request(ProtocolRoute.MAIL_MAILONEKEY_RECIVE, new JsonData());

    /// <summary>Marks mails as read; letters of players can't be, they are opened one by one.</summary>
    public void SetOneKeyReadMail(int mailType, IEnumerable<int> mails)
    {
        var code = mailType switch
        {
            MailType.SYSTEM => 1,
            MailType.SYSTEM_REWARD => 2,
            MailType.PVP_REPORT => 3,
            _ => 0,
        };
        if (code != 0)
            Request(
                ProtocolRoute.MAIL_MAILONEKEY_READ,
                new JsonData { ["mail_type"] = code, ["read_id_list"] = ToJsonArray(mails) }
            );
    }

    private static JsonData Named(int mailId) => new() { ["mail_id"] = mailId };
}
