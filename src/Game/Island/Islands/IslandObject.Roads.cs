using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>The roads between its buildings, with what stands beside them and the truck on them.</summary>
public sealed partial class IslandObject
{
    /// <summary>The models' origin is in the middle of a cell.</summary>
    private const float HalfCell = BuildPositionUtil.WidthOneCell / 2f;

    /// <summary>Every so many places beside the roads get a decoration.</summary>
    private const int PlacesApart = 10;

    private const int DecorationModels = 16;

    private readonly IslandTruckObj islandTruckObj = new();
    private OrderedDictionary<int, IslandPathObj> islandPath = [];
    private Dictionary<int, IslandDecorateObj> decorateDic = [];
    private List<List<int>> detailPath = [];
    private SceneObject? roads;
    private SceneObject? decorations;

    /// <summary>Removed pieces stay among the children until the frame ends.</summary>
    private List<SceneObject> RoadPieces =>
        [.. (roads?.Children ?? []).Where(piece => !piece.IsDoomed)];

    /// <summary>The pieces of road by the island's own cells.</summary>
    public IReadOnlyDictionary<int, IslandPathObj> GetPath() => islandPath;

    /// <summary>Takes the buildings that stand on it, and joins them by roads.</summary>
    public void InitChildBuild(List<BuildObject> buildObjList)
    {
        childBuildobj = buildObjList;
        GenPath();
    }

    public void GenPath()
    {
        if (IslandLayout.Of(IslandType) is not { } layout)
            return;
        var blocked = childBuildobj
            .SelectMany(build => build.GetAllCell())
            .Select(OwnCell)
            .ToHashSet();
        var path = IslandPath.GetAllPath(
            layout.Size,
            layout.Buildings,
            blocked,
            [.. childBuildobj.Where(HasDoor).Select(GetDoorCell)],
            out detailPath
        );
        CreatPathForIsland(path);
        CreatDecorates(layout, blocked);
        SetTruckPath();
    }

    /// <summary>The cells of a building's doors.</summary>
    public HashSet<int> GetDoorCell(BuildObject build) =>
        [
            .. (build.GetBuild()?.Find("path")?.Children ?? []).Select(door =>
                OwnCell(door.Position)
            ),
        ];

    private static bool HasDoor(BuildObject build) =>
        IslandLayout.UseOf(build.BuildType) != CellUse.Water;

    private int OwnCell(int mapCell)
    {
        var middle = BuildPositionUtil.CellToPosition(mapCell, 1, 1, 0);
        return OwnCell(new Vector3(middle.X, 0, middle.Y));
    }

    private int OwnCell(Vector3 world) =>
        BuildPositionUtil.PositionToCellForEditor(IslandSceneObject.PointToLocal(world), GetSize());

    private void CreatPathForIsland(HashSet<int> path)
    {
        roads = Empty(roads, "path_container", GetIslandHeight() + 1);
        islandPath = [];
        foreach (var cell in path)
        {
            var piece = new IslandPathObj(cell, GetSize());
            piece.Show(path, roads);
            islandPath.Add(cell, piece);
        }
    }

    /// <summary>Has so many straight pieces ready for <see cref="SetPathPos"/>, and hides the others.</summary>
    public void SetPathCount(int count)
    {
        roads ??= Empty(null, "path_container", GetIslandHeight() + 1);
        for (var i = RoadPieces.Count; i < count; i++)
        {
            var piece = AssetLoader.Instance.LoadSceneObject(
                AssetFamilyName.ISLANDPATH,
                IslandPathObj.Straight
            );
            if (piece == null)
                return;
            piece.SetParent(roads, keepWorld: false);
            piece.LocalEuler = new Vector3(-90, 0, 0);
        }
        foreach (var spare in RoadPieces.Skip(count))
            spare.SetActive(false);
    }

    /// <summary>Lays the pieces that <see cref="SetPathCount"/> made on these own cells.</summary>
    public void SetPathPos(IEnumerable<int> cells)
    {
        foreach (var (piece, cell) in RoadPieces.Zip(cells))
        {
            piece.SetActive(true);
            piece.LocalPosition = BuildPositionUtil.CellToLocalPos(cell, GetSize(), 0);
        }
    }

    private void CreatDecorates(IslandLayout layout, HashSet<int> blocked)
    {
        decorations = Empty(decorations, "decorator_container", GetIslandHeight());
        decorateDic = [];
        var places = islandPath
            .Values.SelectMany(piece => piece.GetSurround(2))
            .Distinct()
            .Where(cell =>
                layout[cell] == CellUse.Buildings
                && !blocked.Contains(cell)
                && !islandPath.ContainsKey(cell)
            )
            .ToList();
        for (var i = PlacesApart - 1; i < places.Count; i += PlacesApart)
            decorateDic[places[i]] = new IslandDecorateObj(
                layout.Size,
                places[i],
                Math.Max(i % (DecorationModels + 1), 1),
                decorations
            );
    }

    /// <summary>Puts up what a designer chose.</summary>
    /// <param name="lines">An own cell and a model's number each, such as "37|4".</param>
    public void CreatDecorates(IEnumerable<string> lines)
    {
        decorations ??= Empty(null, "decorator_container", GetIslandHeight());
        foreach (var line in lines)
            if (
                line.Split('|') is [var cell, var model]
                && int.TryParse(cell, CultureInfo.InvariantCulture, out var at)
                && int.TryParse(model, CultureInfo.InvariantCulture, out var number)
            )
                _ = new IslandDecorateObj(GetSize(), at, number, decorations);
    }

    /// <summary>Sends the truck along any of the roads.</summary>
    private void SetTruckPath()
    {
        if (detailPath.Count == 0 || IslandSceneObject.IsDestroyed)
            return;
        var way = detailPath[Random.Shared.Next(detailPath.Count)];
        islandTruckObj.SetFlyPath(
            [.. way.Select(cell => islandPath[cell].pathGo?.Position ?? default)],
            SetTruckPath,
            IslandSceneObject
        );
    }

    /// <summary>The holder of the roads or of what stands beside them, without what was in it.</summary>
    private SceneObject Empty(SceneObject? holder, string name, float height)
    {
        holder ??= new SceneObject(name, IslandSceneObject);
        foreach (var child in holder.Children)
            child.Destroy();
        holder.LocalPosition = new Vector3(HalfCell, 0, HalfCell);
        holder.Position = holder.Position with { Y = height };
        return holder;
    }
}
