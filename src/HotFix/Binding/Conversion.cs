using System.Collections;
using System.Globalization;

namespace Saltmere.HotFix;

/// <summary>Turns values that came from Lua as they are into the type that a member wants.</summary>
internal static class Conversion
{
    public static bool Can(Type type, object value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsInstanceOfType(value) || OwnConversions.Has(value.GetType(), type))
            return true;
        if (Ended.ResultOf(type) is { } result)
            return Can(result, value);
        return value switch
        {
            long => type.IsEnum || IsNumber(type) || type == typeof(char) || type == typeof(string),
            double number => type == typeof(string)
                || IsNumber(type) && (!IsInteger(type) || double.IsInteger(number)),
            string text => type == typeof(char) && text.Length == 1
                || IsNumber(type) && double.TryParse(text, CultureInfo.InvariantCulture, out _),
            LuaFunction => typeof(Delegate).IsAssignableFrom(type),
            LuaTable => ElementOf(type) != null || IsDictionary(type),
            _ => false,
        };
    }

    public static object To(Type type, object value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsInstanceOfType(value))
            return value;
        if (Ended.ResultOf(type) is { } result)
            return Ended.With(type, To(result, value));
        if (OwnConversions.Find(value.GetType(), type) is { } own)
            return OwnConversions.Do(own, value)!;
        return value switch
        {
            LuaFunction function => function.As(type),
            LuaTable table when IsDictionary(type) => ToDictionary(table, type),
            LuaTable table when ElementOf(type) is { } element => ToList(table, type, element),
            long number when type == typeof(ulong) => (ulong)number,
            _ when type.IsEnum => Enum.ToObject(type, value),
            _ => System.Convert.ChangeType(value, type, CultureInfo.InvariantCulture),
        };
    }

    /// <summary>The number behind an enum's value.</summary>
    public static object NumberOf(object value) =>
        System.Convert.ChangeType(
            value,
            Enum.GetUnderlyingType(value.GetType()),
            CultureInfo.InvariantCulture
        );

    public static bool IsNumber(Type type) =>
        type.IsPrimitive && type != typeof(bool) && type != typeof(char) || type == typeof(decimal);

    public static bool IsInteger(Type type) =>
        IsNumber(type)
        && type != typeof(double)
        && type != typeof(float)
        && type != typeof(decimal);

    /// <summary>What a table's sequence can become: an array, a list, or what both can stand for.</summary>
    public static Type? ElementOf(Type type)
    {
        if (type.IsArray)
            return type.GetArrayRank() == 1 ? type.GetElementType() : null;
        if (!type.IsGenericType || type.GetGenericArguments() is not [var element])
            return null;
        return type.IsAssignableFrom(typeof(List<>).MakeGenericType(element)) ? element : null;
    }

    private static bool IsDictionary(Type type) =>
        type.IsGenericType
        && type.GetGenericArguments() is [var key, var value]
        && type.IsAssignableFrom(typeof(Dictionary<,>).MakeGenericType(key, value));

    private static object ToList(LuaTable table, Type type, Type element)
    {
        var items = Array.CreateInstance(element, table.Length);
        for (var i = 0; i < items.Length; i++)
            if (table[(long)i + 1] is { } item)
                items.SetValue(To(element, item), i);
        return type.IsArray
            ? items
            : Activator.CreateInstance(typeof(List<>).MakeGenericType(element), items)!;
    }

    private static IDictionary ToDictionary(LuaTable table, Type type)
    {
        var types = type.GetGenericArguments();
        var made = (IDictionary)
            Activator.CreateInstance(typeof(Dictionary<,>).MakeGenericType(types))!;
        foreach (var (key, value) in table.Entries())
            made[To(types[0], key)] = To(types[1], value!);
        return made;
    }
}
