using System.Globalization;
using System.Numerics;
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

    private const float RoadHeight = 1;

    private readonly IslandTruckObj islandTruckObj = new();
    private OrderedDictionary<int, IslandPathObj> islandPath = [];
    private Dictionary<int, IslandDecorateObj> decorateDic = [];
    private List<List<int>> detailPath = [];
    private SceneObject? pathContainer;
    private SceneObject? decoratorCotainer;

    /// <summary>Holds the pieces of road, a little over the ground.</summary>
    public SceneObject PathContainer =>
        pathContainer ??= AddContainer("path_container", RoadHeight);

    /// <summary>Holds what stands beside the roads.</summary>
    public SceneObject DecoratorCotainer =>
        decoratorCotainer ??= AddContainer("decorator_container", 0);

    /// <summary>Removed pieces stay among the children until the frame ends.</summary>
    private List<SceneObject> RoadPieces =>
        [.. PathContainer.Children.Where(piece => !piece.IsDoomed)];

    /// <summary>The pieces of road by the island's own cells.</summary>
    public IReadOnlyDictionary<int, IslandPathObj> GetPath() => islandPath;

    /// <summary>Takes the buildings that stand on it, and joins them by roads.</summary>
    public void InitChildBuild(List<BuildObject> buildObjList)
    {
        childBuildobj = buildObjList;
        GenPath();
    }

    /// <summary>Lays all roads anew; after a failure the present ones stay.</summary>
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
            out var ways
        );
        if (path == null)
            return;
        detailPath = ways;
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
        Empty(PathContainer, RoadHeight);
        islandPath = [];
        foreach (var cell in path)
        {
            var piece = new IslandPathObj(cell, GetSize());
            piece.CalculatePathType(path);
            islandPath.Add(cell, piece);
            if (AddPiece(piece.pathData.blueprintName) is { } made)
                piece.SetPathGo(made);
        }
    }

    private SceneObject? AddPiece(string model)
    {
        var piece = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.ISLANDPATH, model);
        piece?.SetParent(PathContainer, keepWorld: false);
        return piece;
    }

    /// <summary>Has so many straight pieces ready for <see cref="SetPathPos"/>, and hides the others.</summary>
    public void SetPathCount(int count)
    {
        for (var i = RoadPieces.Count; i < count; i++)
            AddPiece(IslandPathObj.Straight)?.LocalEuler = new Vector3(-90, 0, 0);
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
        Empty(DecoratorCotainer, 0);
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
                DecoratorCotainer
            );
    }

    /// <summary>Puts up what a designer chose.</summary>
    /// <param name="lines">An own cell and a model's number each, such as "37|4".</param>
    public void CreatDecorates(IEnumerable<string> lines)
    {
        foreach (var line in lines)
            if (
                line.Split('|') is [var cell, var model]
                && int.TryParse(cell, CultureInfo.InvariantCulture, out var at)
                && int.TryParse(model, CultureInfo.InvariantCulture, out var number)
            )
                _ = new IslandDecorateObj(GetSize(), at, number, DecoratorCotainer);
    }

    /// <summary>Sends the truck along any of the roads.</summary>
    private void SetTruckPath()
    {
        if (detailPath.Count == 0 || IslandSceneObject.IsDestroyed)
            return;
        var way = detailPath[Dice.Shared.Next(detailPath.Count)];
        islandTruckObj.SetFlyPath(
            [.. way.Select(cell => islandPath[cell].pathGo?.Position ?? default)],
            SetTruckPath,
            IslandSceneObject
        );
    }

    private SceneObject AddContainer(string name, float height)
    {
        var container = new SceneObject(name, IslandSceneObject);
        Empty(container, height);
        return container;
    }

    /// <summary>Takes out what is in it, and puts it so high over the island's present ground.</summary>
    private void Empty(SceneObject container, float height)
    {
        foreach (var child in container.Children)
            child.Destroy();
        container.LocalPosition = new Vector3(HalfCell, 0, HalfCell);
        container.Position = container.Position with { Y = GetIslandHeight() + height };
    }
}
