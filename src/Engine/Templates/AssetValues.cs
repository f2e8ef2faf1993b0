namespace Saltmere.Engine;

/// <summary>Members that hold an asset, or a list of them; templates name these by paths divided by commas.</summary>
internal static class AssetValues
{
    /// <summary>The kind of asset that a member of this type holds; null for all other types.</summary>
    public static Type? KindOf(Type type)
    {
        var element =
            type.GetElementType()
            ?? (
                type.IsGenericType
                && type.GetGenericTypeDefinition() is var open
                && (open == typeof(IReadOnlyList<>) || open == typeof(List<>))
                    ? type.GetGenericArguments()[0]
                    : type
            );
        return typeof(Asset).IsAssignableFrom(element) ? element : null;
    }

    public static string[] Paths(Type type, string text) =>
        typeof(Asset).IsAssignableFrom(type)
            ? [text]
            : text.Split(
                ',',
                StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries
            );

    /// <summary>The value for a member from what was found for its paths.</summary>
    public static object? Combine(Type type, Type kind, Asset?[] found)
    {
        if (typeof(Asset).IsAssignableFrom(type))
            return found[0];
        var items = Array.CreateInstance(kind, found.Length);
        found.CopyTo(items, 0);
        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)
            ? Activator.CreateInstance(type, items)
            : items;
    }
}
