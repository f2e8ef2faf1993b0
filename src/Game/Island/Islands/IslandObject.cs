using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>
/// An island of the home port as the scene shows it: a square of cells with a model, markers and the buildings on it. All
/// that is in the square can turn; the square itself stays where it is.
/// </summary>
public sealed partial class IslandObject
{
    private const float QuarterTurn = 90;

    /// <summary>In a campaign islands stand deeper.</summary>
    private const float CampaignHeight = -17;

    /// <summary>The root, "IslandObject"; its child "Island" is the model.</summary>
    public SceneObject IslandSceneObject = null!;

    /// <summary>0 for one that the server doesn't know.</summary>
    public int IslandId;

    /// <summary>The id of its row.</summary>
    public int IslandType;

    /// <summary>The map's cell in the lower left corner.</summary>
    public int Cell;

    /// <summary>Quarter turns of what is in the square.</summary>
    public int RotateType;

    public float Radius;
    public BuildSelectArrow? BuildSelectArrowCompoent;
    public IslandGrid? BuildGridCompoent;
    public List<BuildObject> childBuildobj = [];

    private readonly Dictionary<SceneObject, int> layers = [];

    /// <summary>The world's x and z of its middle.</summary>
    public Vector2 Position() => BuildPositionUtil.CellToPosition(Cell, GetSize(), GetSize(), 0);

    public Vector3 SceneObjectPosition() => IslandSceneObject.LocalPosition;

    public Vector2 LT() => Corner(-1, 1);

    public Vector2 LB() => Corner(-1, -1);

    public Vector2 RT() => Corner(1, 1);

    public Vector2 RB() => Corner(1, -1);

    /// <summary>Cells along a side.</summary>
    public int GetSize() => Row?.Size ?? 0;

    public Vector2 GetCoordinate() => BuildPositionUtil.CellToCoordinate(Cell);

    public List<int> GetAllCell() =>
        IslandUtil.GetIslandAllCell(Cell, GetSize(), BuildPositionUtil.MaxCellNumber);

    public bool ContainCell(int cell) =>
        IslandUtil.IsCellInIsland(cell, Cell, GetSize(), BuildPositionUtil.MaxCellNumber);

    public SceneObject? GetIsland() => IslandSceneObject.Find("Island");

    /// <summary>The level of the ground that its buildings stand on; 0 without any.</summary>
    public float GetIslandHeight() =>
        childBuildobj
            .Find(build =>
                !BUILD_TYPE.IsDock(build.BuildType) && build.BuildType != BUILD_TYPE.WATER_MINE
            )
            ?.BuildSceneObject.Position.Y
        ?? 0;

    /// <summary>Which way its docks look: they turn with it.</summary>
    public int GetDockRotateType() => ((Row?.DockRotation ?? 0) + RotateType) % 4;

    public void Move(int cell)
    {
        Cell = cell;
        ResetPosition(false);
    }

    /// <summary>Puts the root over its cells.</summary>
    /// <param name="isCarbon">It belongs to a campaign.</param>
    public void ResetPosition(bool isCarbon)
    {
        var place = Position();
        var height = isCarbon ? CampaignHeight : IslandSceneObject.Position.Y;
        IslandSceneObject.Position = new Vector3(place.X, height, place.Y);
    }

    public void Rotate() => Turn(1);

    public void RotateLeft() => Turn(-1);

    public void SetIslandScale(float sx, float sy, float sz) =>
        IslandSceneObject.LocalScale *= new Vector3(sx, sy, sz);

    public void Select()
    {
        SetActiveSelectArrow(true);
        SetActiveGreenGrid(true);
        ShowTop();
    }

    public void UnSelect()
    {
        SetActiveSelectArrow(false);
        SetActiveGreenGrid(false);
        ShowDefault();
    }

    public void ShowTop()
    {
        layers.Clear();
        SaveLayer(IslandSceneObject);
        IslandSceneObject.Layer = LayerIndexEnum.LAYER_HIGH_PRIORITY_BUILD;
    }

    public void ShowDefault()
    {
        RestoreLayer(IslandSceneObject);
        layers.Clear();
    }

    public void SetActiveRedGrid(bool active) => BuildGridCompoent?.SetActiveRedGrid(active);

    public void SetActiveGreenGrid(bool active) => BuildGridCompoent?.SetActiveGreenGrid(active);

    public void SetActiveSelectArrow(bool active) => BuildSelectArrowCompoent?.SetActive(active);

    public void SetRangeGridVisible(bool visible) =>
        IslandSceneObject.Get<BuildRange>()?.Enabled = visible;

    private ConfigItemIsland? Row => ConfigIslandService.Instance.GetIslandInfo(IslandType);

    private void Turn(int quarters)
    {
        RotateType = (RotateType + quarters + 4) % 4;
        IslandSceneObject.LocalRotation *= Angles.ToRotation(
            new Vector3(0, quarters * QuarterTurn, 0)
        );
    }

    private void SaveLayer(SceneObject at)
    {
        layers.TryAdd(at, at.Layer);
        foreach (var child in at.Children)
            SaveLayer(child);
    }

    private void RestoreLayer(SceneObject at)
    {
        foreach (var child in at.Children)
            RestoreLayer(child);
        at.Layer = layers.GetValueOrDefault(at, LayerIndexEnum.LAYER_DEFAULT);
    }

    /// <summary>Half of a side is counted in whole cells.</summary>
    private Vector2 Corner(int right, int up) =>
        Position() + new Vector2(right, up) * (GetSize() / 2 * BuildPositionUtil.WidthOneCell);
}
