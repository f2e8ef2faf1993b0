using System.Collections.Concurrent;
using System.Reflection;

namespace Saltmere.HotFix;

/// <summary>The conversions that classes declare themselves; scripts have them done unseen, as C# does.</summary>
internal static class OwnConversions
{
    private static readonly ConcurrentDictionary<(Type From, Type To), MethodInfo?> known = new();

    public static bool Has(Type from, Type to) => Find(from, to) != null;

    /// <summary>Null when neither class declares one.</summary>
    public static MethodInfo? Find(Type from, Type to) =>
        // Numbers and texts have rules of their own.
        to.IsPrimitive
        || to == typeof(string)
        || to == typeof(object)
            ? null
            : known.GetOrAdd((from, to), static pair => Search(pair.From, pair.To));

    public static object? Do(MethodInfo conversion, object value) =>
        conversion.Invoke(null, [Conversion.To(TypeOf(conversion), value)]);

    private static MethodInfo? Search(Type from, Type to)
    {
        const BindingFlags flags = BindingFlags.Public | BindingFlags.Static;
        var declared = to.GetMethods(flags)
            .Concat(from.GetMethods(flags))
            .Where(each => each.Name == "op_Implicit" && each.ReturnType == to)
            .ToArray();
        return Array.Find(declared, each => TypeOf(each) == from)
            ?? Array.Find(declared, each => IsWider(from, TypeOf(each)));
    }

    private static bool IsWider(Type from, Type to) =>
        Conversion.IsNumber(from)
        && Conversion.IsNumber(to)
        && (Conversion.IsInteger(from) || !Conversion.IsInteger(to));

    private static Type TypeOf(MethodInfo conversion) =>
        conversion.GetParameters()[0].ParameterType;
}
