/*
 * Compares the properties of RoleDataManager, by reflection, with the player's role record and
 * reports each number that differs.
 */
using System.Text.RegularExpressions;
using Saltmere.Core.Json;
using Saltmere.Game.HomePort;
using Saltmere.Game.Tests.Road;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>What the player sees of his money and standing is what the server keeps.</summary>
internal sealed partial class TheClientHasWhatTheServerHas : PlayRule
{
    public override IEnumerable<string> InPort(WholeGame game)
    {
        var role = FindPlayer(game)!["role"];
        // A property GoldCoin is looked up as gold_coin, since only capitals after the first
        // letter get an underscore. Names without an integer in the record are passed over.
        return from property in typeof(RoleDataManager).GetProperties()
            let name = Capital().Replace(property.Name, "_$0").ToLowerInvariant()
            where role[name]?.Kind == JsonKind.Integer
            let known = Convert.ToInt64(property.GetValue(DataPool.Instance.roleDataMgr))
            where known != role[name]!.ToInt64()
            select $"{name} is {role[name]}, and he sees {known}";
    }

    [GeneratedRegex("(?<!^)[A-Z]")]
    private static partial Regex Capital();
}
