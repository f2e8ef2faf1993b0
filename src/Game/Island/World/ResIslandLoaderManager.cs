using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;

namespace Saltmere.Game.Island;

/// <summary>
/// Makes the places of the world map, a child for each row that names one, and lets the tutorial choose whose islands
/// answer to taps.
/// </summary>
public sealed class ResIslandLoaderManager : Component
{
    /// <summary>From this guide on nothing is locked any more, but for the one in a fight.</summary>
    private const int FreeFunction = 10023;

    private readonly List<LoaderBase> loaderList = [];
    private readonly Queue<Action> waiting = [];
    private readonly int[] iGuideTypeNewLimitList = [10001, 10003, 10005];

    private CameraManagerEx? cameraManagerEx;

    public CameraManagerEx? CameraManagerEx =>
        cameraManagerEx = cameraManagerEx.OrNull() ?? Object.World.FindFirst<CameraManagerEx>();

    /// <summary>The loader whose islands the present step points at.</summary>
    public LoaderBase? CurrentSelectLoaderBase { get; private set; }

    private static GuideDataManager Guide => GuideDataManager.Instance;

    /// <summary>Has one thing come in with each frame, so that none of them takes long.</summary>
    public void Later(Action comeIn) => waiting.Enqueue(comeIn);

    /// <summary>Applies the limits of the tutorial's present step.</summary>
    public void InitInterruptFunction()
    {
        var type = Guide.GuideDataClass.GuideType;
        if (
            JudgeCanEnterResislandLimitEnable(Guide)
            || ProfileSetting.Instance.bEnableGuide
            || !Guide.IsInForcePeriod()
            || type == 0
            || (
                type >= GuideTypeNew.ForceGuideENdID
                && Guide.GuideDataClass.FunctionID == FreeFunction
                && type != GuideTypeNew.Fight_DropLine
            )
        )
            return;
        var step = Guide.CurrentData;
        var pointsAtIsland = loaderList.Exists(loader => loader.iResLoaderType == step.IsUI);
        foreach (var loader in loaderList)
        {
            loader.IsInterrupetLoader = loader.iResLoaderType != step.IsUI;
            if (loader.IsInterrupetLoader)
                continue;
            CurrentSelectLoaderBase = loader;
            loader.OnTapAction = name =>
                loader.IsInterrupetLoader = name != Guide.CurrentData.ComponentName;
        }
        CameraManagerEx?.IsDragAndPinchEnabled = !pointsAtIsland;
    }

    /// <summary>Whether the tutorial leaves the map free, as in the guides that only lead through it.</summary>
    public bool JudgeCanEnterResislandLimitEnable(GuideDataManager guideDataManager) =>
        iGuideTypeNewLimitList.Contains(guideDataManager.GuideDataClass.FunctionID);

    public void ReleaseLimit()
    {
        foreach (var loader in loaderList)
            loader.IsInterrupetLoader = false;
        CurrentSelectLoaderBase?.OnTapAction = null;
        CurrentSelectLoaderBase = null;
        CameraManagerEx?.IsDragAndPinchEnabled = true;
    }

    protected override void OnCreated()
    {
        var places = ConfigResIslandDataService.Instance.GetResIslandDataConfig().Values;
        foreach (var name in places.Select(row => row.Name).Distinct())
            MapSlot.Make(name, Object);
    }

    protected override void OnFrame()
    {
        if (waiting.TryDequeue(out var comeIn))
            comeIn();
    }

    protected override void OnStarted() => loaderList.AddRange(Object.GetAll<LoaderBase>());
}
