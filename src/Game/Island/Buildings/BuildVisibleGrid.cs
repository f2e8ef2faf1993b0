using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>Lays a tile on each cell where something may stand.</summary>
public sealed class BuildVisibleGrid : Component
{
    /// <summary>What the ground is lowered by, which is a little above the land by itself.</summary>
    private const float Below = -1;

    private SceneObject? visibleGrid;

    public void Show(IEnumerable<int> listCell)
    {
        Hide();
        visibleGrid ??= new SceneObject("BuildVisibleGrid", Object);
        var tile = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.BUILDING, "GrayGrid");
        if (tile == null)
            return;
        foreach (var cell in listCell)
        {
            var place = BuildPositionUtil.CellToPosition(cell, 1, 1, 0);
            var copy = tile.Clone(visibleGrid);
            copy.Position = BuildPositionUtil.GetGroudPosition(new(place.X, 0, place.Y), Below);
        }
        tile.DestroyNow();
    }

    public void Hide()
    {
        foreach (var tile in visibleGrid?.Children ?? [])
            tile.Destroy();
    }
}
