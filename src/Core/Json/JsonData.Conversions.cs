using System.Globalization;

namespace Saltmere.Core.Json;

/// <summary>
/// Typed reads. What can't be converted fails. Values whose text has an E or a + go through a decimal and lose
/// their fraction; other fractions go to the nearest whole number, halves to the even one.
/// </summary>
public sealed partial class JsonData
{
    internal double Number => BitConverter.Int64BitsToDouble(bits);

    /// <summary>A double whose text has no exponent; the range saves making the text of nearly all.</summary>
    private bool IsPlainDouble =>
        Math.Abs(Number) is 0 or (>= 0.001 and < 1e14) || !ToString().Contains('E');

    public int ToInt32() =>
        Kind switch
        {
            JsonKind.Integer => checked((int)bits),
            JsonKind.Double when IsPlainDouble => Convert.ToInt32(Number),
            JsonKind.Boolean => (int)bits,
            _ => TryDecimal(out var value) ? decimal.ToInt32(value) : int.Parse(Plain(), Invariant),
        };

    public uint ToUInt32() =>
        Kind switch
        {
            JsonKind.Integer => checked((uint)bits),
            JsonKind.Double when IsPlainDouble => Convert.ToUInt32(Number),
            JsonKind.Boolean => (uint)bits,
            _ => TryDecimal(out var value)
                ? decimal.ToUInt32(value)
                : uint.Parse(Plain(), Invariant),
        };

    public long ToInt64() =>
        Kind switch
        {
            JsonKind.Integer or JsonKind.Boolean => bits,
            JsonKind.Double when IsPlainDouble => Convert.ToInt64(Number),
            _ => TryDecimal(out var value)
                ? decimal.ToInt64(value)
                : long.Parse(Plain(), Invariant),
        };

    public ulong ToUInt64() =>
        Kind switch
        {
            JsonKind.Integer or JsonKind.Boolean => checked((ulong)bits),
            JsonKind.Double when IsPlainDouble => Convert.ToUInt64(Number),
            _ => TryDecimal(out var value)
                ? decimal.ToUInt64(value)
                : ulong.Parse(Plain(), Invariant),
        };

    public float ToSingle() =>
        Kind switch
        {
            JsonKind.Integer or JsonKind.Boolean => bits,
            JsonKind.Double when IsPlainDouble => (float)Number,
            _ => TryDecimal(out var value) ? (float)value : float.Parse(Plain(), Invariant),
        };

    public double ToDouble() =>
        Kind switch
        {
            JsonKind.Integer or JsonKind.Boolean => bits,
            JsonKind.Double when IsPlainDouble => Number,
            _ => TryDecimal(out var value) ? (double)value : double.Parse(Plain(), Invariant),
        };

    public bool ToBoolean() =>
        Kind switch
        {
            JsonKind.Boolean or JsonKind.Integer => bits != 0,
            JsonKind.Double => Number != 0,
            JsonKind.Text => bool.Parse((string)content!),
            JsonKind.Null => false,
            _ => throw new InvalidCastException($"A JSON value of kind {Kind} is no boolean"),
        };

    /// <summary>The text of the value: texts as they are, numbers and booleans printed, objects and arrays as JSON.</summary>
    public override string ToString() =>
        Kind switch
        {
            JsonKind.Text => (string)content!,
            JsonKind.Integer => bits.ToString(Invariant),
            JsonKind.Double => Number.ToString("G15", Invariant),
            JsonKind.Boolean => bits != 0 ? "True" : "False",
            JsonKind.Null => "",
            _ => ToJson(),
        };

    private static CultureInfo Invariant => CultureInfo.InvariantCulture;

    /// <summary>The road of texts with an E or a +; one that is no number counts as 0.</summary>
    private bool TryDecimal(out decimal value)
    {
        var text = ToString();
        var isDecimal = text.AsSpan().IndexOfAny('E', '+') >= 0;
        value = isDecimal ? JsonUtil.GetDecimalValue(text) : 0;
        return isDecimal;
    }

    private string Plain() =>
        content as string
        ?? throw new InvalidCastException($"A JSON value of kind {Kind} is no number");
}
