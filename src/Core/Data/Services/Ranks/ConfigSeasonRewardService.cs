namespace Saltmere.Core.Data.Services;

/// <summary>Finds the rewards of an arena season; after the last set the first one comes again.</summary>
public sealed class ConfigSeasonRewardService
{
    private static ConfigSeasonRewardService? s_ConfigSeasonRewardService;

    public static ConfigSeasonRewardService Instance
    {
        get => s_ConfigSeasonRewardService ??= new();
        set { }
    }

    public OrderedDictionary<int, ConfigItemSeasonReward>? GetSeasonRewarList(int season)
    {
        var sets = Const.RANK_SEASON_REWARD_DATANUM;
        var set = sets == 0 ? season : season % sets;
        return ConfigManager.GetInstance().SeasonReward().GetListItem(set == 0 ? sets : set);
    }
}
