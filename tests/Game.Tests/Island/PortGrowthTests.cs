using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Island;

/// <summary>Where buildings of the real game come to stand when the player doesn't choose.</summary>
public sealed class PortGrowthTests : IDisposable
{
    private readonly WindowGame game = new();

    public PortGrowthTests() => WindowGame.LoadTables();

    public void Dispose() => game.Dispose();

    [Fact]
    public void There_is_room_for_all_buildings_that_a_player_may_have()
    {
        var (tables, loader) = (ConfigManager.GetInstance(), FirstPort());
        var homeless = new List<string>();
        var places = new Dictionary<int, int>
        {
            [2] = 22,
            [3] = -22,
            [4] = 22 * Const.MAP_WIDTH,
        };
        var home = loader.GetIslandList()[0].Cell;
        for (var level = 1; level <= 60; level++)
        {
            var row = tables.RoleLevel().GetItem(level)!;
            foreach (var (place, way) in places)
                if (
                    loader.GetIslandList().All(island => island.IslandId != place)
                    && row.IslandGroup.NumberWhere("island_group", place, "num") > 0
                )
                    loader.AddIsland(place, place * 1000 + 1, home + way, 0, 0);
            foreach (var allowed in row.BuildNum!.Items)
            {
                var type = JsonUtil.GetInt32(allowed, "build_type", 0);
                while (
                    loader.GetBuildByType(type).Count < JsonUtil.GetInt32(allowed, "num", 0)
                    && !homeless.Contains($"{type} at {level}")
                )
                {
                    var id = 100 + loader.GetBuildList().Count;
                    var build = loader.AddBuild(id, type, 1, 0, -1, 0, false, 0);
                    if (loader.SetBuildObjectInValidCell(build))
                        continue;
                    loader.RemoveBuildByID(id);
                    homeless.Add($"{type} at {level}");
                }
            }
        }
        Assert.True(homeless.Count == 0, string.Join(", ", homeless));
    }

    private static BuildLoader FirstPort()
    {
        var tables = ConfigManager.GetInstance();
        var loader = new SceneObject("Port").Add<BuildLoader>();
        foreach (var row in tables.InitIsland().GetConfig().Values)
            loader.AddIsland(1, row.IslandType, row.Position, row.Rotation, 0);
        foreach (var row in tables.InitBuild().GetConfig().Values)
            loader.AddBuild(row.Id, row.BuildType, 1, 1, row.Position, row.Rotation, false, 0);
        return loader;
    }
}
