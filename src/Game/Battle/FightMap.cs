using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Settings;

namespace Saltmere.Game.Battle;

/// <summary>The square cells of the sea, counted from 1 in rows that go east.</summary>
public sealed class FightMap : Singleton<FightMap>
{
    private FightMap() { }

    /// <summary>Cells in a row.</summary>
    public int MapWidth { get; private set; } = Const.MAP_WIDTH;

    /// <summary>World units along a cell's side.</summary>
    public float CellWidth { get; } = GlobalConst.Instance.CELL_SIZE;

    public int GetCell(int x, int y) => x + y * MapWidth + 1;

    public int GetCellXByPosition(Vector3 position) => (int)(position.X / CellWidth);

    public int GetCellYByPosition(Vector3 position) => (int)(position.Z / CellWidth);

    public int GetCellByPosition(Vector3 position) =>
        GetCell(GetCellXByPosition(position), GetCellYByPosition(position));
}
