using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>
/// What scripts have built on strongholds: one building each, at once and for nothing. It lasts as long as the war, and fights don't
/// know of it.
/// </summary>
internal sealed class StrongholdWorks : IRouteGroup
{
    private const string Type = "build_type";
    private const string Level = "lv";

    public void AddTo(Routes routes)
    {
        Add(
            ProtocolRoute.GUILD_STRONGHOLD_BUILD,
            GuildPriviledgeType.CONSTRUCT_BUILD,
            (order, hold) =>
                hold.Building.Count > 0
                    ? Reply.Refuse(Refusal.Taken)
                    : Build(order, hold, order.Request.Int(Type))
        );
        Add(
            ProtocolRoute.GUILD_STRONGHOLD_BUILD_CHANGE,
            GuildPriviledgeType.CHANGE_BUILD,
            (order, hold) =>
                hold.Building.Count == 0
                    ? Reply.Refuse("building")
                    : Build(order, hold, order.Request.Int("new_build_type"))
        );
        Add(ProtocolRoute.GUILD_STRONGHOLD_BUILD_UPGRADE, GuildPriviledgeType.UPGRADE_BUILD, Raise);
        // Nothing is ever under work.
        Add(
            ProtocolRoute.GUILD_STRONGHOLD_BUILDING_ACCELERATE,
            GuildPriviledgeType.UPGRADE_BUILD,
            (_, _) => Reply.Refuse(Refusal.WorkDone)
        );
        routes.AddChange(
            ProtocolRoute.GUILD_STRONGHOLD_BUILDING_TIME_REFRESH,
            WarRequest.Order(_ => Reply.Ok(), isWar: false)
        );

        void Add(string route, int right, Func<WarRequest, Stronghold, Reply> work) =>
            routes.AddChange(
                route,
                WarRequest.Order(order =>
                    GuildRights.Find(order.Request, right) == null ? Reply.Refuse(Refusal.Title)
                    : order.War.Hold(order.Request.Int("stronghold_id"))
                        is { Owner: WarSide.Own } hold
                        ? work(order, hold)
                    : Reply.Refuse("stronghold")
                )
            );
    }

    private static Reply Build(WarRequest order, Stronghold hold, int type)
    {
        if (order.Request.Server.Tables.UnionBuild().GetItem(type) == null)
            return Reply.Refuse("building");
        (hold.Building[Type], hold.Building[Level]) = (type, 1);
        return Reply.Ok();
    }

    private static Reply Raise(WarRequest order, Stronghold hold)
    {
        var next = hold.Building.Int(Level) + 1;
        if (next == 1)
            return Reply.Refuse("building");
        if (order.War.Guild.BuildingRow(hold.Building.Int(Type), next) == null)
            return Reply.Refuse(Refusal.FullyImproved);
        hold.Building[Level] = next;
        return Reply.Ok();
    }
}
