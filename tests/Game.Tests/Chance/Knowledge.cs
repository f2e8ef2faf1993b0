using System.Collections;
using System.Reflection;
using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Game.Tests.Chance;

/// <summary>All that the client knows of its player, each value by its name.</summary>
internal static class Knowledge
{
    private const BindingFlags Own =
        BindingFlags.Instance
        | BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly;

    private static readonly Dictionary<Type, List<FieldInfo>> Fields = [];

    public static Dictionary<string, string> Read()
    {
        var values = new Dictionary<string, string>();
        Read(DataPool.Instance, "", values, []);
        return values;
    }

    private static void Read(
        object? thing,
        string name,
        Dictionary<string, string> values,
        HashSet<object> above
    )
    {
        switch (thing)
        {
            case null or Delegate or Component or SceneObject or Asset or JsonData:
                return;
            case string or IFormattable or bool:
                values.TryAdd(name, $"{thing}");
                return;
            case IDictionary pairs:
                foreach (DictionaryEntry pair in pairs)
                    Read(pair.Value, $"{name}[{pair.Key}]", values, above);
                return;
            case IEnumerable items:
                foreach (var item in items)
                    ReadItem(item, name, values, above);
                return;
        }
        var type = thing.GetType();
        if (type.Name.StartsWith("Config") || !type.IsValueType && !above.Add(thing))
            return;
        foreach (var field in FieldsOf(type))
            Read(field.GetValue(thing), $"{name}.{NameOf(field)}", values, above);
        above.Remove(thing);
    }

    /// <summary>Goes by its Id, or by all that it says: a list may have another order later.</summary>
    private static void ReadItem(
        object? item,
        string list,
        Dictionary<string, string> values,
        HashSet<object> above
    )
    {
        var id = item is null or string or IFormattable or bool
            ? null
            : FieldsOf(item.GetType())
                .Find(field => NameOf(field).EndsWith("Id") && field.FieldType == typeof(int));
        if (id != null)
        {
            Read(item, $"{list}[{id.GetValue(item)}]", values, above);
            return;
        }
        var parts = new Dictionary<string, string>();
        Read(item, "", parts, above);
        values.TryAdd(
            $"{list}[{string.Join(' ', parts.Select(part => part.Key + part.Value))}]",
            "there"
        );
    }

    private static string NameOf(FieldInfo field) =>
        field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;

    private static List<FieldInfo> FieldsOf(Type type)
    {
        if (!Fields.TryGetValue(type, out var fields))
        {
            Fields[type] = fields = [];
            for (var kind = type; kind != null && kind != typeof(object); kind = kind.BaseType)
                fields.AddRange(kind.GetFields(Own));
        }
        return fields;
    }
}
