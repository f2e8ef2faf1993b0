using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Settings;

namespace Saltmere.Game.Battle.Flow;

/// <summary>The square cells of the sea, counted from 1 in rows that go east.</summary>
public sealed class FightMap : Singleton<FightMap>
{
    /// <summary>Cells in a row of the guilds' map, whatever the fight's own map has.</summary>
    private const int GuildWidth = 800;

    private FightMap() { }

    /// <summary>Cells in a row.</summary>
    public int MapWidth { get; private set; } = Const.MAP_WIDTH;

    /// <summary>World units along a cell's side.</summary>
    public float CellWidth { get; } = GlobalConst.Instance.CELL_SIZE;

    /// <summary>The corner of the first cell.</summary>
    public Vector3 OriginPositon => Vector3.Zero;

    public void SetMapWidth(int width) => MapWidth = width;

    public int GetCell(int x, int y) => x + y * MapWidth + 1;

    public int GetCellXByPosition(Vector3 position) => (int)(position.X / CellWidth);

    public int GetCellYByPosition(Vector3 position) => (int)(position.Z / CellWidth);

    public int GetCellByPosition(Vector3 position) =>
        GetCell(GetCellXByPosition(position), GetCellYByPosition(position));

    public int GetMapNodeXByCell(int cell) => (cell - 1) % MapWidth;

    public int GetMapNodeYByCell(int cell) => (cell - 1) / MapWidth;

    /// <summary>The middle of a cell.</summary>
    public Vector3 GetPositionByCell(int cell) =>
        GetPositionByIndex(GetMapNodeXByCell(cell), GetMapNodeYByCell(cell));

    public Vector3 GetPositionByIndex(int x, int y) => GetAreaPosition(x + 0.5f, y + 0.5f);

    public int GetGuildMapNodeXByCell(int cell) => (cell - 1) % GuildWidth;

    public int GetGuildMapNodeYByCell(int cell) => (cell - 1) / GuildWidth;

    public Vector3 GetGuildPositionByCell(int cell) =>
        GetPositionByIndex(GetGuildMapNodeXByCell(cell), GetGuildMapNodeYByCell(cell));

    /// <summary>A place counted in cells, without the way to their middle.</summary>
    public Vector3 GetAreaPosition(float x, float y) => new(x * CellWidth, 0, y * CellWidth);
}
