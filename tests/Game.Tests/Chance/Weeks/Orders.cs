using System.Globalization;
using System.Net.Sockets;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Weeks;

/// <summary>Has players order whatever a server answers, as often as not something that it refuses.</summary>
internal sealed class Orders(GameServer server, Hints hints, Random random, Findings findings)
{
    /// <summary>By these a player loses his guild or his title, and with it half of what he could do.</summary>
    private static readonly string[] seldom =
    [
        ProtocolRoute.GUILD_QUIT,
        ProtocolRoute.GUILD_RETIRE,
        ProtocolRoute.GUILD_DISMISS,
        ProtocolRoute.GUILD_TRANSFER,
        ProtocolRoute.GUILD_KICK_MEMBER,
    ];

    private const int SeldomIs = 40;

    /// <summary>
    /// Clients ask these as they come in. Long lists go ahead of the reply, and would take the place of the next news for one that waits
    /// for none.
    /// </summary>
    private static readonly string[] whole =
    [
        ProtocolRoute.USER_SHIP_INFO,
        ProtocolRoute.USER_BUILD_INFO,
        ProtocolRoute.USER_BAG_INFO,
    ];

    /// <summary>Of so many other refusals one takes the place of what a player has in mind.</summary>
    private const int WishLasts = 10;

    /// <summary>More units than a fight has.</summary>
    private const int MostUnits = 400;

    /// <summary>Nobody gets something for nothing so often at one moment.</summary>
    private const int MostGifts = 40;

    private readonly List<string> queries = [.. server.Routes.All.Except(server.Routes.AllChanges)];

    private readonly List<string> changes =
    [
        .. server.Routes.AllChanges,
        .. server.Routes.AllMessages.Select(message => $"{message}"),
    ];

    /// <summary>What went well last for each player.</summary>
    private readonly Dictionary<int, Order> last = [];

    /// <summary>What each player was refused and wants still.</summary>
    private readonly Dictionary<int, Order> wishes = [];

    /// <summary>What each player was answered last, by route.</summary>
    private readonly Dictionary<int, Dictionary<string, JsonData>> told = [];

    /// <summary>One player orders some things, one after the other.</summary>
    public void Give(Player player, int count)
    {
        LookAround(player);
        AskAgain(player);
        for (; count > 0; count--)
        {
            hints.Former = last.GetValueOrDefault(player.Id);
            var order =
                hints.Former != null && random.Next(3) == 0
                    ? hints.Former.Further()
                    : new Order(ChooseFor(player), hints, random);
            if (seldom.Contains(order.Route) && random.Next(SeldomIs) > 0)
                continue;
            if (Try(player, ref order))
            {
                GoOn(player, order);
                AskAgain(player);
            }
            else if (
                findings.IsRare(order.Route)
                && !seldom.Contains(order.Route)
                && (!wishes.ContainsKey(player.Id) || random.Next(WishLasts) == 0)
            )
                wishes[player.Id] = order;
        }
    }

    /// <summary>Who was refused what few ever got asks for it again as soon as something has changed.</summary>
    private void AskAgain(Player player)
    {
        if (!wishes.TryGetValue(player.Id, out var wish))
            return;
        hints.Former = last.GetValueOrDefault(player.Id);
        var order = wish.Again();
        if (!Give(player, order).IsOk)
            return;
        wishes.Remove(player.Id);
        LookAround(player);
        GoOn(player, order);
    }

    /// <summary>A player got what he asked for. Fights are mostly fought at once.</summary>
    private void GoOn(Player player, Order order)
    {
        last[player.Id] = order;
        if (player.Fight is not { Referee.IsDecided: false } || random.Next(4) == 0)
            return;
        EndFight(player);
        var damage = new Order(
            $"{(int)enumLuaOpCodeGame.C2M_FIGHT_REFRESH_SHIP_HP}",
            hints,
            random
        );
        Try(player, ref damage);
    }

    private void LookAround(Player player)
    {
        hints.Forget();
        hints.See(player.State);
        if (server.Guilds.Of(player) is { } guild)
            hints.See(guild.State, "union");
        foreach (var (route, answer) in told.GetValueOrDefault(player.Id) ?? [])
            hints.Hear(route, answer);
    }

    /// <summary>Answers are for the next orders, too.</summary>
    private void Hear(Player player, string route, JsonData? answer)
    {
        hints.Hear(route, answer);
        if (answer is not { Count: > 0 })
            return;
        if (!told.TryGetValue(player.Id, out var lately))
            told.Add(player.Id, lately = []);
        lately[route] = answer;
    }

    private string ChooseFor(Player player) =>
        ChooseAfter(
            wishes.TryGetValue(player.Id, out var wish) && random.Next(3) == 0
                ? wish.Route
                : hints.Former?.Route ?? ""
        );

    /// <summary>Who has begun something mostly goes on with it, and rather with what goes well.</summary>
    private string ChooseAfter(string former)
    {
        var kin = random.Next(3) switch
        {
            0 => "",
            1 => former[..(former.IndexOf('.') + 1)],
            _ => former[..(former.LastIndexOf('.') + 1)],
        };
        var kinds = random.Next(5) == 0 ? queries : changes;
        var near = kinds.FindAll(each => each.StartsWith(kin, StringComparison.Ordinal));
        if (near.Count == 0)
            near = kinds;
        var (one, other) = (hints.Any(near), hints.Any(near));
        return random.Next(3) == 0 || findings.ShareOf(one) > findings.ShareOf(other) ? one : other;
    }

    /// <summary>Who is refused tries it otherwise, until he has heard the same answer too often.</summary>
    /// <param name="order">Becomes the last one that he tried.</param>
    private bool Try(Player player, ref Order order)
    {
        var answer = default(Reply);
        while (true)
        {
            var before = Wealth.Of(player);
            var reply = Give(player, order);
            order.Learn(reply.IsOk);
            if (reply.IsOk)
                LookAround(player);
            Hear(player, order.Route, reply.Result);
            if (reply.IsOk)
            {
                if (Wealth.Of(player).IsGiftAfter(before))
                    TakeAgain(player, order);
                return true;
            }
            var isSame = (reply.Code, reply.Error) == (answer.Code, answer.Error);
            if (order.Body.Count == 0 || isSame && random.Next(8) == 0)
                return false;
            answer = reply;
            order = random.Next(6) > 0 ? order.Otherwise() : new Order(order.Route, hints, random);
        }
    }

    private Reply Give(Player player, Order order)
    {
        // What has come due changes him anyway.
        Ask(
            player,
            order,
            request =>
            {
                Dues.Settle(request);
                return true;
            }
        );
        var (before, reply) = (player.State.ToJson(), Reply.Refuse("failed"));
        Ask(
            player,
            order,
            request =>
            {
                if (int.TryParse(order.Route, CultureInfo.InvariantCulture, out var message))
                {
                    server.Routes.Find(message)!(request);
                    reply = Reply.Ok();
                }
                else
                    reply = server.Routes.Find(order.Route)!(request);
                return reply.IsOk;
            }
        );
        findings.Tell($"{player.Id} {order} -> {reply.Code} {reply.Error}");
        findings.Count(order, reply);
        // Guilds have dues of their own.
        if (
            !reply.IsOk
            && !order.Route.StartsWith("union.", StringComparison.Ordinal)
            && player.State.ToJson() != before
        )
            findings.Add($"{order.Route} was refused, and has changed something");
        return reply;
    }

    private void Ask(Player player, Order order, Func<Request, bool> answer)
    {
        lock (server.Turn)
        {
            // Nobody reads what goes to those who aren't at the machine.
            var connection =
                (whole.Contains(order.Route) ? null : server.Find(player.Id))
                ?? new PlayerConnection(server, new Socket(SocketType.Stream, ProtocolType.Tcp));
            var request = new Request(player, order.Route, order.Body, connection, server);
            // What a message has changed stands and is told, though it may fail then.
            var isTold = server.Routes.Find(order.Route) == null;
            try
            {
                isTold |= answer(request);
            }
            catch (Exception failure)
                when (order.IsOfGuessedKind
                    && failure is FormatException or InvalidCastException or OverflowException
                ) { }
            catch (Exception failure)
            {
                findings.Add($"{order.Route}: {failure}");
            }
            if (isTold)
                request.Changes.Send(connection);
        }
    }

    /// <summary>Who got something and paid nothing asks for the same again until he is refused.</summary>
    private void TakeAgain(Player player, Order order)
    {
        for (var times = 0; times < MostGifts; times++)
        {
            var before = Wealth.Of(player);
            if (!Give(player, order).IsOk || !Wealth.Of(player).IsGiftAfter(before))
                return;
        }
        findings.Add($"{order.Route} gives without end");
    }

    /// <summary>A fight's units are numbered from 1, one side after the other: the side that dies first has lost.</summary>
    private void EndFight(Player player)
    {
        var isUpwards = random.Next(2) == 0;
        findings.Tell($"{player.Id} fights {(isUpwards ? "upwards" : "downwards")}");
        Ask(
            player,
            new Order("fight", hints, random),
            request =>
            {
                var fight = player.Fight!;
                for (var i = 0; i <= MostUnits && !fight.Referee.IsDecided; i++)
                    fight.Tell(
                        request,
                        referee =>
                        {
                            var unit = isUpwards ? i : MostUnits - i;
                            referee.Die(unit, Core.Fights.FightUnit.Ship);
                            referee.Die(unit, Core.Fights.FightUnit.Building);
                        }
                    );
                fight.Tell(request, referee => referee.TimeOut());
                return true;
            }
        );
    }
}
