using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Time that the player has put by. It shortens works, as far as it reaches.</summary>
/// <param name="Icon">Its picture among those of resources.</param>
public sealed record StoredTime(int Seconds, string Icon)
{
    /// <summary>For buildings and research.</summary>
    public static StoredTime Building =>
        new(DataPool.Instance.roleDataMgr.GovernmentAccelerateTime, "GovernmentTimeIcon");

    /// <summary>For ships, arms and repairs.</summary>
    public static StoredTime Production =>
        new(DataPool.Instance.roleDataMgr.MilitaryAccelerateTime, "MilitaryTimeIcon");

    /// <summary>What the same store has by now.</summary>
    internal StoredTime Present => Icon == Building.Icon ? Building : Production;

    /// <summary>Asks whether time for production shall shorten a work, and says what that takes and leaves.</summary>
    /// <param name="left">Seconds until the work is done.</param>
    public static void AskForProduction(int left, Action spend)
    {
        var spent = Math.Min(left, Production.Seconds);
        var question = Localization.Instance.GetString(Language.SPEED_COST_TIP);
        if (spent < left)
            question +=
                "\n"
                + Localization.Instance.GetStringFormat(
                    Language.STORED_TIME_LEAVES,
                    Timestamp.AccelerateTimeToString(left - spent)
                );
        UIMessageUtil.ShowHarvestDlg(
            Localization.Instance.GetString(Language.ISLANDMAP_UI_RES_COST),
            question,
            spend,
            new HarvestWindowContentData { Mil = spent }
        );
    }
}
