/*
 * Keeps the signs of campaign stages, in two books that are both keyed by stage. DicMapSign holds
 * plain signs, which go together when FinishMapSign ends their stage; DicBuildSign holds one
 * counted sign per group of buildings, which goes when its last building does or when
 * RemoveBuildSign clears the stage. Both kinds are made by AddSign, which also enters them in the
 * list behind Goals if the maps are to show them. OnInit has to run before signs are added, and
 * SetCarbonBuildId before AddBuildSign.
 */
using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Stages;

/// <summary>Where a sign of a campaign stage shows.</summary>
public static class MapSignType
{
    public const int Unknown = 0;
    public const int MiniMap = 1;
    public const int FightScene = 2;
    public const int MiniMapAndFightScene = 3;
}

/// <summary>Points the player at the places that a campaign stage is about.</summary>
public sealed class FightMapSignManager : Singleton<FightMapSignManager>
{
    private const int EnemyCamp = 1;

    private readonly Dictionary<int, List<SceneObject>> DicMapSign = [];
    private readonly Dictionary<int, Dictionary<int, FightMapSignBuildData>> DicBuildSign = [];
    private readonly List<SceneObject> goals = [];
    private SceneObject? MapParent;
    private int CarbonBuildId;

    private FightMapSignManager() { }

    /// <summary>The places that the maps show, and toward which their arrow points.</summary>
    public IReadOnlyList<Vector3> Goals
    {
        get
        {
            // Destroying a sign doesn't take it out of this list, neither here nor in
            // FightTargetManager, which adds its marks too. The gone ones are dropped at each
            // read, before their positions are asked for.
            goals.RemoveAll(sign => sign.IsGone());
            return [.. goals.Select(sign => sign.Position)];
        }
    }

    public void OnInit() => MapParent = World.Current.Find("MapSignParent");

    /// <param name="id">The set of buildings whose signs show; 0 for none.</param>
    public void SetCarbonBuildId(int id) => CarbonBuildId = id;

    public void AddMapSign(int stageId, JsonData? array)
    {
        foreach (var data in array.Elements())
        {
            // A stage may be given signs more than once; later ones join the same list, so that
            // one FinishMapSign clears them all.
            if (!DicMapSign.TryGetValue(stageId, out var signs))
                DicMapSign[stageId] = signs = [];
            signs.Add(AddSign(data));
        }
    }

    public SceneObject AddSign(JsonData data)
    {
        // If the effect can't be loaded, a bare object takes its place, so the maps still have a
        // position to show.
        var sign = Load("Fx_MapSign") ?? new SceneObject("Fx_MapSign");
        sign.SetParent(MapParent, keepWorld: false);
        sign.Position = FightMap.Instance.GetPositionByCell(JsonUtil.GetInt32(data, "point", 0));
        var type = JsonUtil.GetInt32(data, "type", 0);
        // Each test shuts out just the opposite type: 1 goes to the maps only, 2 to the scene
        // only, while 3, and also 0 as when the type is absent, gets both.
        if (type != MapSignType.MiniMap)
            AddMissileGoal(sign);
        if (type != MapSignType.FightScene)
            AddMiniMap(sign);
        return sign;
    }

    public static void AddMissileGoal(SceneObject parent) =>
        Load("Fx_MissionGoal")?.SetParent(parent, keepWorld: false);

    /// <summary>Shows a sign on the maps, and its direction while it is far.</summary>
    public void AddMiniMap(SceneObject parent) => goals.Add(parent);

    public void FinishMapSign(int stageId)
    {
        // The entry is taken out first, so a second call for the same stage finds nothing to do.
        if (DicMapSign.Remove(stageId, out var signs))
            signs.ForEach(sign => sign.Destroy());
    }

    /// <summary>Buildings share the sign of their group.</summary>
    public void AddBuildSign(int stage, DataSources dataSources)
    {
        if (CarbonBuildId == 0)
            return;
        foreach (var row in ConfigCarbonService.Instance.GetCarbonBuildData(CarbonBuildId, stage))
        foreach (var building in dataSources.GetBuildings(row.BuildCamp == EnemyCamp))
        {
            if (building.BuildingData.Index != row.Index)
                continue;
            building.BuildingData.SetStage(row.CarbonStage);
            foreach (var data in row.MapSign.Elements())
            {
                var group = JsonUtil.GetInt32(data, "group", 0);
                building.BuildingData.SetGroup(group);
                if (!DicBuildSign.TryGetValue(stage, out var groups))
                    DicBuildSign[stage] = groups = [];
                // The first building of a group makes the sign and so settles its place; the
                // others only raise the count. Three buildings of group 2 leave one sign with a
                // count of 3, and it takes three calls of DestroyBuild to remove it.
                if (groups.TryGetValue(group, out var known))
                    known.AddCount();
                else
                    groups[group] = new FightMapSignBuildData(AddSign(data));
            }
        }
    }

    public void RemoveBuildSign(int stage)
    {
        if (!DicBuildSign.Remove(stage, out var groups))
            return;
        foreach (var sign in groups.Values)
            sign.Destory();
    }

    /// <summary>A building of a group broke down.</summary>
    public void DestroyBuild(int stage, int index)
    {
        if (
            !DicBuildSign.TryGetValue(stage, out var groups)
            || !groups.TryGetValue(index, out var sign)
        )
            return;
        sign.MinusCount();
        if (!sign.IsDestroy())
            return;
        sign.Destory();
        groups.Remove(index);
        if (groups.Count == 0)
            DicBuildSign.Remove(stage);
    }

    private static SceneObject? Load(string name) =>
        AssetLoader.Instance.LoadSceneObject(AssetFamilyName.FIGHTTARGET, name);
}

/// <summary>The sign of a group of buildings, with how many of them still stand.</summary>
public sealed class FightMapSignBuildData(SceneObject effect)
{
    /// <summary>
    /// Starts at 1 for the building that caused the sign to be made, so AddCount is only for those
    /// after it.
    /// </summary>
    private int count = 1;

    public void AddCount() => count++;

    public void MinusCount() => count--;

    public bool IsDestroy() => count == 0;

    public void Destory() => effect.Destroy();
}
