/*
 * Answers questions about the player's buildings and islands by reading ListBuildItem and
 * ListIslandItem anew on each call, so results follow changes to those lists at once. Single-value
 * lookups go through GetBuildItemData or GetBuildItemById and replace a missing record with a
 * fallback. Size, group and limits come from the config services, the player's level from
 * DataPool. Nothing here changes a record.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;

namespace Saltmere.Game.Island;

/// <summary>Finds records; where several fit, the one that came first. Levels, ids and times are 0 where there is none.</summary>
public sealed partial class BuildDataManager
{
    /// <summary>The building under way; 0 when there is none.</summary>
    public int GetHasUpBuildId => ListBuildItem.Find(build => build.UpEndTime != 0)?.BuildId ?? 0;

    private static int RoleLevel => (int)DataPool.Instance.roleDataMgr.Lv;

    /// <summary>
    /// The list is new, but the records in it are the shared ones: changing a record changes the
    /// port's data, removing it from this list doesn't.
    /// </summary>
    public List<BuildItemData> GetBuildItemLsit(int buildType) =>
        ListBuildItem.FindAll(build => build.Type == buildType);

    public int GetIslandNum() => ListIslandItem.Count;

    public BuildItemData? GetBuildItemById(int buildId) =>
        ListBuildItem.Find(build => build.BuildId == buildId);

    /// <summary>
    /// A negative index or one past the end gives null instead of throwing.
    /// </summary>
    public BuildItemData? GetBuildItemByIndex(int index) => ListBuildItem.ElementAtOrDefault(index);

    public IslandItemData? GetIslandItemById(int islandId) =>
        ListIslandItem.Find(island => island.IslandId == islandId);

    public IslandItemData? GetIslandItemByIndex(int index) =>
        ListIslandItem.ElementAtOrDefault(index);

    public BuildItemData? GetBuildItemData(int buildType) =>
        ListBuildItem.Find(build => build.Type == buildType);

    public bool IsBuildExist(int buildType) => GetBuildItemData(buildType) != null;

    /// <summary>
    /// With several of a type this is the level of the first in the list, not the highest.
    /// </summary>
    public int GetBuildLv(int buildType) => GetBuildItemData(buildType)?.Lv ?? 0;

    public int GetBuildLvByType(int buildType) => GetBuildLv(buildType);

    public int GetBuildId(int buildType) => GetBuildItemData(buildType)?.BuildId ?? 0;

    public int GetBuildLvById(int buildId) => GetBuildItemById(buildId)?.Lv ?? 0;

    public int GetBuildEndTime(int buildId) => GetBuildItemById(buildId)?.UpEndTime ?? 0;

    /// <summary>
    /// The fallback is -1, not 0; BuildCheck passes over a building whose cell is -1.
    /// </summary>
    public int GetBuildPositionById(int id) => GetBuildItemById(id)?.Position ?? -1;

    public int GetCommandPostLv() => GetBuildLv(BUILD_TYPE.COMMAND_POST);

    public int GetTechCenterLv() => GetBuildLv(BUILD_TYPE.TECHNOLOGY_CENTER);

    public int GetHasBuildNumber(int buildType) =>
        ListBuildItem.Count(build => build.Type == buildType);

    public int GetIslandGroupIDNum(int islandGroupID) =>
        ListIslandItem.Count(island =>
            ConfigIslandService.Instance.GetIslandGroupID(island.Type) == islandGroupID
        );

    /// <summary>
    /// Islands whose type has no config row are skipped, so a cell on one of them gives 0 too.
    /// </summary>
    public int GetIslandTypeByCell(int cell) =>
        ListIslandItem
            .Find(island =>
                ConfigIslandService.Instance.GetIslandInfo(island.Type) is { } row
                && IslandUtil.IsCellInIsland(cell, island.Position, row.Size, Const.MAP_WIDTH)
            )
            ?.Type
        ?? 0;

    /// <summary>The type of the island under the command post; 0 without one.</summary>
    public int GetMainIslandType() =>
        GetBuildItemData(BUILD_TYPE.COMMAND_POST) is { } post
            ? GetIslandTypeByCell(post.Position)
            : 0;

    public BuildItemData? GetUpingBuild() => GetBuildItemById(GetHasUpBuildId);

    /// <summary>
    /// The end time isn't compared with the clock: an upgrade counts as under way until its
    /// UpEndTime is 0 again.
    /// </summary>
    public bool HasUpgrading() => GetHasUpBuildId != 0;

    public bool GetBuildHasUpgrading(int build_type, int buildID) =>
        ListBuildItem.Exists(build => build.Type == build_type && build.UpEndTime != 0);

    /// <summary>The lowest building that can still rise.</summary>
    public BuildItemData? GetCanUpgradeBuild() =>
        ListBuildItem
            .Where(build => build.Lv < ConfigBuildService.Instance.GetBuildMaxLevel(build.Type))
            .MinBy(build => build.Lv);

    /// <summary>Of how many types the player may build one more.</summary>
    public int GetCanBuildNum() =>
        ConfigBuildService
            .Instance.GetConfig()
            .Keys.Count(type =>
                GetHasBuildNumber(type)
                < ConfigRoleLevelService.Instance.GetMayCreateBuildNum(RoleLevel, type)
            );

    /// <summary>
    /// One type below its limit is enough: with 3 allowed and 1 built, that type adds 1 to the
    /// count, not 2. Cost plays no part.
    /// </summary>
    public bool CheckCurrentCanBuild() => GetCanBuildNum() > 0;
}
