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
            RewardType.GOLD => "Window/TopPanel/ResInfoPanel/HLayout/ResGold",
            RewardType.STEEL => "Window/TopPanel/ResInfoPanel/HLayout/ResSteel",
            RewardType.OIL => "Window/TopPanel/ResInfoPanel/HLayout/ResOil",
            RewardType.ALUMINUM => "Window/TopPanel/ResInfoPanel/HLayout/ResAluminum",
            RewardType.DIAMOND => "Window/TopPanel/ResInfoPanel/ResDiamond",
            RewardType.MILITARY_TIME => "Window/TopPanel/ResInfoPanel/MilitaryTime",
            RewardType.GOVERNMENT_TIME => "Window/TopPanel/ResInfoPanel/GovernmentTime",
            // The buildings that keep them open from here.
            >= RewardType.SHIP and <= RewardType.SAILOR or RewardType.SHIPSKIN =>
                "Window/Port/Buildings",
            _ => null,
        };
}
