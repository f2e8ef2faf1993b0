using Saltmere.Core.Json;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>Makes buffs from their descriptions.</summary>
public static class BuffFactory
{
    private const int Highest = 34;

    /// <summary>Makes the kind for a type; types that aren't here get the base, which raises nothing.</summary>
    internal static Dictionary<int, Func<BuffBase>> Kinds { get; } = [];

    public static BuffBase? GetBuff(JsonData? jsonData)
    {
        var type = JsonUtil.GetInt32(jsonData, "type", 0);
        if (jsonData == null || type is < 1 or > Highest)
            return null;
        var buff = Kinds.TryGetValue(type, out var make) ? make() : new BuffBase();
        buff.Init(jsonData);
        return buff;
    }

    /// <summary>A value with its raise: 1 adds it, 2 adds ten-thousandths of the value, anything else changes nothing.</summary>
    public static float GetValue(float original, float reduce, int valueType) =>
        Raise(original, reduce, valueType, 10000);

    /// <summary>The same in hundredths.</summary>
    public static float GetValueByPercent(float original, float reduce, int valueType) =>
        Raise(original, reduce, valueType, 100);

    private static float Raise(float original, float reduce, int valueType, float whole) =>
        valueType switch
        {
            1 => original + reduce,
            2 => original + original * reduce / whole,
            _ => original,
        };
}
