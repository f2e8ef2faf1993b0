using Saltmere.Core.Files;
using Saltmere.Core.Json;
using Saltmere.Practice.Game.Arenas;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Practice.Game;

/// <summary>
/// All that the server knows of a player, as one JSON object with a member for each feature. It is on disk before
/// the player hears that a change was made.
/// </summary>
public sealed class Player(int id, string path)
{
    private readonly JsonFile file = new(path, NewPlayer.Sample);

    public int Id => id;

    public JsonData State => file.Content;

    /// <summary>By the server's clock. Whoever looks on sees by it whether anything has come about for him.</summary>
    internal long SavedAt => file.SavedAt;

    /// <summary>How his file was found.</summary>
    internal TwinState FileState => file.State;

    internal PlayedFight? Fight { get; set; }

    /// <summary>The raid for which the player chooses a landing place.</summary>
    internal ClaimedRaid? Raid { get; set; }

    /// <summary>What a developer has given himself until he logs out.</summary>
    internal FightAid Aid { get; set; } = new();

    /// <summary>Whom the player may challenge in the arena.</summary>
    internal ArenaOffer? ArenaOffer { get; set; }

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
        var next = State.Int("last_id") + 1;
        State["last_id"] = next;
        return next;
    }

    /// <summary>Keeps the state of a login that worked.</summary>
    internal void Remember() => file.Remember();

    /// <summary>Takes the state of the last login that worked; false when there is none. To be called within a change.</summary>
    internal bool Return() => file.Return();

    internal bool IsDeleted => file.IsDeleted;

    /// <summary>Takes all that was kept of him off the disk. What still holds him can't bring him back.</summary>
    internal void Delete() => file.Delete();

    /// <summary>Makes a change whole or, when it fails or is refused, not at all.</summary>
    public Reply Change(Func<Reply> change) => Change(change, null);

    /// <summary>Peace that nobody has paid for stays as long as it was.</summary>
    private void FollowClock()
    {
        var hasPeace = Plunder.HasPeace(State);
        file.FollowClock();
        if (hasPeace)
            Plunder.KeepPeace(State);
    }

    /// <param name="shared">Changes with the player, or not at all.</param>
    internal Reply Change(Func<Reply> change, JsonFile? shared)
    {
        Reply reply;
        try
        {
            FollowClock();
            shared?.FollowClock();
            reply = change();
            if (reply.IsOk && shared != null)
                JsonFile.Save(shared, file);
            else if (reply.IsOk)
                file.Save();
        }
        catch
        {
            file.Undo();
            shared?.Undo();
            throw;
        }
        if (!reply.IsOk)
        {
            file.Undo();
            shared?.Undo();
        }
        return reply;
    }
}
