using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Game.Guide;

/// <summary>The rows of the present lesson, and where a player goes on who comes back.</summary>
public sealed class GuideDataCtrl(GuideDataManager guide)
{
    private bool hasResumed;

    /// <summary>The lesson's rows by their Seq; null when there is no such lesson.</summary>
    public OrderedDictionary<int, ConfigItemGuide>? currentGroupData { get; set; } = [];

    private GuideDataClass Progress => guide.GuideDataClass;

    /// <summary>Reads the lesson anew; the row of the present step becomes the current one.</summary>
    public void RefreshGuideData()
    {
        guide.GetCurrentGroupData();
        guide.CurrentData = GetCurrentGrounpIndex(Progress.CurrentGuideSetp) ?? new();
    }

    /// <summary>The row of a step.</summary>
    public ConfigItemGuide? GetCurrentGrounpIndex(int step)
    {
        if (currentGroupData == null)
            return new ConfigItemGuide();
        var row = currentGroupData.Values.FirstOrDefault(each => each.Order == step);
        if (row != null)
            return row;
        var isOver = step > currentGroupData.Count;
        if (isOver && guide.CurrentData.Id == GuideTypeNew.ForceGuideENdID)
            return null;
        if (currentGroupData.Count > 0)
            DebugHelp.LogError("current index is invalid Index:{0} Current_ID", step);
        return isOver ? new ConfigItemGuide() : null;
    }

    /// <summary>Reads from the player's role how far he has come. From the login on, the client knows it better.</summary>
    public void InitPushGuideJsonData(JsonData? role)
    {
        if (hasResumed || JsonUtil.GetJsonObject(role, "beginner_guide") is not { } saved)
            return;
        hasResumed = true;
        (Progress.GuideType, Progress.CurrentGuideSetp) = ProfileSetting.Instance.bEnableGuide
            ? (
                JsonUtil.GetInt32(saved, "mandatory_guidance_id", 0),
                JsonUtil.GetInt32(saved, "mandatory_guidance_step_id", 1)
            )
            : (0, 1);
        DebugHelp.LogApp(
            "mandatory_guidance_id=={0}，mandatory_guidance_step_id = {1}",
            Progress.GuideType,
            Progress.CurrentGuideSetp
        );
        InitOptionalGuidance(JsonUtil.GetJsonObject(saved, "optional_guidance_state_list"));
        guide.guideDataUnforceCtrl.OpenEarly();
    }

    /// <summary>Notes the lessons that may be left aside; the first open one comes before all others.</summary>
    public void InitOptionalGuidance(JsonData? states)
    {
        var optional = guide.guideDataUnforceCtrl;
        optional.Add(states);
        if (optional.ChekcUnforceGuideIndex() is { } open)
            (Progress.GuideType, Progress.CurrentGuideSetp) = (open.Guide_ID, 1);
        if (Progress.GuideType == 0)
            return;
        if (guide.GetCurrentGroupData() == null)
        {
            Progress.GuideType = 0;
            return;
        }
        guide.SetCurrentGuideIsDropLine(
            GuideDataManager.GetCurrentGuideType(GetCurrentGrounpIndex(1)?.Model_type ?? 0)
        );
    }
}
