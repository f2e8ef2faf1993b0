using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Checks, saves and helps with a layout that the player changes.</summary>
public sealed partial class BuildLoader
{
    private BuildVisibleGrid? grid;

    private BuildVisibleGrid Grid => grid ??= Object.GetOrAdd<BuildVisibleGrid>();

    /// <summary>Sends what stands elsewhere than the records say; they follow with the server's news.</summary>
    public void SaveBuild()
    {
        if (!CheckPath())
        {
            UITipUtil.Show(Localization.Instance.GetString(Language.ISLAND_OR_POSITION_ERROR));
            return;
        }
        if (!BuildCheck.Instance.CheckIsland(listIsland))
        {
            UITipUtil.Show(Localization.Instance.GetString(Language.ISLAND_NEED_CONNETED));
            return;
        }
        var islands = JsonData.NewArray();
        foreach (var island in listIsland)
            if (
                Records.GetIslandItemById(island.IslandId) is { } record
                && HasMoved(island, record)
            )
                islands.Add(
                    BuildingBuildRequest.Moved(
                        "island_id",
                        island.IslandId,
                        island.Cell,
                        island.RotateType
                    )
                );
        var buildings = JsonData.NewArray();
        var underPost = 0;
        foreach (var build in listBuild)
        {
            if (
                Records.GetBuildItemById(build.BuildId) is not { } record
                || !HasMoved(build, record)
            )
                continue;
            if (ConfigBuildService.Instance.IsBuffBuild(record.Type))
            {
                Watched(new BuildingBuildRequest()).BuffBuild(record.Type, build.Cell);
                continue;
            }
            buildings.Add(
                BuildingBuildRequest.Moved("build_id", build.BuildId, build.Cell, build.RotateType)
            );
            if (build.BuildType == BUILD_TYPE.COMMAND_POST)
                underPost = GetIslandByCell(build.Cell)?.IslandType ?? 0;
        }
        if (islands.Count + buildings.Count > 0)
            Watched(new BuildingBuildRequest()).Move(islands, buildings, underPost);
    }

    /// <summary>Whether all buildings stand where they may.</summary>
    public bool CheckPath() => BuildCheck.Instance.CheckBuild(listBuild, listIsland, false);

    /// <summary>Puts a new building on a free place, on the island that the player looks at if there is one.</summary>
    /// <returns>Whether there was a place.</returns>
    public bool SetBuildObjectInValidCell(BuildObject build)
    {
        PreferIslandInView(listIsland);
        return BuildCheck.Instance.SetBuildObjectInValidCell(listBuild, listIsland, build);
    }

    public void SetBuildObjectAutoInValidCell(
        List<BuildObject> buildList,
        List<IslandObject> islandList,
        BuildObject build
    )
    {
        PreferIslandInView(islandList);
        BuildCheck.Instance.SetBuildObjectInValidCellByAuto(buildList, listIsland, build);
    }

    /// <summary>Outlines the islands, and how far they may be moved.</summary>
    public void ShowIslandGrid() => SetIslandGrid(true);

    public void HideIslandGrid() => SetIslandGrid(false);

    /// <summary>Shows the cells on which a building may stand.</summary>
    public void ShowBuildVisibleGrid(BuildObject build) =>
        Grid.Show(BuildCheck.Instance.GetCanBuildPosListExcludeOther(listIsland, listBuild, build));

    public void ShowDockBuildVisibleGrid(BuildObject build) => ShowBuildVisibleGrid(build);

    public void HideBuildVisibleGrid() => Grid.Hide();

    /// <summary>
    /// Whether an island is as the server knows it, and so are those of its buildings that the player has moved by hand.
    /// </summary>
    internal bool IsAsKept(IslandObject island, List<int> buildings) =>
        Records.GetIslandItemById(island.IslandId) is { } record
        && record.Type == island.IslandType
        && !HasMoved(island, record)
        && listBuild
            .FindAll(build => build.IslandIdBelong != 0 && buildings.Contains(build.BuildId))
            .TrueForAll(build =>
                Records.GetBuildItemById(build.BuildId) is { } kept && !HasMoved(build, kept)
            );

    private static bool HasMoved(IslandObject island, IslandItemData record) =>
        (island.Cell, island.RotateType) != (record.Position, record.Rotation);

    private static bool HasMoved(BuildObject build, BuildItemData record) =>
        (build.Cell, build.RotateType) != (record.Position, record.Rotation);

    private BuildingBuildRequest Watched(BuildingBuildRequest request)
    {
        request.OnError = _ => ShowRecordsAgain();
        request.OnFail = ShowRecordsAgain;
        return request;
    }

    /// <summary>Where several islands will do, the first one in the list gets the building.</summary>
    private void PreferIslandInView(List<IslandObject> islands)
    {
        if (Camera.Main is not { } camera)
            return;
        Physics.Cast(new Ray(camera.Object.Position, camera.Object.Forward), out var hit);
        var cell = BuildPositionUtil.PositionToCell(
            new Vector2(hit.Point.X, hit.Point.Z),
            BuildPositionUtil.worldMapSize
        );
        if (
            GetIslandByCell(islands, cell) is not { } island
            || listIsland.IndexOf(island) is not (> 0 and var at)
        )
            return;
        (listIsland[0], listIsland[at]) = (island, listIsland[0]);
    }

    private void SetIslandGrid(bool isOn)
    {
        foreach (var island in listIsland)
            island.SetRangeGridVisible(isOn);
        Object.World.Find("Build_ocean")?.Find("BorderArea")?.SetActive(isOn);
    }
}
