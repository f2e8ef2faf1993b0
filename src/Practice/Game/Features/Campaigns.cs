using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game.Features;

/// <summary>Attacks on campaign stages, and what a victory there changes.</summary>
internal sealed class Campaigns : IRouteGroup
{
    public void AddTo(Routes routes) => routes.AddChange(ProtocolRoute.CARBON_ATTACK, Attack);

    private static Reply Attack(Request request)
    {
        var (player, tables) = (request.Player, request.Server.Tables);
        var role = player["role"];
        if (tables.Carbon().GetItem(request.Int("carbon_id")) is not { } row)
            return Reply.Refuse("campaign");
        if (
            JsonUtil.GetInt32(role, "level", 1) < row.NeedRoleLv
            || !FightItems.Ids(row.NeedPass).All(id => IsCleared(player, id))
        )
            return Reply.Refuse(Refusal.NotOpenYet);

        var ships = new FightShips(tables);
        List<JsonData> fleet;
        if (row.Id == CampaignFight.Prologue)
            fleet = ships.Lent();
        else
        {
            var owned = Fleets.ShipsOf(player, request.Int("attack_index"));
            if (owned.Count == 0)
                return Reply.Refuse("fleet");
            if (owned.FindAll(each => !IsArmed(each.Ship)) is { Count: > 0 } unarmed)
                return new Reply(
                    (int)Refusal.NoWeapons,
                    new JsonData
                    {
                        ["no_weapon_ship_list"] = JsonData.NewArray(unarmed.Select(each => each.Ship)),
                    }
                );
            if (!Wallet.Pay(player, "oil", Fleets.Oil(tables, player, owned)))
                return Reply.Refuse(Refusal.Failed, "oil");
            request.TellRole();
            fleet = [];
            foreach (var (ship, place) in owned)
                if (ships.OfPlayer(player.State, ship) is { } ready)
                {
                    ready["position"] = place;
                    fleet.Add(ready);
                }
        }

        var side = new FightSide(isEnemy: false)
        {
            Id = player.Id,
            Name = JsonUtil.GetString(role, "nick", "")!,
            Level = JsonUtil.GetInt32(role, "level", 1),
        };
        var fight = new CampaignFight(tables, row, ships, side, fleet);
        var referee = new CampaignReferee(
            fight,
            message => request.Connection.SendJson((int)message.Opcode, message.Body),
            won => Finish(request, row, won)
        );
        player.Fight = referee;
        foreach (var message in fight.Messages())
            request.Connection.SendJson((int)message.Opcode, message.Body);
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
    private static JsonData Finish(Request request, ConfigItemCarbon row, bool won)
    {
        var (player, tables) = (request.Player, request.Server.Tables);
        var rewards = JsonData.NewArray();
        player.Change(() =>
        {
            var isFirst = !IsCleared(player, row.Id);
            if (won)
            {
                rewards = CampaignRewards.Of(tables, row.Id, isFirst);
                Rewards.Give(request, rewards);
            }
            // The prologue is told once, however it ends.
            if (isFirst && (won || row.Id == CampaignFight.Prologue))
            {
                player["carbon"]["carbon_list"]!.Add(new JsonData { ["carbon_id"] = row.Id });
                request.Connection.PushAfterReply(ProtocolEvent.ON_CARBON_CHANGE, player["carbon"]);
            }
            return Reply.Ok();
        });
        return new JsonData { ["reward_list"] = rewards };
    }

    private static bool IsCleared(Player player, int campaign) =>
        player["carbon"]
            ["carbon_list"]!.Items.Any(each => JsonUtil.GetInt32(each, "carbon_id", 0) == campaign);

    private static bool IsArmed(JsonData ship) =>
        new[] { "main_gun_list", "secondary_gun_list", "torpedo_list", "plane_id_list" }.Any(list =>
            ship[list]?.Count > 0
        );
}
