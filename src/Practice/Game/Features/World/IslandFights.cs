using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Practice.Game.Features.World;

/// <summary>Fights for resource islands: against their garrisons, or against the rivals who hold them.</summary>
internal sealed class IslandFights : IRouteGroup
{
    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.RES_ISLAND_ATTACK, Attack);
        routes.Add(ProtocolRoute.RES_ISLAND_FINISH, Raids.Leave);
    }

    private static Reply Attack(Request request)
    {
        var player = request.Player;
        var ships = new FightShips(request.Server.Tables);
        if (
            ResourceIslands.Find(request) is not { IsOwn: false, Garrison: { } garrison } island
            || island.Defend(ships) is not { } side
        )
            return Reply.Refuse(Refusal.NothingThere);
        var fleet = OwnFleet.SetOut(request, request.Int("attack_index"), garrison.MyPoint, ships);
        if (fleet.Refused is { } refused)
            return refused;
        PlayedFight played = null!;
        player.Fight = played = new PlayedFight(request)
        {
            Referee = new DuelReferee(
                player.Id,
                fleet.Side.Units.Concat(side.Units),
                message => played.Send(message),
                end => Finish(played.Request, island.Row.Id, fleet.Side, side, end)
            ),
            Skills = fleet.Skills,
        };
        var islands = new JsonData { ["island_list"] = garrison.Islands };
        foreach (var message in fleet.Side.Messages().Concat(side.Messages()))
            played.Send(message);
        played.Send(
            new(
                enumLuaOpCodeGame.M2C_BATTLE_ISLAND_DATA,
                new JsonData { ["island_data"] = islands }
            )
        );
        var scene = player.NextId();
        return Reply.Ok(
            new JsonData
            {
                ["record_id"] = scene,
                ["scene_id"] = scene,
                ["island_type"] = island.Row.Id,
            }
        );
    }

    private static JsonData Finish(
        Request request,
        int islandId,
        FightSide own,
        FightSide foe,
        DuelEnd end
    )
    {
        request.Change(() =>
        {
            var island = SeaIsland.Open(request).First(each => each.Row.Id == islandId);
            Mailbox.Report(
                request,
                new BattleReport(
                    new BattleSide(request.Player, 0, Losses.OfShips(own, end.Lost))
                    {
                        Power = Losses.PowerOf(own),
                    },
                    new BattleSide(
                        island.Rival?.Owner ?? BattleSide.Nobody(foe.Name, foe.Level),
                        0,
                        Losses.OfShips(foe, end.Lost),
                        HasAccount: false
                    )
                    {
                        Power = Losses.PowerOf(foe),
                    }
                )
                {
                    Island = islandId,
                    IsVictory = end.IsVictory,
                    Defences = Losses.OfBuildings(foe, end.Lost),
                }
            );
            Achievements.Count(request, ACHIEVEMENT_SUBTYPE.ISLAND_ATTACKED);
            if (end.IsVictory)
            {
                Achievements.Count(request, ACHIEVEMENT_SUBTYPE.FIGHT_WON);
                island.Take();
                foreach (var loss in Mailbox.Unavenged(request.Player).ToList())
                    if (loss.Int("island_type") == islandId)
                        Mailbox.Avenge(request, loss);
                ResourceIslands.TellAll(request);
            }
            Achievements.Update(request);
            return Reply.Ok();
        });
        return new JsonData { ["reward_list"] = JsonData.NewArray() };
    }
}
