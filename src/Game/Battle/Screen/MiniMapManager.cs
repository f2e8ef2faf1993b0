using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Screen;

/// <summary>The small map of a fight, which opens the large one; a tap on that one moves the view.</summary>
public sealed class MiniMapManager : Component
{
    /// <summary>World units from the middle of the small map to its edge.</summary>
    private const float Reach = 1600;

    /// <summary>From the middle of the view to the nearest goals that get an arrow.</summary>
    private const float Far = 3200;
    private const float SecondsBetween = 0.1f;

    public FightChart? MiniChart;
    public FightChart? WorldChart;
    public Button? MiniMapBtn;
    public Button? WorldMapBtn;
    public SceneObject? MiniMapObj;
    public SceneObject? WorldMapObj;
    public WorldMapControl? WorldMapControl;

    /// <summary>What the arrows are copied from that point toward far goals.</summary>
    public SceneObject? Arrow;

    private readonly List<SceneObject> arrows = [];
    private CameraManager? cameraManager;
    private DataSources? sources;
    private double nextDrawing;

    /// <summary>Begins once all islands stand.</summary>
    public void Init(DataSources dataSources)
    {
        sources = dataSources;
        cameraManager = Object.World.FindFirst<CameraManager>(inactive: true);
        var land = FightChart.Draw(Object.World);
        MiniChart?.Span = 2 * Reach;
        MiniChart?.Paper?.Texture = land;
        WorldChart?.Paper?.Texture = land;
    }

    public void Show() => MiniMapObj?.SetActive(true);

    public void Hide()
    {
        MiniMapObj?.SetActive(false);
        WorldMapObj?.SetActive(false);
        ShowStars(true);
    }

    public void MapVisiable(bool isShowMiniMap)
    {
        MiniMapObj?.SetActive(isShowMiniMap);
        WorldMapObj?.SetActive(!isShowMiniMap);
        ShowStars(isShowMiniMap);
        // A lesson points at the sea below, not at the chart.
        if (
            GuideDataManager.Instance is { IsFightStep: true, effect: { IsDestroyed: false } arrow }
        )
            arrow.SetActive(isShowMiniMap);
        nextDrawing = 0;
    }

    public void OnMiniMapClick()
    {
        MapVisiable(false);
        WorldMapControl?.SetAreaPosition(FightMap.Instance.GetCellByPosition(ViewedPlace));
    }

    public void OnClose() => MapVisiable(true);

    public void OnClickWorldMap(int index)
    {
        Object
            .World.FindFirst<FightReplayManager>()
            ?.StayAt(FightMap.Instance.GetPositionByCell(index));
        OnClose();
    }

    protected override void OnStarted()
    {
        MiniMapBtn.onClickAddListener(OnMiniMapClick);
        WorldMapBtn.onClickAddListener(OnClose);
        WorldMapControl?.SetClickAction(OnClickWorldMap);
    }

    protected override void OnLateFrame()
    {
        var (isMini, isWhole) = (
            MiniMapObj is { IsActiveInTree: true },
            WorldMapObj is { IsActiveInTree: true }
        );
        if (sources == null || !isMini && !isWhole || Clock.Real < nextDrawing)
            return;
        nextDrawing = Clock.Real + SecondsBetween;
        var goals = FightMapSignManager.Instance.Goals;
        if (isWhole)
            WorldChart?.Show(Vector3.Zero, sources, goals);
        if (!isMini)
            return;
        MiniChart?.Show(ViewedPlace, sources, goals);
        Point(goals);
    }

    /// <summary>A raid's stars would lie over the edge of the large map.</summary>
    private void ShowStars(bool areShown) =>
        Object
            .World.FindFirst<FightStarControl>()
            ?.Object.GetOrAdd<Group>().Alpha = areShown ? 1 : 0;

    private Vector3 ViewedPlace => cameraManager?.GetScreenMiddlePoint() ?? Vector3.Zero;

    /// <summary>Turns an arrow to each far goal.</summary>
    private void Point(IReadOnlyList<Vector3> goals)
    {
        var used = 0;
        var viewed = ViewedPlace;
        foreach (var goal in goals)
        {
            var way = (goal - viewed) with { Y = 0 };
            if (way.Length() < Far)
                continue;
            if (Arrow == null)
                return;
            if (used == arrows.Count)
                arrows.Add(Arrow.Clone(Arrow.Parent));
            var arrow = arrows[used++];
            arrow.SetActive(true);
            arrow.LocalEuler = new Vector3(0, 0, MathF.Atan2(way.Z, way.X) * 180 / MathF.PI - 90);
        }
        for (var i = used; i < arrows.Count; i++)
            arrows[i].SetActive(false);
    }
}
