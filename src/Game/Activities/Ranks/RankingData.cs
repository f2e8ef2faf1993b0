using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Battle;
using Saltmere.Game.HomePort;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Activities;

/// <summary>A player in the ranking by trophies, or by fight power. The lists of ships have an entry for each kind.</summary>
public sealed class MedalRankingData(JsonData jo)
{
    public long Uid = JsonUtil.GetInt32(jo, "uid", 0);
    public int MedalNum = JsonUtil.GetInt32(jo, "prize", 0);
    public int Lv = JsonUtil.GetInt32(jo, "level", 0);
    public string Name = JsonUtil.GetString(jo, "name", "")!;
    public int Head = JsonUtil.GetInt32(jo, "head", 1);
    public int ProtectEndTime = JsonUtil.GetInt32(jo, "protect_end_time", 0);
    public int LastLoginTime = JsonUtil.GetInt32(jo, "last_login_time", 0);

    /// <summary>The short name of his guild.</summary>
    public string UnionCode = JsonUtil.GetString(jo, "code_name", "")!;

    public int FightPower = JsonUtil.GetInt32(jo, "fight_power", 0);
    public int TotalShipNum = JsonUtil.GetInt32(jo, "total_ship_num", 0);

    /// <summary>-1 where he has no ship of the kind.</summary>
    public List<int> FightPowerList = Numbers(jo, "ship_fight_power");

    public List<int> ShipIDList = Numbers(jo, "ship_id_list");
    public List<int> ShipTypeList = Numbers(jo, "ship_type_list");
    public List<string> ShipNameList =
    [
        .. JsonUtil.GetValues(jo, "ship_name_list").Select(name => $"{name}"),
    ];
    public string ArenaSection = $"{jo["arena_section"]}";
    public string ArenaRankings = $"{jo["arena_rankings"]}";
    public string UnionName = JsonUtil.GetString(jo, "union_name", "")!;

    public int GetShipPower(int shipType) => FightPowerList[Math.Max(shipType - 1, 0)];

    internal static List<int> Numbers(JsonData jo, string key) =>
        [.. JsonUtil.GetValues(jo, key).Select(number => number.ToInt32())];
}

/// <summary>A list of ranks as far as it is known, and the player's own place.</summary>
public abstract class RankingItemData<TRow>
{
    public List<TRow> ListData { get; } = [];

    public int MyRank { get; private set; }

    /// <summary>The best place that the player ever had.</summary>
    public int MaxRank { get; private set; }

    public void InitRank(JsonData? jo)
    {
        MyRank = JsonUtil.GetInt32(jo, "my_rank", 0);
        MaxRank = JsonUtil.GetInt32(jo, "max_rank", 0);
    }

    /// <summary>The rows of a reply, but those of computed players whom the game hides.</summary>
    protected static IEnumerable<JsonData> Rows(JsonData? jo) =>
        JsonUtil
            .GetValues(jo, "rank_list")
            .Where(row => JsonUtil.GetInt32(row, "uid", 0) >= Const.BOT_ID_MAX);
}

/// <summary>The players by trophies, or by fight power.</summary>
public sealed class RankingMedalItemData : RankingItemData<MedalRankingData>
{
    /// <summary>Adds a page.</summary>
    /// <param name="iRankType">One of <see cref="RankType"/>.</param>
    public void InitList(JsonData? jo, int iRankType) =>
        ListData.AddRange(
            Rows(jo)
                .Select(row => new MedalRankingData(row))
                .Where(row =>
                    iRankType switch
                    {
                        RankType.Trophy => row.MedalNum != 0,
                        RankType.Fight => row.FightPower != 0,
                        _ => false,
                    }
                )
        );

    public int GetMyMedalNum(int uid) => ListData.Find(row => row.Uid == uid)?.MedalNum ?? 0;
}

/// <summary>The players by their best ships of a kind.</summary>
public sealed class RankingShipPowerItemData : RankingItemData<ShipPowerRankingData>
{
    /// <summary>Adds a page, or begins anew with it.</summary>
    public void InitList(JsonData? jo, int iShipType, bool ShipTypeChange)
    {
        if (ShipTypeChange)
            ListData.Clear();
        foreach (var row in Rows(jo))
        {
            var data = new ShipPowerRankingData
            {
                Uid = JsonUtil.GetInt32(row, "uid", 0),
                Lv = JsonUtil.GetInt32(row, "lv", 0),
                Name = JsonUtil.GetString(row, "name", "")!,
                UnionCode = JsonUtil.GetString(row, "code_name", "")!,
                LastLoginTime = JsonUtil.GetInt32(row, "last_login_time", 0),
                ProtectEndTime = JsonUtil.GetInt32(row, "protect_end_time", 0),
                ListShipName = [.. JsonUtil.GetValues(row, "ship_name_list")],
                ListShipPower = [.. JsonUtil.GetValues(row, "ship_fight_power")],
                ShipTypeList = MedalRankingData.Numbers(row, "ship_type_list"),
            };
            if (data.GetShipPower(iShipType) > 0)
                ListData.Add(data);
        }
    }

    public long GetMyShipPower(int uid, int shipType) =>
        ListData.Find(row => row.Uid == uid)?.GetShipPower(shipType) ?? 0;
}

/// <summary>A short list by fight power, for scripts.</summary>
public sealed class RankingFightPowerItemData : RankingItemData<FightPowerData>
{
    public void InitList(JsonData? jo)
    {
        ListData.Clear();
        ListData.AddRange(
            JsonUtil.GetValues(jo, "rank_list").Select(row => new FightPowerData(row))
        );
    }

    public int GetMyFightPower(int uid) => ListData.Find(row => row.Uid == uid)?.FightPower ?? 0;
}

/// <summary>The lists of ranks that the player has looked at.</summary>
public sealed class UIRankingDataManager : Singleton<UIRankingDataManager>
{
    public RankingMedalItemData MedalInfo { get; } = new();

    public RankingMedalItemData FightPowerInfo { get; } = new();

    public RankingShipPowerItemData ShipPowerRankInfo { get; } = new();
}
