using System.Collections;
using System.Reflection;
using System.Text;

namespace Saltmere.Core.Net.Protocol;

/// <summary>Base for records that messages carry.</summary>
public abstract class protoClassBase
{
    public string getString() => PBNew.ObjToJson(this);
}

/// <summary>Debug texts of objects and lists; the wire has a format of its own.</summary>
public static class PBNew
{
    public static string ObjToJson(object obj)
    {
        if (obj.GetType().IsValueType)
            return obj.ToString() ?? "";
        var members =
            from property in Properties(obj.GetType())
            let value = property.GetValue(obj)
            where value != null
            select $"\"{property.Name}\":{ValueText(value)}";
        return "{" + string.Join(",", members) + "}";
    }

    public static string ToJson(IEnumerable sequence) =>
        sequence is string text
            ? $"'{text}'"
            : "[" + string.Join(",", sequence.Cast<object>().Select(ObjToJson)) + "]";

    public static string ToArrayString(IEnumerable sequence) =>
        "[" + string.Join(",", sequence.Cast<object>().Select(item => $"'{item}'")) + "]";

    public static string String2Json(string s)
    {
        var text = new StringBuilder(s.Length);
        foreach (var c in s)
            _ = c switch
            {
                '"' => text.Append("\\\""),
                '\\' => text.Append(@"\\"),
                '/' => text.Append("\\/"),
                '\b' => text.Append("\\b"),
                '\t' => text.Append("\\t"),
                '\n' => text.Append("\\n"),
                '\f' => text.Append("\\f"),
                '\r' => text.Append("\\r"),
                _ => text.Append(c),
            };
        return text.ToString();
    }

    public static string StringFormat(string str, Type type) =>
        type == typeof(string) ? $"\"{String2Json(str)}\""
        : type == typeof(DateTime) ? $"\"{str}\""
        : type == typeof(bool) ? str.ToLowerInvariant()
        : str;

    /// <param name="jsonName">Empty takes the name of the first element's class.</param>
    public static string ListToJson<T>(IReadOnlyList<T> list, string jsonName = "")
    {
        var name = jsonName == "" ? list[0]!.GetType().Name : jsonName;
        var items = list.Select(item =>
            "{"
            + string.Join(
                ",",
                Properties(typeof(T))
                    .Select(property =>
                        $"\"{property.Name}\":{StringFormat(property.GetValue(item)?.ToString() ?? "", property.PropertyType)}"
                    )
            )
            + "}"
        );
        return $"{{\"{name}\":[{string.Join(",", items)}]}}";
    }

    private static IEnumerable<PropertyInfo> Properties(Type type) =>
        type.GetProperties().Where(property => property.GetIndexParameters().Length == 0);

    private static string ValueText(object value) =>
        value switch
        {
            string or DateTime or Guid or TimeSpan => $"'{value}'",
            IEnumerable sequence => ToJson(sequence),
            _ => value.ToString() ?? "",
        };
}

/// <summary>Lists of ids; each operation answers a new list.</summary>
public static class Util
{
    public static List<int> ListAddOne(List<int> list1, int id) => [.. list1, id];

    public static List<int> ListRemoveOne(List<int> list1, int id_except) =>
        [.. list1.Where(id => id != id_except)];

    public static List<int> CombineList(List<int> list1, List<int>? list2, int id_except) =>
        [.. id_except == -1 ? list1 : ListRemoveOne(list1, id_except), .. list2 ?? []];
}
