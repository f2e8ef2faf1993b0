using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game;

/// <summary>
/// Sends what a player has earned and not collected when its time is over: a feature that begins anew hands it over here.
/// </summary>
internal static class Leftovers
{
    /// <summary>A row of the table of mails. 12601 was the pass's own letter, which some players still have.</summary>
    private const int Letter = 12602;

    /// <summary>A letter that the player hasn't emptied yet takes in what comes later, so nobody finds a heap of them.</summary>
    /// <param name="place">Where he could have collected it: the name of a text, since only clients know his language.</param>
    public static void Send(Request request, string place, IEnumerable<JsonData> rewards)
    {
        var left = rewards.ToList();
        if (left.Count == 0)
            return;
        var known = Mailbox
            .Of(request.Player, Mailbox.Presents)
            .FirstOrDefault(mail => mail.Int("mail_str_id") == Letter && Mailbox.IsFull(mail));
        if (known == null)
        {
            Mailbox.Give(request, request.Player, Letter, Sum(left), place);
            return;
        }
        var places = known["param_list"]!;
        if (places.Members.All(each => $"{each.Value}" != place))
            places[$"p{places.Members.Count}"] = place;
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
