using System.Collections.Concurrent;
using System.Reflection;

namespace Saltmere.HotFix;

/// <summary>Calls what a class overrides: the way for a patch to "base".</summary>
internal static class BaseCalls
{
    private const BindingFlags All =
        BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.Instance
        | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<(Type, string), HostCall> Made = new();

    public static HostCall Find(Type type, string name) =>
        Made.GetOrAdd(
            (type, name),
            static key =>
            {
                var (type, name) = key;
                var methods = new List<MethodInfo>();
                for (var at = type.BaseType; at != null; at = at.BaseType)
                    foreach (var method in at.GetMember(name, MemberTypes.Method, All))
                        if (method is MethodInfo { IsAbstract: false } own)
                            MethodGroup.Add(methods, own);
                return methods.Count > 0
                    ? MethodGroup.Make($"{type.Name}'s base {name}", methods, asItIs: true).Call!
                    : throw new LuaException($"No base of {type.Name} has {name}");
            }
        );
}
