using System.Reflection;

namespace Saltmere.HotFix;

/// <summary>Reads dictionaries as scripts expect: a missing key is nil and no failure.</summary>
internal static class Lookup
{
    public static MethodInfo? For(Type type)
    {
        var dictionary = type.GetInterfaces()
            .FirstOrDefault(each =>
                each.IsGenericType && each.GetGenericTypeDefinition() == typeof(IDictionary<,>)
            );
        return dictionary == null
            ? null
            : typeof(Lookup)
                .GetMethod(nameof(Get), BindingFlags.NonPublic | BindingFlags.Static)!
                .MakeGenericMethod(dictionary.GetGenericArguments());
    }

    private static object? Get<TKey, TValue>(IDictionary<TKey, TValue> dictionary, TKey key)
        where TKey : notnull => dictionary.TryGetValue(key, out var value) ? value : null;
}
