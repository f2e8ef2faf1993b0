using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Game.Tests.Chance.Weeks;

/// <summary>Makes new players into some who have played for long, each with a port as large as they get.</summary>
internal sealed class Settlers
{
    private const int Ships = 12;
    private const int Wealth = 60_000;
    private const int Alike = 4;
    private const int GuildLevel = 5;
    private const int Pieces = 50;
    private const int MostDeeds = 20;

    /// <summary>Of the arena, on one day.</summary>
    private const int Challenges = 5;

    /// <summary>Ships of a guild's fleet, or of the same kind where some can be given for another one.</summary>
    private const int Sisters = 4;

    /// <summary>One in so many buildings is still to be built.</summary>
    private const int Gaps = 8;

    /// <summary>All that tasks ask for.</summary>
    private static readonly int[] deeds =
    [
        .. typeof(ACHIEVEMENT_SUBTYPE)
            .GetFields()
            .Select(field => (int)field.GetRawConstantValue()!)
            .Where(kind => Achievements.CanReach(kind, isTask: true))
            .Distinct(),
    ];

    private readonly GameServer server;
    private readonly List<JsonData> islands;
    private readonly List<JsonData> buildings;

    /// <summary>Lays the port out in the active scene.</summary>
    public Settlers(GameServer server)
    {
        this.server = server;
        var port = GreatPort.Build();
        islands = port.GetIslandList()
            .ConvertAll(island => new JsonData
            {
                ["type"] = island.IslandType,
                ["position"] = island.Cell,
                ["rotation"] = island.RotateType,
            });
        buildings = port.GetBuildList()
            .ConvertAll(building => new JsonData
            {
                ["type"] = building.BuildType,
                ["position"] = building.Cell,
                ["rotation"] = building.RotateType,
            });
        port.Object.Destroy();
        DataPool.Instance.OnPlayerLogout();
    }

    /// <param name="random">Leaves some buildings for later.</param>
    /// <param name="isMidway">
    /// Much is left to do: he has one building of each kind, a quarter of all technologies, and ships to spare.
    /// </param>
    public void Settle(Player player, int level, Random? random = null, bool isMidway = false)
    {
        var request = new Request(player, "", new JsonData(), null!, server);
        lock (server.Turn)
            request.Change(() =>
            {
                var (role, home) = (player["role"], player["building"]);
                role["level"] = level;
                Fill(role);
                home["island_list"] = Place(islands, "island_id");
                home["build_list"] = Place(
                    (
                        isMidway
                            ? buildings.DistinctBy(building => building.Int("type"))
                            : buildings
                    ).Where(building =>
                        building.Int("type") == BUILD_TYPE.COMMAND_POST || random?.Next(Gaps) != 0
                    ),
                    "build_id"
                );
                var yards = server.Tables.ShipProductPoint().GetListItem((level + 1) / 2)!.Values;
                var kinds = yards.SelectMany(yard => yard.Item.Elements()).ToList();
                var sisters = isMidway ? Sisters : 1;
                for (var i = 0; i < Ships; i++)
                    new Shipyard(server.Tables).Build(
                        player,
                        kinds[i / sisters * sisters * kinds.Count / Ships].ToInt32()
                    );
                if (isMidway)
                    Research(request);
                Practice.Game.Features.Campaigns.Clear(
                    request,
                    server
                        .Tables.Carbon()
                        .GetConfig()
                        .Values.Where(stage => stage.NeedRoleLv <= level)
                        .Select(stage => stage.Id)
                );
                return Reply.Ok();
            });

        JsonData Place(IEnumerable<JsonData> things, string id) =>
            JsonData.NewArray(
                things.Select(thing =>
                {
                    var placed = JsonData.Parse(thing.ToJson());
                    placed[id] = player.NextId();
                    if (id == "build_id")
                    {
                        placed["lv"] = Math.Max(
                            1,
                            (level + 1) / 2
                                - (placed.Int("type") == BUILD_TYPE.COMMAND_POST ? 0 : 1)
                        );
                        placed["up_end_time"] = 0;
                        placed["gain_time"] = ServerTime.Now;
                        placed["gun_id_list"] = JsonData.NewArray();
                    }
                    return placed;
                })
            );
    }

    private static void Research(Request request)
    {
        for (var tree = TechnologyType.Tactics; tree <= TechnologyType.Chaser; tree++)
            foreach (var levels in TechnologyTrees.GetAll(request.Server.Tables, tree))
                if (levels.Max(row => row.Lv) / 4 is > 0 and var level)
                    Practice.Game.Features.Research.Give(request, tree, levels.Key, level);
    }

    /// <summary>Has one of them lead a guild, and the others join it as far as they may.</summary>
    public static void Unite(GameServer server, IReadOnlyList<Player> players)
    {
        if (players.FirstOrDefault(Leads) is not { } leader)
        {
            leader = players[0];
            var name = $"{leader["role"]["nick"]}";
            Ask(leader, ProtocolRoute.GUILD_QUIT);
            Ask(
                leader,
                ProtocolRoute.GUILD_CREATE,
                ("name", $"{name} {ServerDay.Today:MMyy}"),
                ("code", name[..Math.Min(3, name.Length)].ToUpperInvariant()),
                ("badge", 1),
                ("language", 1),
                ("prize_limit", 1)
            );
        }
        if (server.Guilds.Of(leader) is { } guild)
            foreach (var player in players.Where(each => server.Guilds.Of(each) == null))
                Ask(player, ProtocolRoute.GUILD_APPLY_JOIN, ("union_id", guild.Id));

        bool Leads(Player player) => server.Guilds.Of(player)?.President?.Id == player.Id;

        void Ask(Player player, string route, params (string Name, JsonData Value)[] data)
        {
            var body = new JsonData();
            foreach (var (name, value) in data)
                body[name] = value;
            Act(server, player, body, server.Routes.Find(route)!);
        }
    }

    /// <summary>
    /// Gives him so much that he can go on for a while: money, more of some things that he has, to improve them with, and what he would
    /// have done in that time.
    /// </summary>
    public static void Enrich(GameServer server, Player player, Random random) =>
        Act(
            server,
            player,
            new JsonData(),
            request =>
                request.Change(() =>
                {
                    Fill(player["role"]);
                    request.TellRole();
                    Give(
                        RewardType.BuffBuild,
                        [.. server.Tables.OrnamentBuild().GetConfig().Keys],
                        1
                    );
                    if (Workshop.Guns.FindFull(request) == null)
                    {
                        Give(RewardType.GUNS, TypesOf(Inventory.Gun), Alike);
                        Give(RewardType.EQUIP, TypesOf(Inventory.Equip), Alike);
                        Give(RewardType.PLANE, TypesOf(Inventory.Plane), Alike);
                    }
                    if (Workshop.Ships.FindFull(request) == null)
                        Give(RewardType.SHIP, TypesOf(Inventory.Ship), 1);
                    foreach (var deed in deeds)
                        Achievements.Count(request, deed, times: random.Next(MostDeeds));
                    Achievements.Update(request);
                    return Reply.Ok();

                    void Give(int type, int[] ids, int count)
                    {
                        if (ids.Length > 0)
                            Rewards.Give(request, type, random.GetItems(ids, 1)[0], count);
                    }

                    int[] TypesOf(Kind kind) =>
                        [
                            .. player[kind.Feature]
                                [kind.List]
                                .Elements()
                                .Select(each => each.Int("type")),
                        ];
                })
        );

    /// <summary>Has a fleet of his own and one for his guild ready. By chance few ships have arms, and fewer sail together.</summary>
    public static void Muster(GameServer server, Player player)
    {
        var ready = player["ship"]
            ["ship_list"]
            .Elements()
            .Where(ship => OwnFleet.IsArmed(ship) && ship.Int("hp") > 0 && !Shipyard.IsInUse(ship))
            .Select(ship => ship["ship_id"]!)
            .Take(1 + Sisters)
            .ToList();
        var own = ready.Take(1).Select(id => new JsonData { ["ship_id"] = id, ["position"] = 1 });
        Set(ProtocolRoute.FLEET_SET, JsonData.NewArray(own));
        Set(ProtocolRoute.UNION_FLEET_SET, JsonData.NewArray(ready.Skip(1)));

        void Set(string route, JsonData ships)
        {
            if (ships.Count > 0)
                Act(
                    server,
                    player,
                    new JsonData { ["fleet_index"] = 1, ["fleet_ship_list"] = ships },
                    server.Routes.Find(route)!
                );
        }
    }

    /// <summary>Has some whole ships ready for a fight, skills to call there, and guns in the batteries of his port.</summary>
    public static void Equip(GameServer server, Player player, int count)
    {
        Act(
            server,
            player,
            new JsonData(),
            request =>
                request.Change(() =>
                {
                    Fill(player["role"]);
                    request.TellRole();
                    player["arena"]["challenge_times_left"] = Challenges;
                    foreach (var ship in player["ship"]["ship_list"]!.Items)
                    {
                        (ship["hp"], ship["repair_end_time"]) = (ship["total_hp"], 0);
                        request.Tell(Inventory.Ship, ship);
                    }
                    foreach (var skill in server.Tables.Skill().GetConfig().Keys)
                        Practice.Game.Features.Skills.TakeLevel(request, skill, 1);
                    foreach (
                        var battery in player["building"]["build_list"]!.Items.Where(each =>
                            each.Int("type") == BUILD_TYPE.GUN_PLATFORM
                            && each["gun_id_list"].Elements().Count == 0
                        )
                    )
                    {
                        var gun = Inventory.Add(
                            player,
                            Inventory.Gun,
                            server.Tables.BuildEquip().GetItem(1)!.GunType,
                            "build_id",
                            battery.Int("build_id")
                        );
                        battery["gun_id_list"] = JsonData.NewArray(gun["gun_id"]);
                        request.Tell(Inventory.Gun, gun);
                        request.Tell(Inventory.Building, battery);
                    }
                    return Reply.Ok();
                })
        );
        var ready = player["ship"]
            ["ship_list"]
            .Elements()
            .Where(ship => OwnFleet.IsArmed(ship) && !Fleets.IsElsewhere(ship))
            .Take(count)
            .Select((ship, at) => Fleets.Berth(ship, at + 1));
        Act(
            server,
            player,
            new JsonData { ["fleet_index"] = 1, ["fleet_ship_list"] = JsonData.NewArray(ready) },
            server.Routes.Find(ProtocolRoute.FLEET_SET)!
        );
    }

    /// <summary>Makes a new guild into one that has worked for long.</summary>
    public static void Raise(GameServer server, Player member, Random random) =>
        Act(
            server,
            member,
            new JsonData(),
            request =>
                request.Change(() =>
                {
                    if (server.Guilds.Of(member) is not { } guild)
                        return Reply.Refuse("no guild");
                    foreach (var technology in server.Tables.TechnologyUnion().GetConfig().Keys)
                        guild.AddPieces(technology, Pieces);
                    foreach (var building in server.Tables.UnionBuild().GetConfig().Keys)
                        if (
                            guild.Site != building
                            && guild.LevelOf(building) < GuildLevel
                            && random.Next(Gaps) > 0
                            && guild.BuildingRow(building, GuildLevel) != null
                        )
                            guild.SetBuilding(building, GuildLevel, 0);
                    GuildNews.TellBuildings(request, guild);
                    return Reply.Ok();
                })
        );

    /// <summary>Whoever is in the game hears of it.</summary>
    private static void Act(
        GameServer server,
        Player player,
        JsonData body,
        Func<Request, Reply> act
    )
    {
        lock (server.Turn)
        {
            var connection = server.Find(player.Id);
            var request = new Request(player, "", body, connection!, server);
            if (act(request).IsOk && connection != null)
                request.Changes.Send(connection);
        }
    }

    private static void Fill(JsonData role)
    {
        foreach (
            var name in (string[])
                [
                    "gold",
                    "oil",
                    "steel",
                    "aluminum",
                    "diamond",
                    "medal",
                    "material",
                    "union_coin",
                    "ticket",
                ]
        )
            role[name] = Math.Max(role.Int(name), Wealth);
    }
}
