/*
 * Copies a script table and the tables inside it into a JsonData by recursion. The method called
 * for the root sets the form of the deeper levels too: under ToObject a nested pure sequence comes
 * out as an empty object, because its keys aren't text, and ToArray reads positions 1 to Length.
 * Other values go through ToValue, and a type it doesn't list makes the whole conversion fail.
 */
using Saltmere.Core.Logging;
using Saltmere.HotFix;

namespace Saltmere.Core.Json;

/// <summary>Turns the tables of scripts into JSON: as an object by their text keys, or as an array by their sequence.</summary>
public static class LuaTableJson
{
    /// <summary>Deeper tables are taken for one that holds itself.</summary>
    private const int Deepest = 200;

    public static JsonData ToObject(LuaTable? table) => ToObject(table, Deepest);

    public static JsonData ToArray(LuaTable table) => ToArray(table, Deepest);

    private static JsonData ToObject(LuaTable? table, int depth)
    {
        var json = new JsonData();
        foreach (var (key, value) in table?.Entries() ?? [])
        {
            if (key is not string name)
                continue;
            // Only the log gets the hidden form; the JSON receives the real value.
            DebugHelp.LogDebug(
                "tp:{0} nm:{1} v:{2}.",
                value?.GetType(),
                value?.GetType().Name,
                Secrets.IsSecret(name) ? Secrets.Hidden : value
            );
            json[name] = value is LuaTable inner ? ToObject(inner, Deeper(depth)) : ToValue(value);
        }
        return json;
    }

    private static JsonData ToArray(LuaTable table, int depth)
    {
        var json = JsonData.NewArray();
        for (long i = 1; i <= table.Length; i++)
            json.Add(
                table[i] is LuaTable inner ? ToArray(inner, Deeper(depth)) : ToValue(table[i])
            );
        return json;
    }

    /// <summary>
    /// The root has depth 200 and a table 200 levels below it has 0. One level more throws, before
    /// endless recursion could overflow the stack, which no catch can stop.
    /// </summary>
    private static int Deeper(int depth) =>
        depth > 0
            ? depth - 1
            : throw new LuaException("A table that holds itself has no JSON form");

    /// <summary>
    /// A JsonData goes in as it is, not copied, so a later change to it shows in the result.
    /// </summary>
    private static JsonData ToValue(object? value) =>
        value switch
        {
            null => JsonData.Null,
            bool truth => truth,
            long number => number,
            double number => number,
            string text => text,
            JsonData json => json,
            _ => throw new LuaException($"A {value.GetType().Name} has no JSON form"),
        };
}
