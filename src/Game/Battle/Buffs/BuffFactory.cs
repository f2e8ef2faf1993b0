using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>Makes buffs from their descriptions, and knows how all of them raise a value.</summary>
public static class BuffFactory
{
    /// <summary>None for a type that doesn't exist.</summary>
    public static BuffBase? GetBuff(JsonData? jsonData, CommandContext? context = null) =>
        jsonData != null && CaptainBuffKind.Of(JsonUtil.GetInt32(jsonData, "type", 0)) is { } kind
            ? new BuffBase(jsonData, kind, context)
            : null;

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
