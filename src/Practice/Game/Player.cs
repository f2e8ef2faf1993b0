using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>
/// All that the server knows of a player, as one JSON object with a member for each feature. It is on disk before
/// the player hears that a change was made.
/// </summary>
public sealed class Player(int id, string file, JsonData state)
{
    public int Id => id;

    public JsonData State => state;

    /// <summary>The part of one feature; made when it is first asked for.</summary>
    public JsonData this[string feature]
    {
        get => state[feature] ?? (state[feature] = new JsonData())!;
        set => state[feature] = value;
    }

    /// <summary>Writes a new file and then puts it in the old one's place, so that a crash leaves one of them whole.</summary>
    public void Save()
    {
        var fresh = file + ".new";
        File.WriteAllText(fresh, state.ToJson());
        File.Move(fresh, file, overwrite: true);
    }
}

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

    public Player Get(int id)
    {
        if (loaded.TryGetValue(id, out var player))
            return player;
        var file = Path.Combine(folder, $"{id}.json");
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
