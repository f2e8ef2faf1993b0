using System.Globalization;
using System.Numerics;

namespace Saltmere.Core.Util;

/// <summary>
/// Holds a value of a ship, gun or skill. An operator takes the held value as the other operand's type first: a
/// float becomes the nearest whole number, a half the even one.
/// </summary>
public sealed class EncryptData<T>
    where T : struct, INumber<T>
{
    private T data;

    public T EncryptValue
    {
        get => data;
        set => data = value;
    }

    public static int operator +(EncryptData<T> held, int n) => unchecked(n + held.Whole);

    public static float operator +(EncryptData<T> held, float n) => n + held.Single;

    public static int operator -(EncryptData<T> held, int n) => unchecked(held.Whole - n);

    public static float operator -(EncryptData<T> held, float n) => held.Single - n;

    public static int operator *(EncryptData<T> held, int n) => unchecked(n * held.Whole);

    public static float operator *(EncryptData<T> held, float n) => n * held.Single;

    /// <summary>A divisor of 0 gives 0.</summary>
    public static int operator /(EncryptData<T> held, int n) =>
        n switch
        {
            0 => 0,
            -1 => unchecked(-held.Whole),
            _ => held.Whole / n,
        };

    public static float operator /(EncryptData<T> held, float n) => held.Single / n;

    public override string ToString() => data.ToString(null, CultureInfo.InvariantCulture);

    private int Whole => data is float value ? Convert.ToInt32(value) : int.CreateChecked(data);

    private float Single => float.CreateTruncating(data);
}
