/*
 * Gives the game Java's list and map under their Java method names, kept in a C# List and
 * Dictionary.
 */
namespace Saltmere.Game.Sdk.Desktop;

internal sealed class JavaList
{
    public JavaList() { }

    public JavaList(IEnumerable<object?> items) => Items.AddRange(items);

    public List<object?> Items { get; } = [];

    public void Add(object? item) => Items.Add(item);

    public int Size() => Items.Count;

    /// <summary>
    /// An index outside 0 to Size() - 1 throws.
    /// </summary>
    public object? Get(int index) => Items[index];
}

internal sealed class JavaMap
{
    public Dictionary<string, string> Values { get; } = [];

    /// <summary>
    /// A key put twice keeps the later value.
    /// </summary>
    public void Put(string key, string value) => Values[key] = value;
}
