using Saltmere.Core.Fights;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>A member's order in his guild's war. What it changes is told once it is done.</summary>
internal sealed class WarRequest
{
    private WarRequest(Request request, WarState war)
    {
        (Request, War) = (request, war);
        Course = new WarCourse(request, war);
    }

    public Request Request { get; }
    public WarState War { get; }
    public WarCourse Course { get; }

    public WarCaptains Captains => new(Request.Server, War, Course);

    public int Uid => Request.Player.Id;

    public string Name => JsonUtil.GetString(Request.Player["role"], "nick", "")!;

    /// <summary>The fleet that the request names.</summary>
    public WarFleet? Fleet => War.Fleet(Uid, Request.Int("fleet_index"));

    /// <summary>The corps that the player leads.</summary>
    public WarCorps? Corps => War.CorpsOf(Uid);

    /// <summary>Wraps an order, which only members can give.</summary>
    /// <param name="isWar">Only while there is a war.</param>
    public static Func<Request, Reply> Order(Func<WarRequest, Reply> order, bool isWar = true) =>
        request =>
        {
            if (request.Server.Guilds.Of(request.Player) is not { } guild)
                return Reply.Refuse(Refusal.NoGuild);
            var own = new WarRequest(request, new WarState(guild));
            if (isWar && !own.War.IsOn)
                return Reply.Refuse(Refusal.NoWar);
            var reply = order(own);
            if (!reply.IsOk)
                return reply;
            PlayerFleets.Settle(request, own.War);
            own.Course.News.Send();
            return reply;
        };

    /// <summary>Whether any ship of a fleet floats.</summary>
    public bool IsReady(WarFleet fleet) =>
        Request.Server.WarShips.Of(War, fleet, ServerTime.Now).Any(ship => ship.Hp > 0);

    /// <summary>Whether a stronghold belongs to the player's guild.</summary>
    public bool IsOwn(int stronghold) => War.Hold(stronghold)?.Owner == WarSide.Own;
}
