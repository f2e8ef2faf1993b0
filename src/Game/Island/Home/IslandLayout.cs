/*
 * Turns an island row's lists of cell numbers into a lookup from cell to use, and into lists of
 * cells for each use. Of builds a layout once per row object and shares it afterwards; UseOf tells
 * which use a kind of building needs, and Cells gives the cells for it. Nothing changes after the
 * constructor, so all callers can read the same instance.
 */
using System.Runtime.CompilerServices;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Game.Island;

/// <summary>What may stand on a cell.</summary>
public enum CellUse
{
    /// <summary>Nothing: beach, hills, berths.</summary>
    None,
    Buildings,
    Docks,

    /// <summary>What floats.</summary>
    Water,
}

/// <summary>The cells of a kind of island, as they lie before it turns.</summary>
public sealed class IslandLayout
{
    /// <summary>
    /// Keyed by the row object's identity: another row object gets its own layout, and an entry
    /// doesn't keep its row alive.
    /// </summary>
    private static readonly ConditionalWeakTable<ConfigItemIsland, IslandLayout> Known = [];

    private readonly CellUse[] uses;

    private IslandLayout(ConfigItemIsland row)
    {
        Size = row.Size;
        uses = new CellUse[Size * Size];
        // Later marks overwrite earlier ones, so this order is a ranking: a cell in both
        // NoBuildPos and CanBuildPos ends as Buildings, and one that no list names stays Water.
        Array.Fill(uses, CellUse.Water);
        foreach (
            var blocked in new[]
            {
                row.NoBuildPos,
                row.ShipPos1,
                row.ShipPos2,
                row.ShipPos3,
                row.ShipPos4,
            }
        )
            Mark(blocked, CellUse.None);
        Mark(row.DockPos, CellUse.Docks);
        Mark(row.CanBuildPos, CellUse.Buildings);
        // A new building comes to the near end first, where the player sees it.
        Buildings = [.. Numbers(row.CanBuildPos).Reverse()];
        Docks = [.. Numbers(row.DockPos)];
        // Read back from the marked cells, so it must come after every Mark.
        Water = [.. Enumerable.Range(1, uses.Length).Where(cell => this[cell] == CellUse.Water)];
    }

    public int Size { get; }

    public IReadOnlyList<int> Buildings { get; }

    public IReadOnlyList<int> Docks { get; }

    public IReadOnlyList<int> Water { get; }

    /// <summary>
    /// Cells count from 1: with a Size of 3 they run from 1 to 9, and 0 or 10 throws.
    /// </summary>
    public CellUse this[int cell] => uses[cell - 1];

    /// <summary>Null for a kind that doesn't exist.</summary>
    public static IslandLayout? Of(int islandType) =>
        ConfigIslandService.Instance.GetIslandInfo(islandType) is { } row
            ? Known.GetValue(row, static read => new IslandLayout(read))
            : null;

    /// <summary>What a kind of building stands on.</summary>
    public static CellUse UseOf(int buildType)
    {
        if (BUILD_TYPE.IsDock(buildType))
            return CellUse.Docks;
        // A kind without an ornament row yields null here, which doesn't equal buff, so it falls
        // to Buildings.
        return
            buildType == BUILD_TYPE.WATER_MINE
            || ConfigManager.GetInstance().OrnamentBuild().GetItem(buildType)?.Type
                == BuildCellType.buff
            ? CellUse.Water
            : CellUse.Buildings;
    }

    public IReadOnlyList<int> Cells(CellUse use) =>
        use switch
        {
            CellUse.Buildings => Buildings,
            CellUse.Docks => Docks,
            CellUse.Water => Water,
            _ => [],
        };

    private static IEnumerable<int> Numbers(JsonData? cells) =>
        cells is { IsArray: true } ? cells.Items.Select(cell => cell.ToInt32()) : [];

    private void Mark(JsonData? cells, CellUse use)
    {
        foreach (var cell in Numbers(cells))
            if (cell >= 1 && cell <= uses.Length)
                uses[cell - 1] = use;
    }
}
