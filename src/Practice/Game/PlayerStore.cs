using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Files;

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
        JsonFile.FinishPairs(folder);
    }

    /// <summary>Everybody who has a character.</summary>
    public IEnumerable<Player> All =>
        Numbers.Distinct().Order().Select(Get).Where(player => player.HasCharacter);

    /// <summary>The highest number of which anything lies here, damaged files too.</summary>
    public int Highest => Numbers.Append(0).Max();

    private List<int> Numbers =>
        [
            .. Directory
                .GetFiles(folder)
                .Select(file => Path.GetFileName(file).Split('.')[0])
                .Select(name =>
                    int.TryParse(name, CultureInfo.InvariantCulture, out var id) ? id : 0
                )
                .Where(id => id > 0),
        ];

    /// <summary>Null for a number that nobody has; for numbers that clients name.</summary>
    public Player? Find(int id) =>
        loaded.ContainsKey(id) || JsonFile.Exists(PathOf(id)) ? Get(id) : null;

    public Player Get(int id)
    {
        if (loaded.TryGetValue(id, out var player))
            return player;
        player = new Player(id, PathOf(id));
        if (player.FileState is TwinState.Mended or TwinState.Returned or TwinState.Lost)
            player.Change(() =>
            {
                Mailbox.TellOfDamage(player);
                return Reply.Ok();
            });
        return loaded[id] = player;
    }

    /// <summary>His number finds a new player from now on.</summary>
    internal void Delete(Player player)
    {
        player.Delete();
        loaded.Remove(player.Id);
    }

    /// <summary>Where something lies that all players share.</summary>
    internal string PathOf(string name) => Path.Combine(folder, $"{name}.json");

    private string PathOf(int id) => PathOf(id.ToString(CultureInfo.InvariantCulture));

    /// <summary>Whether players may be called so. With angle brackets a name would style the texts it stands in.</summary>
    public static bool IsNameFit(string name) =>
        name.Trim() == name
        && name.Length > 0
        && name.Length <= Const.PLAYER_NAME_MAX
        && !name.Any(letter => char.IsControl(letter) || letter is '<' or '>');

    /// <summary>Whether a player may be called so: a fit name, and nobody else's.</summary>
    public bool IsNameFree(string name, Player player) =>
        IsNameFit(name)
        && !All.Any(other =>
            other != player
            && string.Equals(
                other["role"]["nick"]?.ToString(),
                name,
                StringComparison.OrdinalIgnoreCase
            )
        );
}
