using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Practice.Game.Fights;

/// <summary>A player's fleet as it goes into a fight.</summary>
/// <param name="Refused">Why it can't go; nothing has been paid then.</param>
internal sealed record OwnFleet(FightSide Side, DeployedSkills? Skills, Reply? Refused = null)
{
    /// <param name="fleet">From 1.</param>
    /// <param name="start">The cell around which it begins.</param>
    /// <param name="ships">Makes all ships of the fight.</param>
    /// <param name="rotation">0 lets them face the foe.</param>
    /// <param name="isFree">Takes no oil.</param>
    public static OwnFleet SetOut(
        Request request,
        int fleet,
        int start,
        FightShips ships,
        int rotation = 0,
        bool isFree = false
    )
    {
        var owned = Fleets.ShipsOf(request.Player, fleet);
        if (owned.Count == 0)
            return Refuse(Reply.Refuse(Refusal.EmptyFleet));
        if (FindUnarmed(owned) is { } unarmed)
            return Refuse(unarmed);
        if (owned.Exists(each => Fleets.IsElsewhere(each.Ship)))
            return Refuse(Reply.Refuse(Refusal.AtSea));
        if (FindOverload(request, owned) is { } heavy)
            return Refuse(heavy);
        var oil = FleetOil.Of(Fleets.Loads(request, owned.Select(each => each.Ship)));
        if (!isFree && !Wallet.Pay(request, new(0, 0, oil, 0)))
            return Refuse(Reply.Refuse(Refusal.Diamonds));
        return Of(request, MakeReady(request, owned, ships), start, ships, rotation);
    }

    /// <summary>Why ships without arms can't go; null when all have some.</summary>
    public static Reply? FindUnarmed(List<(JsonData Ship, int Place)> fleet) =>
        fleet.FindAll(each => !IsArmed(each.Ship)) is { Count: > 0 } unarmed
            ? new Reply(
                (int)Refusal.NoWeapons,
                new JsonData
                {
                    ["no_weapon_ship_list"] = JsonData.NewArray(unarmed.Select(each => each.Ship)),
                }
            )
            : null;

    /// <summary>Why a fleet that carries too much can't go; null when it may.</summary>
    public static Reply? FindOverload(Request request, List<(JsonData Ship, int Place)> fleet) =>
        Fleets.OverloadOf(request, fleet) is > 0 and var overload
            ? Reply.Refuse(Refusal.FleetTooHeavy, overload)
            : null;

    /// <summary>The ships as they go into a fight, each with her place.</summary>
    public static List<JsonData> MakeReady(
        Request request,
        List<(JsonData Ship, int Place)> fleet,
        FightShips ships
    )
    {
        var sums = new ShipSums(request);
        var ready = new List<JsonData>();
        foreach (var (ship, place) in fleet)
            if (ships.OfPlayer(request.Player.State, ship, sums.Count(ship)) is { } made)
            {
                made["position"] = place;
                ready.Add(made);
            }
        return ready;
    }

    /// <summary>The same with ships that are ready, such as lent ones.</summary>
    public static OwnFleet Of(
        Request request,
        List<JsonData> ready,
        int start,
        FightShips ships,
        int rotation
    )
    {
        var player = request.Player;
        var skills = new DeployedSkills(request.Server.Tables, player.State, ships);
        var side = new FightSide(isEnemy: false)
        {
            Id = player.Id,
            Name = JsonUtil.GetString(player["role"], "nick", "")!,
            Level = JsonUtil.GetInt32(player["role"], "level", 1),
            Extra = new JsonData
            {
                ["skill_list"] = skills.List,
                ["technology"] = player["technology_info"],
            },
        };
        side.AddGroup(start, rotation, ready);
        return new OwnFleet(side, skills);
    }

    private static OwnFleet Refuse(Reply why) => new(new FightSide(isEnemy: false), null, why);

    public static bool IsArmed(JsonData ship) =>
        new[] { "main_gun_list", "secondary_gun_list", "torpedo_list", "plane_id_list" }.Any(list =>
            ship[list]?.Count > 0
        );
}
