using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;

namespace Saltmere.Game.Activities;

/// <summary>How far the player is with one achievement or task.</summary>
public sealed class AchievementItemData
{
    public int ID;
    public int Number;
    public int MaxNum;

    /// <summary>0 open, 1 finished, 2 rewarded.</summary>
    public int Status;

    public ConfigItemAchievement? config;

    /// <summary>Takes a count, which may finish the achievement.</summary>
    public void Init(int id, int number)
    {
        (ID, Number) = (id, number);
        config = ConfigAchievementService.Instance.GetAchievement(id);
        if (Status == 0 && number >= config?.Num)
            Status = 1;
        // The goals of activities begin anew each time.
        else if (
            config is { Sub_type: > ACHIEVEMENT_SUBTYPE.ACTIVITY_GOALS }
            && number < config.Num
        )
            Status = 0;
    }

    public void Init(int id, int number, int maxNum) => (ID, Number, MaxNum) = (id, number, maxNum);

    public void SetStatus(int status) => Status = status;

    /// <summary>Where lists have a status: rewards that wait come first, and what has paid comes last.</summary>
    public static int PlaceOf(int status) =>
        status switch
        {
            1 => 0,
            0 => 1,
            _ => 2,
        };

    public void SetNum(int num) => Number = num;
}
