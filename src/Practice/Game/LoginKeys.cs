using System.Security.Cryptography;
using System.Text;

namespace Saltmere.Practice.Game;

/// <summary>The keys that prove a login to the game server: random, and the last one of each account alone counts.</summary>
public sealed class LoginKeys
{
    private readonly Dictionary<(int Account, int Player), string> issued = [];

    public string Issue(int account, int player)
    {
        var key = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(24));
        lock (issued)
            issued[(account, player)] = key;
        return key;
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
