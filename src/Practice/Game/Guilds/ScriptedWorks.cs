using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>
/// What only scripts ask of a guild's works. They know its technologies as skills, and its buildings as things that stand in its port.
/// </summary>
internal sealed class ScriptedWorks : IRouteGroup
{
    public void AddTo(Routes routes)
    {
        routes.Add(ProtocolRoute.GUILD_MAIN_LOCATION_INFO, Places);
        routes.AddChange(
            ProtocolRoute.GUILD_BUILD,
            request =>
                request.Server.Guilds.Of(request.Player)?.LevelOf(request.Int("build_type")) > 0
                    ? Reply.Refuse(Refusal.Taken)
                    : GuildWorks.Raise(request, request.Int("build_type"))
        );
        routes.Add(
            ProtocolRoute.GUILD_SKILL_INFO,
            request =>
                request.Server.Guilds.Of(request.Player) is { } guild
                    ? Reply.Ok("skill_list", Skills(request, guild))
                    : Reply.Refuse(Refusal.NoGuild)
        );
        foreach (
            var route in (string[])
                [ProtocolRoute.GUILD_SKILL_RESEARCH, ProtocolRoute.GUILD_SKILL_UPGRADE]
        )
            routes.AddChange(
                route,
                request => GuildWorks.Research(request, request.Int("skill_id"))
            );
        routes.AddChange(
            ProtocolRoute.GUILD_SKILL_ACCELERATE,
            request => GuildWorks.Hasten(request, request.Int("skill_id"), isResearch: true)
        );

        // What is due is settled ahead of each change, and no pause follows a speed-up.
        foreach (
            var refresh in (string[])
                [
                    ProtocolRoute.GUILD_BUILDING_TIME_REFRESH,
                    ProtocolRoute.GUILD_SKILL_REFRESH,
                    ProtocolRoute.GUILD_CLEAR_CD_TIME,
                    ProtocolRoute.GUILD_SKILL_CLEAR_CD_TIME,
                ]
        )
            routes.AddChange(refresh, _ => Reply.Ok());
    }

    private static JsonData Skills(Request request, Guild guild) =>
        JsonData.NewArray(
            request
                .Server.Tables.TechnologyUnion()
                .GetConfig()
                .Keys.Where(technology => guild.LevelOfTechnology(technology) > 0)
                .Select(technology => new JsonData
                {
                    ["skill_id"] = technology,
                    ["lv"] = guild.LevelOfTechnology(technology),
                    ["up_end_time"] = guild.EndOfTechnology(technology),
                })
        );

    /// <summary>The buildings as things that stand in the guild's port. None of them stores anything.</summary>
    private static Reply Places(Request request)
    {
        if (request.Server.Guilds.Of(request.Player) is not { } guild)
            return Reply.Refuse(Refusal.NoGuild);
        var places = new JsonData();
        foreach (var building in request.Server.Tables.UnionBuild().GetConfig().Keys)
            if (guild.LevelOf(building) > 0 || guild.EndOf(building) != 0)
                places[$"{building}"] = new JsonData
                {
                    ["build_id"] = building,
                    ["type"] = building,
                    ["origin_type"] = building,
                    ["lv"] = guild.LevelOf(building),
                    ["up_end_time"] = guild.EndOf(building),
                };
        return Reply.Ok("build_list", places);
    }
}
