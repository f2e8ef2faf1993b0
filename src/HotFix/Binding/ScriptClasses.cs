using System.Collections;
using System.Collections.ObjectModel;
using System.Numerics;
using System.Reflection;
using System.Text;

namespace Saltmere.HotFix;

/// <summary>
/// What scripts reach: all classes of the given assemblies, private members included, and plain values and collections.
/// Files, processes and reflection stay closed to them.
/// </summary>
public sealed class ScriptClasses(params Assembly[] assemblies)
{
    private static readonly Type[] Plain =
    [
        typeof(object),
        typeof(string),
        typeof(bool),
        typeof(byte),
        typeof(short),
        typeof(int),
        typeof(uint),
        typeof(long),
        typeof(ulong),
        typeof(float),
        typeof(double),
        typeof(DateTime),
        typeof(TimeSpan),
        typeof(StringBuilder),
        typeof(Random),
        typeof(Array),
        typeof(Exception),
    ];

    private static readonly string[] PlainNamespaces =
    [
        typeof(Vector3).Namespace!,
        typeof(IEnumerable).Namespace!,
        typeof(List<>).Namespace!,
        typeof(ReadOnlyCollection<>).Namespace!,
        typeof(Enumerable).Namespace!,
    ];

    private readonly Lazy<ILookup<string, Type>> names = new(() =>
        assemblies
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.IsNested && type.Name[0] != '<')
            .Concat(Plain)
            .Concat([typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Quaternion)])
            .SelectMany(type => new[] { (type.Name, type), (type.FullName!, type) })
            .ToLookup(pair => pair.Item1, pair => pair.type)
    );

    /// <summary>Tells objects whose life in the game has ended: scripts can't keep them in memory.</summary>
    public Func<object, bool>? IsGone { get; init; }

    /// <summary>
    /// The class of a name, short or in full; null when there is none. Of several a public one comes first, and among these the
    /// one of the last assembly, so that a new class in a lower room takes no name away.
    /// </summary>
    public Type? Find(string name)
    {
        var found = names.Value[name].ToArray();
        if (found.Length < 2)
            return found.FirstOrDefault();
        var highest = found
            .Where(type => type.IsPublic)
            .GroupBy(type => Array.IndexOf(assemblies, type.Assembly))
            .MaxBy(room => room.Key);
        return highest?.Count() == 1
            ? highest.First()
            : throw new LuaException(
                $"'{name}' names several classes: {string.Join(", ", found.Select(type => type.FullName))}"
            );
    }

    /// <summary>Whether it is the game's own, so that scripts reach its private members too.</summary>
    internal bool IsOwn(Type type) => Array.IndexOf(assemblies, type.Assembly) >= 0;

    internal bool IsOpen(Type type) =>
        IsOwn(type)
        || type.IsArray
        || Array.IndexOf(Plain, type) >= 0
        || Array.IndexOf(PlainNamespaces, type.Namespace) >= 0
        || type.IsGenericType
            && type.Namespace == "System"
            && !typeof(Delegate).IsAssignableFrom(type);
}
