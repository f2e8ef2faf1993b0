using Saltmere.Core.Json;

namespace Saltmere.Game.UI;

/// <summary>What a condition asks about.</summary>
public static class ConditionType
{
    public const int RoleLevel = 1;

    /// <summary>The level of the dock.</summary>
    public const int DuckLevel = 2;

    public const int BuildCreate = 6;
}

/// <summary>One condition of an unlock row.</summary>
/// <param name="condition">See <see cref="ConditionType"/>.</param>
/// <param name="value">The level that must be reached, or the type of building that must stand.</param>
/// <param name="less">The level must not be reached instead.</param>
public readonly record struct ConditionDetail(int condition, int value, bool less)
{
    public static ConditionDetail Read(JsonData json) =>
        new(
            JsonUtil.GetInt32(json, "condition", 0),
            JsonUtil.GetInt32(json, "value", 0),
            JsonUtil.GetBool(json, "less", false)
        );
}
