using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>Draws what is in chests.</summary>
internal static class Chests
{
    /// <summary>One reward from each chest of a type; equal ones come as one with a higher count.</summary>
    public static JsonData Open(ConfigManager tables, int type, int count)
    {
        var rows = tables.ChestType().GetItem(type) is { } chest
            ? tables.ChestData().GetItems().Where(row => row.ItemGroup == chest.ItemGroup).ToArray()
            : [];
        if (rows.Sum(row => row.Probability) <= 0)
            throw new InvalidDataException($"There is nothing in chests of type {type}");
        return JsonData.NewArray(
            Enumerable
                .Range(0, count)
                .Select(_ => Lots.Draw(rows, row => row.Probability))
                .GroupBy(row => (row.Type, row.ItemId))
                .Select(same => new JsonData
                {
                    ["reward_type"] = same.Key.Type,
                    ["reward_id"] = same.Key.ItemId,
                    ["reward_num"] = same.Sum(row => row.Amount),
                })
        );
    }
}
