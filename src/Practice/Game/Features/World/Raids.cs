using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Fights;
using static Saltmere.Core.Data.ACHIEVEMENT_SUBTYPE;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Features.World;

/// <summary>Raids on others' ports, also in revenge: the claim, the landing, and what it brings.</summary>
internal sealed class Raids : IRouteGroup
{
    public void AddTo(Routes routes)
    {
        routes.Add(
            ProtocolRoute.PVP_PLUNDER_RES,
            request => Claim(request, RaidTargets.PortAt(request), isRevenge: false)
        );
        routes.Add(ProtocolRoute.PVP_REVENGE_GETRES, ClaimRevenge);
        routes.AddChange(ProtocolRoute.PVP_ATTACK, request => Land(request, null));
        routes.AddChange(ProtocolRoute.PVP_REVENGR_ATTACK, TakeRevenge);
        routes.Add(ProtocolRoute.PVP_FINISH, Leave);
        routes.Add(ProtocolRoute.PVP_REVENGR_FINISH, Leave);
        routes.Hear(C2M_FIGHT_PVP_STAR_ADD, request => RefereeOf(request)?.AddStar());
        routes.Hear(CM_MSG_PVP_ISLAND_FIGHT_CANCEL, request => request.Player.Raid = null);
        routes.Dues.AddArrival(request =>
        {
            // A line that broke just now hasn't ended yet; he was here all the time.
            if (request.Server.Find(request.Player.Id) != null)
                NightRaids.Note(request.Player);
            NightRaids.WorkOut(request);
        });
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

    private static Reply ClaimRevenge(Request request)
    {
        var attacker = HeroInfo.GetCid(JsonUtil.GetInt64(request.Data, "def_id", 0));
        return Mailbox.Unavenged(request.Player).Any(report => IsOf(report, attacker))
            ? Claim(request, Opponents.Find(request.Server, attacker), isRevenge: true)
            : Reply.Refuse(Refusal.NobodyThere);
    }

    /// <summary>The report that tells of his raid allows it once.</summary>
    private static Reply TakeRevenge(Request request)
    {
        var report = Mailbox
            .Unavenged(request.Player)
            .FirstOrDefault(each => each.Int("mail_id") == request.Int("mail_id"));
        return report != null && IsOf(report, request.Player.Raid?.Port.Owner.Id ?? 0)
            ? Land(request, report)
            : Reply.Refuse(Refusal.NobodyThere);
    }

    private static bool IsSafe(Request request, GuardedPort port) =>
        port.HasAccount && !Opponents.IsOpen(request.Server, port.Owner);

    private static bool IsOf(JsonData report, int attacker) => report.Int("attacker") == attacker;

    /// <summary>Shows the player the port that he wants to raid; he chooses the landing place there.</summary>
    private static Reply Claim(Request request, GuardedPort? port, bool isRevenge)
    {
        if (port == null)
            return Reply.Refuse(Refusal.NobodyThere);
        if (IsSafe(request, port))
            return Reply.Refuse(Refusal.Protected);
        var ships = new FightShips(request.Server.Tables);
        var side = port.Defend(ships);
        foreach (var message in side.Messages())
            request.Connection.SendJson((int)message.Opcode, message.Body);
        request.Connection.SendJson(
            (int)M2C_BATTLE_ISLAND_DATA,
            new JsonData
            {
                ["island_data"] = new JsonData
                {
                    ["island_list"] = port.Owner["building"]["island_list"],
                },
            }
        );
        request.Player.Raid = new ClaimedRaid(port, side, ships, isRevenge);
        return Reply.Ok(
            "reward_list",
            RaidTargets.Loot(request, port, Core.Data.Const.PVP_START_MAX_NUM)
        );
    }

    /// <param name="cause">The report of the raid that is avenged.</param>
    private static Reply Land(Request request, JsonData? cause)
    {
        var player = request.Player;
        if (player.Raid is not { } raid || raid.IsRevenge != (cause != null))
            return Reply.Refuse("claim");
        // Since the claim its owner may have come back, or others have raided him. No oil is paid yet.
        if (IsSafe(request, raid.Port))
            return Reply.Refuse(Refusal.Protected);
        var fleet = OwnFleet.SetOut(
            request,
            request.Int("attack_index"),
            request.Int("attack_position"),
            raid.Ships
        );
        if (fleet.Refused is { } refused)
            return refused;
        player.Raid = null;
        ShopCards.EndProtection(request);
        request.TellRole();
        if (cause != null)
            Mailbox.Avenge(request, cause);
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
        request.Change(() =>
        {
            if (end.IsVictory)
            {
                loot = RaidTargets.Loot(request, raid.Port, end.Stars);
                Plunder.KeepToRoom(request, loot, end.Stars);
                TakeFrom(request, raid.Port, loot);
                loot = Rewards.Give(request, loot);
                Achievements.Count(request, ACHIEVEMENT_SUBTYPE_ROB_SUCCESS);
                Achievements.Count(request, ACHIEVEMENT_SUBTYPE_PVP_FINISH);
                Achievements.Count(request, FIGHT_WON);
                Achievements.Update(request);
            }
            var prize = Plunder.PrizeIn(loot);
            Mailbox.Report(
                request,
                new BattleReport(
                    new BattleSide(request.Player, prize, Losses.OfShips(fleet.Side, end.Lost))
                    {
                        Power = Losses.PowerOf(fleet.Side),
                    },
                    new BattleSide(
                        raid.Port.Owner,
                        -prize,
                        Losses.OfShips(raid.Side, end.Lost),
                        raid.Port.HasAccount
                    )
                    {
                        Power = Losses.PowerOf(raid.Side),
                        Prize = Math.Max(
                            0,
                            JsonUtil.GetInt64(raid.Port.Owner["role"], "prize", 0)
                                - (raid.Port.HasAccount ? prize : 0)
                        ),
                    }
                )
                {
                    Scene = scene,
                    IsVictory = end.IsVictory,
                    Stars = end.Stars,
                    Loot = loot,
                    Defences = Losses.OfBuildings(raid.Side, end.Lost),
                }
            );
            return Reply.Ok();
        });
        return new JsonData { ["reward_list"] = loot };
    }

    private static void TakeFrom(Request request, GuardedPort port, JsonData loot)
    {
        var id = port.Owner.Id;
        if (!port.HasAccount)
        {
            var own = request.Player["pvp_island"];
            (own["raided"] ??= new JsonData())[$"{id}"] = ServerTime.Now;
            return;
        }
        request.Changes.OnceSaved(() =>
        {
            port.Owner.Change(() =>
            {
                Plunder.TakeFrom(port.Owner, loot);
                return Reply.Ok();
            });
            // He may have come back meanwhile.
            request.Server.Find(id)?.Push(ProtocolEvent.ON_ROLE_CHANGE, port.Owner["role"]);
        });
    }

    /// <summary>Ships come home from raids and islands as they left the fight. The client tells once it shows the result.</summary>
    private static void TakeDamage(Request request)
    {
        if (RefereeOf(request) is not { IsDecided: true })
            return;
        request.Player.Fight = null;
        request.Change(() =>
        {
            foreach (var ship in request.Player["ship"]["ship_list"]!.Items)
            {
                var before = ship.Int("hp");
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
