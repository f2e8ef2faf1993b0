using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Features.World;
using Saltmere.Practice.Game.Fights;
using static Saltmere.Core.Data.ACHIEVEMENT_SUBTYPE;

namespace Saltmere.Practice.Game.Features;

/// <summary>Attacks on campaign stages, and what a victory there changes.</summary>
internal sealed class Campaigns : IRouteGroup
{
    private const int StagesToBox = 3;

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.CARBON_ATTACK, Attack);
        routes.AddChange(ProtocolRoute.CARBON_Reward_Get, OpenBox);
        routes.Add(ProtocolRoute.CARBON_TOP, GetRecord);
    }

    private static Reply Attack(Request request)
    {
        var (player, tables) = (request.Player, request.Server.Tables);
        if (tables.Carbon().GetItem(request.Int("carbon_id")) is not { } row)
            return Reply.Refuse("campaign");
        if (!IsCleared(player, row.Id))
        {
            if (!FightItems.Ids(row.NeedPass).All(id => IsCleared(player, id)))
                return Reply.Refuse(Refusal.NotOpenYet);
            var level = JsonUtil.GetInt32(player["role"], "level", 1);
            if (level < row.NeedRoleLv)
                return Reply.Refuse(Refusal.Level, row.NeedRoleLv, level);
        }

        var ships = new FightShips(tables);
        var island = tables.CarbonIsland().GetItem(row.Id);
        var (start, rotation) = (island?.MyPoint ?? 0, island?.Rotation ?? 0);
        var fleet =
            row.Id == CampaignFight.Prologue
                ? OwnFleet.Of(request, ships.Lent(), start, ships, rotation)
                : OwnFleet.SetOut(
                    request,
                    request.Int("attack_index"),
                    start,
                    ships,
                    rotation,
                    isFree: row.Id == CampaignFight.Endless
                );
        if (fleet.Refused is { } refused)
            return refused;
        var aid = player.Aid;
        aid.Help(fleet.Side);
        var power = fleet.Side.Ships.Sum(ship => ship.Int("fight_power"));
        var fight = new CampaignFight(tables, row, ships, fleet.Side);
        PlayedFight played = null!;
        var referee = new CampaignReferee(
            fight,
            message => played.Send(message),
            won => Finish(played.Request, row, won, aid.IsNone ? power : null)
        );
        player.Fight = played = new PlayedFight(request)
        {
            Referee = referee,
            Skills = fleet.Skills,
        };
        foreach (var message in fight.Messages())
            played.Send(message);
        referee.Begin();
        var scene = player.NextId();
        return Reply.Ok(
            new JsonData
            {
                ["record_id"] = scene,
                ["carbon_id"] = row.Id,
                ["stage_id"] = 1,
                ["scene_id"] = scene,
            }
        );
    }

    /// <summary>Ships come home as they left; a campaign costs nothing but its oil.</summary>
    /// <param name="power">Of the fleet that fought; null when it had help, which makes no record.</param>
    private static JsonData Finish(Request request, ConfigItemCarbon row, bool won, int? power)
    {
        var (player, tables) = (request.Player, request.Server.Tables);
        var rewards = JsonData.NewArray();
        request.Change(() =>
        {
            var isFirst = !IsCleared(player, row.Id);
            if (won)
            {
                if (power != null)
                    Record(player, row.Id, power.Value);
                Achievements.Count(request, ACHIEVEMENT_SUBTYPE_CARBON_FINISH);
                Achievements.Count(request, FIGHT_WON);
                if (isFirst && row.Id != CampaignFight.Prologue)
                    Achievements.Count(request, STAGE_OPENED);
                rewards = Rewards.Give(request, CampaignRewards.Of(tables, row.Id, isFirst));
            }
            // The prologue is told once, however it ends.
            if (isFirst && (won || row.Id == CampaignFight.Prologue))
                Clear(request, [row.Id]);
            Achievements.Update(request);
            return Reply.Ok();
        });
        return new JsonData { ["reward_list"] = rewards };
    }

    /// <summary>Stages that weren't cleared before are so from now on, with all that they open.</summary>
    internal static void Clear(Request request, IEnumerable<int> stages)
    {
        var carbon = request.Player["carbon"];
        var wasAlone = !Seas.Open(request).Any();
        foreach (var stage in stages)
            carbon["carbon_list"]!.Add(new JsonData { ["carbon_id"] = stage });
        if (wasAlone && Seas.Open(request).Any())
            Mailbox.WarnOfRaids(request);
        request.Changes.Tell(ProtocolEvent.ON_CARBON_CHANGE, carbon);
        Expeditions.Open(request);
    }

    /// <summary>An island has a box for each three stages that are cleared in either form.</summary>
    private static Reply OpenBox(Request request)
    {
        var (player, number) = (request.Player, request.Int("reward_index"));
        var island = request.Server.Tables.CarbonUi().GetItem(request.Int("carbon_group"));
        var box = number switch
        {
            1 => island?.StarReward1,
            2 => island?.StarReward2,
            3 => island?.StarReward3,
            4 => island?.StarReward4,
            _ => null,
        };
        var islands = player["carbon"]["carbon_group_reward_get_state"].Elements();
        var at = (island?.Id ?? 0) - 1;
        if (box == null || at >= islands.Count || islands[at][number - 1]?.ToInt32() != 0)
            return Reply.Refuse("box");
        var cleared = FightItems
            .Ids(island!.CarbonOrder)
            .Concat(FightItems.Ids(island.HardCarbonOrder))
            .Count(stage => IsCleared(player, stage));
        if (cleared < StagesToBox * number)
            return Reply.Refuse(Refusal.NotOpenYet);
        player["carbon"]["carbon_group_reward_get_state"] = JsonData.NewArray(
            islands.Select(
                (states, each) =>
                    JsonData.NewArray(
                        states.Items.Select(
                            (state, place) => each == at && place == number - 1 ? 1 : state
                        )
                    )
            )
        );
        Rewards.GiveAndShow(request, box["reward"]);
        request.Changes.Tell(ProtocolEvent.ON_CARBON_CHANGE, player["carbon"]);
        return Reply.Ok();
    }

    /// <summary>Keeps the weakest fleet with which a player has won a stage.</summary>
    private static void Record(Player player, int stage, int power)
    {
        var records = player["carbon_records"];
        var best = JsonUtil.GetInt32(records, $"{stage}", int.MaxValue);
        records[$"{stage}"] = Math.Min(best, power);
    }

    private static Reply GetRecord(Request request)
    {
        var stage = $"{request.Int("carbon_id")}";
        var best = request
            .Server.Players.All.Where(player => player["carbon_records"].Has(stage))
            .MinBy(player => player["carbon_records"].Int(stage));
        return best == null
            ? Reply.Ok()
            : Reply.Ok(
                "carbon_top",
                new JsonData
                {
                    ["avatar"] = JsonUtil.GetInt32(best["role"], "head", 1),
                    ["player_name"] = JsonUtil.GetString(best["role"], "nick", ""),
                    ["fight_power"] = best["carbon_records"].Int(stage),
                }
            );
    }

    internal static bool IsCleared(Player player, int campaign) =>
        player["carbon"]["carbon_list"]!.Items.Any(each => each.Int("carbon_id") == campaign);

    /// <summary>How many stages the player has won, the prologue aside.</summary>
    internal static int CountCleared(Player player) =>
        player["carbon"]["carbon_list"]!.Items.Count(each =>
            each.Int("carbon_id") != CampaignFight.Prologue
        );
}
