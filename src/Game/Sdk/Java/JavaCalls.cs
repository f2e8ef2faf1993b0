using System.Collections;
using System.Reflection;

namespace Saltmere.Game.Sdk.Java;

/// <summary>
/// Finds what a Java name means on the C# class that stands for a Java class: a method of that name with a capital
/// first letter, or, for "getName", "isName" and "setName", the property Name.
/// </summary>
internal static class JavaCalls
{
    private const BindingFlags Members =
        BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance;

    public static object New(Type type, object?[] args) =>
        Activator.CreateInstance(Checked(type), Array.ConvertAll(args, ToJava))!;

    public static object? Call(Type type, object? target, string method, object?[] args)
    {
        if (target is Enum constant && method == "ordinal")
            return Convert.ToInt32(constant);
        var given = Array.ConvertAll(args, ToJava);
        var name = Capital(method);
        foreach (var found in Checked(type).GetMethods(Members))
            if (found.Name == name && IsOwn(found) && Fits(found.GetParameters(), given))
                return found.Invoke(target, BindingFlags.DoNotWrapExceptions, null, given, null);
        if (FindAccessor(type, method, given.Length) is not { } accessor)
            throw new MissingMethodException(type.Name, method);
        return accessor.Invoke(target, BindingFlags.DoNotWrapExceptions, null, given, null);
    }

    public static object? Get(Type type, object? target, string field)
    {
        if (type.IsEnum)
            return Enum.Parse(type, field);
        var found =
            Checked(type).GetProperty(Capital(field), Members)
            ?? throw new MissingFieldException(type.Name, field);
        return found.GetValue(target);
    }

    public static T ToGame<T>(object? value) =>
        typeof(T) == typeof(JavaObject) && value != null
            ? (T)(object)new JavaObject(value)
            : (T)value!;

    public static object? ToJava(object? value) =>
        value switch
        {
            JavaObject handle => handle.Target,
            OrbekObject wrapper => wrapper.GetObject()?.Target,
            _ => value,
        };

    /// <summary>Whether a value crosses as itself and not as a handle.</summary>
    public static bool IsPlain(object value) => value is string or bool or int or long or Array;

    /// <summary>Of the runtime's own classes only collections stand for Java's; scripts reach no others through here.</summary>
    private static Type Checked(Type type) =>
        type.Namespace is not ("System" or ['S', 'y', 's', 't', 'e', 'm', '.', ..])
        || typeof(IEnumerable).IsAssignableFrom(type)
            ? type
            : throw new TypeLoadException($"{type.Name} stands for no Java class");

    /// <summary>What every C# object has means nothing in Java, "getType" above all.</summary>
    private static bool IsOwn(MethodInfo method) => method.DeclaringType != typeof(object);

    private static bool Fits(ParameterInfo[] wanted, object?[] given) =>
        wanted.Length == given.Length
        && wanted
            .Zip(given)
            .All(pair =>
                pair.Second == null
                    ? !pair.First.ParameterType.IsValueType
                    : pair.First.ParameterType.IsInstanceOfType(pair.Second)
            );

    private static MethodInfo? FindAccessor(Type type, string method, int count) =>
        (method, count) switch
        {
            (['g', 'e', 't', .. var name], 0) => type.GetProperty(name, Members)?.GetMethod,
            (['i', 's', .. var name], 0) => type.GetProperty(name, Members)?.GetMethod,
            (['s', 'e', 't', .. var name], 1) => type.GetProperty(name, Members)?.SetMethod,
            _ => null,
        };

    private static string Capital(string name) => char.ToUpperInvariant(name[0]) + name[1..];
}
