using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>One arena battle of the player.</summary>
public sealed class ArenaRecordData(JsonData log)
{
    private const int LastSection = 6;

    public long atk_gcid = JsonUtil.GetInt64(log, "atk_gcid", 0);
    public long def_gcid = JsonUtil.GetInt64(log, "def_gcid", 0);
    public string atk_nick = JsonUtil.GetString(log, "atk_nick", "")!;
    public string def_nick = JsonUtil.GetString(log, "def_nick", "")!;

    /// <summary>Empty for a battle that nobody has recorded.</summary>
    public string replay_id = JsonUtil.GetString(log, "replay_id", "")!;
    public string replay_url = JsonUtil.GetString(log, "replay_url", "")!;

    /// <summary>In UTC.</summary>
    public string create_time = JsonUtil.GetString(log, "create_time", "")!;

    // The places after the battle.
    public int atk_section = JsonUtil.GetInt32(log, "atk_section", 0);
    public int def_section = JsonUtil.GetInt32(log, "def_section", 0);
    public int atk_rankings = JsonUtil.GetInt32(log, "atk_rankings", 0);
    public int def_rankings = JsonUtil.GetInt32(log, "def_rankings", 0);
    public bool is_challenge_success = JsonUtil.GetBool(log, "is_challenge_success", false);

    public long playerId { get; private set; }

    public bool playerAttack { get; private set; }

    public bool playerWin { get; private set; }

    public int playerSection { get; private set; }

    public int playerRank { get; private set; }

    /// <summary>Sees the battle with the player's eyes.</summary>
    public void Init(long playerId)
    {
        this.playerId = playerId;
        playerAttack |= atk_gcid == playerId;
        (playerSection, playerRank) =
            atk_gcid == playerId ? (atk_section, atk_rankings) : (def_section, def_rankings);
        playerWin |= playerAttack == is_challenge_success;
    }

    public string GetRecordString() =>
        playerAttack
            ? Localization.Instance.GetStringFormat(Language.ARENA_RECORD_ATTACK_INFO, def_nick)
            : Localization.Instance.GetStringFormat(Language.ARENA_RECORD_BE_ATTACK_INFO, atk_nick);

    /// <summary>Null for a section that there isn't.</summary>
    public string? GetResultString()
    {
        playerSection = Math.Min(playerSection, LastSection);
        if (ConfigRankDataService.Instance.GetConfigRankData(playerSection) is not { } section)
            return null;
        var text = (playerAttack, playerWin) switch
        {
            (true, true) => Language.ARENA_RECORD_WIN_RESULT,
            (false, false) => Language.ARENA_RECORD_LOST_RESULT,
            _ => Language.ARENA_CHALLENGE_FAIL,
        };
        return Localization.Instance.GetStringFormat(text, section.Name, playerRank);
    }

    public Sprite? GetResultSprite() =>
        AssetLoader.Instance.LoadSprite(GetFamilyName(), playerWin ? "icon_vic" : "icon_fail");

    /// <summary>Languages without pictures of their own have the English ones.</summary>
    public static string GetFamilyName() =>
        Localization.Instance.GetLanguageType() switch
        {
            SystemLanguage.Chinese or SystemLanguage.ChineseSimplified =>
                AssetFamilyName.ATLAS_CNATLAS,
            SystemLanguage.ChineseTraditional => AssetFamilyName.ATALS_TWATLAS,
            _ => AssetFamilyName.ATLAS_ENATLAS,
        };
}
