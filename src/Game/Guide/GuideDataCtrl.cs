using Saltmere.Core.Json;
using Saltmere.Core.Settings;

namespace Saltmere.Game.Guide;

/// <summary>Reads from the player's role how far he has come in the tutorial.</summary>
public sealed class GuideDataCtrl
{
    public void InitPushGuideJsonData(JsonData? role)
    {
        if (
            !ProfileSetting.Instance.bEnableGuide
            || JsonUtil.GetJsonObject(role, "beginner_guide") is not { } saved
        )
            return;
        var guide = GuideDataManager.Instance.GuideDataClass;
        guide.GuideType = JsonUtil.GetInt32(saved, "mandatory_guidance_id", 0);
        guide.CurrentGuideSetp = JsonUtil.GetInt32(saved, "mandatory_guidance_step_id", 1);
    }
}
