/*
 * Keeps the player's level, balances, ranks, guild and other standing, and merges each role
 * message into them. Init is the way in: Read passes the old value of most fields as the default
 * for its key, so a missing key leaves the field alone. Listeners are told only after the whole
 * message has been read, and overload alarms wait for a later frame. Refill, SetGuild and Balances
 * hold the rules for lists, for a change of guild and for noticing that something was spent. The
 * battle pass and the month cards belong to the same class and share Refill and EntryFailed.
 */
using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Lua;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Who the player is and what he has. A message changes only what it names.</summary>
public sealed partial class RoleDataManager
{
    /// <summary>
    /// {0} takes the entry that couldn't be read and {1} the error's text; alarms and the bonuses
    /// of the battle pass both log with it.
    /// </summary>
    private const string EntryFailed = "Change JsonObject Error:{0} Ex.Message:{1}:";

    /// <summary>
    /// The raw choice, where 0 means that none was made; read it through HeadId, which puts
    /// headStart in place of 0.
    /// </summary>
    private int headId = 1;

    public long Cid { get; private set; }

    public uint Lv { get; private set; }

    /// <summary>Experience within the level.</summary>
    public long Exp { get; private set; }

    public string Name { get; private set; } = "";

    public long Gold { get; private set; }

    public long Diamond { get; private set; }

    public long Steel { get; private set; }

    public long Aluminum { get; private set; }

    public long Oil { get; private set; }

    public long Medal { get; private set; }

    public long ModifyMaterialsNum { get; private set; }

    /// <summary>The coins of the game's own shop.</summary>
    public int ticket { get; private set; }

    /// <summary>The picture that stands for the player who has chosen none.</summary>
    public int headStart { get; private set; } = 1;

    /// <summary>
    /// Never gives 0 as long as headStart isn't 0: with headId 0 and headStart 1 it gives 1, while
    /// a headId of 4 comes back as 4.
    /// </summary>
    public int HeadId
    {
        get => headId == 0 ? headStart : headId;
        set => headId = value;
    }

    /// <summary>
    /// Stays at 7 until a message brings "arena_section" or a caller sets it.
    /// </summary>
    public int ArenaSection { get; set; } = 7;

    public int ArenaRankings { get; private set; }

    /// <summary>In server seconds.</summary>
    public int ProtectEndTime { get; private set; }

    public int Recruit_silver { get; private set; }

    public int Recruit_golden { get; private set; }

    /// <summary>Free renames that are left.</summary>
    public int changeNameNum { get; private set; }

    public bool IsFreeChangeName => changeNameNum > 0;

    public int pvp_rank { get; private set; }

    public int Prize { get; private set; }

    public int FightPower { get; private set; }

    public int MaxPrizeRank { get; private set; }

    public int MaxFightPowerRank { get; private set; }

    /// <summary>By kind of ship, from 1.</summary>
    public List<int> ListMaxShipPowerRank { get; } = [];

    /// <summary>By kind of ship, from 1.</summary>
    public List<int> ListShipFightPower { get; } = [];

    /// <summary>
    /// Replaced as a whole by each message that carries "ship_name_list"; without that key the
    /// known names stay.
    /// </summary>
    public List<string> ListShipName { get; } = [];

    /// <summary>Which gifts for time online were taken; none when the last message said nothing of them.</summary>
    public JsonData? onlineRewardList { get; private set; }

    public long AccountCreatTimestamp { get; private set; }

    /// <summary>Whether the reward for downloading all resources was given.</summary>
    public long DownloadFinish { get; private set; }

    /// <summary>Seconds by which the military port may still shorten work.</summary>
    public int MilitaryAccelerateTime { get; private set; }

    /// <summary>Seconds by which the command post may still shorten work.</summary>
    public int GovernmentAccelerateTime { get; private set; }

    /// <summary>0 without a guild.</summary>
    public int GuildID { get; private set; }

    public int UnionPoint { get; private set; }

    /// <summary>The stars that the player has given the game; 0 until he did.</summary>
    public int StarRatingNum { get; set; }

    public int OpenStarRatingLevel { get; set; }

    /// <summary>
    /// The values hold at once. Alarms about fleets that carry too much follow a frame later; if the values waited
    /// too, they could undo a newer message.
    /// </summary>
    public void Init(JsonData? role)
    {
        // Everything must be read before the listeners are called, or they would see new values
        // beside old ones.
        Read(role);
        CallCB_RoleAnalysisJsonData();
        if (JsonUtil.GetValues(role, "tonnage_overload_alarm") is { Count: > 0 } alarms)
            OrbekCore.Instance.AppStartRoutineEx("RoleDataManager", InitTogData(alarms));
    }

    /// <summary>
    /// Changes the name here at once but tells no listener; a caller that needs them told has to
    /// call CallCB_RoleAnalysisJsonData itself.
    /// </summary>
    public void ChangeName(string name) => Name = name;

    /// <summary>The player has left his guild by himself, and needn't be told.</summary>
    public void LeaveGuild() => SetGuild(0);

    /// <summary>
    /// Holds until a role message brings its own "download_finish", which then replaces it.
    /// </summary>
    public void UpadteDowload(long state) => DownloadFinish = state;

    /// <summary>
    /// Kinds count from 1 and the list from 0, so kind 3 reads index 2. A kind outside the list, 0
    /// included, gives 0 instead of an error.
    /// </summary>
    public int GetShipPower(int shipType) => ListShipFightPower.ElementAtOrDefault(shipType - 1);

    public int GetMaxShipPowerRank(int shipType) =>
        ListMaxShipPowerRank.ElementAtOrDefault(shipType - 1);

    /// <summary>
    /// Null keeps the known ranks, while an empty array clears them, as Refill does for all three
    /// lists here.
    /// </summary>
    public void InitMaxShipPowerRank(JsonData? ranks) =>
        Refill(ListMaxShipPowerRank, ranks, rank => rank.ToInt32());

    public void InitShipPowerInfo(JsonData? powers) =>
        Refill(ListShipFightPower, powers, power => power.ToInt32());

    public void InitShipNameInfo(JsonData? names) =>
        Refill(ListShipName, names, name => name.ToString());

    /// <summary>
    /// Tells two audiences of the change, first those who listen for OnRole and then the Lua
    /// scripts. It reads nothing itself, so the values must be in place before the call.
    /// </summary>
    public void CallCB_RoleAnalysisJsonData()
    {
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnRole);
        HotLua_FunctionList.Instance.CB_OnRoleChange.Tell();
    }

    /// <summary>
    /// Merges one message into the player. The order counts in places: balances are copied before
    /// they are read, and the level is passed on only after it was read.
    /// </summary>
    private void Read(JsonData? role)
    {
        Cid = JsonUtil.GetInt64(role, "uid", Cid);
        Lv = JsonUtil.GetUInt32(role, "level", Lv);
        Exp = JsonUtil.GetInt64(role, "exp", Exp);
        // "nick" wins over "name", and the known name stays when the message has neither.
        Name = JsonUtil.GetString(role, "nick", JsonUtil.GetString(role, "name", Name));
        // Balances builds a new array at each use, so this copy keeps the old amounts while
        // ReadBalances overwrites the properties. The two are then compared place by place: gold
        // falling from 500 to 300 counts as a payment even if oil rose in the same message.
        var before = Balances;
        ReadBalances(role);
        // A second tap mustn't pay again.
        if (Balances.Zip(before).Any(pair => pair.First < pair.Second))
            World.Current.Pointers.NoteEffect();
        ReadStanding(role);
        HeadId = JsonUtil.GetInt32(role, "head", HeadId);
        ProtectEndTime = JsonUtil.GetInt32(role, "protect_end_time", ProtectEndTime);
        changeNameNum = JsonUtil.GetInt32(role, "change_name_num", changeNameNum);
        // A message without "union_id" passes the present id, which SetGuild takes as no change,
        // so the guild's data survives.
        SetGuild(JsonUtil.GetInt32(role, "union_id", GuildID));
        onlineRewardList = JsonUtil.GetJsonArray(role, "get_online_gift_reward_state");
        AccountCreatTimestamp = JsonUtil.GetInt64(
            role,
            "account_creat_timestamp",
            AccountCreatTimestamp
        );
        DownloadFinish = JsonUtil.GetInt64(role, "download_finish", DownloadFinish);
        // InitMonthCard empties the list before it fills it, so without this check a message that
        // says nothing of cards would wipe them.
        if (JsonUtil.GetObj(role, "month_card_list") != null)
            InitMonthCardJson(role);
        // Expeditions are handed on only when the message brings an object of them; otherwise
        // their manager isn't called.
        if (JsonUtil.GetJsonObject(role, "expedition_base_list") is { } expeditions)
            DataPool.Instance.expeditionDataMgr.Init(expeditions);
        GuideDataManager.Instance.guideDataCtrl.InitPushGuideJsonData(role);
        // Comes after the level was read, so the interface gets the merged level even when this
        // message didn't name one.
        UICommonManager.Instance.SetNowLevel((int)Lv);
    }

    /// <summary>All that can be paid with.</summary>
    private long[] Balances =>
        [
            Gold,
            Diamond,
            Steel,
            Aluminum,
            Oil,
            Medal,
            ModifyMaterialsNum,
            ticket,
            UnionPoint,
            Recruit_silver,
            Recruit_golden,
            MilitaryAccelerateTime,
            GovernmentAccelerateTime,
        ];

    /// <summary>
    /// Drops what is stored about the guild whenever the id changes, on joining (0 to 12), leaving
    /// (12 to 0) or moving (12 to 15). The same id again drops nothing. ForgetGuild runs while
    /// GuildID still holds the old id.
    /// </summary>
    private void SetGuild(int guild)
    {
        if (guild != GuildID)
            DataPool.Instance.ForgetGuild();
        GuildID = guild;
    }

    /// <summary>
    /// Reads the same amounts that Balances lists. An amount added here must be added there too, or
    /// Read won't notice when it is spent.
    /// </summary>
    private void ReadBalances(JsonData? role)
    {
        Gold = JsonUtil.GetInt64(role, "gold", Gold);
        Diamond = JsonUtil.GetInt64(role, "diamond", Diamond);
        Steel = JsonUtil.GetInt64(role, "steel", Steel);
        Aluminum = JsonUtil.GetInt64(role, "aluminum", Aluminum);
        Oil = JsonUtil.GetInt64(role, "oil", Oil);
        Medal = JsonUtil.GetInt64(role, "medal", Medal);
        ModifyMaterialsNum = JsonUtil.GetInt64(role, "material", ModifyMaterialsNum);
        ticket = JsonUtil.GetInt32(role, "ticket", ticket);
        UnionPoint = JsonUtil.GetInt32(role, "union_point", UnionPoint);
        Recruit_silver = JsonUtil.GetInt32(role, "recruit_silver", Recruit_silver);
        Recruit_golden = JsonUtil.GetInt32(role, "recruit_golden", Recruit_golden);
        MilitaryAccelerateTime = JsonUtil.GetInt32(
            role,
            "military_accelerate_time",
            MilitaryAccelerateTime
        );
        GovernmentAccelerateTime = JsonUtil.GetInt32(
            role,
            "government_accelerate_time",
            GovernmentAccelerateTime
        );
    }

    /// <summary>
    /// Ranks and powers; single numbers fall back to the known value, and the three lists are left
    /// alone when their arrays are missing.
    /// </summary>
    private void ReadStanding(JsonData? role)
    {
        ArenaSection = JsonUtil.GetInt32(role, "arena_section", ArenaSection);
        ArenaRankings = JsonUtil.GetInt32(role, "arena_rankings", ArenaRankings);
        pvp_rank = JsonUtil.GetInt32(role, "pvp_rank", pvp_rank);
        Prize = JsonUtil.GetInt32(role, "prize", Prize);
        FightPower = JsonUtil.GetInt32(role, "fight_power", FightPower);
        MaxPrizeRank = JsonUtil.GetInt32(role, "max_prize_rank", MaxPrizeRank);
        MaxFightPowerRank = JsonUtil.GetInt32(role, "max_fight_power_rank", MaxFightPowerRank);
        InitMaxShipPowerRank(JsonUtil.GetJsonArray(role, "max_ship_power_rank"));
        InitShipPowerInfo(JsonUtil.GetJsonArray(role, "ship_fight_power"));
        InitShipNameInfo(JsonUtil.GetJsonArray(role, "ship_name_list"));
    }

    /// <summary>
    /// Null means that the message didn't name the list, so it stays; an empty array does empty it.
    /// The list object itself is kept, so whoever holds it sees the new values.
    /// </summary>
    private static void Refill<T>(List<T> list, JsonData? values, Func<JsonData, T> read)
    {
        if (values == null)
            return;
        list.Clear();
        list.AddRange(values.Items.Select(read));
    }

    /// <summary>
    /// Runs as a routine of the engine: nothing in it happens until it is stepped, and the first
    /// yield puts the alarms off to a later step.
    /// </summary>
    private static IEnumerator InitTogData(IReadOnlyList<JsonData> alarms)
    {
        yield return null;
        foreach (var alarm in alarms)
            try
            {
                // Numbers missing from an alarm are passed as 0. The try surrounds a single alarm,
                // so one that fails doesn't keep the rest from being shown.
                PlayerMainSceneParams.Instance.GetFleetTogInfo(
                    JsonUtil.GetInt32(alarm, "msg_type", 0),
                    JsonUtil.GetInt32(alarm, "fleet_type", 0),
                    JsonUtil.GetInt32(alarm, "object_id", 0),
                    JsonUtil.GetInt32(alarm, "event_id", 0),
                    JsonUtil.GetInt32(alarm, "mail_str_id", 0),
                    JsonUtil.GetJsonArray(alarm, "param_list")
                );
            }
            catch (Exception e)
            {
                DebugHelp.LogError(EntryFailed, alarm, Log.Describe(e));
            }
    }
}
