/*
 * Looks up component methods by name through reflection and calls them. Component.Call uses Find
 * and then Invoke, while SceneObject.Send goes through Send, which does both. Known caches the
 * candidates for a type and name, and Plain the delegates for void methods without parameters, so
 * repeated calls skip the search.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Saltmere.Engine;

/// <summary>Finds and calls component methods by name; each is looked up once and then called through a delegate.</summary>
public static class Methods
{
    /// <summary>
    /// DeclaredOnly limits a search to one class, so that Named can climb the base classes itself
    /// and reach their private methods too.
    /// </summary>
    private const BindingFlags Own =
        BindingFlags.Instance
        | BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<(Type, string), MethodInfo[]> Known = new();
    private static readonly ConcurrentDictionary<MethodInfo, Action<Component>> Plain = new();

    /// <summary>The method that takes these arguments: the most derived one first, private ones of base classes included.</summary>
    public static MethodInfo? Find(Type type, string name, ReadOnlySpan<object?> arguments)
    {
        foreach (var method in Named(type, name))
            if (Accepts(method.GetParameters(), arguments))
                return method;
        return null;
    }

    public static object? Invoke(MethodInfo method, Component target, object?[] arguments)
    {
        // Only void methods without parameters take the quick path through a cached delegate; all
        // others go through reflection.
        if (
            arguments.Length == 0
            && method.ReturnType == typeof(void)
            && method.GetParameters().Length == 0
        )
        {
            Plain.GetOrAdd(method, MakePlain)(target);
            return null;
        }
        var parameters = method.GetParameters();
        // Fills up what the caller left out: for parameters (int a, int b = 5) and arguments [1],
        // the call gets [1, 5]. Accepts has made sure that those parameters have defaults.
        if (parameters.Length > arguments.Length)
            arguments =
            [
                .. arguments,
                .. parameters[arguments.Length..].Select(parameter => parameter.DefaultValue),
            ];
        // Without DoNotWrapExceptions the callers would catch and log a TargetInvocationException
        // instead of the method's own failure.
        return method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    /// <summary>Delivers a message: a method that takes the argument comes before one without parameters; none is no failure.</summary>
    internal static void Send(Component target, string name, object? argument)
    {
        // A null argument skips this lookup, so that a method callable without arguments is tried
        // before one whose parameter can take null.
        var method = argument != null ? Find(target.GetType(), name, [argument]) : null;
        if (method != null)
        {
            Invoke(method, target, [argument]);
            return;
        }
        method = Find(target.GetType(), name, []) ?? Find(target.GetType(), name, [null]);
        if (method != null)
            Invoke(method, target, method.GetParameters().Length == 1 ? [argument] : []);
    }

    private static MethodInfo[] Named(Type type, string name) =>
        Known.GetOrAdd(
            (type, name),
            static key =>
            {
                var found = new List<MethodInfo>();
                // Starting at the type itself puts derived methods before those of its bases, and
                // Find takes the first that fits. Generic methods are left out, as they can't be
                // called without type arguments.
                for (var at = key.Item1; at != null && at != typeof(object); at = at.BaseType)
                    foreach (var method in at.GetMethods(Own))
                        if (method.Name == key.Item2 && !method.IsGenericMethodDefinition)
                            found.Add(method);
                return [.. found];
            }
        );

    private static Action<Component> MakePlain(MethodInfo method)
    {
        // Typed needs the declaring class as its type argument, which is known only at run time,
        // so it is closed through reflection once per method.
        var make = typeof(Methods).GetMethod(
            nameof(Typed),
            BindingFlags.NonPublic | BindingFlags.Static
        )!;
        return (Action<Component>)
            make.MakeGenericMethod(method.DeclaringType!).Invoke(null, [method])!;
    }

    private static Action<Component> Typed<T>(MethodInfo method)
        where T : Component
    {
        // The delegate takes the instance as its first argument, so one delegate serves all
        // targets; the cast fails for a target of another class.
        var call = method.CreateDelegate<Action<T>>();
        return target => call((T)target);
    }

    private static bool Accepts(ParameterInfo[] parameters, ReadOnlySpan<object?> arguments)
    {
        if (parameters.Length < arguments.Length)
            return false;
        for (var i = 0; i < parameters.Length; i++)
        {
            // Types must fit without conversion: an int isn't accepted for a float parameter. Null
            // fits reference types and nullable values, but not a plain int.
            var type = parameters[i].ParameterType;
            if (i >= arguments.Length)
            {
                if (!parameters[i].HasDefaultValue)
                    return false;
            }
            else if (arguments[i] == null)
            {
                if (type.IsValueType && Nullable.GetUnderlyingType(type) == null)
                    return false;
            }
            else if (!type.IsInstanceOfType(arguments[i]))
                return false;
        }
        return true;
    }
}
