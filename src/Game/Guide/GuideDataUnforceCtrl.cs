using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>
/// The lessons that the player may leave aside. Achievements open them, and the server knows which are open or finished.
/// </summary>
public sealed class GuideDataUnforceCtrl(GuideDataManager guide)
{
    private const int FirstGoal = 1000;
    private const int LastGoal = 1004;

    /// <summary>Lessons whose end the server has yet to confirm; they don't begin again.</summary>
    private readonly HashSet<int> ended = [];

    /// <summary>
    /// Achievements that came ahead of the login's news. Only those tell whether a first lesson is under way, which an open one would
    /// replace. Null once they are here.
    /// </summary>
    private List<int>? early = [];

    public List<UnForceDataClass> OptionalGuidanceidIdlist { get; set; } = [];

    private GuideDataClass Progress => guide.GuideDataClass;

    /// <summary>Takes what the login brings: a state for each lesson's id.</summary>
    public void Add(JsonData? states)
    {
        foreach (var (lesson, state) in states?.Members ?? [])
            if (
                int.TryParse(lesson, CultureInfo.InvariantCulture, out var id)
                // One that has just been opened is known already.
                && !OptionalGuidanceidIdlist.Exists(each => each.Guide_ID == id)
            )
                OptionalGuidanceidIdlist.Add(
                    new UnForceDataClass { Guide_ID = id, State = state.ToInt32() }
                );
    }

    /// <summary>The open lesson with the lowest id.</summary>
    public UnForceDataClass? ChekcUnforceGuideIndex()
    {
        OptionalGuidanceidIdlist.Sort(SortUnfoceList);
        return OptionalGuidanceidIdlist.Find(each => each.State == UnForceDataClass.Open);
    }

    private UnForceDataClass? Due =>
        ChekcUnforceGuideIndex() == null
            ? null
            : OptionalGuidanceidIdlist.Find(each =>
                each.State == UnForceDataClass.Open && !ended.Contains(each.Guide_ID)
            );

    public static int SortUnfoceList(UnForceDataClass one, UnForceDataClass other) =>
        one.Guide_ID.CompareTo(other.Guide_ID);

    /// <summary>An open lesson about a part of the game.</summary>
    public UnForceDataClass? FindOpen(int function) =>
        OptionalGuidanceidIdlist.Find(each =>
            each.FunctionId == function && each.State == UnForceDataClass.Open
        );

    /// <summary>Begins the lesson that is due, unless another one is under way.</summary>
    public void TriggerUnforceDelegate()
    {
        if (
            !ProfileSetting.Instance.bEnableGuide
            || Due is not { } due
            || (Progress.CurrentGuideSetp != 1 && Progress.GuideType > GuideTypeNew.ForceGuideENdID)
        )
            return;
        (Progress.GuideType, Progress.CurrentGuideSetp) = (due.Guide_ID, 1);
        guide.guideDataCtrl.RefreshGuideData();
        var waitsForFight =
            Progress.FunctionID == FunctionID.PVE_Battle_FunctionID
            && guide.CurrentData.Type == 0
            && guide.CurrentData.WaitsForFight();
        if (!waitsForFight)
            guide.ShowNextGuideEx(true);
    }

    /// <summary>Tells the server a lesson's new state, which counts once that has agreed.</summary>
    public void UnforceGuideFinishAction(int guideId, int state, int functionId)
    {
        if (guide.CurrentData.Type != 0)
            return;
        if (state == UnForceDataClass.Finished)
            ended.Add(guideId);
        new UserRoleRequest { OnSuccess = _ => Note(guideId, state) }.SendCompleteUnforceFinishID(
            guideId,
            state
        );
    }

    /// <summary>Begins the lesson that is due in a port where nothing else is going on.</summary>
    public void TellNews()
    {
        if (
            ProfileSetting.Instance.bEnableGuide
            && guide.guideDataEventCtrl.IsPortFree
            && !UICommonManager.Instance.IsTellingLevel
        )
            TriggerUnforceDelegate();
    }

    /// <summary>Ends the present lesson, wherever it stands.</summary>
    public void Leave()
    {
        UnforceGuideFinishAction(
            Progress.GuideType,
            UnForceDataClass.Finished,
            guide.CurrentData.Model_type
        );
        guide.DestoryGuidePanel();
        (Progress.GuideType, Progress.CurrentGuideSetp) = (0, 1);
        guide.guideDataCtrl.RefreshGuideData();
    }

    /// <summary>The login has told how far the player is.</summary>
    public void OpenEarly()
    {
        var waiting = early ?? [];
        early = null;
        waiting.ForEach(AddUnforceData);
        OpenMissed();
    }

    /// <summary>
    /// Opens the lessons for what was reached while the first ones had the player to themselves. After a login, these may be over
    /// before it is known what he has reached, or the other way round.
    /// </summary>
    public void OpenMissed()
    {
        if (early != null || guide.CurrentData.Type != 0 || !ProfileSetting.Instance.bEnableGuide)
            return;
        var reached = DataPool.Instance.achievementDataMgr;
        foreach (var row in ConfigManager.GetInstance().Achievement().GetConfig().Values)
            if (
                row.Sub_type is >= FirstGoal and <= LastGoal
                && reached.HasFinished(row.Id)
                && !OptionalGuidanceidIdlist.Exists(each => each.Guide_ID == row.Guideid)
            )
                AddUnforceData(row.Id);
    }

    /// <summary>An achievement was reached; some open a lesson.</summary>
    public void AddUnforceData(int achievementId)
    {
        if (ConfigManager.GetInstance().Achievement().GetItem(achievementId) is not { } row)
        {
            DebugHelp.LogError("Guide AchiveID is Null");
            return;
        }
        if (row.Sub_type is < FirstGoal or > LastGoal)
            return;
        if (early != null)
        {
            early.Add(achievementId);
            return;
        }
        UnforceGuideFinishAction(row.Guideid, UnForceDataClass.Open, 0);
        DebugHelp.LogApp(" Add guide id: {0}", row.Guideid);
    }

    /// <summary>Whether there is a lesson about a part of the game.</summary>
    public bool GetUnForceGuideIsExist(int functionId) =>
        ProfileSetting.Instance.bEnableGuide
        && OptionalGuidanceidIdlist.Exists(each => each.FunctionId == functionId);

    /// <summary>A window opens over the home screen, where the first step pointed.</summary>
    public void PushUIAction()
    {
        if (guide.HasStep && guide.CurrentData.Type == 0 && guide.CurrentStep == 1)
            guide.DestoryGuidePanel();
    }

    private void Note(int guideId, int state)
    {
        var known = OptionalGuidanceidIdlist.FindAll(each => each.Guide_ID == guideId);
        foreach (var each in known)
            each.State = state;
        if (known.Count == 0)
            OptionalGuidanceidIdlist.Add(
                new UnForceDataClass
                {
                    Guide_ID = guideId,
                    State = state,
                    FunctionId =
                        ConfigManager
                            .GetInstance()
                            .Guide()
                            .GetListItem(guideId)
                            ?.Values.LastOrDefault(row => row.Order == 1)
                            ?.Model_type
                        ?? 0,
                }
            );
        if (state != UnForceDataClass.Finished)
        {
            TellNews();
            return;
        }
        // Another lesson may have begun, or was never interrupted.
        if (Progress.GuideType != 0 && Progress.GuideType != guideId)
            return;
        guide.CurrentStep = 1;
        guide.DestoryGuidePanel();
        TellNews();
    }
}
