using System.Globalization;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Features.Activities;

/// <summary>Gifts for the time that the player has spent in the game today, over all his connections.</summary>
internal sealed class OnlineGifts : IRouteGroup
{
    /// <summary>What a connection has brought is kept so often, in seconds, in case that the server ends without a farewell.</summary>
    private const int KeptEvery = 60;

    /// <summary>The client's count isn't ours, and may run ahead a little.</summary>
    private const int Tolerance = 2;

    private const string Own = "online";
    private const string Seconds = "seconds";
    private const string States = "get_online_gift_reward_state";

    public void AddTo(Routes routes)
    {
        routes.Add(C2M_GET_ONLINE_GIFT_INFO, M2C_GET_ONLINE_GIFT_INFO, Info);
        routes.Hear(C2M_GET_ONLINE_GIFT_REWARD, request => Routes.Change(request, Open));
        // Downloads are the start's business: whoever plays has all files.
        routes.Add(
            C2M_SPLIT_PACAGE_DOWNLOAD_REWARD_GET,
            M2C_SPLIT_PACAGE_DOWNLOAD_REWARD_GET,
            _ => new JsonData { ["download_finish"] = 1 }
        );
        routes.Dues.AddDay(BeginDay);
        routes.Dues.Add(KeepNow);
    }

    /// <summary>Adds what a connection has brought since it was kept last.</summary>
    public static void Keep(Player player, PlayerConnection connection)
    {
        Add(player, connection);
        connection.CountedFrom = ServerTime.Now;
    }

    private static void Add(Player player, PlayerConnection connection) =>
        player[Own][Seconds] = Kept(player) + connection.SecondsToKeep;

    private static void KeepNow(Request request)
    {
        if (request.Server.Find(request.Player.Id) is not { } playing)
            return;
        // The clock was set back.
        playing.CountedFrom = Math.Min(playing.CountedFrom, ServerTime.Now);
        if (playing.SecondsToKeep < KeptEvery)
            return;
        // Clients count on while their machine sleeps.
        request.Changes.Tell(M2C_GET_ONLINE_GIFT_INFO, Info(request));
        Add(request.Player, playing);
        request.Changes.OnceSaved(() => playing.CountedFrom = ServerTime.Now);
    }

    private static void BeginDay(Request request)
    {
        var player = request.Player;
        // Who plays through midnight has begun then: what the connection still brings from before is yesterday's.
        var before =
            request.Server.Find(player.Id)?.SecondsUntil(ServerDay.BeginOf(ServerDay.Today)) ?? 0;
        var seconds = Kept(player) + before;
        var states = player["role"][States].Elements();
        var gifts = request.Server.Tables.OnlineReward().GetConfig();
        Leftovers.Send(
            request,
            nameof(Language.ActivityMenu_3),
            gifts
                .Values.Where(gift =>
                    gift.Day <= seconds && states.ElementAtOrDefault(gift.Id - 1)?.ToInt32() == 0
                )
                .SelectMany(gift => gift.Reward.Elements())
        );
        player[Own][Seconds] = -before;
        player["role"][States] = JsonData.NewArray(gifts.Select(_ => (JsonData)0));
        request.TellRole();
        request.Changes.Tell(M2C_GET_ONLINE_GIFT_INFO, Info(request));
    }

    private static Reply Open(Request request)
    {
        var id = request.Int("reward_id");
        var states = request.Player["role"][States].Elements();
        if (
            request.Server.Tables.OnlineReward().GetItem(id) is not { } gift
            || id > states.Count
            || states[id - 1].ToInt32() != 0
        )
            return Reply.Refuse(Refusal.NothingThere);
        if (Today(request) + Tolerance < gift.Day)
            return Reply.Refuse(Refusal.NotOpenYet);
        request.Player["role"][States] = JsonData.NewArray(
            states.Select((state, at) => at == id - 1 ? 1 : state)
        );
        Rewards.GiveAndShow(request, gift.Reward);
        request.TellRole();
        request.Changes.Tell(M2C_GET_ONLINE_GIFT_INFO, Info(request));
        return Reply.Ok();
    }

    private static JsonData Info(Request request) =>
        new()
        {
            ["online_sec"] = Today(request),
            [States] = JsonData.NewArray(
                request
                    .Player["role"][States]
                    .Elements()
                    .Select(state =>
                        (JsonData)state.ToInt32().ToString(CultureInfo.InvariantCulture)
                    )
            ),
        };

    private static long Today(Request request) =>
        Kept(request.Player) + (request.Server.Find(request.Player.Id)?.SecondsToKeep ?? 0);

    private static long Kept(Player player) => JsonUtil.GetInt64(player[Own], Seconds, 0);
}
