using Saltmere.Core.Data;

namespace Saltmere.Core.Ships;

/// <summary>What an attack costs: more with every thousand that a ship carries, cut for each of them.</summary>
public static class FleetOil
{
    private const int Least = 100;

    /// <param name="loads">What each ship of the fleet carries.</param>
    public static int Of(IReadOnlyCollection<int> loads) =>
        loads.Count == 0
            ? 0
            : Math.Max(
                Least,
                loads.Sum(load => (int)(load / 1000f * Const.COST_OIL_RATIO / 100) * 100)
            );
}
