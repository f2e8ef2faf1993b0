using Saltmere.Core.Fights;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.GuildWar;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>In a war, whatever doesn't sail lies with its own side, and nobody is bound to a corps or a ship that is gone.</summary>
public sealed class FleetsOfWarAreSomewhere : ServerRule
{
    /// <summary>A war is only looked after while somebody looks on.</summary>
    protected override IEnumerable<string> FindBroken(GameServer server) =>
        from guild in server.Guilds.All
        where guild.Members.Any(member => server.Find(member.Id) != null)
        from fault in FindBroken(server, new WarState(guild))
        select $"guild {guild.Id}: {fault}";

    private static IEnumerable<string> FindBroken(GameServer server, WarState war)
    {
        foreach (var corps in war.Corps)
        {
            var fleets = war.FleetsOf(corps).ToList();
            if (!war.IsOn)
                yield return "a corps without a war";
            if (
                fleets.Count > WarMap.FleetsInCorps
                || !fleets.Exists(each => each.Uid == corps.Uid)
            )
                yield return $"a corps of {corps.Uid} with the fleets of {string.Join(' ', fleets.Select(each => each.Uid))}";
            if (
                corps.Status is not (UnitStatus.MOVE or UnitStatus.BACK)
                && war.Hold(corps.At)?.Owner != corps.Side
            )
                yield return $"a corps of {corps.Side} lies at {corps.At}, status {corps.Status}";
        }
        foreach (var fleet in war.Fleets)
        {
            var corps = war.FindCorps(fleet.Corps);
            if (
                fleet.Corps != 0 && corps == null
                || fleet.Corps == 0 && fleet.Status == UnitStatus.IN_CORPS
            )
                yield return $"a fleet of {fleet.Uid} in the lost corps {fleet.Corps}";
            if (fleet.Side == WarSide.Own && !war.Guild.Has(fleet.Uid))
                yield return $"a fleet of {fleet.Uid}, who isn't in it";
            if (fleet.IsUnderWay)
                continue;
            if (war.IsOn && war.Hold(fleet.At)?.Owner != fleet.Side)
                yield return $"a fleet of {fleet.Side} lies at {fleet.At}, status {fleet.Status}";
            if (corps != null && corps.At != fleet.At)
                yield return $"a fleet at {fleet.At} in a corps at {corps.At}, status {corps.Status}";
        }
        var ships = war
            .Fleets.Where(each => each.IsPlayed)
            .SelectMany(fleet => fleet.Ships.Select(ship => (fleet.Uid, ship)))
            .ToList();
        if (ships.Distinct().Count() != ships.Count)
            yield return "a ship in two fleets";
    }
}
