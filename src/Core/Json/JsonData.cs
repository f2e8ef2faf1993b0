using System.Diagnostics.CodeAnalysis;

namespace Saltmere.Core.Json;

public enum JsonKind : byte
{
    Null,
    Boolean,
    Integer,
    Double,
    Text,
    Array,
    Object,
}

/// <summary>
/// One JSON value. <c>new JsonData { ["id"] = 5 }</c> makes an object; its members keep their order and are
/// reached by name or position. Only arrays and objects change after they are made.
/// </summary>
public sealed partial class JsonData
{
    public static readonly JsonData Null = new(JsonKind.Null, 0, null);

    private static readonly JsonData True = new(JsonKind.Boolean, 1, null);
    private static readonly JsonData False = new(JsonKind.Boolean, 0, null);

    /// <summary>Most whole numbers are small; values don't change, so these are shared.</summary>
    private static readonly JsonData[] SmallNumbers =
    [
        .. Enumerable.Range(0, 256).Select(number => new JsonData(JsonKind.Integer, number, null)),
    ];

    private readonly long bits;
    private readonly object? content;

    /// <summary>An empty object.</summary>
    public JsonData()
        : this(JsonKind.Object, 0, new JsonMembers(0)) { }

    private JsonData(JsonKind kind, long bits, object? content)
    {
        Kind = kind;
        this.bits = bits;
        this.content = content;
    }

    public JsonKind Kind { get; }

    public bool IsNull => Kind == JsonKind.Null;

    public bool IsObject => Kind == JsonKind.Object;

    public bool IsArray => Kind == JsonKind.Array;

    /// <summary>The number of elements or members; 0 for everything else.</summary>
    public int Count =>
        content switch
        {
            List<JsonData> list => list.Count,
            JsonMembers members => members.Count,
            _ => 0,
        };

    /// <summary>The names of an object's members in their order.</summary>
    public IReadOnlyList<string> Keys => [.. Members.Select(member => member.Key)];

    /// <summary>An object's members in their order; none for everything else.</summary>
    public IReadOnlyList<KeyValuePair<string, JsonData>> Members =>
        content is JsonMembers members ? members.List : [];

    /// <summary>An array's elements, or the values of an object's members; none for everything else.</summary>
    public IReadOnlyList<JsonData> Items =>
        content switch
        {
            List<JsonData> list => list,
            JsonMembers members => [.. members.List.Select(member => member.Value)],
            _ => [],
        };

    /// <summary>A member of an object; null when there is none of the name.</summary>
    public JsonData? this[string name]
    {
        get => (content as JsonMembers)?.Get(name);
        set => Expect<JsonMembers>().Set(name, value ?? Null);
    }

    /// <summary>An array's element or the value of an object's member at a position; null outside.</summary>
    public JsonData? this[int index]
    {
        get
        {
            if ((uint)index >= (uint)Count)
                return null;
            return content is JsonMembers members
                ? members.List[index].Value
                : ((List<JsonData>)content!)[index];
        }
    }

    public static JsonData NewArray(params IEnumerable<JsonData?> items) =>
        new(JsonKind.Array, 0, items.Select(item => item ?? Null).ToList());

    public static implicit operator JsonData(bool value) => value ? True : False;

    public static implicit operator JsonData(int value) => (long)value;

    public static implicit operator JsonData(long value) =>
        (ulong)value < (ulong)SmallNumbers.Length
            ? SmallNumbers[value]
            : new(JsonKind.Integer, value, null);

    public static implicit operator JsonData(double value) =>
        new(JsonKind.Double, BitConverter.DoubleToInt64Bits(value), null);

    public static implicit operator JsonData(string? value) =>
        value == null ? Null : new(JsonKind.Text, 0, value);

    /// <summary>Reads JSON text of any depth; a text that isn't JSON fails with a <see cref="System.Text.Json.JsonException"/>.</summary>
    public static JsonData Parse(string text) => JsonReading.Read(text);

    public static JsonData Parse(ReadOnlySpan<byte> utf8) => JsonReading.Read(utf8);

    public static bool TryParse(string? text, [NotNullWhen(true)] out JsonData? value)
    {
        value = null;
        if (string.IsNullOrWhiteSpace(text))
            return false;
        try
        {
            value = Parse(text);
            return true;
        }
        catch (System.Text.Json.JsonException)
        {
            return false;
        }
    }

    public bool Has(string name) => this[name] != null;

    /// <summary>Appends an element to an array.</summary>
    public void Add(JsonData? item) => Expect<List<JsonData>>().Add(item ?? Null);

    public bool Remove(string name) => content is JsonMembers members && members.Remove(name);

    /// <summary>The JSON text of any value; <see cref="ToString"/> gives texts without quotes.</summary>
    public string ToJson() => JsonWriting.Write(this);

    /// <summary>An object that makes each member when somebody asks for it. So tests find out what a server wants to know.</summary>
    internal static JsonData NewObject(Func<string, JsonData?> make) =>
        new(JsonKind.Object, 0, new JsonMembers(0, make));

    internal static JsonData NewArray(ReadOnlySpan<JsonData> values)
    {
        var list = new List<JsonData>(values.Length);
        list.AddRange(values);
        return new(JsonKind.Array, 0, list);
    }

    /// <summary>An object with these members; of those that share a name, the last counts.</summary>
    internal static JsonData NewObject(ReadOnlySpan<string> names, ReadOnlySpan<JsonData> values)
    {
        var members = new JsonMembers(values.Length);
        for (var i = 0; i < names.Length; i++)
            members.Set(names[i], values[i]);
        return new(JsonKind.Object, 0, members);
    }

    private T Expect<T>()
        where T : class =>
        content as T
        ?? throw new InvalidOperationException($"A JSON value of kind {Kind} can't take this");
}
