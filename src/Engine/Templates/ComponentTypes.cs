using System.Reflection;

namespace Saltmere.Engine;

/// <summary>Finds component types by the names that templates use.</summary>
public static class ComponentTypes
{
    private static readonly Dictionary<string, Type> Known = [];
    private static readonly HashSet<Assembly> Read = [];

    static ComponentTypes() => Add(typeof(Component).Assembly);

    /// <summary>
    /// Makes the components of an assembly known; a name that another room has used stays with it. What a class keeps to
    /// itself is no name for templates.
    /// </summary>
    public static void Add(Assembly assembly)
    {
        if (!Read.Add(assembly))
            return;
        foreach (var type in assembly.GetTypes())
            if (
                type
                    is { IsAbstract: false, IsGenericTypeDefinition: false, IsNestedPrivate: false }
                && typeof(Component).IsAssignableFrom(type)
            )
                Known.TryAdd(type.Name, type);
    }

    public static Type? Find(string name) => Known.GetValueOrDefault(name);
}
