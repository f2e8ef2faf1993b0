using Saltmere.Core.Files;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Guilds;

/// <summary>
/// All guilds, in one file beside the players. It goes to the disk with the change of the player who asks, or is undone with
/// it.
/// </summary>
internal sealed class GuildBook
{
    private const string Kept = "guilds";

    private readonly GameServer server;

    public GuildBook(GameServer server, string path)
    {
        this.server = server;
        File = new JsonFile(path);
        if (!File.Content.Has(Kept))
            FirstGuilds.Found(this, server);
        if (File.State is TwinState.Returned or TwinState.Lost)
            foreach (var player in server.Players.All)
                player.Change(() =>
                {
                    Mailbox.TellOfGuilds(player, areLost: File.State == TwinState.Lost);
                    return Reply.Ok();
                });
    }

    public JsonFile File { get; }

    public IEnumerable<Guild> All => List.Members.Select(each => new Guild(server, each.Value));

    private JsonData List => File.Content[Kept] ??= new JsonData();

    /// <summary>Null for a number that no guild has.</summary>
    public Guild? Find(int id) => List[$"{id}"] is { } state ? new Guild(server, state) : null;

    /// <summary>The guild that a player or a captain is in.</summary>
    public Guild? Of(int member) => All.FirstOrDefault(guild => guild.Has(member));

    public Guild? Of(Player player) => Of(player.Id);

    public Guild Add(string name, string code, int badge, int language)
    {
        var id = JsonUtil.GetInt32(File.Content, "last_id", 0) + 1;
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
}
