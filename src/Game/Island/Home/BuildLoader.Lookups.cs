using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Finds islands and buildings; where several fit, the first one.</summary>
public sealed partial class BuildLoader
{
    public IslandObject? GetIslandByCell(int cell) => GetIslandByCell(listIsland, cell);

    public IslandObject? GetIslandByCell(List<IslandObject> islands, int cell) =>
        islands.Find(island => island.ContainCell(cell));

    public IslandObject? GetIslandById(int islandId) =>
        listIsland.Find(island => island.IslandId == islandId);

    /// <summary>The island in the middle of the screen.</summary>
    public IslandObject? GetIslandByCameraCenter(Camera camera)
    {
        var size = camera.TargetSize;
        var middle = new Vector2((int)size.X / 2, (int)size.Y / 2);
        Physics.Cast(camera.ScreenRay(middle), out var hit);
        return GetIslandByCell(BuildPositionUtil.PositionToCell(hit.Point.X, hit.Point.Z));
    }

    public bool CheckIslandIsContain(int islandId) => GetIslandById(islandId) != null;

    public BuildObject? GetBuildByCell(int cell) =>
        listBuild.Find(build => build.ContainCell(cell));

    /// <summary>Whether a building stands on a cell.</summary>
    public bool IsIslandByCell(int cell) => GetBuildByCell(cell) != null;

    public BuildObject? GetBuildById(int buildId) =>
        listBuild.Find(build => build.BuildId == buildId);

    public List<BuildObject> GetBuildByType(int buildType) =>
        listBuild.FindAll(build => build.BuildType == buildType);

    /// <summary>The loader's own list, which callers may change.</summary>
    public List<IslandObject> GetIslandList() => listIsland;

    /// <summary>The loader's own list, which callers may change.</summary>
    public List<BuildObject> GetBuildList() => listBuild;

    /// <summary>How many cells the buildings of an island need.</summary>
    public int GetBuildRequireGridCountForIsland(int islandId)
    {
        var count = listBuild
            .Where(build => build.IslandIdBelong == islandId)
            .Sum(build => build.GetAllCell().Count);
        if (Records.GetIslandItemById(islandId) is { } record)
            DebugHelp.LogErrorNoStack(
                "IslandID:{0}, Type:{1}, RetCount:{2}",
                islandId,
                record.Type,
                count
            );
        return count;
    }

    private int IslandIdAt(int cell) => GetIslandByCell(cell)?.IslandId ?? 0;
}
