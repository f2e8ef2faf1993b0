using System.Numerics;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;

namespace Saltmere.Game.Island;

/// <summary>While the tutorial leads, lets only that gesture work which the present step asks for.</summary>
public sealed class MainSceneGestureManager : Component
{
    /// <summary>Steps that lead to the resource islands.</summary>
    private static readonly int[] iGuideTypeNew = [20002, 20003];

    private List<MainSceneGestureBase>? gestureList;
    private MainSceneGestureBase? mainSceneGestureBase;
    private CameraManagerEx? cameraManagerEx;

    public CameraManagerEx? CameraManagerEx =>
        cameraManagerEx = cameraManagerEx.OrNull() ?? Object.World.FindFirst<CameraManagerEx>();

    private static GuideDataManager Guide => GuideDataManager.Instance;

    /// <summary>Applies the limits of the present step. A gesture that nobody frees is free again after a while.</summary>
    public void InitGuideFunction()
    {
        if (
            (!ProfileSetting.Instance.bEnableGuide && JudgeEnterResislandLimitEnable(Guide))
            || !Guide.IsInForcePeriod()
            || Guide.GuideDataClass.GuideType is 0 or >= GuideTypeNew.ForceGuideENdID
        )
            return;
        var step = Guide.CurrentData;
        var wantsTap = step.IsUI == MoveGesture_Type.Tap_Build;
        foreach (var gesture in gestureList!)
        {
            var isFree = wantsTap && gesture.iMoveGesture_Type == step.IsUI;
            gesture.ISInterrupt = !isFree;
            if (!isFree)
                continue;
            mainSceneGestureBase = gesture;
            gesture.OnTapAction = OnGuidedTap;
        }
        CameraManagerEx?.IsDragAndPinchEnabled = !wantsTap;
    }

    public bool JudgeEnterResislandLimitEnable(GuideDataManager guideDataManager) =>
        iGuideTypeNew.Contains(guideDataManager.CurrentData.Model_type);

    /// <summary>Lets everything work again.</summary>
    public void ReleaseLimit()
    {
        foreach (var gesture in gestureList ?? [])
            gesture.ISInterrupt = false;
        mainSceneGestureBase?.OnTapAction = null;
        mainSceneGestureBase = null;
        CameraManagerEx?.IsDragAndPinchEnabled = true;
    }

    public BuildObject? SelectBuildObject(TapGesture gesture) =>
        Object.Get<MoveBuildGestures>()?.GetBuild(gesture);

    /// <summary>The building at a place of the port.</summary>
    public BuildObject? GetBuild(Vector3 point) => Object.Get<MoveBuildGestures>()?.GetBuild(point);

    protected override void OnStarted()
    {
        gestureList =
        [
            Object.Get<CreateBuildGestures>()!,
            Object.Get<CreateIslandGestures>()!,
            Object.Get<MoveBuildGestures>()!,
            Object.Get<MoveIslandGestures>()!,
        ];
        Object.Get<MoveBuildGestures>()!.iMoveGesture_Type = MoveGesture_Type.Tap_Build;
    }

    /// <summary>Only a building of the type that the step names may be tapped.</summary>
    private void OnGuidedTap(TapGesture tap)
    {
        if (SelectBuildObject(tap) is { } build)
            mainSceneGestureBase?.ISInterrupt = build.BuildType != Guide.CurrentData.ObjValue;
    }
}
