namespace Saltmere.HotFix;

using static Native;

/// <summary>Tells how well a script's value fits a type: 0 exactly, more with each step away, -1 not at all.</summary>
internal static unsafe class Fitting
{
    private const int Not = -1;
    private const int AsObject = 20;

    public static int Of(LuaState state, nint l, int index, Type type)
    {
        type = type.IsByRef ? type.GetElementType()! : type;
        var kind = lua_type(l, index);
        if (kind <= LuaType.Nil)
            return !type.IsValueType || Nullable.GetUnderlyingType(type) != null ? 1 : Not;
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(object))
            return AsObject;
        return kind switch
        {
            LuaType.Boolean => type == typeof(bool) ? 0 : Not,
            LuaType.Number => OfNumber(l, index, type),
            LuaType.Text => type == typeof(string) ? 0
            : type == typeof(byte[]) ? 3
            : type == typeof(char) && lua_rawlen(l, index) == 1 ? 4
            : Conversion.IsNumber(type) && IsNumber(l, index) ? 5
            : Not,
            LuaType.Table => type == typeof(LuaTable) ? 0
            : Conversion.Can(type, state.References.Take(l, index, kind)) ? 2
            : Not,
            LuaType.Function => type == typeof(LuaFunction) ? 0
            : typeof(Delegate).IsAssignableFrom(type) ? 2
            : Not,
            LuaType.Object => OfObject(state.Objects.At(l, index), type),
            _ => Not,
        };
    }

    private static int OfNumber(nint l, int index, Type type)
    {
        if (type == typeof(string))
            return 10;
        if (type.IsEnum || type == typeof(char))
            return lua_isinteger(l, index) != 0 ? 8 : Not;
        if (!Conversion.IsNumber(type))
            return Not;
        if (lua_isinteger(l, index) == 0)
        {
            if (type == typeof(double))
                return 0;
            if (!Conversion.IsInteger(type))
                return 1;
            return double.IsInteger(lua_tonumberx(l, index, null)) ? 5 : Not;
        }
        var number = lua_tointegerx(l, index, null);
        if (type == typeof(int))
            return number is >= int.MinValue and <= int.MaxValue ? 0 : Not;
        if (type == typeof(long))
            return 1;
        return Conversion.IsInteger(type) ? 4
            : type == typeof(double) ? 2
            : 3;
    }

    private static int OfObject(object? item, Type type)
    {
        if (!type.IsInstanceOfType(item))
            return Not;
        if (type.IsInterface)
            return 10;
        var steps = 0;
        for (var at = item!.GetType(); at != null && at != type; at = at.BaseType)
            steps++;
        return Math.Min(steps, 9);
    }

    private static bool IsNumber(nint l, int index)
    {
        int isNumber;
        lua_tonumberx(l, index, &isNumber);
        return isNumber != 0;
    }
}
