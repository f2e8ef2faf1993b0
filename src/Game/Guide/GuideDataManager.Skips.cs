using Saltmere.Core.Data;
using Saltmere.Core.Settings;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;

namespace Saltmere.Game.Guide;

/// <summary>Lessons that tell a player nothing new are left out.</summary>
public sealed partial class GuideDataManager
{
    private const int FirstStage = 10101;
    private const int SecondStage = 10102;

    /// <summary>The lesson about research, while some is running.</summary>
    private const int BtnFastId = 100013;

    private const int ManyPlatforms = 3;

    /// <summary>The first stage is won, and the next lesson begins in the port.</summary>
    public bool IsAwaitedAfterFirstVictory =>
        ProfileSetting.Instance.bEnableGuide
        && CurrentData is { Id: douckId, Order: 1 }
        && DataPool.Instance.carbonDataMgr.IsComplete(FirstStage);

    /// <summary>The lesson has led into the first stage, but it isn't won.</summary>
    public bool IsFirstStageLeft =>
        ProfileSetting.Instance.bEnableGuide
        && CurrentData.Id >= douckId
        && !DataPool.Instance.carbonDataMgr.IsComplete(FirstStage);

    /// <summary>The lesson about research waits for its end.</summary>
    public void OnResearchEnded()
    {
        if (!IsInForcePeriod() || CurrentData is not { Id: BtnFastId, Order: 4 })
            return;
        CurrentStep++;
        guideDataCtrl.RefreshGuideData();
        TriggerNextGuide();
    }

    /// <summary>The present words ask for a building that the player has already.</summary>
    private bool IsAskedInVain =>
        CurrentData is { IsUI: GuideStepKind.Talk, SceneName: GameScenes.Home, ObjValue: not 0 }
        && DataPool.Instance.buildDataMgr.IsBuildExist(CurrentData.ObjValue);

    private void Skip()
    {
        if (IsAskedInVain && CurrentData.Type == 0)
            guideDataUnforceCtrl.Leave();
        else if (IsAskedInVain)
            BeginNextLesson();
        else if (CurrentData.Type != 0)
            CarbonIdFinsh();
        else
            CheckFilterFinshNonCoercionGuide();
    }

    private void CarbonIdFinsh()
    {
        var won = DataPool.Instance.carbonDataMgr;
        if (CurrentData.Order == 1 && CurrentData.IsOfFirstStage())
        {
            if (won.IsComplete(FirstStage))
                BeginNextLesson();
        }
        else if (CurrentData is { Id: GuideTypeNew.ForceGuideENdID, Order: 1 })
        {
            if (won.IsComplete(SecondStage))
                EndTutorial();
        }
        else if (
            CurrentData.Id == BtnFastId
            && DataPool.Instance.technologyDataMgr.GetUpgradeingID() == 0
        )
        {
            if (CurrentStep == 1)
                BeginNextLesson();
            else
            {
                CurrentStep++;
                guideDataCtrl.RefreshGuideData();
            }
        }
    }

    /// <summary>Ends a lesson that may be left aside when the player has done by himself what it is about.</summary>
    private void CheckFilterFinshNonCoercionGuide()
    {
        if (Object.World.FindFirst<UIMainWindow>() is not { BuildLoader: { } port })
            return;
        var isDone = CurrentData switch
        {
            { Model_type: FunctionID.Build_FunctionID, ObjValue: BUILD_TYPE.GUN_PLATFORM } =>
                port.GetBuildByType(BUILD_TYPE.GUN_PLATFORM).Count >= ManyPlatforms,
            { Model_type: FunctionID.Island_Create } => DataPool
                .Instance
                .buildDataMgr
                .ListIslandItem
                .Count > 1,
            {
                Model_type: FunctionID.Build_FunctionID,
                ObjValue: BUILD_TYPE.AIRPORT or BUILD_TYPE.MILITARY_AIRPORT
            } => port.GetBuildByType(CurrentData.ObjValue).Count > 0,
            _ => false,
        };
        if (!isDone)
            return;
        guideDataUnforceCtrl.UnforceGuideFinishAction(
            GuideDataClass.GuideType,
            UnForceDataClass.Finished,
            CurrentData.Model_type
        );
        IsDropLineData.IsDropLine = false;
        CurrentStep = 1;
        GuideDataClass.GuideType++;
        guideDataCtrl.RefreshGuideData();
    }
}
