using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Island;

namespace Saltmere.Game.Tests.Island;

/// <summary>A port in which each level brings all islands and buildings that it allows, where the game puts them by itself.</summary>
internal sealed class GrownPort
{
    /// <summary>How far each further island lies from the first one.</summary>
    private static readonly Dictionary<int, int> places = new()
    {
        [2] = 22,
        [3] = -22,
        [4] = 22 * Const.MAP_WIDTH,
    };

    private readonly BuildLoader loader = new SceneObject("Port").Add<BuildLoader>();
    private readonly int home;
    private int level;

    public GrownPort()
    {
        foreach (var row in Tables.InitIsland().GetConfig().Values)
            loader.AddIsland(1, row.IslandType, row.Position, row.Rotation, 0);
        foreach (var row in Tables.InitBuild().GetConfig().Values)
            loader.AddBuild(row.Id, row.BuildType, 1, 1, row.Position, row.Rotation, false, 0);
        home = loader.GetIslandList()[0].Cell;
    }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>Buildings that found no room.</summary>
    public List<string> Homeless { get; } = [];

    /// <param name="to">The player's level.</param>
    public void Grow(int to)
    {
        while (level < to)
        {
            var row = Tables.RoleLevel().GetItem(++level)!;
            foreach (var (place, way) in places)
                if (
                    loader.GetIslandList().All(island => island.IslandId != place)
                    && row.IslandGroup.NumberWhere("island_group", place, "num") > 0
                )
                    loader.AddIsland(place, place * 1000 + 1, home + way, 0, 0);
            foreach (var allowed in row.BuildNum!.Items)
                Build(allowed.Int("build_type"), allowed.Int("num"));
        }
    }

    /// <summary>As the server keeps it, with all buildings on one level.</summary>
    public JsonData Describe(int buildings) =>
        new()
        {
            ["island_list"] = JsonData.NewArray(
                loader
                    .GetIslandList()
                    .Select(island => new JsonData
                    {
                        ["island_id"] = island.IslandId,
                        ["type"] = island.IslandType,
                        ["position"] = island.Cell,
                        ["rotation"] = island.RotateType,
                    })
            ),
            ["build_list"] = JsonData.NewArray(
                loader
                    .GetBuildList()
                    .Select(building => new JsonData
                    {
                        ["build_id"] = 1000 + building.BuildId,
                        ["type"] = building.BuildType,
                        ["lv"] = buildings,
                        ["position"] = building.Cell,
                        ["rotation"] = building.RotateType,
                        ["up_end_time"] = 0,
                        ["gain_time"] = 0,
                        ["gun_id_list"] = JsonData.NewArray(),
                    })
            ),
        };

    private void Build(int type, int number)
    {
        while (
            loader.GetBuildByType(type).Count < number && !Homeless.Contains($"{type} at {level}")
        )
        {
            var id = 100 + loader.GetBuildList().Count;
            var build = loader.AddBuild(id, type, 1, 0, -1, 0, false, 0);
            if (loader.SetBuildObjectInValidCell(build))
                continue;
            loader.RemoveBuildByID(id);
            Homeless.Add($"{type} at {level}");
        }
    }
}
