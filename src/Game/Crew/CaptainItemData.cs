using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Crew;

/// <summary>One captain, with what his type and level make of him.</summary>
public sealed class CaptainItemData
{
    public int CaptainId;
    public int CaptainLv;
    public int CaptainMaxLv;
    public float CaptainCurrentExp;

    /// <summary>What his level takes.</summary>
    public float CaptainCuttrnyTotalExp;

    public int CaptainQuality;

    /// <summary>The Id of its row.</summary>
    public int CaptainType;

    public int FightCapacity;

    /// <summary>1 to 6.</summary>
    public int StarNum;

    /// <summary>The ship that he commands; 0 for none.</summary>
    public int ShipID;

    /// <summary>Chips that are there for his next star, and how many that takes.</summary>
    public int ChipNum;

    public int NextChipNum;
    public string CaptainHeadName = "";
    public string CaptainName = "";

    public List<int> ListCaptainBuff { get; } = [];

    /// <summary>The ids of the skills that the player has locked: he keeps them when he learns others.</summary>
    public List<int> ListLikedBuff { get; } = [];

    public List<string> TagList { get; } = [];

    /// <summary>What his level adds to his ship, by attribute.</summary>
    public Dictionary<int, AddAtrributeClass> all_atrr_list { get; } = [];

    public bool IsUsed => ShipID != 0;

    /// <summary>The ids of his skills; a captain who is only previewed has those of his stars.</summary>
    public List<int> Skills =>
        ListCaptainBuff.Count > 0
            ? ListCaptainBuff
            :
            [
                .. CaptainStars
                    .GetIds(ConfigCaptainService.Instance.GetCaptainInfo(CaptainType), StarNum)
                    .Elements()
                    .Select(skill => skill.ToInt32()),
            ];

    /// <summary>What he leaves when he is let go.</summary>
    public int FarewellMedals =>
        Farewell.OfCaptain(ConfigManager.GetInstance(), CaptainType, CaptainLv);

    public bool CanGainStar => NextChipNum != 0 && ChipNum >= NextChipNum;

    /// <summary>Whether his stars and the player's medals allow another level.</summary>
    public bool CanGainLevel =>
        CaptainLv < CaptainMaxLv && CaptainCuttrnyTotalExp <= DataPool.Instance.roleDataMgr.Medal;

    /// <summary>The diamonds for which he learns others; each skill that he keeps makes them dearer.</summary>
    public int LearningPrice => Const.CAPTAIN_SKILL_RESET_COST * (ListLikedBuff.Count + 1);

    /// <summary>Whether he has a skill that others can replace.</summary>
    public bool CanLearn =>
        Skills.Exists(skill => !ListLikedBuff.Contains(skill) && CanReplace(skill));

    /// <summary>What raises his ship stays; only what he does in fights can be replaced.</summary>
    public static bool CanReplace(int skill) =>
        ConfigCaptainService.Instance.GetCaptainBuffInfo(skill)?.BuffType > 0;

    /// <summary>The medals that the next level costs, and those that the player has.</summary>
    public string LevelPrice =>
        $"{(int)CaptainCuttrnyTotalExp}/{DataPool.Instance.roleDataMgr.Medal}";

    /// <summary>Takes over what the server sent; a missing key changes nothing but the experience.</summary>
    public void Init(JsonData json)
    {
        CaptainId = JsonUtil.GetInt32(json, "captain_id", CaptainId);
        CaptainCurrentExp = JsonUtil.GetInt32(json, "exp", 0);
        CaptainLv = JsonUtil.GetInt32(json, "lv", CaptainLv);
        CaptainType = JsonUtil.GetInt32(json, "type", CaptainType);
        ShipID = JsonUtil.GetInt32(json, "ship", ShipID);
        StarNum = JsonUtil.GetInt32(json, "star", StarNum);
        CaptainMaxLv = 20 * StarNum;
        ChipNum = JsonUtil.GetInt32(json, "chip", ChipNum);
        NextChipNum = SetNextChip(CaptainType, StarNum + 1);
        var row = ConfigCaptainService.Instance.GetCaptainInfo(CaptainType);
        CaptainQuality = row?.Quality ?? 0;
        CaptainHeadName = row?.HeadIcon ?? "";
        CaptainName = row?.CaptainName ?? "";
        SetAtrre(CaptainType, CaptainLv);
        ReadNumbers(ListCaptainBuff, JsonUtil.GetJsonArray(json, "buff_list"));
        ReadNumbers(ListLikedBuff, JsonUtil.GetJsonArray(json, "liked_buff_list"));
        TagList.Clear();
        TagList.AddRange(row?.TagList.Elements().Select(tag => tag.ToString()) ?? []);
    }

    /// <summary>The chips that a star takes.</summary>
    public int SetNextChip(int CaptainType, int CaptainLevel)
    {
        var row = ConfigCaptainService.Instance.GetCaptainInfo(CaptainType);
        return row == null
            ? 0
            : CaptainLevel switch
            {
                2 => row.Chip1,
                3 => row.Chip2,
                4 => row.Chip3,
                5 => row.Chip4,
                6 => row.Chip5,
                _ => 0,
            };
    }

    public void SetAtrre(int CaptainType, int CaptainLevel)
    {
        all_atrr_list.Clear();
        var row = ConfigCaptainService.Instance.GetCaptainLevelInfo(CaptainType, CaptainLevel);
        CaptainCuttrnyTotalExp = row?.CaptainExp ?? 0;
        FightCapacity = row?.FightCapacity ?? 0;
        if (row != null)
            AddAtrributeClass.Fill(
                all_atrr_list,
                (row.Hp, 3),
                (row.Armor, 5),
                (row.Speed, 32),
                (row.Load, 35),
                (row.Agility, 26),
                (row.RadarRange, 17),
                (row.MainGunDamage, 8),
                (row.SecondaryGunDamage, 9),
                (row.TorpedoDamage, 38),
                (row.Range, 15),
                (row.Gap, 20),
                (row.Hits, 24),
                (row.CriticalStrike, 28)
            );
    }

    private static void ReadNumbers(List<int> numbers, JsonData? sent)
    {
        if (sent == null)
            return;
        numbers.Clear();
        numbers.AddRange(sent.Items.Select(number => number.ToInt32()));
    }
}
