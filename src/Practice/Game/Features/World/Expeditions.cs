using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Practice.Game.Features.World;

/// <summary>
/// Fleets that are away for hours and bring resources and finds. The bases stand in the role, which tells of them; what a
/// fleet will find is drawn when it sails, and only the server knows.
/// </summary>
internal sealed class Expeditions : IRouteGroup
{
    private const string Bases = "expedition_base_list";
    private const string Finds = "expedition_finds";

    /// <summary>The window shows so many.</summary>
    private const int MostConditions = 3;

    public void AddTo(Routes routes)
    {
        routes.AddChange(
            ProtocolRoute.USER_EXPEDITION_GETINFO,
            request =>
            {
                Open(request);
                return Reply.Ok(Bases, request.Player["role"][Bases]);
            }
        );
        routes.AddChange(ProtocolRoute.USER_EXPEDITION_START, Start);
        routes.Add(ProtocolRoute.USER_EXPEDITION_REWARD_INFO, Look);
        routes.AddChange(ProtocolRoute.USER_EXPEDITION_FINISH, Finish);
    }

    /// <summary>Gives the player a base for each stage that he has cleared, and tells of new ones.</summary>
    public static void Open(Request request)
    {
        var (player, tables) = (request.Player, request.Server.Tables);
        var bases = player["role"][Bases] ??= new JsonData();
        var known = bases.Members.Select(each => each.Value["base_type"]!.ToInt32()).ToHashSet();
        foreach (var row in tables.Expedition().GetConfig().Values)
        {
            if (known.Contains(row.Id) || !Campaigns.IsCleared(player, row.CarbonId))
                continue;
            var number = player.NextId();
            bases[$"{number}"] = new JsonData
            {
                ["base_id"] = number,
                ["base_type"] = row.Id,
                ["base_level"] = row.ExpeditionLv,
                ["finish_time"] = 0,
                ["cooling_time"] = 0,
                ["condition"] = DrawConditions(tables, row),
                ["expedition_fleet"] = JsonData.NewArray(),
            };
            request.TellRole();
        }
    }

    /// <summary>Whether a ship is away with an expedition.</summary>
    public static bool IsAway(JsonData ship) => ship.Int("expedition_base") != 0;

    private static Reply Start(Request request)
    {
        if (Find(request) is not var (own, row))
            return Reply.Refuse("base");
        if (Time(own, "finish_time") != 0 || Time(own, "cooling_time") > ServerTime.Now)
            return Reply.Refuse(Refusal.Busy);
        var ids = request.Data["ship_id_list"].Elements().Select(id => id.ToInt32()).ToList();
        var ships = ids.Distinct()
            .Select(id => Inventory.Find(request.Player, Inventory.Ship, id))
            .OfType<JsonData>()
            .ToList();
        if (ids.Count != ExpeditionIncome.FleetSize || ships.Count != ids.Count)
            return Reply.Refuse("fleet");
        if (ships.Exists(Fleets.IsElsewhere))
            return Reply.Refuse(Refusal.AtSea);
        if (!ships.TrueForAll(OwnFleet.IsArmed))
            return Reply.Refuse(Refusal.NoWeapons);
        foreach (var ship in ships)
            Send(request, ship, own["base_id"]!.ToInt32());
        own["finish_time"] = ServerTime.Now + row.Time;
        // Who comes back is there at once: the base rests only after that.
        own["cooling_time"] = 0;
        own["expedition_fleet"] = JsonData.NewArray(ids.Select(id => (JsonData)id));
        request.Player[Finds][$"{row.Id}"] = DrawFinds(request.Server.Tables, row);
        request.TellRole();
        return Reply.Ok();
    }

    /// <summary>Tells what there is until now, and changes nothing.</summary>
    private static Reply Look(Request request) =>
        Find(request) is not var (own, row) || Time(own, "finish_time") == 0
            ? Reply.Refuse(Refusal.NothingThere)
            : Reply.Ok(
                new JsonData
                {
                    ["resources_reward"] = Gathered(request, own, row),
                    ["reward_list"] = Found(request, own, row),
                }
            );

    /// <summary>Calls a fleet home with what there is until now.</summary>
    private static Reply Finish(Request request)
    {
        if (Find(request) is not var (own, row) || Time(own, "finish_time") == 0)
            return Reply.Refuse(Refusal.NothingThere);
        var (player, tables) = (request.Player, request.Server.Tables);
        var gathered = Gathered(request, own, row);
        foreach (var (resource, amount) in gathered.Members)
            Wallet.Gain(request, resource, amount.ToInt64());
        var found = Rewards.Give(request, Found(request, own, row));
        foreach (var id in own["expedition_fleet"].Elements())
            if (Inventory.Find(player, Inventory.Ship, id.ToInt32()) is { } ship)
                Send(request, ship, 0);
        own["finish_time"] = 0;
        own["cooling_time"] = ServerTime.Now + row.CoolingTime;
        own["expedition_fleet"] = JsonData.NewArray();
        own["condition"] = DrawConditions(tables, row);
        player[Finds][$"{row.Id}"] = JsonData.NewArray();
        request.TellRole();
        return Reply.Ok(
            new JsonData { ["resources_reward"] = gathered, ["extra_reward_list"] = found }
        );
    }

    private static void Send(Request request, JsonData ship, int to)
    {
        ship["expedition_base"] = to;
        request.Tell(Inventory.Ship, ship);
    }

    /// <summary>The base that a request names, with its row.</summary>
    private static (JsonData Own, ConfigItemExpedition Row)? Find(Request request) =>
        request.Player["role"][Bases]?[$"{request.Int("expedition_base_id")}"] is { } own
        && request.Server.Tables.Expedition().GetItem(own["base_type"]!.ToInt32()) is { } row
            ? (own, row)
            : null;

    private static int Time(JsonData own, string name) => own.Int(name);

    /// <summary>Seconds since the fleet has sailed.</summary>
    private static int Away(JsonData own, ConfigItemExpedition row) =>
        ServerTime.HasCome(Time(own, "finish_time"))
            ? row.Time
            : (int)(ServerTime.Now - (Time(own, "finish_time") - row.Time));

    private static JsonData Gathered(Request request, JsonData own, ConfigItemExpedition row)
    {
        var (player, tables) = (request.Player, request.Server.Tables);
        var fleet = own["expedition_fleet"]
            .Elements()
            .Select(id => Inventory.Find(player, Inventory.Ship, id.ToInt32()))
            .Select(ship => tables.Ship().GetItem(ship.Int("type")))
            .OfType<ConfigItemShip>()
            .ToList();
        var met = ExpeditionIncome.CountMet(
            own["condition"]
                .Elements()
                .Select(id => tables.expeditionConditio().GetItem(id.ToInt32()))
                .OfType<ConfigItemexpeditionConditio>()
                .Select(condition => ExpeditionConditionItem.Of(tables, condition)),
            fleet
        );
        var gathered = new JsonData();
        foreach (var resource in ExpeditionIncome.Resources)
            gathered[resource] = ExpeditionIncome.AddBonus(
                ExpeditionIncome.Gather(
                    row,
                    ExpeditionIncome.RateOf(row, resource),
                    Away(own, row)
                ),
                met
            );
        return gathered;
    }

    /// <summary>What the fleet has found until now, all of a kind together.</summary>
    private static JsonData Found(Request request, JsonData own, ConfigItemExpedition row)
    {
        var away = Away(own, row);
        return JsonData.NewArray(
            request
                .Player[Finds][$"{row.Id}"]
                .Elements()
                .Where(find => find["after"]!.ToInt32() <= away)
                .Select(find =>
                    request.Server.Tables.expeditionReward().GetItem(find["find"]!.ToInt32())
                )
                .OfType<ConfigItemexpeditionReward>()
                .GroupBy(find => (find.Type, find.ItemId))
                .Select(finds => new JsonData
                {
                    ["reward_type"] = finds.Key.Type,
                    ["reward_id"] = finds.Key.ItemId,
                    ["reward_num"] = finds.Sum(find => find.Amount),
                })
        );
    }

    /// <summary>Draws what will be found, and when, so that looking changes nothing.</summary>
    private static JsonData DrawFinds(ConfigManager tables, ConfigItemExpedition row)
    {
        var drawn = JsonData.NewArray();
        var group = ExpeditionFinds.Of(tables, row);
        if (group.Count == 0)
            return drawn;
        for (var look = 1; look <= ExpeditionFinds.CountLooks(row); look++)
            if (ServerDice.Shared.Next(100) < row.TriggerProbability)
                drawn.Add(
                    new JsonData
                    {
                        ["after"] = look * row.RandomInterval,
                        ["find"] = Lots.Draw(group, find => find.Probability).Id,
                    }
                );
        return drawn;
    }

    private static JsonData DrawConditions(ConfigManager tables, ConfigItemExpedition row)
    {
        var left = FightItems
            .Ids(row.Condition)
            .Select(id => tables.expeditionConditio().GetItem(id))
            .OfType<ConfigItemexpeditionConditio>()
            .ToList();
        var drawn = JsonData.NewArray();
        while (left.Count > 0 && drawn.Count < MostConditions)
        {
            var next = Lots.Draw(left, condition => condition.Probability);
            left.Remove(next);
            drawn.Add(next.Id);
        }
        return drawn;
    }
}
