using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.DevTools;
using Saltmere.Game.Replay;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle;

/// <summary>How a fight's scene is entered and left.</summary>
public sealed partial class FightSceneParams
{
    /// <summary>Who speaks with the server about a fight of each type; each feature adds its own.</summary>
    public static Dictionary<int, Func<FightProcessBase>> Processes { get; } =
        new()
        {
            [FightType.Carbon] = () => new Campaigns.CarbonProcess(),
            [FightType.Pvp] = () => new Island.PvpProcess(),
            [FightType.Guild] = () => new Guild.GuildFightProcess(),
            [FightType.ResIsland] = () => new Island.ResIslandProcess(),
            [FightType.HellDog] = () => new Campaigns.HellDogProcessBase(),
            [FightType.Arena] = () => new Campaigns.ArenaProcess(),
        };

    public int RecordId { get; set; }

    /// <summary>One of <see cref="FightType"/>.</summary>
    public int iFightType { get; set; }

    public FightProcessBase? FightProcessBase { get; private set; }

    /// <summary>The player's side. On the event island he is the defender.</summary>
    public JsonData? Own => iFightType == FightType.HellDog ? JsonDefener : JsonAttacker;

    public JsonData? Foe => iFightType == FightType.HellDog ? JsonAttacker : JsonDefener;

    /// <summary>The skills that the player may use.</summary>
    public JsonData? JsonSkill => JsonUtil.GetJsonObject(Own, "skill_list");

    /// <summary>The server's number of this fight.</summary>
    public int SceneID { get; private set; }

    public int CarbonID { get; private set; }

    public int CarbonStage { get; private set; } = 1;

    public int ResislandType { get; private set; }

    public string ReplayID { get; private set; } = "";

    /// <summary>Where the player chose to land in a raid.</summary>
    public int SelectCell { get; set; }

    /// <summary>The recorded fight that is shown next.</summary>
    public ReplayResult? ReplayResult { get; set; }

    /// <summary>Bundles that the scene needs beside its own.</summary>
    public List<string> ResList { get; } = [];

    /// <summary>Takes the reply to an attack and enters the fight. Both sides must have come before it.</summary>
    public void Init(JsonData? data, int fightType)
    {
        if (data == null)
            return;
        RecordId = JsonUtil.GetInt32(data, "record_id", 0);
        CarbonID = JsonUtil.GetInt32(data, "carbon_id", 0);
        ResislandType = JsonUtil.GetInt32(data, "island_type", 0);
        CarbonStage = JsonUtil.GetInt32(data, "stage_id", 1);
        InitSceneId(data, fightType);
        LoadSource();
    }

    public void InitSceneId(JsonData? data, int fightType)
    {
        SceneID = JsonUtil.GetInt32(data, "scene_id", 0);
        ReplayID = JsonUtil.GetString(data, "replay_id", "")!;
        InitFightType(fightType);
    }

    public void SetFightType(int type) => InitFightType(type);

    public void InitFightType(int type)
    {
        DebugHelp.LogApp("[FIGHT] SetFightType:{0}", type);
        iFightType = type;
        InitFightProcessBase(type);
    }

    public void InitFightProcessBase(int type)
    {
        DebugHelp.LogApp("[FIGHT] InitFightProcessBase:{0}", type);
        if (Processes.TryGetValue(type, out var make))
            FightProcessBase = make();
    }

    public void LoadSource()
    {
        DebugHelp.LogApp("[FIGHT] LoadSource");
        ResList.Clear();
        InitShipList(JsonUtil.GetValues(JsonAttacker, "ship_list"), ResList);
        InitShipList(JsonUtil.GetValues(JsonDefener, "ship_list"), ResList);
        SceneManagerEx.Instance.LoadSceneBundles(AssetFamilyName.SCENE_FIGHT, ResList);
    }

    /// <summary>Enters the replay of a recorded fight.</summary>
    public void InitReplay()
    {
        DebugHelp.LogApp("[FIGHT] InitReplay");
        ResList.Clear();
        foreach (var made in ReplayResult!.CreateObjectDataTable[0])
            if (made.iReplayItemType == ReplayItemType.Ship)
                AddBundle(made.ID, ResList);
        SceneManagerEx.Instance.LoadSceneBundles(AssetFamilyName.SCENE_REPLAY, ResList);
    }

    /// <summary>Adds the bundles of the ships in some groups, each once.</summary>
    public static void InitShipList(IReadOnlyList<JsonData> groups, List<string> names)
    {
        foreach (var group in groups)
        foreach (var ship in JsonUtil.GetValues(group, "ships"))
            AddBundle(JsonUtil.GetInt32(ship, "type", 0), names);
    }

    /// <summary>All tactical skills at their last level, for scripts.</summary>
    public static JsonData GetSkillList() =>
        JsonData.NewArray(
            ConfigManager
                .GetInstance()
                .Technology()
                .GetConfig()
                .Values.Select(levels => levels.Values.Last())
                .Select(row => new JsonData
                {
                    ["id"] = row.Id,
                    ["cd"] = row.Cd,
                    ["value"] = row.Value,
                    ["radius"] = row.Radius,
                    ["summon"] = row.Summon,
                })
        );

    /// <summary>Shows the result.</summary>
    /// <param name="data">The result as the server sent it.</param>
    public void EndFight(int fightResult, DataSources dataSources, JsonData? data)
    {
        DebugHelp.LogApp("[FIGHT] EndFight");
        if (PressureTestConfig.Instance.bPressureTest)
            DebugHelp.LogApp("[PressureTest] skip reward dialog.");
        else if (FightProcessBase != null)
        {
            FightProcessBase.ShowReward(fightResult, data, dataSources);
            All_ShipTransform_List.Clear();
            return;
        }
        WayBack.Back();
        All_ShipTransform_List.Clear();
    }

    public void FightTimeOut()
    {
        DebugHelp.LogApp("[FIGHT] FightTimeOut");
        if (FightProcessBase != null)
            FightProcessBase.BattleTimeOut();
        else
            WayBack.Back();
    }

    public void ExitFight()
    {
        DebugHelp.LogApp("[FIGHT] ExitFight");
        if (FightProcessBase != null)
            FightProcessBase.ExitBattle();
        else
            WayBack.Back();
    }

    private static void AddBundle(int shipType, List<string> names)
    {
        var row = ConfigShipService.Instance.GetShipInfo(shipType);
        var name = $"{AssetFamilyName.SHIPS}/{row?.Model.ToLowerInvariant()}";
        if (row != null && !names.Contains(name))
            names.Add(name);
    }
}
