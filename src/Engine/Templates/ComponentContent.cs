namespace Saltmere.Engine;

/// <summary>
/// Reads the elements inside of a component's own element, such as the clips of a player. A reader runs once for
/// a template; what it returns fills the component of each instance.
/// </summary>
public static class ComponentContent
{
    private static readonly Dictionary<
        Type,
        Func<TemplateNode, TemplateContext, Action<Component>>
    > Readers = [];

    /// <summary>Adds the reader for a component type and those that derive from it.</summary>
    public static void Add(
        Type type,
        Func<TemplateNode, TemplateContext, Action<Component>> reader
    ) => Readers[type] = reader;

    internal static Func<TemplateNode, TemplateContext, Action<Component>>? Find(Type type)
    {
        for (var at = type; at != null; at = at.BaseType)
            if (Readers.TryGetValue(at, out var reader))
                return reader;
        return null;
    }
}
