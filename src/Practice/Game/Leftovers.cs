using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game;

/// <summary>
/// Sends what a player has earned and not collected when its time is over: a feature that begins anew hands it over here.
/// </summary>
internal static class Leftovers
{
    /// <summary>Rows of the table of mails.</summary>
    public const int OfPass = 12601;
    private const int OfAll = 12602;

    /// <summary>A letter that the player hasn't emptied yet takes in what comes later, so nobody finds a heap of them.</summary>
    public static void Send(Request request, IEnumerable<JsonData> rewards, int letter = OfAll)
    {
        var left = rewards.ToList();
        if (left.Count == 0)
            return;
        var known = Mailbox
            .Of(request.Player, Mailbox.Presents)
            .FirstOrDefault(mail => mail.Int("mail_str_id") == letter && Mailbox.IsFull(mail));
        if (known == null)
        {
            Mailbox.Give(request, request.Player, letter, Sum(left));
            return;
        }
        known["reward_list"] = Sum(known["reward_list"]!.Items.Concat(left));
        (known["create_time"], known["read"]) = (ServerTime.Now, false);
        request.Changes.Tell(ProtocolEvent.ON_MAIL_CHANGE, Mailbox.Presents, known);
    }

    /// <summary>All of a kind together.</summary>
    private static JsonData Sum(IEnumerable<JsonData> rewards) =>
        JsonData.NewArray(
            rewards
                .GroupBy(reward => (reward.Int("reward_type"), reward.Int("reward_id")))
                .Select(alike => new JsonData
                {
                    ["reward_type"] = alike.Key.Item1,
                    ["reward_id"] = alike.Key.Item2,
                    ["reward_num"] = alike.Sum(reward => reward.Int("reward_num")),
                })
        );
}
