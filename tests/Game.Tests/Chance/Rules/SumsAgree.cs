using System.Reflection;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.Road;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>What the game works out of the player's port and ships is what the server does.</summary>
internal sealed class SumsAgree : PlayRule
{
    private static readonly FieldInfo[] shares = typeof(ShipValues).GetFields();
    private static readonly FieldInfo[] numbers = typeof(ShipNumbers).GetFields();

    private static readonly PropertyInfo[] ofPort =
    [
        .. typeof(PortValues).GetProperties().Where(each => each.PropertyType == typeof(int)),
    ];

    public override IEnumerable<string> InPort(WholeGame game)
    {
        var (player, tables) = (FindPlayer(game)!, game.Servers.Game.Tables);
        var sums = new ShipSums(tables, player);
        return Compare("the port", Read(PortWorth.Now), Read(PortSums.Of(tables, player)))
            .Concat(
                from ship in player["ship"]["ship_list"]!.Items
                let id = ship.Int("ship_id")
                let seen = DataPool.Instance.shipDataMgr.GetShipItemData(id)
                from fault in Compare(
                    $"ship {id}",
                    Read(ShipWorth.Instance.Get(seen)),
                    Read(sums.Count(ship))
                )
                select fault
            );
    }

    private static IEnumerable<string> Compare(
        string of,
        IEnumerable<(string Name, object? Value)> seen,
        IEnumerable<(string Name, object? Value)> kept
    ) =>
        from pair in seen.Zip(kept)
        where !Equals(pair.First, pair.Second)
        select $"{pair.First.Name} of {of} is {pair.Second.Value}, and he sees {pair.First.Value}";

    private static IEnumerable<(string, object?)> Read(PortValues port) =>
        ofPort
            .Select(each => (each.Name, each.GetValue(port)))
            .Concat(
                MinedResource.All.SelectMany(each =>
                    new (string, object?)[]
                    {
                        ($"{each.Member}'s yield", port.GetYield(each)),
                        ($"{each.Member}'s storage", port.GetStorage(each)),
                    }
                )
            );

    private static IEnumerable<(string, object?)> Read(ShipValues? ship) =>
        from share in shares
        let value = ship == null ? "missing" : share.GetValue(ship)
        from part in value is ShipNumbers
            ? numbers.Select(each => ($"{each.Name} by {share.Name}", each.GetValue(value)))
            : [(share.Name, value)]
        select part;
}
