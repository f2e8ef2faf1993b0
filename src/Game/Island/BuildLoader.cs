using System.Collections;
using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>Puts the player's islands and buildings into the home port, a few a frame.</summary>
public sealed class BuildLoader : Component
{
    private const int QuarterTurn = 90;

    public IEnumerator InitMain(JsonData? building)
    {
        foreach (var island in JsonUtil.GetJsonList(building, "island_list") ?? [])
        {
            AddIsland(island);
            yield return null;
        }
        foreach (var build in JsonUtil.GetJsonList(building, "build_list") ?? [])
        {
            AddBuild(build);
            yield return null;
        }
    }

    private void AddIsland(JsonData json)
    {
        if (ConfigIslandService.Instance.GetIslandInfo(Int(json, "type")) is not { } row)
            return;
        Place(json, AssetFamilyName.ISLAND, row.IslandBlueprint, row.Size, row.Size)?.Add<Coast>();
    }

    private void AddBuild(JsonData json)
    {
        var type = Int(json, "type");
        if (
            ConfigBuildService.Instance.GetBuildInfo(type) is not { } row
            || ConfigBuildService.Instance.GetBuildLevel(type, Int(json, "lv")) is not { } level
        )
            return;
        Place(json, AssetFamilyName.BUILDING, level.Blueprint, row.CellX, row.CellY);
    }

    private SceneObject? Place(JsonData json, string family, string model, int wide, int high)
    {
        var turns = Int(json, "rotation");
        var place = BuildPositionUtil.CellToPosition(Int(json, "position"), wide, high, turns);
        var made = AssetLoader.Instance.LoadSceneObject(family, model);
        made?.SetParent(Object, keepWorld: false);
        made?.Position = BuildPositionUtil.OnGround(place);
        made?.Euler = new Vector3(0, turns * QuarterTurn, 0);
        return made;
    }

    private static int Int(JsonData json, string key) => JsonUtil.GetInt32(json, key, 0);
}
