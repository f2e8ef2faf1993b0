using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>A building as the home port and fights show it: which one, where on the grid, and the objects that show it.</summary>
public sealed partial class BuildObject
{
    private const float QuarterTurn = 90;

    /// <summary>The root, "BuildObject"; its child "Build" is the model.</summary>
    public SceneObject BuildSceneObject = null!;

    /// <summary>0 until the server has confirmed it.</summary>
    public int BuildId;

    /// <summary>One of <see cref="BUILD_TYPE"/>, or an ornament's id.</summary>
    public int BuildType;

    /// <summary>The map's cell that the footprint begins at.</summary>
    public int Cell;

    /// <summary>Quarter turns.</summary>
    public int RotateType;

    /// <summary>The island below it; 0 while none is known.</summary>
    public int IslandIdBelong;

    public int Lv;

    /// <summary>It is an ornament.</summary>
    public bool isBuffBuild;

    public BuildGrid? BuildGridCompoent;
    public BuildSelectArrow? BuildSelectArrowCompoent;
    public Action<BuildObject>? OnBuildDirectUpgrade;
    public Action<BuildObject, Label?>? OnBuildGain;

    /// <summary>The world's x and z of its middle.</summary>
    public Vector2 Position() =>
        BuildPositionUtil.CellToPosition(Cell, GetWidth(), GetHeight(), RotateType);

    public Vector2 LT() => Corner(-1, 1);

    public Vector2 LB() => Corner(-1, -1);

    public Vector2 RT() => Corner(1, 1);

    public Vector2 RB() => Corner(1, -1);

    /// <summary>Cells along x before it turns.</summary>
    public int GetWidth() => Size(BuildType).Width;

    public int GetHeight() => Size(BuildType).Height;

    public int GetRotateWidth() => RotateType % 2 == 1 ? GetHeight() : GetWidth();

    public int GetRotateHeight() => RotateType % 2 == 1 ? GetWidth() : GetHeight();

    public Vector2 GetCoordinate() => BuildPositionUtil.CellToCoordinate(Cell);

    /// <summary>The cells of its footprint, the first one being its own.</summary>
    public List<int> GetAllCell()
    {
        var size = Size(BuildType);
        var cells = new List<int>(size.Width * size.Height);
        if (RotateType is < 0 or > 3)
            return cells;
        var map = BuildPositionUtil.MaxCellNumber;
        var at = BuildPositionUtil.CellToCoordinate(Cell, map);
        var (wide, high) = BuildPositionUtil.GetRotatedSize(RotateType, size.Width, size.Height);
        var right = RotateType is 0 or 1 ? 1 : -1;
        var up = RotateType is 0 or 3 ? 1 : -1;
        for (var i = 0; i < wide; i++)
        for (var j = 0; j < high; j++)
            cells.Add(
                BuildPositionUtil.CoordinateToCell((int)at.X + i * right, (int)at.Y + j * up, map)
            );
        return cells;
    }

    public bool ContainCell(int cell) => GetAllCell().Contains(cell);

    public void Move(int cell)
    {
        Cell = cell;
        ResetPosition();
    }

    /// <summary>Puts the root over its cells; the height stays.</summary>
    public void ResetPosition() => PlaceAt(Position());

    /// <summary>Puts the root at a place and takes the cells under it.</summary>
    public void DragPosition(Vector2 pos)
    {
        PlaceAt(pos);
        RefreshCell(pos);
    }

    public void RefreshCell(Vector2 pos) =>
        Cell = BuildPositionUtil.CoordinateToCell(
            BuildPositionUtil.PositionToCoordinateByRotate(pos, GetWidth(), GetHeight(), RotateType)
        );

    /// <summary>A quarter turn on.</summary>
    public void Rotate()
    {
        RotateType = (RotateType + 1) % 4;
        BuildSceneObject.LocalRotation *= Angles.ToRotation(new Vector3(0, QuarterTurn, 0));
    }

    public void RotateBuild(int type) => SetRotate(type < 4 ? type : 0);

    public void SetRotate(int rotateType)
    {
        RotateType = rotateType;
        BuildSceneObject.Euler = new Vector3(0, RotateType * QuarterTurn, 0);
    }

    /// <summary>Whether it must face the water, whichever island it comes to.</summary>
    public bool IsNeedRotateBuild() => BUILD_TYPE.IsDock(BuildType);

    /// <summary>Places it inside an island of a number of cells a side.</summary>
    public void ChangeObjLocalPos(int cell, int size) =>
        BuildSceneObject.LocalPosition = BuildPositionUtil.CellToLocalPos(
            cell,
            size,
            BuildPositionUtil.editorHeight
        );

    public void ChangeObjCell(Vector3 pos, int size)
    {
        Cell = BuildPositionUtil.PositionToCellForEditor(pos, size);
        ChangeObjLocalPos(Cell, size);
    }

    /// <summary>The model; an empty stand-in while it loads.</summary>
    public SceneObject? GetBuild() => BuildSceneObject.Find("Build");

    public void BuildObjectEnabled(bool enabled)
    {
        BuildSceneObject.SetActive(enabled);
        if (BuildSceneObject.Get<BuildGain>() is not { } gain)
            return;
        if (enabled)
            gain.Show();
        else
            gain.Hide();
    }

    public void Destroy() => BuildSceneObject.Destroy();

    /// <summary>The cells along x and z of a building or an ornament before it turns; nothing for an unknown one.</summary>
    public static (int Width, int Height) Size(int buildType)
    {
        if (
            ConfigBuildService.Instance.IsBuffBuild(buildType)
            && ConfigManager.GetInstance().OrnamentBuild().GetItem(buildType) is { } ornament
        )
            return (ornament.CellX, ornament.CellY);
        return ConfigBuildService.Instance.GetBuildInfo(buildType) is { } row
            ? (row.CellX, row.CellY)
            : default;
    }

    private void PlaceAt(Vector2 place) =>
        BuildSceneObject.Position = new Vector3(place.X, BuildSceneObject.Position.Y, place.Y);

    /// <summary>Half of a side is counted in whole cells.</summary>
    private Vector2 Corner(int right, int up) =>
        Position()
        + new Vector2(GetRotateWidth() / 2 * right, GetRotateHeight() / 2 * up)
            * BuildPositionUtil.WidthOneCell;
}
