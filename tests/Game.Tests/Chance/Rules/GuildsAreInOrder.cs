using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Each guild has members, one of them its president, and nobody is in two.</summary>
public sealed class GuildsAreInOrder : ServerRule
{
    protected override IEnumerable<string> FindBroken(GameServer server)
    {
        var places = new Dictionary<int, int>();
        foreach (var guild in server.Guilds.All)
        {
            if (guild.Count is 0 || guild.Count > Const.UNION_INIT_MEMBER_NUM)
                yield return $"guild {guild.Id} has {guild.Count} members";
            var presidents = guild.Members.Count(each => each.Title == GuildPosition.President);
            if (presidents != 1)
                yield return $"guild {guild.Id} has {presidents} presidents";
            foreach (var member in guild.Members)
                if (!places.TryAdd(member.Id, guild.Id))
                    yield return $"{member.Id} is in {places[member.Id]} and {guild.Id}";
        }
        // Who is away hears of it when he comes.
        foreach (var player in server.Players.All.Where(each => server.Find(each.Id) != null))
            if (
                player["role"].Int("union_id") is var own
                && own != places.GetValueOrDefault(player.Id)
            )
                yield return $"player {player.Id} thinks that he is in {own}";
    }
}
