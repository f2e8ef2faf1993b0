using System.ComponentModel;
using System.Reflection;

namespace Saltmere.Core.Util;

/// <summary>Finds enumeration values by their texts: the one of a <see cref="DescriptionAttribute"/>, or the name.</summary>
public static class EnumUtil
{
    private static readonly Dictionary<Type, Dictionary<string, object>> Known = [];

    /// <summary>The number of names, two for one number included.</summary>
    public static int Length<T>()
        where T : struct, Enum => Enum.GetNames<T>().Length;

    public static string GetString<T>(T enumVal)
        where T : struct, Enum
    {
        var name = enumVal.ToString();
        return typeof(T).GetField(name)?.GetCustomAttribute<DescriptionAttribute>()?.Description
            ?? name;
    }

    /// <summary>The value with a text; without one it fails. A text that was found once is found so again.</summary>
    public static T GetEnum<T>(
        string str,
        StringComparison comparisonType = StringComparison.Ordinal
    )
        where T : struct, Enum
    {
        if (!Known.TryGetValue(typeof(T), out var found))
            Known[typeof(T)] = found = [];
        if (found.TryGetValue(str, out var known))
            return (T)known;
        foreach (var value in Enum.GetValues<T>())
        {
            if (!GetString(value).Equals(str, comparisonType))
                continue;
            found[str] = value;
            return value;
        }
        throw new ArgumentException(
            $"EnumUtils.GetEnum() - {str} has no matching value in enum {typeof(T)}"
        );
    }

    public static bool TryGetEnum<T>(string str, StringComparison comparisonType, out T outVal)
        where T : struct, Enum
    {
        try
        {
            outVal = GetEnum<T>(str, comparisonType);
            return true;
        }
        catch (ArgumentException)
        {
            outVal = default;
            return false;
        }
    }

    public static bool TryGetEnum<T>(string str, out T outVal)
        where T : struct, Enum => TryGetEnum(str, StringComparison.Ordinal, out outVal);

    /// <summary>The value of a name, of several joined by commas, or of a number.</summary>
    public static T Parse<T>(string str)
        where T : struct, Enum => Enum.Parse<T>(str);

    public static T SafeParse<T>(string? str)
        where T : struct, Enum => Enum.TryParse<T>(str, out var value) ? value : default;

    public static bool TryCast<T>(object? inVal, out T? outVal)
    {
        outVal = inVal is T value ? value : default;
        return inVal is null or T;
    }
}
