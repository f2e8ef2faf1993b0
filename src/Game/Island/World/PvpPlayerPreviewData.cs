using Saltmere.Core.Json;

namespace Saltmere.Game.Island;

/// <summary>What a player sees of a rival before he raids him.</summary>
public sealed class PvpPlayerPreviewData
{
    public string EnemyName { get; private set; } = "";

    public int Lv { get; private set; }

    /// <summary>Server seconds until which no raid may land.</summary>
    public int ProtectEndTime { get; private set; }

    /// <summary>His place on the world map.</summary>
    public int IslandID { get; private set; }

    /// <summary>All that a raid may bring.</summary>
    public IReadOnlyList<JsonData> RewardList { get; private set; } = [];

    public long FightPower { get; private set; }

    public void InitName(PvpIslandItemData rival) =>
        InitName(
            rival.EnemyName ?? "",
            rival.EnemyLv,
            rival.ProtectEndTime,
            false,
            rival.PvpIslandId
        );

    public void InitName(string name, int lv, int protectEndTime, bool isRevenge, int islandID) =>
        (EnemyName, Lv, ProtectEndTime, IslandID) = (name, lv, protectEndTime, islandID);

    /// <summary>The same from the server's word about him.</summary>
    public void Init(JsonData data, bool isRevenge, int islandId)
    {
        var rival = new PvpIslandItemData();
        rival.Init(data);
        InitName(rival);
        IslandID = islandId;
    }

    public void InitReward(JsonData? data) =>
        RewardList = [.. JsonUtil.GetValues(data, "reward_list")];

    public void InitFightPower(JsonData? data) =>
        FightPower = JsonUtil.GetInt64(data, "fight_power", 0);
}
