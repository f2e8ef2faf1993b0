using System.Collections.Concurrent;

namespace Saltmere.Game.Sdk.Java;

/// <summary>Names the C# class that answers for each Java class. The platform's layer fills it; tests may put others in.</summary>
public static class JavaClasses
{
    private static readonly ConcurrentDictionary<string, Type> known = new(
        Desktop.DesktopClasses.All
    );

    public static Type Find(string name) =>
        known.TryGetValue(name, out var type)
            ? type
            : throw new TypeLoadException($"No Java class {name} on this platform");

    /// <summary>Puts another class in a name's place and gives back the one before.</summary>
    internal static Type? Replace(string name, Type type)
    {
        var former = known.GetValueOrDefault(name);
        known[name] = type;
        return former;
    }
}
