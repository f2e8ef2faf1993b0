using Saltmere.Core.Data;
using Saltmere.Core.Files;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Practice.Game.GuildWar;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>
/// All guilds, in one file beside the players. It goes to the disk with the change of the player who asks, or is undone with
/// it.
/// </summary>
internal sealed class GuildBook
{
    private const string Kept = "guilds";

    /// <summary>The kinds of things that the book has of a guild.</summary>
    private static readonly JsonData sample = JsonData.Parse(
        """
        {
          "union_id": 0, "members": {}, "applications": {}, "build_list": {}, "technologies": {}, "pieces": {}, "stores": {},
          "war": {}
        }
        """
    );

    private readonly GameServer server;

    /// <summary>What was mended last. An undone change brings back what the file holds.</summary>
    private JsonData? mended;

    /// <summary>Guilds with an entry that nobody can make sense of. It stays as it is, and the others go on.</summary>
    private readonly HashSet<string> unreadable = [];

    public GuildBook(GameServer server, string path)
    {
        this.server = server;
        var played = new JsonData();
        // As texts: a damaged port may have anything there, and the others go on.
        foreach (var player in server.Players.All)
            played[$"{player["role"]["union_id"]}"] = sample;
        File = new JsonFile(
            path,
            new JsonData
            {
                ["last_id"] = 0,
                ["debts"] = new JsonData(),
                [Kept] = played,
            }
        );
        if (File.State is TwinState.Returned or TwinState.Lost)
            foreach (var player in server.Players.All.Where(IsMember))
                player.Change(() =>
                {
                    Mailbox.TellOfGuilds(player, areLost: File.State == TwinState.Lost);
                    return Reply.Ok();
                });
    }

    /// <summary>What his own file says, whatever has become of the guilds.</summary>
    private static bool IsMember(Player player) => player["role"].Int("union_id") != 0;

    public JsonFile File { get; }

    public IEnumerable<Guild> All =>
        List
            .Members.Where(each => !unreadable.Contains(each.Key))
            .Select(each => new Guild(server, each.Value));

    private JsonData List
    {
        get
        {
            if (mended != File.Content)
            {
                mended = File.Content;
                Mend();
            }
            return File.Content[Kept]!;
        }
    }

    /// <summary>What players have earned and not got yet. It is theirs whatever becomes of their guild.</summary>
    public JsonData Debts => File.Content["debts"] ??= new JsonData();

    /// <summary>Null for a number that no guild has.</summary>
    public Guild? Find(int id) =>
        List[$"{id}"] is { } state && !unreadable.Contains($"{id}")
            ? new Guild(server, state)
            : null;

    /// <summary>The guild that a player or a captain is in.</summary>
    public Guild? Of(int member) => All.FirstOrDefault(guild => guild.Has(member));

    public Guild? Of(Player player) => Of(player.Id);

    public Guild Add(string name, string code, int badge, int language)
    {
        var id = File.Content.Int("last_id") + 1;
        File.Content["last_id"] = id;
        var state = new JsonData
        {
            ["union_id"] = id,
            ["name"] = name,
            ["code_name"] = code,
            ["badge"] = badge,
            ["language"] = language,
        };
        List[$"{id}"] = state;
        return new Guild(server, state);
    }

    public void Remove(Guild guild) => List.Remove($"{guild.Id}");

    /// <summary>
    /// Players' files may be gone since, and tables have fewer captains: nothing may ask for somebody whom nobody knows any more.
    /// </summary>
    private void Mend()
    {
        if (!File.Content.Has(Kept))
        {
            File.Content[Kept] = new JsonData();
            FirstGuilds.Found(this, server);
        }
        unreadable.Clear();
        foreach (var (id, state) in List.Members.ToList())
            try
            {
                var guild = new Guild(server, state);
                // One that its last member leaves is taken out.
                if (guild.Count == 0)
                    throw new InvalidDataException("Nobody is in it");
                foreach (var member in guild.Members)
                    if (!Person.Exists(server, member.Id))
                        guild.Remove(member.Id);
                foreach (var (applicant, _) in guild.Applicants)
                    if (!Person.Exists(server, applicant))
                        guild.Refuse(applicant);
                if (guild.State.Has("war"))
                    new WarState(guild).Mend(uid => Person.Exists(server, uid));
                if (guild.Count == 0)
                    Remove(guild);
                else if (guild.President!.Title != GuildPosition.President)
                    guild.FindSuccessor()!.Title = GuildPosition.President;
            }
            catch (Exception failure)
            {
                unreadable.Add(id);
                Log.Exception(failure, $"Practice server, guild {id}");
            }
    }
}
