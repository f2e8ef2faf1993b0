using System.Text;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>
/// All that the server knows of a player, as one JSON object with a member for each feature. It is on disk before
/// the player hears that a change was made.
/// </summary>
public sealed class Player(int id, string file, JsonData state)
{
    private string saved = state.ToJson();

    public int Id => id;

    public JsonData State { get; private set; } = state;

    /// <summary>False until the client has created its character.</summary>
    public bool HasCharacter => this["role"].Has("uid");

    /// <summary>The part of one feature; made when it is first asked for.</summary>
    public JsonData this[string feature]
    {
        get => State[feature] ?? (State[feature] = new JsonData())!;
        set => State[feature] = value;
    }

    /// <summary>A number for a new ship, gun, captain or other thing; none comes twice.</summary>
    public int NextId()
    {
        var next = JsonUtil.GetInt32(State, "last_id", 0) + 1;
        State["last_id"] = next;
        return next;
    }

    /// <summary>Makes a change whole or, when it fails, not at all.</summary>
    public T Change<T>(Func<T> change)
    {
        try
        {
            var result = change();
            Save();
            return result;
        }
        catch
        {
            State = JsonData.Parse(saved);
            throw;
        }
    }

    /// <summary>
    /// Writes a new file through to the disk and then puts it in the old one's place, so that a crash leaves one of
    /// them whole.
    /// </summary>
    private void Save()
    {
        var text = State.ToJson();
        if (text == saved)
            return;
        var fresh = file + ".new";
        using (var stream = File.Create(fresh))
        {
            stream.Write(Encoding.UTF8.GetBytes(text));
            stream.Flush(flushToDisk: true);
        }
        File.Move(fresh, file, overwrite: true);
        saved = text;
    }
}
