using Saltmere.Core.Json;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Nothing that is kept of players and guilds grows without end.</summary>
public sealed class FilesStaySmall : ServerRule
{
    /// <summary>Letters that one part of a player's or of all guilds' state may have.</summary>
    private const int Largest = 1 << 19;

    protected override IEnumerable<string> FindBroken(GameServer server) =>
        from file in server
            .Players.All.Select(player => (Name: $"player {player.Id}", player.State))
            .Append((Name: "the guilds", State: server.Guilds.File.Content))
        from part in file.State.Members
        let length = part.Value.ToJson().Length
        where length > Largest
        select $"{file.Name} has {length} letters of {part.Key}";
}
