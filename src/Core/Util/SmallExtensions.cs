namespace Saltmere.Core.Util;

public static class DictionaryExtension
{
    public static Dictionary<TKey, TValue> AddOrReplace<TKey, TValue>(
        this Dictionary<TKey, TValue> dict,
        TKey key,
        TValue value
    )
        where TKey : notnull
    {
        dict[key] = value;
        return dict;
    }

    /// <summary>Adds a pair unless the key is there; answers the dictionary, unlike its own method.</summary>
    public static Dictionary<TKey, TValue> TryAdd<TKey, TValue>(
        Dictionary<TKey, TValue> dict,
        TKey key,
        TValue value
    )
        where TKey : notnull
    {
        dict.TryAdd(key, value);
        return dict;
    }
}

public static class DateExtension
{
    /// <summary>The seconds from 1970 to a date as its calendar shows it, whatever its time zone.</summary>
    public static long ToUnixTime(this DateTime date) =>
        (long)Math.Round((date - DateTime.UnixEpoch).TotalSeconds);
}

/// <summary>Bits of 64-bit numbers, for scripts.</summary>
public static class Bit32
{
    public static long band(params long[] args) => Join(args, static (a, b) => a & b);

    public static long bor(params long[] args) => Join(args, static (a, b) => a | b);

    public static long xor(params long[] args) => Join(args, static (a, b) => a ^ b);

    public static bool btest(long u, int bit) => (u >> bit & 1) != 0;

    public static long lshift(long u, int bit) => u << bit;

    public static long rshift(long u, int bit) => u >> bit;

    public static long bnot(long u) => ~u;

    private static long Join(long[] args, Func<long, long, long> join) =>
        args.Length < 2 ? 0 : args.Aggregate(join);
}
