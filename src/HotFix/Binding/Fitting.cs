namespace Saltmere.HotFix;

using static Native;

/// <summary>Tells how well a script's value fits a type: 0 exactly, more with each step away, -1 not at all.</summary>
internal sealed unsafe class Fitting
{
    private const int Not = -1;
    private const int Converted = 15;
    private const int AsObject = 20;

    // What reflection knows of the type is slow to ask for at each call.
    private readonly Type type;
    private readonly bool takesNothing;
    private readonly bool isEnum;
    private readonly bool isNumber;
    private readonly bool isInteger;

    public Fitting(Type wanted)
    {
        wanted = wanted.IsByRef ? wanted.GetElementType()! : wanted;
        type = Nullable.GetUnderlyingType(wanted) ?? wanted;
        takesNothing = !wanted.IsValueType || type != wanted;
        isEnum = type.IsEnum;
        isNumber = Conversion.IsNumber(type);
        isInteger = Conversion.IsInteger(type);
    }

    public int Of(LuaState state, nint l, int index)
    {
        var kind = lua_type(l, index);
        if (kind <= LuaType.Nil)
            return takesNothing ? 1 : Not;
        if (type == typeof(object))
            return AsObject;
        var fit = OfValue(state, l, index, kind);
        return
            fit == Not
            && TypeOf(state, l, index, kind) is { } from
            && OwnConversions.Has(from, type)
            ? Converted
            : fit;
    }

    /// <summary>The class of a value that classes may declare conversions from.</summary>
    private static Type? TypeOf(LuaState state, nint l, int index, int kind) =>
        kind switch
        {
            LuaType.Boolean => typeof(bool),
            LuaType.Number => lua_isinteger(l, index) != 0 ? typeof(long) : typeof(double),
            LuaType.Text => typeof(string),
            LuaType.Object => state.Objects.At(l, index)?.GetType(),
            _ => null,
        };

    private int OfValue(LuaState state, nint l, int index, int kind) =>
        kind switch
        {
            LuaType.Boolean => type == typeof(bool) ? 0 : Not,
            LuaType.Number => OfNumber(l, index),
            LuaType.Text => type == typeof(string) ? 0
            : type == typeof(byte[]) ? 3
            : type == typeof(char) && lua_rawlen(l, index) == 1 ? 4
            : isNumber && IsNumber(l, index) ? 5
            : Not,
            LuaType.Table => type == typeof(LuaTable) ? 0
            : Conversion.Can(type, state.References.Take(l, index, kind)) ? 2
            : Not,
            LuaType.Function => type == typeof(LuaFunction) ? 0
            : type.IsAssignableFrom(typeof(LuaFunction)) ? 1
            : typeof(Delegate).IsAssignableFrom(type) ? 2
            : Not,
            LuaType.Object => OfObject(state.Objects.At(l, index)),
            _ => Not,
        };

    private int OfNumber(nint l, int index)
    {
        if (type == typeof(string))
            return 10;
        if (isEnum || type == typeof(char))
            return lua_isinteger(l, index) != 0 ? 8 : Not;
        if (!isNumber)
            return Not;
        if (lua_isinteger(l, index) == 0)
        {
            if (type == typeof(double))
                return 0;
            if (!isInteger)
                return 1;
            return double.IsInteger(lua_tonumberx(l, index, null)) ? 5 : Not;
        }
        var number = lua_tointegerx(l, index, null);
        if (type == typeof(int))
            return number is >= int.MinValue and <= int.MaxValue ? 0 : Not;
        if (type == typeof(long))
            return 1;
        return isInteger ? 4
            : type == typeof(double) ? 2
            : 3;
    }

    private int OfObject(object? item)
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
