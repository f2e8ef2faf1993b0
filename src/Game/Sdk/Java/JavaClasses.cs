namespace Saltmere.Game.Sdk.Java;

/// <summary>Names the C# class that answers for each Java class.</summary>
public static class JavaClasses
{
    public static Type Find(string name) =>
        Desktop.DesktopClasses.All.TryGetValue(name, out var type)
            ? type
            : throw new TypeLoadException($"No Java class {name} on this platform");
}
