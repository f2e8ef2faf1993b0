using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>A stronghold on the war's map, with all who lie there, come or go.</summary>
public sealed class GuildStrongholdData
{
    public int Id;

    /// <summary>0 while no guild has it.</summary>
    public int GuildId;
    public int Icon;
    public int CorpsNum;
    public int Formation;
    public bool IsCapital;

    /// <summary>What attackers would meet.</summary>
    public int Power;

    public List<GuildCorpsMoveItemData> CorpsAttackItemList { get; } = [];
    public List<GuildCorpsMoveItemData> CorpsMoveItemList { get; } = [];
    public List<GuildCorpsItemData> CorpsItemList { get; } = [];
    public List<GuildFleetItemData> DefFleetItemList { get; } = [];

    /// <summary>Fleets on their way here.</summary>
    public List<GuildFleetItemData> FleetItemList { get; } = [];
    public List<GuildFleetItemData> FleetIdleItemList { get; } = [];
    public List<GuildBuildItemData> BuildList { get; } = [];

    public int DefFleetCount => DefFleetItemList.Count;

    public GuildBuildItemData? Building => BuildList.FirstOrDefault();

    /// <summary>For a fresh record: the lists are added to.</summary>
    public void Init(JsonData? jsonObject)
    {
        Id = JsonUtil.GetInt32(jsonObject, "stronghold_id", 0);
        GuildId = JsonUtil.GetInt32(jsonObject, "union_id", 0);
        Icon = JsonUtil.GetInt32(jsonObject, "badge", 0);
        CorpsNum = JsonUtil.GetInt32(jsonObject, "corps_num", 0);
        Formation = JsonUtil.GetInt32(jsonObject, "formation", 0);
        IsCapital = JsonUtil.GetBool(jsonObject, "is_capital", false);
        Power = JsonUtil.GetInt32(jsonObject, "fight_power", 0);
        Read("fleet_move_list", FleetItemList, (item, entry) => item.Init(entry));
        Read("fleet_list", FleetIdleItemList, (item, entry) => item.Init(entry));
        Read("corps_move_list", CorpsMoveItemList, (item, entry) => item.Init(entry));
        Read("corps_attack_list", CorpsAttackItemList, (item, entry) => item.Init(entry));
        Read("def_fleet_list", DefFleetItemList, (item, entry) => item.Init(entry));
        Read("corps_list", CorpsItemList, (item, entry) => item.Init(entry));
        Read("build_list", BuildList, (_, _) => { });

        void Read<T>(string name, List<T> list, Action<T, JsonData> read)
            where T : new()
        {
            foreach (var entry in JsonUtil.GetValues(jsonObject, name))
            {
                var item = new T();
                read(item, entry);
                list.Add(item);
            }
        }
    }

    public bool HasCorps(int uid) => GetCorps(uid) != null;

    public GuildCorpsItemData? GetCorps(int uid) => CorpsItemList.Find(corps => corps.Uid == uid);

    public int GetCorpsId(int uid) => GetCorps(uid)?.Id ?? 0;

    public GuildFleetItemData? GetFleetByIndex(int index) =>
        DefFleetItemList.ElementAtOrDefault(index);

    public GuildFleetItemData? GetFleetItemData(int strongholdId) =>
        DefFleetItemList.Find(fleet => fleet.Stronghold == strongholdId);

    /// <summary>An updated corps moves to the end.</summary>
    public void UpdateCorps(JsonData? jsonObject)
    {
        var corps = new GuildCorpsItemData();
        corps.Init(jsonObject);
        if (CorpsItemList.Find(each => each.Id == corps.Id) is { } known)
            CorpsItemList.Remove(known);
        CorpsItemList.Add(corps);
    }

    /// <summary>Strongholds have no buildings of their own; scripts may ask all the same.</summary>
    public int GetBuildLevel(int buildid) => 0;

    public void UpdateBuilding(JsonData? jsonObject) { }
}

/// <summary>A ship for scripts that show the war, as the server tells of her or one of four samples.</summary>
public sealed class GuildShipData
{
    private const int Sample = 10001;

    public int ID;
    public string PlayerName = "";
    public string ShipName = "";
    public int Hp;
    public int TotalHp;
    public int Attack;
    public int AttackInterval;
    public float Speed;
    public float Armor;
    public float Agility;
    public float Radar;

    public void Init(JsonData? data)
    {
        if (data == null)
            return;
        ID = JsonUtil.GetInt32(data, "ship_id", 0);
        Hp = TotalHp = JsonUtil.GetInt32(data, "hp", 0);
    }

    /// <param name="iShipType">A kind of ship.</param>
    public void Init(int iShipType)
    {
        ID = Sample;
        ShipName = ConfigShipService.Instance.GetShipInfo(Sample)?.ShipName ?? "";
        PlayerName = Localization.Instance.GetString(Language.GuildShipDataInitPlayerName);
        Radar = 5;
        (Hp, Speed, Armor, Agility) = iShipType switch
        {
            1 => (6000, 0.65f, 300, 160),
            2 => (7100, 0.6f, 400, 180),
            3 => (4200, 0.8f, 200, 200),
            4 => (2500, 0.96f, 70, 220),
            _ => (Hp, Speed, Armor, Agility),
        };
        if (iShipType is >= 1 and <= 4)
            TotalHp = Hp;
    }
}
