/*
 * Stores a table as JSON text in UTF-8: an object with one entry, whose key is the table's class
 * name and whose value is the table's own state. Read finds the class by that name, creates it and
 * hands the state back through SetState. WriteRow and ReadRow do the same for a single row by
 * reflection over its public fields, so the field names are part of the format.
 */
using System.Reflection;
using System.Text;
using Saltmere.Core.Json;

namespace Saltmere.Core.Data;

/// <summary>Turns a loaded table into bytes and back. Only the build that wrote a snapshot reads it.</summary>
internal static class TableSnapshot
{
    /// <summary>The bytes of a table; those of nothing for null.</summary>
    public static byte[] Write(ICsvTable? table)
    {
        // Stays an empty object for null, which Read recognises by its count of 0 and turns back
        // into null.
        var state = new JsonData();
        if (table != null)
            state[table.GetType().Name] = table.GetState();
        return Encoding.UTF8.GetBytes(state.ToJson());
    }

    /// <summary>A new table from its bytes; what is no snapshot fails.</summary>
    public static ICsvTable? Read(byte[] bytes)
    {
        var state = JsonData.Parse(bytes);
        if (state.Count == 0)
            return null;
        // Write stores the bare class name, so a table class must live in this namespace and
        // assembly to be found again.
        var type = typeof(TableSnapshot).Assembly.GetType(
            $"{typeof(TableSnapshot).Namespace}.{state.Keys[0]}"
        );
        // GetType gives null for an unknown name. Testing the interface too keeps the cast below
        // from failing on another class of this namespace.
        if (type == null || !type.IsAssignableTo(typeof(ICsvTable)))
            throw new FormatException($"There is no table {state.Keys[0]}");
        // Needs a public constructor without parameters on the table class.
        var table = (ICsvTable)Activator.CreateInstance(type)!;
        table.SetState(state[0]!);
        return table;
    }

    /// <summary>The fields of a row by their names.</summary>
    public static JsonData WriteRow(ConfigItem row)
    {
        // Numbers are widened so that none is lost: a uint of 3000000000 doesn't fit an int but
        // fits a long. A field of a type not listed here is written as null.
        var fields = new JsonData();
        foreach (var field in row.GetType().GetFields())
            fields[field.Name] = field.GetValue(row) switch
            {
                int number => number,
                uint number => (long)number,
                float number => (double)number,
                string text => text,
                string[] cells => JsonData.NewArray(cells.Select(cell => (JsonData)cell)),
                JsonData json => json,
                _ => JsonData.Null,
            };
        return fields;
    }

    public static void ReadRow(ConfigItem row, JsonData fields)
    {
        // A null is skipped, so the field keeps what the new row had. That also covers the types
        // that WriteRow can't write.
        foreach (var field in row.GetType().GetFields())
            if (fields[field.Name] is { IsNull: false } value)
                field.SetValue(row, Convert(value, field));
    }

    /// <summary>
    /// Goes by the field's type, because SetValue refuses a boxed long for a uint field or a double
    /// for a float one. What is left over is passed on as JSON.
    /// </summary>
    private static object Convert(JsonData value, FieldInfo field) =>
        Type.GetTypeCode(field.FieldType) switch
        {
            TypeCode.Int32 => value.ToInt32(),
            TypeCode.UInt32 => value.ToUInt32(),
            TypeCode.Single => value.ToSingle(),
            TypeCode.String => value.ToString(),
            _ when field.FieldType == typeof(string[]) => value
                .Items.Select(cell => cell.ToString())
                .ToArray(),
            _ => value,
        };
}
