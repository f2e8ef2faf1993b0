using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Other players' islands on the world map, which scripts place by cell.</summary>
public sealed class ResIslandPlayerLoader : MapLoader
{
    /// <summary>From the map's first cell to its middle.</summary>
    private const float Half = 12000;

    private readonly Dictionary<int, SceneObject> dictPlayerIsland = [];

    public void AddPlayerIsland(int cell)
    {
        if (
            AssetLoader.Instance.LoadSceneObject(
                AssetFamilyName.PVE_GUANKA,
                ResIslandMyLoader.FirstPort
            )
            is not { } island
        )
            return;
        var place = BuildPositionUtil.CellToPosition(cell, 1, 1, 0);
        island.SetParent(Object, keepWorld: false);
        island.LocalPosition = new Vector3(place.X - Half, 1, place.Y - Half);
        island.Add<IslandCell>().Cell = cell;
        MapSlot.LetTap(island);
        if (dictPlayerIsland.Remove(cell, out var former))
            former.Destroy();
        dictPlayerIsland[cell] = island;
    }

    public override void Enter(SceneObject island)
    {
        if (island.Get<IslandCell>() is { } tapped && dictPlayerIsland.ContainsKey(tapped.Cell))
            UIManager.Instance.PushWindowWithBlueprint(UIDefine.UIResIslandPlayer, true);
    }

    protected override void OnCreated() => iResLoaderType = 10;

    protected override void OnStarted() => EnableFinger();
}
