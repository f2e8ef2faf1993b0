/*
 * Builds one island of a stage, with its buildings, as scene objects under a given parent. The
 * constructor reads the island's config row, parses its list of buildings and calls Show at once,
 * so a new instance already stands in the scene. Show makes the island object, hangs the blueprint
 * on it and has Put set each building on the ground by a ray cast from above. All of it hangs
 * below the island object, which Destroy removes.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;

namespace Saltmere.Game.DevTools;

/// <summary>An island of a stage that is being laid out, with its buildings.</summary>
public sealed class CarbonIslandInEditor
{
    /// <summary>Cells along a side of the sea.</summary>
    private const int Sea = 400;

    /// <summary>Below the object that the islands stand in.</summary>
    internal const float Depth = -5;
    private const float AboveLand = 50;
    private const float Above = 20;

    public CarbonIslandInEditor(int id, SceneObject parent, int cell, int rotation)
    {
        // The id has to exist in the config, as the row's building list is read right after
        // without a check.
        data = ConfigCarbonEditorServer.Instance.GetCarbonEditorById(id)!;
        (this.parent, this.cell, iBuildRotateType) = (parent, cell, rotation);
        infos =
        [
            .. data
                .Builds.Elements()
                .Select(build => new BuildInfo(
                    JsonUtil.GetInt32(build, "type", 0),
                    JsonUtil.GetInt32(build, "lv", 0),
                    JsonUtil.GetInt32(build, "cell", 0),
                    JsonUtil.GetInt32(build, "rot", 0)
                )),
        ];
        // Has to come last, because it reads the row, the parent, the cell, the turn and the infos
        // set above.
        Show();
    }

    public sealed record BuildInfo(int m_type, int m_lv, int m_cell, int m_BuildRotateType);

    public ConfigItemCarbonEditor data { get; }

    public SceneObject parent { get; }

    public int cell { get; }

    /// <summary>Quarter turns.</summary>
    public int iBuildRotateType { get; }

    public SceneObject? island { get; private set; }

    public SceneObject? islandBlueprintGo { get; private set; }

    public SceneObject? locateGo { get; private set; }

    public IReadOnlyList<BuildInfo> infos { get; }

    public void Destroy() => island?.Destroy();

    /// <summary>
    /// Quarter turns become degrees about the vertical axis: 3 gives 270.
    /// </summary>
    private static Vector3 Turn(int quarters) => new(0, quarters * 90, 0);

    private void Show()
    {
        var row = ConfigIslandService.Instance.GetIslandInfo(data.IslandId)!;
        island = new SceneObject("islandObj", parent);
        // This cell counts in the grid of the whole sea, whereas a building's cell in Put counts
        // in the grid of the island, whose side is the row's Size.
        island.LocalPosition = BuildPositionUtil.CellToLocalPos(cell, Sea, Depth);
        island.LocalEuler = Turn(iBuildRotateType);
        islandBlueprintGo = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.ISLAND,
            row.IslandBlueprint
        );
        islandBlueprintGo?.SetParent(island, keepWorld: false);
        // One empty child serves as a probe for all buildings. Being inside the island, it turns a
        // local place into a world position with the island's own place and turn already in it.
        locateGo = new SceneObject("locate go", island);
        foreach (var info in infos)
            Put(info, row.Size);
    }

    /// <summary>On the land, wherever that is as high as it may be.</summary>
    private void Put(BuildInfo info, int size)
    {
        var level = ConfigBuildLevelService.Instance.GetBuildLvInfo(info.m_type, info.m_lv)!;
        var building = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.BUILDING,
            level.Blueprint
        );
        var place = BuildPositionUtil.CellToLocalPos(info.m_cell, size, AboveLand);
        locateGo!.LocalPosition = place;
        var ray = new Ray(locateGo.Position + Above * Vector3.UnitY, -Vector3.UnitY);
        // The ray works in world space, so the island's height is taken off the hit to get a local
        // one. With the island at -5 and a hit at 10, the building gets 15. Without a hit it
        // stands at 0, level with the island's origin.
        locateGo.LocalPosition = place with
        {
            Y = Physics.Cast(ray, out var hit) ? hit.Point.Y - island!.Position.Y : 0,
        };
        building?.SetParent(island, keepWorld: false);
        building?.LocalPosition = locateGo.LocalPosition;
        // The turn is local, so it adds to that of the island.
        building?.LocalEuler = Turn(info.m_BuildRotateType);
    }
}
