using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Saltmere.Practice;

/// <summary>Makes keys, and the digests that are kept in place of keys and passwords.</summary>
internal static class Secrets
{
    private const int Rounds = 600_000;
    private const int SaltSize = 16;
    private const int DigestSize = 32;

    public static string NewKey() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(24));

    /// <summary>For keys that a machine has drawn; nobody guesses those.</summary>
    public static string Digest(string key) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)));

    /// <summary>For passwords: slow to compute and different each time.</summary>
    public static string HashPassword(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltSize);
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{Rounds}.{Convert.ToBase64String(salt)}.{Convert.ToBase64String(Derive(password, salt, Rounds))}"
        );
    }

    public static bool IsPassword(string password, string hash)
    {
        if (hash.Split('.') is not [var rounds, var salt, var digest])
            return false;
        var derived = Derive(
            password,
            Convert.FromBase64String(salt),
            int.Parse(rounds, CultureInfo.InvariantCulture)
        );
        return CryptographicOperations.FixedTimeEquals(derived, Convert.FromBase64String(digest));
    }

    private static byte[] Derive(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA256, DigestSize);
}
