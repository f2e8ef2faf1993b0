using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Asks who has just won a campaign island how he likes the game.</summary>
public sealed partial class UIMainWindow
{
    private const int carbonChapterExcept = 10000;
    private const int carbonPointExcept = 100;
    private const int carbonPointMax = 6;

    private static void ShowStarRating()
    {
        var role = DataPool.Instance.roleDataMgr;
        if (
            ProfileSetting.Instance.bDisableMaintain
            || LoginGame.Instance.GetOrbekServerConfig()?.loginBox is not { } login
            || role.StarRatingNum > 0
            || CarbonManager.Instance.NewCarbonStarRatingIDList.Count == 0
        )
            return;
        DebugHelp.LogApp("[UIMainWindow ShowStarRating starRate]: {0}", login.IsShowStarRate());
        if (!login.IsShowStarRate() || !IsShowNewCarbonStar())
            return;
        var request = new StarRatingRequest
        {
            OnSuccess = reply =>
            {
                role.StarRatingNum = JsonUtil.GetInt32(reply.JsonObject, "star_ratings", 0);
                if (role.StarRatingNum == 0)
                    UIManager.Instance.PushWindow(
                        AssetFamilyName.UISTARRATING,
                        "UIStarRating",
                        true
                    );
            },
        };
        request.GetStarRatingState();
    }

    /// <summary>Whether the last stage of a chapter's first island is among those just won; they count only once.</summary>
    private static bool IsShowNewCarbonStar()
    {
        var stages = CarbonManager.Instance.NewCarbonStarRatingIDList;
        var isShown = stages.Exists(stage =>
            stage % carbonChapterExcept == carbonPointExcept + carbonPointMax
        );
        stages.Clear();
        return isShown;
    }
}
