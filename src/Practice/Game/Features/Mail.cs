using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features;

/// <summary>Players read, answer and delete their mail, and take out what came with it.</summary>
internal sealed class Mail : IRouteGroup
{
    /// <summary>What the form allows.</summary>
    private const int LongestTitle = 40;
    private const int LongestContent = 600;

    private static readonly string[] Lists =
    [
        Mailbox.Notices,
        Mailbox.Presents,
        Mailbox.Letters,
        Mailbox.Reports,
    ];

    public void AddTo(Routes routes)
    {
        // The lists themselves come by pushes.
        routes.Add(ProtocolRoute.MAIL_GET_SYSTEM_LIST, _ => Reply.Ok());
        routes.Add(ProtocolRoute.MAIL_GET_REWARD_LIST, _ => Reply.Ok());
        routes.Add(ProtocolRoute.MAIL_GET_PRIVATE_LIST, _ => Reply.Ok());
        routes.Add(ProtocolRoute.MAIL_GET_REPOR_LIST, _ => Reply.Ok());
        Open(routes, ProtocolRoute.MAIL_GET_SYSTEM_CONTENT, Mailbox.Notices);
        Open(routes, ProtocolRoute.MAIL_GET_REWARD_CONTENT, Mailbox.Presents);
        Open(routes, ProtocolRoute.MAIL_GET_PRIVATE_CONTENT, Mailbox.Letters);
        Open(routes, ProtocolRoute.MAIL_GET_REPOR_CONTENT, Mailbox.Reports);
        routes.AddChange(ProtocolRoute.MAIL_SEND, Send);
        routes.AddChange(ProtocolRoute.MAIL_MAILONEKEY_READ, ReadAll);
        routes.AddChange(
            ProtocolRoute.MAIL_REWARD_RECEIVE,
            request =>
                TakeOut(
                    request,
                    Mailbox
                        .Of(request.Player, Mailbox.Presents)
                        .Where(mail => IsNamed(request, mail))
                )
        );
        routes.AddChange(
            ProtocolRoute.MAIL_MAILONEKEY_RECIVE,
            request => TakeOut(request, Mailbox.Of(request.Player, Mailbox.Presents))
        );
        routes.AddChange(ProtocolRoute.MAIL_DELETE, Delete);
    }

    private static void Open(Routes routes, string route, string list) =>
        routes.AddChange(
            route,
            request =>
            {
                if (Mailbox.Find(request.Player, list, request.Int("mail_id")) is not { } mail)
                    return Reply.Refuse(Refusal.NothingThere);
                Read(request, list, mail);
                var reply = new JsonData { ["mail_info"] = mail };
                foreach (var (name, value) in mail["battle"]?.Members ?? [])
                    reply[name] = value;
                return Reply.Ok(reply);
            }
        );

    private static Reply Send(Request request)
    {
        var (title, content) = (request.Text("title"), request.Text("content"));
        if (title.Length > LongestTitle || content.Length > LongestContent)
            return Reply.Refuse("length");
        var id = JsonUtil.GetInt64(request.Data, "recipiend_uid", 0);
        if (id is > 0 and < int.MaxValue && request.Server.Captains.Find((int)id) != null)
            return Reply.Ok();
        if (
            id is <= 0 or > int.MaxValue
            || request.Server.Players.Find((int)id) is not { HasCharacter: true } to
        )
            return Reply.Refuse(Refusal.NobodyThere);
        Mailbox.Write(request, to, title, content);
        return Reply.Ok();
    }

    private static Reply ReadAll(Request request)
    {
        var list = request.Int("mail_type") switch
        {
            1 => Mailbox.Notices,
            2 => Mailbox.Presents,
            3 => Mailbox.Reports,
            _ => "",
        };
        var ids = Ids(request, "read_id_list");
        foreach (var mail in Mailbox.Of(request.Player, list))
            if (ids.Contains(IdOf(mail)))
                Read(request, list, mail);
        return Reply.Ok();
    }

    private static Reply TakeOut(Request request, IEnumerable<JsonData> mails)
    {
        var full = mails.Where(Mailbox.IsFull).ToList();
        if (full.Count == 0)
            return Reply.Refuse(Refusal.NothingThere);
        foreach (var mail in full)
        {
            mail["receive"] = 1;
            mail["read"] = true;
            request.Changes.Tell(ProtocolEvent.ON_MAIL_CHANGE, Mailbox.Presents, mail);
        }
        Rewards.GiveAndShow(
            request,
            JsonData.NewArray(full.SelectMany(mail => mail["reward_list"]!.Items))
        );
        return Reply.Ok();
    }

    /// <summary>Rewards that nobody took out stay.</summary>
    private static Reply Delete(Request request)
    {
        var ids = Ids(request, "delete_id_list");
        foreach (var list in Lists)
        {
            var here = Mailbox.Of(request.Player, list).Where(mail => ids.Contains(IdOf(mail)));
            foreach (var mail in here.ToArray())
            {
                ids.Remove(IdOf(mail));
                if (Mailbox.IsFull(mail))
                    continue;
                Mailbox.Remove(request.Player, list, mail);
                request.Changes.Tell(ProtocolEvent.ON_MAIL_CHANGE, list, Mailbox.Gone(mail));
            }
        }
        // The client still shows some that went long ago.
        foreach (var id in ids)
        foreach (var list in Lists)
            request.Changes.Tell(
                ProtocolEvent.ON_MAIL_CHANGE,
                list,
                Mailbox.Gone(new JsonData { ["mail_id"] = id })
            );
        return Reply.Ok();
    }

    private static void Read(Request request, string list, JsonData mail)
    {
        if (JsonUtil.GetBool(mail, "read", false))
            return;
        mail["read"] = true;
        request.Changes.Tell(ProtocolEvent.ON_MAIL_CHANGE, list, mail);
    }

    private static bool IsNamed(Request request, JsonData mail) =>
        IdOf(mail) == request.Int("mail_id");

    private static int IdOf(JsonData mail) => mail.Int("mail_id");

    private static HashSet<int> Ids(Request request, string list) =>
        [.. JsonUtil.GetValues(request.Data, list).Select(id => id.ToInt32())];
}
