using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Island;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>A port as large as they get: four islands with 60 buildings, as the last role level allows them.</summary>
public static class GreatPort
{
    public const int Buildings = 60;

    private const int Level = 20;

    /// <summary>The kinds of islands, and where their squares lie from the first one's, in cells.</summary>
    private static readonly (int Type, int X, int Y)[] Islands =
    [
        (1001, 0, 0),
        (2001, 22, 4),
        (3001, 2, -18),
        (4001, 22, -18),
    ];

    public static int HomeCell => BuildPositionUtil.CoordinateToCell(151, 118, Const.MAP_WIDTH);

    /// <summary>Fills a loader of the active scene.</summary>
    public static BuildLoader Build()
    {
        var loader = new SceneObject("Port").Add<BuildLoader>();
        for (var i = 0; i < Islands.Length; i++)
        {
            var (type, x, y) = Islands[i];
            loader.AddIsland(i + 1, type, HomeCell + x + y * Const.MAP_WIDTH, i % 2, 0);
        }
        var types = Types().ToList();
        for (var i = 0; i < Buildings; i++)
            Add(loader, i + 1, types[i % types.Count]);
        return loader;
    }

    private static IEnumerable<int> Types() =>
        ConfigManager
            .GetInstance()
            .RoleLevel()
            .GetConfig()
            .Values.Last()
            .BuildNum!.Items.SelectMany(each =>
                Enumerable.Repeat(
                    JsonUtil.GetInt32(each, "build_type", 0),
                    JsonUtil.GetInt32(each, "num", 0)
                )
            )
            // The large ones first, as long as there is room.
            .OrderByDescending(type =>
                BuildObject.Size(type).Width * BuildObject.Size(type).Height
            );

    private static void Add(BuildLoader loader, int id, int type)
    {
        var record = new BuildItemData
        {
            BuildId = id,
            Type = type,
            Lv = Level,
            Position = -1,
            GainTime = TimeSync.Instance.GetServerTime(),
        };
        DataPool.Instance.buildDataMgr.ListBuildItem.Add(record);
        var build = loader.AddBuild(record, 0);
        loader.SetBuildObjectAutoInValidCell(loader.GetBuildList(), loader.GetIslandList(), build);
        (record.Position, record.Rotation) = (build.Cell, build.RotateType);
        build.IslandIdBelong = loader.GetIslandByCell(build.Cell)?.IslandId ?? 0;
        build.StandOnTheGroud();
        if (build.Cell == -1)
            loader.RemoveBuildByID(id);
    }
}
