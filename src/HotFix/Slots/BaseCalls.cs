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
    private static readonly ConcurrentDictionary<(Type, string), HostCall> MadeOwn = new();

    /// <summary>The method itself, by the name under which it is patched.</summary>
    public static HostCall FindOwn(Type type, string name) =>
        MadeOwn.GetOrAdd(
            (type, name),
            static key =>
            {
                var (type, name) = key;
                var parts = name.Split('#');
                var form = parts.Length > 1 && int.TryParse(parts[1], out var number) ? number : 0;
                var method = type.GetMethods(All | BindingFlags.Static)
                    .Where(each => each.Name == parts[0])
                    .OrderBy(each => each.MetadataToken)
                    .ElementAtOrDefault(form);
                return method != null && MethodGroup.CanCall(method)
                    ? MethodGroup.Make($"{type.Name}'s own {name}", [method], asItIs: true).Call!
                    : throw new LuaException($"{type.Name} has no method {name} to call");
            }
        );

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
