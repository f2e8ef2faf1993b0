using System.Security.Cryptography;
using System.Text;

namespace Saltmere.Practice.Game;

/// <summary>The keys that prove a login to the game server: random, and the last one of each account alone counts.</summary>
public sealed class LoginKeys
{
    private readonly Dictionary<(int Account, int Player), string> issued = [];
    private readonly Dictionary<int, string> names = [];

    /// <param name="name">What the player wants to be called, if the login asked.</param>
    public string Issue(int account, int player, string? name = null)
    {
        var key = Secrets.NewKey();
        lock (issued)
        {
            issued[(account, player)] = key;
            if (name != null)
                names[player] = name;
        }
        return key;
    }

    /// <summary>The player whose last key this is.</summary>
    public int? PlayerOf(string key)
    {
        lock (issued)
            return issued.FirstOrDefault(held => held.Value == key) is { Value: not null } found
                ? found.Key.Player
                : null;
    }

    public string? NameOf(int player)
    {
        lock (issued)
            return names.GetValueOrDefault(player);
    }

    public bool IsValid(int account, int player, string key)
    {
        string? expected;
        lock (issued)
            issued.TryGetValue((account, player), out expected);
        return expected != null
            && CryptographicOperations.FixedTimeEquals(
                Encoding.UTF8.GetBytes(expected),
                Encoding.UTF8.GetBytes(key)
            );
    }
}
