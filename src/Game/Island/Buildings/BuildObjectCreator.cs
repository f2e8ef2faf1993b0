/*
 * Puts buildings together in a fixed order: Describe fills in the data, a root with its model
 * becomes BuildSceneObject, then Place adds markers, parent, position and turn. Models come by two
 * paths. CreateBuildBlueprint and its callers get theirs from the loader at once, while the
 * methods ending in Sync start with an empty "Build" that Replace exchanges for the model when it
 * arrives. ModelName picks the blueprint for both paths, and callbacks run through Tell, which
 * logs their exceptions.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>
/// Makes buildings: the root "BuildObject" with its markers and, below it, the model "Build", which may arrive later.
/// </summary>
public static class BuildObjectCreator
{
    private const float QuarterTurn = 90;

    /// <summary>The fight's type in which mines show.</summary>
    private const int EventIslandFight = 5;

    /// <summary>The highest arena section with a memorial of its own.</summary>
    private const int HighestMemorial = 6;

    /// <summary>The model alone; null for a level that doesn't exist.</summary>
    public static SceneObject? CreateBuildBlueprint(
        int buildType,
        int buildLv,
        int buildId,
        bool isFight
    )
    {
        // WithRoot accepts this null, so CreateBuild still returns a root, only without a model
        // below it.
        if (ModelName(buildType, buildLv) is not { } name)
            return null;
        // A hidden mine still gets an empty "Build", so that BuildObject.GetBuild finds a child
        // under the root.
        if (IsHidden(buildType, isFight))
            return new SceneObject("Build");
        var model = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.BUILDING, name);
        // GetBuild, BuildSigns and BuildUpgrade look the model up by this name.
        model?.Name = "Build";
        if (model != null && !isFight)
            AddTouchArea(model);
        return model;
    }

    public static SceneObject CreateBuild(int buildType, int buildLv, int buildId, bool isFight) =>
        WithRoot(CreateBuildBlueprint(buildType, buildLv, buildId, isFight));

    public static BuildObject Create(
        int buildId,
        int buildType,
        int buildLv,
        int islandId,
        int cell,
        int rotateType,
        SceneObject parent,
        bool isBuffBuild,
        bool isFight
    )
    {
        // The data comes first because Place works out the position and the turn from Cell,
        // BuildType and RotateType.
        var build = Describe(buildId, buildType, buildLv, islandId, cell, rotateType, isBuffBuild);
        build.BuildSceneObject = CreateBuild(buildType, buildLv, buildId, isFight);
        Place(build, parent);
        return build;
    }

    /// <summary>
    /// An empty stand-in that the model replaces when it has loaded. An invisible one is complete at once, and nobody is
    /// called.
    /// </summary>
    public static SceneObject? CreateBuildBlueprintSync(
        int buildType,
        int buildLv,
        int buildId,
        Action? loadBuildGameComplete,
        bool isFight
    )
    {
        // Without a model name nothing is loaded, so the callback isn't called here either.
        if (ModelName(buildType, buildLv) is not { } name)
            return null;
        // The caller gets this object before the model is there and can parent and move it
        // meanwhile. The lambda holds on to it, so Replace knows where the model belongs.
        var place = new SceneObject("Build");
        if (!IsHidden(buildType, isFight))
            AssetLoader.Instance.LoadSceneObjectAsync(
                AssetFamilyName.BUILDING,
                name,
                model => Replace(place, model, loadBuildGameComplete, buildId, buildLv, isFight)
            );
        return place;
    }

    public static SceneObject CreateBuildSync(
        int buildType,
        int buildLv,
        int buildId,
        Action? loadBuildSceneObjectComplete,
        bool isFight
    ) =>
        WithRoot(
            CreateBuildBlueprintSync(
                buildType,
                buildLv,
                buildId,
                loadBuildSceneObjectComplete,
                isFight
            )
        );

    /// <summary>The building at once, its model later.</summary>
    public static BuildObject CreateSync(
        int buildId,
        int buildType,
        int buildLv,
        int islandId,
        int cell,
        int rotateType,
        SceneObject parent,
        bool isBuffBuild,
        Action? LoadBuildObject,
        bool isFight
    )
    {
        // The result is already placed and has its markers when it is returned; only the model is
        // missing, so code that needs the model's meshes has to wait for LoadBuildObject.
        var build = Describe(buildId, buildType, buildLv, islandId, cell, rotateType, isBuffBuild);
        build.BuildSceneObject = CreateBuildSync(
            buildType,
            buildLv,
            buildId,
            LoadBuildObject,
            isFight
        );
        Place(build, parent);
        return build;
    }

    /// <summary>
    /// As an iterator it does nothing until it is first advanced. That one step loads, places and
    /// hands over the building; the yield then ends the step, so a run of these can be spread out
    /// one building at a time.
    /// </summary>
    public static IEnumerator CreateObjectSnyc(
        int buildId,
        int buildType,
        int buildLv,
        int islandId,
        int cell,
        int rotateType,
        SceneObject parent,
        Action<BuildObject>? callBack,
        bool isBuffBuild,
        bool isFight
    )
    {
        var build = Create(
            buildId,
            buildType,
            buildLv,
            islandId,
            cell,
            rotateType,
            parent,
            isBuffBuild,
            isFight
        );
        Tell(() => callBack?.Invoke(build), "CreateObjectSnyc  buildID:{0}", buildId);
        yield return null;
    }

    /// <summary>A building inside an island of a number of cells a side, whose own cells count.</summary>
    public static BuildObject CreateForEditor(
        int buildId,
        int buildType,
        int buildLv,
        int islandId,
        int cell,
        int rotateType,
        SceneObject parent,
        int islandSize
    )
    {
        // Place isn't used here, because it reads the cell as one of the whole map.
        // ChangeObjLocalPos counts it on a grid of islandSize cells a side and sets a local
        // position, so the parent must be set before it.
        var build = Describe(buildId, buildType, buildLv, islandId, cell, rotateType, false);
        build.BuildSceneObject = CreateBuild(buildType, buildLv, buildId, false);
        AddMarkers(build);
        build.BuildSceneObject.SetParent(parent);
        build.ChangeObjLocalPos(cell, islandSize);
        Turn(build);
        return build;
    }

    private static BuildObject Describe(
        int buildId,
        int buildType,
        int buildLv,
        int islandId,
        int cell,
        int rotateType,
        bool isBuffBuild
    ) =>
        new()
        {
            BuildId = buildId,
            BuildType = buildType,
            Lv = buildLv,
            IslandIdBelong = islandId,
            Cell = cell,
            RotateType = rotateType,
            isBuffBuild = isBuffBuild,
        };

    private static SceneObject WithRoot(SceneObject? model)
    {
        var root = new SceneObject("BuildObject");
        model?.SetParent(root, keepWorld: false);
        return root;
    }

    /// <summary>
    /// Needs BuildSceneObject to be set. The world position is written after the parent is, so that
    /// an offset of the parent doesn't shift the building off its cells.
    /// </summary>
    private static void Place(BuildObject build, SceneObject parent)
    {
        AddMarkers(build);
        build.BuildSceneObject.SetParent(parent, keepWorld: false);
        var place = build.Position();
        build.BuildSceneObject.Position = new Vector3(
            place.X,
            BuildPositionUtil.BuildHeight,
            place.Y
        );
        Turn(build);
    }

    /// <summary>
    /// The arrows get the corners of the turned footprint, the grid the size before the turn. For 2
    /// by 3 cells and RotateType 1 the corners come from 3 by 2, but SetSize gets 2 and 3.
    /// BuildSelectArrow reads its corners when it starts, so they are handed over right after it is
    /// added.
    /// </summary>
    private static void AddMarkers(BuildObject build)
    {
        var root = build.BuildSceneObject;
        build.BuildSelectArrowCompoent = root.Add<BuildSelectArrow>();
        build.BuildSelectArrowCompoent.SetPosition(build.LT(), build.LB(), build.RT(), build.RB());
        build.BuildGridCompoent = root.Add<BuildGrid>();
        build.BuildGridCompoent.SetSize(build.GetWidth(), build.GetHeight());
    }

    /// <summary>
    /// Multiplies onto the present rotation, so it may run just once for a new root: RotateType 1
    /// gives 90 degrees, and a second call would make it 180. To turn a standing building, use
    /// BuildObject.SetRotate, which sets the angle outright.
    /// </summary>
    private static void Turn(BuildObject build) =>
        build.BuildSceneObject.LocalRotation *= Angles.ToRotation(
            new Vector3(0, build.RotateType * QuarterTurn, 0)
        );

    /// <summary>
    /// Null when the tables have no row for the type or level. The level counts for buildings only;
    /// an ornament has one blueprint whatever its level.
    /// </summary>
    private static string? ModelName(int type, int level)
    {
        if (!ConfigBuildService.Instance.IsBuffBuild(type))
            return ConfigBuildLevelService.Instance.GetBuildLvInfo(type, level)?.Blueprint;
        var model = ConfigManager.GetInstance().OrnamentBuild().GetItem(type)?.Blueprint;
        if (model != "Memorial_")
            return model;
        // Higher sections share the last memorial: section 3 gives "Memorial_3", section 8 gives
        // "Memorial_6".
        var section = Math.Min(DataPool.Instance.roleDataMgr.ArenaSection, HighestMemorial);
        return model + section.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Enemies don't see the mines.</summary>
    private static bool IsHidden(int type, bool isFight) =>
        isFight
        && type == BUILD_TYPE.WATER_MINE
        && FightSceneParams.Instance.iFightType != EventIslandFight;

    /// <summary>
    /// So that a finger on the roof means the building, not the ground behind it. A box around it all would also cover
    /// what shows between cranes and chimneys.
    /// </summary>
    private static void AddTouchArea(SceneObject model)
    {
        // Each part gets a collider of its own mesh, so the gaps between parts stay open to touch.
        foreach (var part in model.GetAllInChildren<MeshRenderer>())
            part.Object.Add<MeshCollider>().Mesh = part.Mesh;
    }

    private static void Replace(
        SceneObject place,
        SceneObject model,
        Action? complete,
        int buildId,
        int buildLv,
        bool isFight
    )
    {
        // The building may be gone by now.
        if (place.IsDestroyed)
        {
            // The model has no owner any more and would stay in the scene. The callback is not
            // called in this case.
            model.Destroy();
            return;
        }
        if (!isFight)
            AddTouchArea(model);
        model.SetParent(place, keepWorld: false);
        model.LocalPosition = Vector3.Zero;
        model.LocalRotation = Quaternion.Identity;
        model.Name = "Build";
        model.SetParent(place.Parent);
        place.Name = "*******";
        Tell(
            () => complete?.Invoke(),
            "CreateBuildBlueprintSync buildid:{0} buildlevel:{1}",
            buildId,
            buildLv
        );
    }

    private static void Tell(Action callback, string errorText, params object?[] arguments)
    {
        // A failing callback must not break the loader's call or the iterator that runs it; the
        // building is complete by then.
        try
        {
            callback();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, errorText, arguments);
        }
    }
}
