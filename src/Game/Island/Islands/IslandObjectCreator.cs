/*
 * Builds an island's scene objects and the IslandObject that controls them. Create and
 * CreateForEditor share Make, which loads the model under a new root, adds arrows and grid, then
 * parents and turns the root. Create also moves the root over its cells, and both finish with a
 * hidden outline. CreateIsland and CreateIslandBlueprint serve callers that need only the scene
 * objects.
 */
using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Makes islands: the root "IslandObject" with its markers and, below it, the model "Island".</summary>
public static class IslandObjectCreator
{
    private const float QuarterTurn = 90;

    /// <param name="rotateType">Quarter turns.</param>
    /// <param name="isCarbon">It belongs to a campaign.</param>
    public static IslandObject Create(
        int islandId,
        int islandType,
        int cell,
        int rotateType,
        float radius,
        SceneObject parent,
        bool isCarbon
    )
    {
        var island = Make(islandId, islandType, cell, rotateType, radius, parent, isCarbon);
        // Needs the parent set by Make, since it writes a world position: outside a campaign it
        // keeps the height that the root has by then.
        island.ResetPosition(isCarbon);
        AddRange(island);
        return island;
    }

    /// <summary>The same, left where its parent is.</summary>
    public static IslandObject CreateForEditor(
        int islandId,
        int islandType,
        int cell,
        int rotateType,
        float radius,
        SceneObject parent,
        bool isCarbon
    )
    {
        var island = Make(islandId, islandType, cell, rotateType, radius, parent, isCarbon);
        AddRange(island);
        return island;
    }

    public static SceneObject CreateIsland(int islandType, bool isCarbon)
    {
        var root = new SceneObject("IslandObject");
        // Without a model the root comes back childless, so callers still get an object to work
        // with.
        CreateIslandBlueprint(islandType, isCarbon)?.SetParent(root, keepWorld: false);
        return root;
    }

    /// <summary>The model alone; without one the player is told.</summary>
    public static SceneObject? CreateIslandBlueprint(int islandType, bool isCarbon)
    {
        var name = ConfigIslandService.Instance.GetIslandInfo(islandType)?.IslandBlueprint ?? "";
        var model = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.ISLAND, name);
        if (model != null)
        {
            _ = new SceneObject("Island: " + name, model);
            // IslandObject.GetIsland finds the model by this name; the child added above keeps the
            // blueprint's own name visible.
            model.Name = "Island";
            model.GetOrAdd<Coast>();
            if (!isCarbon)
                return model;
            // Includes inactive objects, so colliders below a Barrier that is still switched off
            // are enabled too.
            foreach (var collider in model.GetAllInChildren<Collider>(inactive: true))
                collider.Enabled = true;
            if (model.Find("Barrier") is { } barrier)
            {
                barrier.SetActive(true);
                return model;
            }
        }
        // Reached in two cases: no model was loaded, or a campaign model has no Barrier. In the
        // second the model is still returned.
        UIMessageUtil.ShowErrorEx($"Island Name is LoadIslandBlueprint Name Error:{name}");
        return model;
    }

    private static IslandObject Make(
        int islandId,
        int islandType,
        int cell,
        int rotateType,
        float radius,
        SceneObject parent,
        bool isCarbon
    )
    {
        // Type and cell must be set before the markers below, because the corners and GetSize are
        // worked out from them.
        var island = new IslandObject
        {
            IslandSceneObject = CreateIsland(islandType, isCarbon),
            IslandId = islandId,
            IslandType = islandType,
            Cell = cell,
            Radius = radius,
            RotateType = rotateType,
        };
        var root = island.IslandSceneObject;
        island.BuildSelectArrowCompoent = root.Add<BuildSelectArrow>();
        island.BuildSelectArrowCompoent.SetPosition(
            island.LT(),
            island.LB(),
            island.RT(),
            island.RB()
        );
        island.BuildGridCompoent = root.Add<IslandGrid>();
        island.BuildGridCompoent.SetSize(island.GetSize(), island.GetSize());
        root.SetParent(parent, keepWorld: false);
        // RotateType already holds the turns, so only the root is turned here; Rotate would count
        // them twice. A rotateType of 3 gives 270 degrees.
        root.LocalRotation *= Angles.ToRotation(new Vector3(0, rotateType * QuarterTurn, 0));
        return island;
    }

    private static void AddRange(IslandObject island)
    {
        var range = island.IslandSceneObject.Add<BuildRange>();
        range.SetSize(island.GetSize(), island.GetSize());
        // Stays off until SetRangeGridVisible turns it on; the size is stored already, so the
        // outline is then built to fit.
        range.Enabled = false;
    }
}
