using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Saltmere.Core.Json;

/// <summary>
/// Typed getters over JSON objects. The default stands for an absent object or key only: a value that is there
/// is converted, and one that can't be makes the getter fail.
/// </summary>
public static partial class JsonUtil
{
    public static bool GetBool(JsonData? json_object, string key, bool defaultValue) =>
        json_object?[key] is { } value ? value.ToBoolean() : defaultValue;

    public static int GetInt32(JsonData? json_object, string key, int defaultValue) =>
        json_object?[key] is { } value ? value.ToInt32() : defaultValue;

    public static uint GetUInt32(JsonData? json_object, string key, uint defaultValue) =>
        json_object?[key] is { } value ? value.ToUInt32() : defaultValue;

    public static long GetInt64(JsonData? json_object, string key, long defaultValue) =>
        json_object?[key] is { } value ? value.ToInt64() : defaultValue;

    public static ulong GetUInt64(JsonData? json_object, string key, ulong defaultValue) =>
        json_object?[key] is { } value ? value.ToUInt64() : defaultValue;

    public static float GetFloat(JsonData? json_object, string key, float defaultValue) =>
        json_object?[key] is { } value ? value.ToSingle() : defaultValue;

    public static double GetDouble(JsonData? json_object, string key, double defaultValue) =>
        json_object?[key] is { } value ? value.ToDouble() : defaultValue;

    /// <summary>A member as text; in an array the key is the 1-based position.</summary>
    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static string? GetString(JsonData? json_object, string key, string? defaultValue) =>
        Find(json_object, key) is { } value ? value.ToString() : defaultValue;

    /// <summary>The element at a 1-based position as a whole number; the default when it is none.</summary>
    public static int GetJAInt(JsonData? json_arr, string key, int defaultValue) =>
        json_arr is { IsArray: true }
        && Find(json_arr, key) is { } value
        && int.TryParse(value.ToString(), CultureInfo.InvariantCulture, out var number)
            ? number
            : defaultValue;

    public static JsonData? GetJsonObject(JsonData? json_object, string key) =>
        json_object?[key] is { IsObject: true } value ? value : null;

    public static JsonData? GetJsonArray(JsonData? json_object, string key) =>
        json_object?[key] is { IsArray: true } value ? value : null;

    public static IReadOnlyList<JsonData>? GetJsonList(JsonData? json_object, string key) =>
        GetJsonArray(json_object, key)?.Items;

    public static IReadOnlyList<T>? GetJsonList<T>(JsonData? json_object, string key) =>
        GetJsonList(json_object, key) as IReadOnlyList<T>;

    /// <summary>A member of any kind but null.</summary>
    public static JsonData? GetObj(JsonData? json_object, string key) =>
        json_object?[key] is { IsNull: false } value ? value : null;

    public static IReadOnlyList<string>? GetJsonKeys(JsonData? json_object) => json_object?.Keys;

    public static int GetJOArrayCount(JsonData? json_object) => json_object?.Count ?? -1;

    public static JsonData? GetJOArrayAt(JsonData? json_object, int idx) => json_object?[idx];

    public static IEnumeratorJsonObj? GetObjAsHash(JsonData? obj) =>
        obj switch
        {
            { IsArray: true } => new enumeratorList(obj),
            { IsObject: true } => new enumeratorJsonObject(obj),
            _ => null,
        };

    public static IEnumeratorJsonObj? GetObjAsHash(JsonData? json_object, string key) =>
        GetObjAsHash(json_object?[key]);

    /// <summary>The elements of an array, or the values of an object in its order; none when it is missing.</summary>
    public static IReadOnlyList<JsonData> GetValues(JsonData? json_object, string key) =>
        GetValues(json_object?[key]);

    /// <summary>The same of a container itself.</summary>
    public static IReadOnlyList<JsonData> GetValues(JsonData? container) =>
        container switch
        {
            { IsArray: true } list => list.Items,
            { IsObject: true } list => [.. list.Members.Select(member => member.Value!)],
            _ => [],
        };

    /// <summary>Reads a number in any usual spelling; a text that is none counts as 0.</summary>
    public static decimal GetDecimalValue(string str) =>
        decimal.TryParse(str, NumberStyles.Any, CultureInfo.InvariantCulture, out var value)
            ? value
            : 0;

    private static JsonData? Find(JsonData? container, string key)
    {
        if (container is not { IsArray: true })
            return container?[key];
        return
            int.TryParse(key, NumberStyles.None, CultureInfo.InvariantCulture, out var position)
            && key[0] != '0'
            ? container[position - 1]
            : null;
    }
}
