using System.Numerics;
using Saltmere.Core.Data;

namespace Saltmere.Game.Island;

/// <summary>Which cells of the map there are for a building, and the first of them that is free.</summary>
public sealed partial class BuildCheck
{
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

    /// <summary>
    /// Moves a building to the first place where it may stand, off the roads if there is room: they give way to it. One
    /// that finds no place stays where it is.
    /// </summary>
    public void SetBuildObjectInValidCell(
        List<BuildObject> buildList,
        List<IslandObject> islandList,
        BuildObject buildItem
    )
    {
        var path = new HashSet<int>();
        GetCanBuildPosList(islandList, true, path);
        if (
            !FindPlace(buildList, islandList, buildItem, path)
            && !FindPlace(buildList, islandList, buildItem, [])
        )
            return;
        PutInPlace(buildItem);
        buildItem.StandOnTheGroud();
        buildItem.FloatInTheAir();
        buildItem.IsShowWave(false);
    }

    /// <summary>The same for buildings that are placed in one go; they may take the roads' cells.</summary>
    public void SetBuildObjectInValidCellByAuto(
        List<BuildObject> buildList,
        List<IslandObject> islandList,
        BuildObject buildItem
    )
    {
        if (FindPlace(buildList, islandList, buildItem, []))
            PutInPlace(buildItem);
    }

    private static void PutInPlace(BuildObject build)
    {
        var place = build.Position;
        build.BuildSceneObject.Position = new Vector3(
            place.X,
            BuildPositionUtil.BuildHeight,
            place.Y
        );
    }

    private static bool FindPlace(
        List<BuildObject> buildList,
        List<IslandObject> islandList,
        BuildObject build,
        HashSet<int> path
    )
    {
        // The others don't move, so it is enough to look at them once.
        var others = new HashSet<int>();
        foreach (var other in buildList)
            if (other != build && other.Cell != -1 && !MayStand(other, islandList, others))
                return false;
        var (cell, turn) = (build.Cell, build.RotateType);
        var use = IslandLayout.UseOf(build.BuildType);
        foreach (var (candidate, islandId) in Cells(islandList, use))
        {
            if (build.IsNeedRotateBuild())
                build.RotateBuild(
                    islandList.Find(island => island.IslandId == islandId)!.GetDockRotateType()
                );
            // What floats shall not lie in rows.
            build.Cell = use == CellUse.Water ? candidate - Random.Shared.Next(1, 6) : candidate;
            var cells = build.GetAllCell();
            if (!others.Overlaps(cells) && !path.Overlaps(cells) && MayStand(build, islandList, []))
                return true;
        }
        build.Cell = cell;
        if (build.RotateType != turn)
            build.RotateBuild(turn);
        return false;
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

    private static IEnumerable<int> TakenByOthers(List<BuildObject> builds, BuildObject build) =>
        builds.Where(other => other != build).SelectMany(other => other.GetAllCell());
}
