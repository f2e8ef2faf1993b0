using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Fights;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Features.World;

/// <summary>Raids on rivals' ports: who lies within reach, the claim, the landing, and what it brings.</summary>
internal sealed class Raids : IRouteGroup
{
    private const int Day = 86400;
    private const int Prize = 30;

    /// <summary>Where the ships of a port lie: off its dock.</summary>
    private const int Roads = 163 + 146 * 350 + 1;

    public void AddTo(Routes routes)
    {
        routes.AddChange(
            ProtocolRoute.PVP_ISLAND,
            request => Reply.Ok("pvp_island", List(request))
        );
        routes.AddChange(ProtocolRoute.PVP_REFRESH, Refresh);
        routes.Add(ProtocolRoute.PVP_RES_PREVIEW, Preview);
        routes.Add(ProtocolRoute.PVP_DETECT, Scout);
        routes.Add(ProtocolRoute.PVP_PLUNDER_RES, Claim);
        routes.AddChange(ProtocolRoute.PVP_ATTACK, Land);
        routes.Add(ProtocolRoute.PVP_FINISH, Leave);
        routes.Hear(C2M_FIGHT_PVP_STAR_ADD, request => RefereeOf(request)?.AddStar());
        routes.Hear(CM_MSG_PVP_ISLAND_FIGHT_CANCEL, request => request.Player.Raid = null);
        routes.Hear(C2M_FIGHT_REFRESH_SHIP_HP, TakeDamage);
    }

    /// <summary>Ends the player's fight for a port or an island.</summary>
    public static Reply Leave(Request request)
    {
        if (RefereeOf(request) != null)
            request.Player.Fight!.Tell(request, fight => fight.Exit());
        return Reply.Ok();
    }

    private static DuelReferee? RefereeOf(Request request) =>
        request.Player.Fight?.Referee as DuelReferee;

    /// <summary>The offered rivals; each day others come.</summary>
    private static JsonData List(Request request)
    {
        var own = request.Player["pvp_island"];
        var today = ServerTime.Now - ServerTime.Now % Day;
        if (JsonUtil.GetInt32(own, "pvp_refresh_time", 0) != today)
        {
            own["pvp_refresh_time"] = today;
            own["pvp_manual_refresh_count"] = 0;
            own["pvp_island_list"] = JsonData.NewArray();
        }
        var places = Seas.Open(request).SelectMany(sea => FightItems.Ids(sea.PvpIslandList));
        foreach (var place in places)
            if (Find(request, place) == null && Choose(request) is { } rival)
                own["pvp_island_list"]!.Add(Describe(place, rival));
        return own;
    }

    private static JsonData? Find(Request request, int place) =>
        JsonUtil
            .GetValues(request.Player["pvp_island"], "pvp_island_list")
            .FirstOrDefault(each => JsonUtil.GetInt32(each, "pvp_island_id", 0) == place);

    /// <summary>One of the nearest in level who isn't offered yet.</summary>
    private static Player? Choose(Request request, int butNot = 0)
    {
        var level = JsonUtil.GetInt32(request.Player["role"], "level", 1);
        var offered = JsonUtil
            .GetValues(request.Player["pvp_island"], "pvp_island_list")
            .Select(each => JsonUtil.GetInt32(each, "enemy_id", 0))
            .Append(butNot)
            .ToHashSet();
        var rivals = request.Server.Rivals;
        var near = rivals
            .Ids.Where(id => !offered.Contains(id))
            .OrderBy(id => Math.Abs(Rivals.LevelOf(id) - level))
            .Take(3)
            .ToArray();
        return near.Length == 0 ? null : rivals.Find(Random.Shared.GetItems(near, 1)[0]);
    }

    private static JsonData Describe(int place, Player rival) =>
        new()
        {
            ["pvp_island_id"] = place,
            ["pvp_island_type"] = place,
            ["enemy_id"] = rival.Id,
            ["enemy_name"] = rival["role"]["nick"],
            ["enemy_lv"] = rival["role"]["level"],
            ["is_in_protect"] = false,
            ["enemy_island_type"] = rival["building"]["island_list"]?[0]?["type"],
            ["protect_time"] = 0,
        };

    /// <summary>Puts another rival into a place, the first time a day for nothing.</summary>
    private static Reply Refresh(Request request)
    {
        var own = List(request);
        var place = request.Int("island_id");
        if (Find(request, place) is not { } offered)
            return Reply.Refuse(Refusal.NobodyThere);
        var count = JsonUtil.GetInt32(own, "pvp_manual_refresh_count", 0);
        if (request.Int("is_refresh_all") == 0)
        {
            var price = Math.Min(count * Const.PVP_REFRESH_BASE_COST, Const.PVP_REFRESH_MAX_COST);
            if (!Wallet.Pay(request, "diamond", price))
                return Reply.Refuse(Refusal.Diamonds);
            if (Choose(request, JsonUtil.GetInt32(offered, "enemy_id", 0)) is not { } other)
                return Reply.Refuse(Refusal.NobodyThere);
            own["pvp_manual_refresh_count"] = ++count;
            foreach (var (name, value) in Describe(place, other).Members)
                offered[name] = value;
        }
        var answer = new JsonData
        {
            ["pvp_manual_refresh_count"] = count,
            ["pvp_refresh_time"] = own["pvp_refresh_time"],
        };
        foreach (var (name, value) in offered.Members)
            answer[name] = value;
        return Reply.Ok(answer);
    }

    private static Player? RivalAt(Request request, int place) =>
        Find(request, place) is { } offered
            ? request.Server.Rivals.Find(JsonUtil.GetInt32(offered, "enemy_id", 0))
            : null;

    private static Reply Preview(Request request) =>
        RivalAt(request, request.Int("pvp_island_id")) is { } rival
            ? Reply.Ok(
                new JsonData
                {
                    ["reward_list"] = Loot(request, rival, 100),
                    ["fight_power"] = rival["role"]["fight_power"],
                }
            )
            : Reply.Refuse(Refusal.NobodyThere);

    private static Reply Scout(Request request) =>
        RivalAt(request, request.Int("pvp_island_id")) is { } rival
            ? Reply.Ok(
                new JsonData
                {
                    ["build_list"] = rival["building"]["build_list"],
                    ["island_list"] = rival["building"]["island_list"],
                }
            )
            : Reply.Refuse(Refusal.NobodyThere);

    /// <summary>What there is to take. Raided stores fill again within ten hours.</summary>
    /// <param name="share">In percent.</param>
    private static JsonData Loot(Request request, Player rival, int share)
    {
        var raided = request.Player["pvp_island"]["raided"];
        var since = ServerTime.Now - JsonUtil.GetInt32(raided, $"{rival.Id}", 0);
        var full = Math.Min(1.0, since / (double)Const.RESOURCES_MAX_TIME);
        var ratio = request.Server.Tables.PvpPlunderRatio().GetItem(1)?.PlunderRatio ?? 0;
        var loot = JsonData.NewArray();
        foreach (var resource in MinedResource.All)
        {
            var stored = JsonUtil.GetInt64(rival["role"], resource.Member, 0) * full;
            Add(resource.Reward, (int)(stored * ratio / 100 * share / 100));
        }
        Add(RewardType.PRIZE, Prize * share / 100);
        return loot;

        void Add(int type, int count)
        {
            if (count > 0)
                loot.Add(
                    new JsonData
                    {
                        ["reward_type"] = type,
                        ["reward_id"] = 0,
                        ["reward_num"] = count,
                    }
                );
        }
    }

    /// <summary>Shows the player the port that he wants to raid; he chooses the landing place there.</summary>
    private static Reply Claim(Request request)
    {
        if (RivalAt(request, request.Int("pvp_island_id")) is not { } rival)
            return Reply.Refuse(Refusal.NobodyThere);
        var tables = request.Server.Tables;
        var ships = new FightShips(tables);
        var side = new FightSide(isEnemy: true)
        {
            Id = rival.Id,
            Name = JsonUtil.GetString(rival["role"], "nick", "")!,
            Level = JsonUtil.GetInt32(rival["role"], "level", 1),
        };
        var sums = new ShipSums(tables, rival);
        var moored = new List<JsonData>();
        foreach (var ship in rival["ship"]["ship_list"]!.Items)
            if (ships.OfPlayer(rival.State, ship, sums.Count(ship)) is { } ready)
            {
                ready["position"] = moored.Count + 1;
                moored.Add(ready);
            }
        side.AddGroup(Roads, 0, moored);
        foreach (var building in rival["building"]["build_list"]!.Items)
            if (
                ships.Building(
                    JsonUtil.GetInt32(building, "type", 0),
                    JsonUtil.GetInt32(building, "lv", 1),
                    JsonUtil.GetInt32(building, "position", 0),
                    JsonUtil.GetInt32(building, "rotation", 0),
                    JsonUtil.GetInt32(building, "gun", 0) is not 0 and var gun ? [gun] : [],
                    []
                ) is
                { } made
            )
                side.Buildings.Add(made);
        foreach (var message in side.Messages())
            request.Connection.SendJson((int)message.Opcode, message.Body);
        request.Connection.SendJson(
            (int)M2C_BATTLE_ISLAND_DATA,
            new JsonData
            {
                ["island_data"] = new JsonData
                {
                    ["island_list"] = rival["building"]["island_list"],
                },
            }
        );
        request.Player.Raid = new ClaimedRaid(rival, side, ships);
        return Reply.Ok("reward_list", Loot(request, rival, 100));
    }

    private static Reply Land(Request request)
    {
        var player = request.Player;
        if (player.Raid is not { } raid)
            return Reply.Refuse("claim");
        var fleet = OwnFleet.SetOut(
            request,
            request.Int("attack_index"),
            request.Int("attack_position"),
            raid.Ships
        );
        if (fleet.Refused is { } refused)
            return refused;
        player.Raid = null;
        player["role"]["protect_end_time"] = 0;
        request.TellRole();
        var scene = player.NextId();
        PlayedFight played = null!;
        player.Fight = played = new PlayedFight(request)
        {
            Referee = new DuelReferee(
                player.Id,
                fleet.Side.Units.Concat(raid.Side.Units),
                message => played.Send(message),
                end => Finish(played.Request, raid, fleet, scene, end)
            )
            {
                IsRaid = true,
            },
            Skills = fleet.Skills,
        };
        foreach (var message in fleet.Side.Messages())
            played.Send(message);
        return Reply.Ok(
            new JsonData { ["scene_id"] = scene, ["replay_id"] = Replays.Begin(player, scene) }
        );
    }

    private static JsonData Finish(
        Request request,
        ClaimedRaid raid,
        OwnFleet fleet,
        int scene,
        DuelEnd end
    )
    {
        var loot = JsonData.NewArray();
        request.Player.Change(() =>
        {
            var tables = request.Server.Tables;
            if (end.IsVictory)
            {
                var share = tables.PvpStar().GetItem(end.Stars)?.PlunderRatio ?? 0;
                loot = Rewards.Give(request, Loot(request, raid.Rival, share));
                var own = request.Player["pvp_island"];
                (own["raided"] ??= new JsonData())[$"{raid.Rival.Id}"] = ServerTime.Now;
            }
            var prize = loot
                .Items.Where(each => JsonUtil.GetInt32(each, "reward_type", 0) == RewardType.PRIZE)
                .Sum(each => JsonUtil.GetInt32(each, "reward_num", 0));
            Mailbox.Report(
                request,
                new BattleReport(
                    new BattleSide(request.Player, prize, OwnFleet.Count(tables, fleet.Side.Ships)),
                    new BattleSide(
                        raid.Rival,
                        -prize,
                        OwnFleet.Count(tables, raid.Side.Ships),
                        HasAccount: false
                    )
                )
                {
                    Scene = scene,
                    IsVictory = end.IsVictory,
                    Stars = end.Stars,
                    Loot = loot,
                }
            );
            return Reply.Ok();
        });
        return new JsonData { ["reward_list"] = loot };
    }

    /// <summary>Ships come home from raids and islands as they left the fight. The client tells once it shows the result.</summary>
    private static void TakeDamage(Request request)
    {
        if (RefereeOf(request) is not { IsDecided: true })
            return;
        request.Player.Fight = null;
        request.Player.Change(() =>
        {
            foreach (var ship in request.Player["ship"]["ship_list"]!.Items)
            {
                var before = JsonUtil.GetInt32(ship, "hp", 0);
                var told = JsonUtil.GetInt32(
                    request.Data["ship_hp_list"],
                    $"{ship["ship_id"]}",
                    before
                );
                if (told >= before)
                    continue;
                ship["hp"] = Math.Max(0, told);
                request.Tell(Inventory.Ship, ship);
            }
            return Reply.Ok();
        });
    }
}
