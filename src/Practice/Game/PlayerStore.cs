using System.Globalization;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>The players of this machine, a file each.</summary>
public sealed class PlayerStore
{
    private readonly string folder;
    private readonly Dictionary<int, Player> loaded = [];

    public PlayerStore(string folder)
    {
        this.folder = folder;
        Directory.CreateDirectory(folder);
    }

    /// <summary>Everybody who has a character.</summary>
    public IEnumerable<Player> All =>
        Directory
            .EnumerateFiles(folder, "*.json")
            .Select(file =>
                int.TryParse(
                    Path.GetFileNameWithoutExtension(file),
                    CultureInfo.InvariantCulture,
                    out var id
                )
                    ? Get(id)
                    : null
            )
            .OfType<Player>()
            .Where(player => player.HasCharacter);

    public Player Get(int id)
    {
        if (loaded.TryGetValue(id, out var player))
            return player;
        var file = Path.Combine(folder, $"{id.ToString(CultureInfo.InvariantCulture)}.json");
        return loaded[id] = new Player(id, file, Read(file) ?? new JsonData());
    }

    private static JsonData? Read(string file)
    {
        if (!File.Exists(file))
            return null;
        if (JsonData.TryParse(File.ReadAllText(file), out var state) && state.IsObject)
            return state;
        // Kept for whoever wants to mend it; the player begins anew.
        File.Move(file, $"{file}.damaged", overwrite: true);
        return null;
    }
}
