using Saltmere.Core.Json;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>What a player has is never below 0.</summary>
public sealed class NobodyOwes : ServerRule
{
    protected override IEnumerable<string> FindBroken(GameServer server) =>
        from player in server.Players.All
        from member in player["role"].Members
        where member.Value.Kind == JsonKind.Integer && member.Value.ToInt64() < 0
        select $"player {player.Id} has {member.Key} {member.Value}";
}
