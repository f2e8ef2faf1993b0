using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Text;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>On which side of a battle the player was.</summary>
public static class REPORT_ATK_OR_DEF_TYPE
{
    public const int ATTACK = 0;
    public const int DEFENSE = 1;
}

/// <summary>The report of a battle.</summary>
public sealed class MailRecordItemData : MailItemData
{
    public int iReportAtkOrDefType { get; private set; }

    /// <summary>The attacker won.</summary>
    public bool IsVictory { get; private set; }

    public long atkId { get; private set; }

    public long defId { get; private set; }

    public string AtkName { get; private set; } = "";

    public string DefName { get; private set; } = "";

    public int Atk_level { get; private set; }

    public int Def_level { get; private set; }

    public int atkHead { get; private set; }

    public int defHead { get; private set; }

    /// <summary>The trophies that each side had after it.</summary>
    public int Atk_Prize { get; private set; }

    public int Def_Prize { get; private set; }

    /// <summary>By how much it changed them.</summary>
    public int attackerPrizeNum { get; private set; }

    public int defencerPrizeNum { get; private set; }

    public int Pvp_Star { get; private set; }

    /// <summary>Where its recording is stored; empty while there is none.</summary>
    public string Replay_url { get; private set; } = "";

    public string TargetName { get; private set; } = "";

    public int Add_PrizeNum { get; private set; }

    /// <summary>For scripts.</summary>
    public int RecordId { get; set; }

    /// <summary>The resource island that was attacked, a row's Id; 0 for a port, and in reports from before it was told.</summary>
    public int IslandType { get; private set; }

    /// <summary>The player has taken revenge.</summary>
    public bool Revenge { get; private set; }

    /// <summary>What the attacker took.</summary>
    public List<PlunderInfo> plundersource { get; } = [];

    /// <summary>Fleets and defences, which come when the report is opened.</summary>
    public IReadOnlyList<EquipInfo> listAtkShip { get; private set; } = [];

    public IReadOnlyList<EquipInfo> listDefShip { get; private set; } = [];

    public IReadOnlyList<EquipInfo> IlandEquip { get; private set; } = [];

    public RoleInfo? attckerinfo { get; private set; }

    public RoleInfo? defenderinfo { get; private set; }

    /// <summary>The name of the attacked island; null when it is unknown, or was a port.</summary>
    public string? IslandName => ConfigManager.GetInstance().ResIsland().GetItem(IslandType)?.Name;

    public bool IsAboutIsland =>
        MailTypes is MailConfigType.ResIslandAttack or MailConfigType.ResIslandDefend;

    /// <summary>What was attacked, in a word or two.</summary>
    public string Place =>
        IslandName
        ?? Localization.Instance.GetString(
            IsAboutIsland ? Language.REPORT_ISLAND : Language.REPORT_PORT
        );

    public bool IsAttack => iReportAtkOrDefType == REPORT_ATK_OR_DEF_TYPE.ATTACK;

    public override void Init(JsonData entry)
    {
        base.Init(entry);
        MailTypes = JsonUtil.GetInt32(entry, "mail_str_id", MailTypes);
        TargetName = JsonUtil.GetString(entry, "target_name", TargetName)!;
        IslandType = JsonUtil.GetInt32(entry, "island_type", IslandType);
        Revenge = JsonUtil.GetBool(entry, "revenge", false);
        plundersource.Clear();
        foreach (var taken in JsonUtil.GetValues(entry, "reward_list"))
        {
            plundersource.Add(new PlunderInfo());
            plundersource[^1].Init(taken);
        }
        var battle = entry["param_list"];
        InitSides(battle);
        (Atk_level, Def_level) = (Number("atk_level"), Number("def_level"));
        (atkHead, defHead) = (Number("atk_head", 1), Number("def_head", 1));
        (Atk_Prize, Def_Prize) = (Number("atk_prize"), Number("def_prize"));
        (Pvp_Star, Add_PrizeNum) = (Number("pvp_star"), Number("add_prizenum"));
        Replay_url = JsonUtil.GetString(battle, "replay_url", "")!;
        IsVictory = JsonUtil.GetBool(battle, "victory", false);

        int Number(string name, int other = 0) => JsonUtil.GetInt32(battle, name, other);
    }

    /// <summary>A shorter form of an entry, for scripts.</summary>
    public void NewProtoInit(JsonData entry)
    {
        base.Init(entry);
        MailTypes = JsonUtil.GetInt32(entry, "record_type", MailTypes);
        TargetName = JsonUtil.GetString(entry, "target_name", TargetName)!;
        MailTitle = JsonUtil.GetString(entry, "title", MailTitle)!;
        IslandType = JsonUtil.GetInt32(entry, "island_type", 0);
        IsVictory = JsonUtil.GetBool(entry, "victory", false);
        InitSides(entry["param_list"]);
    }

    /// <summary>Takes over who fought with what.</summary>
    public void InitBattle(Net.Messages.protoB2C_FIGHT_REPORT_QUERY battle)
    {
        (attckerinfo, defenderinfo) = (battle.attackerinfo, battle.defenderinfo);
        (listAtkShip, listDefShip) = (battle.attackershipinfo, battle.defendershipinfo);
        IlandEquip = battle.defendequipinfo;
    }

    private void InitSides(JsonData? battle)
    {
        atkId = JsonUtil.GetInt64(battle, "atk_uid", 0);
        defId = JsonUtil.GetInt64(battle, "def_uid", 0);
        AtkName = JsonUtil.GetString(battle, "atk_name", "")!;
        DefName = JsonUtil.GetString(battle, "def_name", "")!;
        attackerPrizeNum = JsonUtil.GetInt32(battle, "attacker_prize_num", 0);
        defencerPrizeNum = JsonUtil.GetInt32(battle, "defencer_prize_num", 0);
        iReportAtkOrDefType =
            atkId == GameClient.Instance.heroInfo.GetGcid()
                ? REPORT_ATK_OR_DEF_TYPE.ATTACK
                : REPORT_ATK_OR_DEF_TYPE.DEFENSE;
    }
}
