using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Which cells of the map there are for a building, and the first of them that is free.</summary>
public sealed partial class BuildCheck
{
    /// <summary>What an airport and the other large buildings need, which come late.</summary>
    private static readonly (int Wide, int High)[] LargeRooms = [(5, 3), (3, 5), (3, 3)];

    /// <summary>More than a building has sides.</summary>
    private const int MoreThanSides = 100;

    private const int MoreThanRooms = 100_000;

    /// <summary>The cells for buildings, with the id of their island.</summary>
    /// <param name="path">Gets those of them that lie on a road.</param>
    public OrderedDictionary<int, int> GetCanBuildPosList(
        List<IslandObject> islandList,
        bool checkPath,
        HashSet<int> path
    )
    {
        if (checkPath)
            foreach (var island in islandList)
            foreach (var cell in island.GetPath().Keys)
                path.Add(OnMap(island, cell));
        return Cells(islandList, CellUse.Buildings);
    }

    public OrderedDictionary<int, int> GetDockCanBuildPosList(List<IslandObject> islandList) =>
        Cells(islandList, CellUse.Docks);

    public OrderedDictionary<int, int> GetWaterMineCanBuildPosList(List<IslandObject> islandList) =>
        Cells(islandList, CellUse.Water);

    /// <summary>Land and berths.</summary>
    public OrderedDictionary<int, int> GetWaterMineCanNotBuildPosList(List<IslandObject> islandList)
    {
        var cells = new OrderedDictionary<int, int>();
        foreach (var island in islandList)
            if (IslandLayout.Of(island.IslandType) is { } layout)
                for (var cell = 1; cell <= layout.Size * layout.Size; cell++)
                    if (layout[cell] != CellUse.Water)
                        cells[OnMap(island, cell)] = island.IslandId;
        return cells;
    }

    /// <summary>The cells on which a building may stand as the others stand now.</summary>
    public HashSet<int> GetCanBuildPosListExcludeOther(
        List<IslandObject> islandList,
        List<BuildObject> buildList,
        BuildObject excludeBuildObject
    )
    {
        var use = IslandLayout.UseOf(excludeBuildObject.BuildType);
        var cells = Cells(islandList, use).Keys.ToHashSet();
        if (use == CellUse.Water)
            cells.ExceptWith(GetWaterMineCanNotBuildPosList(islandList).Keys);
        cells.ExceptWith(TakenByOthers(buildList, excludeBuildObject));
        return cells;
    }

    /// <summary>The berths that no other dock takes.</summary>
    public HashSet<int> GetDockCanBuildPosListExcludeOther(
        List<IslandObject> islandList,
        List<BuildObject> buildList,
        BuildObject excludeDockBuildObject
    ) =>
        GetCanBuildPosListExcludeOther(
            islandList,
            buildList.FindAll(build => build.BuildType == BUILD_TYPE.DOCK),
            excludeDockBuildObject
        );

    /// <summary>All water around the islands, whatever lies there.</summary>
    public HashSet<int> GetWaterMineCanBuildPosListExcludeOther(
        List<IslandObject> islandList,
        List<BuildObject>? buildList,
        BuildObject? excludeBuildObject
    ) => [.. GetWaterMineCanBuildPosList(islandList).Keys];

    /// <summary>
    /// Moves a building to the place where it breaks up the free land least: beside others and along the shore. Roads give
    /// way to it. One that finds no place stays where it is.
    /// </summary>
    /// <returns>Whether there was a place.</returns>
    public bool SetBuildObjectInValidCell(
        List<BuildObject> buildList,
        List<IslandObject> islandList,
        BuildObject buildItem
    )
    {
        var free = GetCanBuildPosListExcludeOther(islandList, buildList, buildItem);
        var seen = Cells([.. islandList.Take(1)], IslandLayout.UseOf(buildItem.BuildType))
            .Keys.ToHashSet();
        var rooms = LargeRooms.SelectMany(size => Rooms(free, size.Wide, size.High)).ToList();
        var found = FindPlace(buildList, islandList, buildItem, Spoils);
        if (!found && !buildItem.isBuffBuild && !buildItem.IsNeedRotateBuild())
        {
            buildItem.Rotate();
            found = FindPlace(buildList, islandList, buildItem, Spoils);
            if (!found)
                buildItem.RotateBuild(buildItem.RotateType + 3 & 3);
        }
        if (!found)
            return false;
        PutInPlace(buildItem);
        buildItem.StandOnTheGroud();
        buildItem.FloatInTheAir();
        buildItem.IsShowWave(false);
        return true;

        // Another island only when there is no room on the first one; then rooms for large buildings, then open sides.
        int Spoils(List<int> cells) =>
            (seen.Contains(cells[0]) ? 0 : MoreThanRooms)
            + MoreThanSides * rooms.Count(room => room.Overlaps(cells))
            + cells.SelectMany(Beside).Count(cell => free.Contains(cell) && !cells.Contains(cell));
    }

    /// <summary>All places of a size that are free.</summary>
    private static IEnumerable<HashSet<int>> Rooms(HashSet<int> free, int wide, int high) =>
        free.Select(corner =>
                Enumerable
                    .Range(0, wide * high)
                    .Select(at => corner + at % wide + at / wide * Const.MAP_WIDTH)
                    .ToHashSet()
            )
            .Where(free.IsSupersetOf);

    /// <summary>The same for buildings that are placed in one go: side by side, so that there is room for all.</summary>
    public void SetBuildObjectInValidCellByAuto(
        List<BuildObject> buildList,
        List<IslandObject> islandList,
        BuildObject buildItem
    )
    {
        if (FindPlace(buildList, islandList, buildItem, _ => 0))
            PutInPlace(buildItem);
    }

    private static void PutInPlace(BuildObject build)
    {
        var place = build.Position();
        build.BuildSceneObject.Position = new Vector3(
            place.X,
            BuildPositionUtil.BuildHeight,
            place.Y
        );
    }

    /// <param name="disturbs">How little a place pleases; the first one with 0 is taken, or else the best.</param>
    private static bool FindPlace(
        List<BuildObject> buildList,
        List<IslandObject> islandList,
        BuildObject build,
        Func<List<int>, int> disturbs
    )
    {
        // The others don't move, so it is enough to look at them once.
        var others = new HashSet<int>();
        foreach (var other in buildList)
            if (other != build && other.Cell != -1 && !MayStand(other, islandList, others))
                return false;
        var found = (build.Cell, build.RotateType);
        var least = int.MaxValue;
        var use = IslandLayout.UseOf(build.BuildType);
        foreach (var (candidate, islandId) in Cells(islandList, use))
        {
            if (build.IsNeedRotateBuild())
                build.RotateBuild(
                    islandList.Find(island => island.IslandId == islandId)!.GetDockRotateType()
                );
            // What floats shall not lie in rows.
            build.Cell = use == CellUse.Water ? candidate - Dice.Shared.Next(1, 6) : candidate;
            var cells = build.GetAllCell();
            if (others.Overlaps(cells) || !MayStand(build, islandList, []))
                continue;
            var disturbance = disturbs(cells);
            if (disturbance >= least)
                continue;
            (found, least) = ((build.Cell, build.RotateType), disturbance);
            if (least == 0)
                break;
        }
        build.Cell = found.Cell;
        if (build.RotateType != found.RotateType)
            build.RotateBuild(found.RotateType);
        return least < int.MaxValue;
    }

    private static OrderedDictionary<int, int> Cells(List<IslandObject> islands, CellUse use)
    {
        var cells = new OrderedDictionary<int, int>();
        foreach (var island in islands)
        foreach (var cell in IslandLayout.Of(island.IslandType)?.Cells(use) ?? [])
            cells[OnMap(island, cell)] = island.IslandId;
        return cells;
    }

    private static int OnMap(IslandObject island, int cell)
    {
        var size = island.GetSize();
        return BuildPositionUtil.GetMapPosByRelativePos(
            island.Cell,
            BuildPositionUtil.GetRotatedPos(cell, island.RotateType, size),
            size
        );
    }

    private static int[] Beside(int cell) =>
        [cell - 1, cell + 1, cell - Const.MAP_WIDTH, cell + Const.MAP_WIDTH];

    private static IEnumerable<int> TakenByOthers(List<BuildObject> builds, BuildObject build) =>
        builds.Where(other => other != build).SelectMany(other => other.GetAllCell());
}
