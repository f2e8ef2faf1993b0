using System.Collections.Concurrent;
using System.Reflection;

namespace Saltmere.HotFix;

/// <summary>Calls what a class overrides: the way for a patch to "base".</summary>
internal static class BaseCalls
{
    private static readonly ConcurrentDictionary<(Type, string, int), HostCall> Made = new();

    public static HostCall Find(Type type, string name, int arguments) =>
        Made.GetOrAdd(
            (type, name, arguments),
            static key =>
            {
                var (type, name, arguments) = key;
                for (var at = type.BaseType; at != null; at = at.BaseType)
                    foreach (
                        var method in at.GetMember(name, MemberTypes.Method, All).Cast<MethodInfo>()
                    )
                        if (!method.IsAbstract && method.GetParameters().Length == arguments)
                            return CallCompiler.Call(method, 1, asItIs: true);
                throw new LuaException(
                    $"No base of {type.Name} has {name} with {arguments} arguments"
                );
            }
        );

    private const BindingFlags All =
        BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.Instance
        | BindingFlags.DeclaredOnly;
}
