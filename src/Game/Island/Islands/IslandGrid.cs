/*
 * Lays three tinted copies of one grid model over an island and shows or hides each by itself.
 * OnCreated makes them, all hidden; SetSize then fits them to the island's cells, and the switches
 * choose what is seen.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>The green, red and grey grid over an island's square.</summary>
public sealed class IslandGrid : Component
{
    private const float Height = 20;

    /// <summary>Cells from line to line.</summary>
    private const int CellsApart = 3;

    private SceneObject? m_GreenGrid;
    private SceneObject? m_RedGrid;
    private SceneObject? m_GrayGrid;

    /// <summary>
    /// Reaches only grids that exist already: before OnCreated the fields are null and the size
    /// isn't kept for later.
    /// </summary>
    public void SetSize(int width, int height)
    {
        var size = new Vector2(width, height) * BuildPositionUtil.WidthOneCell;
        foreach (var grid in new[] { m_GreenGrid, m_RedGrid, m_GrayGrid })
            grid?.Get<GridTile>()?.Resize(size, CellsApart * BuildPositionUtil.WidthOneCell);
    }

    public void SetActiveRedGrid(bool active) => m_RedGrid?.SetActive(active);

    public void SetActiveGreenGrid(bool active) => m_GreenGrid?.SetActive(active);

    public void SetActiveGrayGrid(bool active) => m_GrayGrid?.SetActive(active);

    protected override void OnCreated()
    {
        m_GreenGrid = Make(new Color(0, 1, 0, 0.25f));
        m_RedGrid = Make(new Color(1, 0, 0, 0.25f));
        m_GrayGrid = Make(new Color(0.5f, 0.5f, 0.5f, 0.25f));
    }

    /// <summary>
    /// Returns null when the model can't be loaded; the null checks then turn sizing and switching
    /// of that colour into no-ops.
    /// </summary>
    private SceneObject? Make(Color tint)
    {
        var grid = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.BUILDING,
            "IslandGridTitle"
        );
        grid?.SetParent(Object, keepWorld: false);
        grid?.LocalPosition = new Vector3(0, Height, 0);
        grid?.Get<GridTile>()?.Tint = tint;
        grid?.SetActive(false);
        return grid;
    }
}
