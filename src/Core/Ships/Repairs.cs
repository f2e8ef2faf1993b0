using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>What it takes to repair a ship. Halves go to the even number.</summary>
public static class Repairs
{
    private static readonly string[] resources = ["gold", "oil", "steel", "aluminum"];

    /// <summary>The hit points that are left, in per cent.</summary>
    public static int GetLeft(int hp, int total) =>
        hp < total ? Round((float)hp / total * 100) : 100;

    /// <summary>Seconds.</summary>
    public static int GetTime(ConfigItemShip row, int hp, int total) =>
        hp == 0 ? row.RepairTime : Round((float)row.RepairTime * (100 - GetLeft(hp, total)) / 100);

    /// <summary>The four resources and the seconds, for the hit points that are lost.</summary>
    public static JsonData GetCost(ConfigItemShip row, int hp, int total)
    {
        var lost = total > 0 ? Math.Clamp(Round(100 - (float)hp / total * 100), 0, 100) : 0;
        var cost = new JsonData();
        foreach (var resource in resources)
            cost[resource] = Round(
                (float)lost * JsonUtil.GetInt32(row.RepairCostRes, resource, 0) / 100
            );
        cost["repair_time"] = Round((float)lost * row.RepairTime / 100);
        return cost;
    }

    /// <summary>What repairing several ships costs together; they have no common time.</summary>
    public static JsonData Add(IEnumerable<JsonData> costs)
    {
        var sum = new int[resources.Length];
        foreach (var cost in costs)
            for (var i = 0; i < sum.Length; i++)
                sum[i] += JsonUtil.GetInt32(cost, resources[i], 0);
        var all = new JsonData();
        for (var i = 0; i < sum.Length; i++)
            all[resources[i]] = sum[i];
        all["repair_time"] = 0;
        return all;
    }

    private static int Round(float value) => (int)MathF.Round(value, MidpointRounding.ToEven);
}
