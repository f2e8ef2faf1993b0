using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>What a technology adds to one value.</summary>
public sealed class AdditionData
{
    public const int Flat = 1;
    public const int Percent = 2;

    public int Value;

    /// <summary>Anything but <see cref="Flat"/> and <see cref="Percent"/> adds nothing.</summary>
    public int ValueType;

    /// <param name="effect">The value of a technology's row.</param>
    public void Init(JsonData? effect)
    {
        Value = JsonUtil.GetInt32(effect, "value1", 0);
        ValueType = JsonUtil.GetInt32(effect, "type1", 0);
    }

    /// <summary>Adds an amount of the same type.</summary>
    public void AddValue(JsonData? effect) => Value += JsonUtil.GetInt32(effect, "value1", 0);

    /// <summary>The value with the addition.</summary>
    public float GetValue(float value) =>
        ValueType switch
        {
            Percent => (Value + 100) * value / 100,
            Flat => Value + value,
            _ => value,
        };

    /// <summary>The addition alone.</summary>
    public float GetAdditionValue(float value) =>
        ValueType switch
        {
            Percent => Value * value / 100,
            Flat => Value,
            _ => 0,
        };
}
