using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.HomePort;

namespace Saltmere.Game.UI;

/// <summary>Where the home screen shows what the player has.</summary>
internal static class HomePlaces
{
    /// <summary>The element for a reward kind; null where there is no such screen or element.</summary>
    public static SceneObject? Of(int rewardType) =>
        PathOf(rewardType) is { } path
            ? World.Current.FindFirst<UIMainWindow>()?.Object.Find(path)
            : null;

    private static string? PathOf(int rewardType) =>
        rewardType switch
        {
            RewardType.GOLD => "Window/Resources/Gold",
            RewardType.STEEL => "Window/Resources/Steel",
            RewardType.OIL => "Window/Resources/Oil",
            RewardType.ALUMINUM => "Window/Resources/Aluminum",
            RewardType.DIAMOND => "Window/Resources/Diamond",
            RewardType.MILITARY_TIME or RewardType.GOVERNMENT_TIME => "Window/Resources/Time",
            // The buildings that keep them open from here.
            >= RewardType.SHIP and <= RewardType.SAILOR or RewardType.SHIPSKIN =>
                "Window/Port/Buildings",
            _ => null,
        };
}
