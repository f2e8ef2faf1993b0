using System.Runtime.CompilerServices;
using System.Text;

namespace Saltmere.HotFix;

using static Native;

/// <summary>
/// Turns values into Lua's and back. Numbers, texts, byte arrays and enums are Lua values; everything else is a userdata.
/// The tests of T cost nothing: the JIT keeps only the branch of the type at hand.
/// </summary>
internal static unsafe class Values
{
    private const int ShortText = 256;

    public static void Push<T>(LuaState state, nint l, T value)
    {
        if (typeof(T) == typeof(int))
            lua_pushinteger(l, Unsafe.As<T, int>(ref value));
        else if (typeof(T) == typeof(long) || typeof(T) == typeof(ulong))
            lua_pushinteger(l, Unsafe.As<T, long>(ref value));
        else if (typeof(T) == typeof(uint))
            lua_pushinteger(l, Unsafe.As<T, uint>(ref value));
        else if (typeof(T) == typeof(short))
            lua_pushinteger(l, Unsafe.As<T, short>(ref value));
        else if (typeof(T) == typeof(ushort))
            lua_pushinteger(l, Unsafe.As<T, ushort>(ref value));
        else if (typeof(T) == typeof(byte))
            lua_pushinteger(l, Unsafe.As<T, byte>(ref value));
        else if (typeof(T) == typeof(sbyte))
            lua_pushinteger(l, Unsafe.As<T, sbyte>(ref value));
        else if (typeof(T) == typeof(bool))
            lua_pushboolean(l, Unsafe.As<T, bool>(ref value) ? 1 : 0);
        else if (typeof(T) == typeof(float))
            lua_pushnumber(l, Unsafe.As<T, float>(ref value));
        else if (typeof(T) == typeof(double))
            lua_pushnumber(l, Unsafe.As<T, double>(ref value));
        else
            PushObject(state, l, value);
    }

    /// <summary>Reads an argument; one that doesn't fit is a fault of the script.</summary>
    public static T Read<T>(LuaState state, nint l, int index)
    {
        if (typeof(T) == typeof(int))
        {
            var value = (int)Integer(l, index, int.MinValue, int.MaxValue);
            return Unsafe.As<int, T>(ref value);
        }
        if (typeof(T) == typeof(long) || typeof(T) == typeof(ulong))
        {
            var value = Integer(l, index, long.MinValue, long.MaxValue);
            return Unsafe.As<long, T>(ref value);
        }
        if (typeof(T) == typeof(float))
        {
            var value = (float)Number(l, index);
            return Unsafe.As<float, T>(ref value);
        }
        if (typeof(T) == typeof(double))
        {
            var value = Number(l, index);
            return Unsafe.As<double, T>(ref value);
        }
        if (typeof(T) == typeof(bool))
        {
            var value = Truth(l, index);
            return Unsafe.As<bool, T>(ref value);
        }
        if (
            !typeof(T).IsValueType
            && lua_type(l, index) == LuaType.Object
            && state.Objects.At(l, index) is T item
        )
            return item;
        return (T)ReadOther(state, l, index, typeof(T))!;
    }

    /// <summary>Reads the object that a method is called on.</summary>
    public static T ReadInstance<T>(LuaState state, nint l, int index) =>
        lua_type(l, index) == LuaType.Object && state.Objects.At(l, index) is T item
            ? item
            : throw new LuaException(
                lua_type(l, index) == LuaType.Object && state.Objects.At(l, index) == null
                    ? $"The {typeof(T).Name} is gone"
                    : $"A {typeof(T).Name} comes first: call methods with ':'"
            );

    /// <summary>The same for a struct, in its box.</summary>
    public static object ReadBox<T>(LuaState state, nint l, int index)
    {
        ReadInstance<T>(state, l, index);
        return state.Objects.At(l, index)!;
    }

    /// <summary>Reads what a function answered for a method: nothing stands for the type's default.</summary>
    public static T ReadAnswer<T>(LuaState state, nint l, int index)
    {
        if (lua_type(l, index) <= LuaType.Nil)
            return Ended.Default<T>()!;
        try
        {
            return Read<T>(state, l, index);
        }
        catch (MisfitException misfit)
        {
            throw new LuaException($"The script's answer doesn't fit: {misfit.Message}");
        }
    }

    /// <summary>Turns what came as any object into a type, as if it came from Lua directly.</summary>
    public static T Convert<T>(object? value) =>
        value switch
        {
            T fitting => fitting,
            null => Ended.Default<T>()!,
            _ => (T)Conversion.To(typeof(T), value),
        };

    public static void PushText(nint l, string text)
    {
        var most = Encoding.UTF8.GetMaxByteCount(text.Length);
        var bytes = most <= ShortText ? stackalloc byte[ShortText] : new byte[most];
        PushBytes(l, bytes[..Encoding.UTF8.GetBytes(text, bytes)]);
    }

    public static void PushBytes(nint l, ReadOnlySpan<byte> bytes)
    {
        fixed (byte* start = bytes)
            lua_pushlstring(l, start, bytes.Length);
    }

    /// <summary>The text at a place that holds text, or a number that isn't a key.</summary>
    public static string Text(nint l, int index)
    {
        var start = lua_tolstring(l, index, out var length);
        return start == null ? "" : Encoding.UTF8.GetString(start, (int)length);
    }

    public static byte[] Bytes(nint l, int index)
    {
        var start = lua_tolstring(l, index, out var length);
        return new ReadOnlySpan<byte>(start, (int)length).ToArray();
    }

    private static void PushObject(LuaState state, nint l, object? value)
    {
        switch (value)
        {
            case null:
                lua_pushnil(l);
                break;
            case string text:
                PushText(l, text);
                break;
            case int number:
                lua_pushinteger(l, number);
                break;
            case long number:
                lua_pushinteger(l, number);
                break;
            case bool truth:
                lua_pushboolean(l, truth ? 1 : 0);
                break;
            case double number:
                lua_pushnumber(l, number);
                break;
            case float number:
                lua_pushnumber(l, number);
                break;
            case LuaReference reference when reference.State == state:
                lua_rawgeti(l, Registry, reference.Key);
                break;
            case byte[] bytes:
                PushBytes(l, bytes);
                break;
            case ReadOnlyMemory<byte> bytes:
                PushBytes(l, bytes.Span);
                break;
            case char letter:
                PushText(l, letter.ToString());
                break;
            case decimal number:
                lua_pushnumber(l, (double)number);
                break;
            case ulong number:
                lua_pushinteger(l, (long)number);
                break;
            case byte or sbyte or short or ushort or uint:
                lua_pushinteger(l, System.Convert.ToInt64(value));
                break;
            case Enum:
                PushObject(state, l, Conversion.NumberOf(value));
                break;
            default:
                state.Objects.Push(l, value);
                break;
        }
    }

    private static object? ReadOther(LuaState state, nint l, int index, Type type)
    {
        var kind = lua_type(l, index);
        object? value = kind switch
        {
            LuaType.None or LuaType.Nil => null,
            LuaType.Boolean => lua_toboolean(l, index) != 0,
            LuaType.Number when lua_isinteger(l, index) != 0 => lua_tointegerx(l, index, null),
            LuaType.Number => lua_tonumberx(l, index, null),
            LuaType.Text when type == typeof(byte[]) => Bytes(l, index),
            LuaType.Text => Text(l, index),
            LuaType.Object => state.Objects.At(l, index),
            LuaType.Table or LuaType.Function or LuaType.Coroutine => state.References.Take(
                l,
                index,
                kind
            ),
            _ => null,
        };
        if (value == null && (!type.IsValueType || Nullable.GetUnderlyingType(type) != null))
            return null;
        if (value == null || !type.IsInstanceOfType(value) && !Conversion.Can(type, value))
            throw new MisfitException(index, type, value?.GetType().Name ?? "nothing");
        return Conversion.To(type, value);
    }

    private static long Integer(nint l, int index, long least, long most)
    {
        int isNumber;
        var value = lua_tointegerx(l, index, &isNumber);
        if (isNumber == 0 || value < least || value > most)
            throw new MisfitException(
                index,
                most == int.MaxValue ? typeof(int) : typeof(long),
                Describe(l, index)
            );
        return value;
    }

    private static double Number(nint l, int index)
    {
        int isNumber;
        var value = lua_tonumberx(l, index, &isNumber);
        if (isNumber == 0)
            throw new MisfitException(index, typeof(double), Describe(l, index));
        return value;
    }

    /// <summary>As Lua has it, but for the number 0, which older scripts answer for "no".</summary>
    private static bool Truth(nint l, int index) =>
        lua_type(l, index) == LuaType.Number
            ? lua_tonumberx(l, index, null) != 0
            : lua_toboolean(l, index) != 0;

    private static string Describe(nint l, int index)
    {
        var type = lua_type(l, index);
        return type == LuaType.Number
            ? lua_tonumberx(l, index, null).ToString()
            : LuaType.Name(type);
    }
}

/// <summary>A script's value that doesn't fit where it goes; the caller adds the name of the method.</summary>
internal sealed class MisfitException(int index, Type wanted, string found)
    : Exception($"{wanted.Name} expected, got {found}")
{
    public int Index => index;
}
