using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;

namespace Saltmere.Game.Ships;

/// <summary>
/// One warship as the client knows it, with the ids of all that is fitted to it. Each message from the server changes
/// the record in place, so windows that hold it see the new values.
/// </summary>
public sealed partial class ShipItemData
{
    public string Name = "";
    public int FightPower;
    public int ShipId;
    public int Lv;

    /// <summary>The Id of its row.</summary>
    public int Type;

    /// <summary>0 for none.</summary>
    public int Captain;

    public int Hp;
    public int TotalHp;

    /// <summary>Server seconds; 0 when it isn't being repaired.</summary>
    public int RepairEndTime;

    public int Secondary_Gun_Num;
    public int Plane_Num;
    public int Torpedo_Num;
    public int Equip_Num;
    public int Main_Gun_Num;

    /// <summary>Its level of modification.</summary>
    public int Modify_Lv;

    public int Modify_ExpProcess;
    public int Modify_HasedCostShipExp;
    public int Modify_RemainingExp;

    /// <summary>0 when it isn't on an expedition.</summary>
    public int Expedition_BaseId;

    /// <summary>The last message has ended a repair.</summary>
    public bool IsNeedAction;

    public bool IsLock;

    /// <summary>One flag for each <see cref="ShipUseType"/>.</summary>
    public List<bool> ListUseStatus = [];

    /// <summary>A ship of the player's own, which takes things over from his other ones.</summary>
    public bool IsOwn { get; init; }

    private readonly Dictionary<int, AddAtrributeClass> all_atrr_list = [];
    private readonly ShipSkinItemData SkinData = new();
    private ConfigItemShip? shipConfig;

    public ConfigItemShip? ShipConfig =>
        shipConfig ??= ConfigShipService.Instance.GetShipInfo(Type);

    /// <summary>What its type gives, without what is 0.</summary>
    public IReadOnlyDictionary<int, AddAtrributeClass> Attributes => all_atrr_list;

    public ShipSkinItemData GetSkinData() => SkinData;

    public bool IsUse(int iShipUseType) => ListUseStatus.ElementAtOrDefault(iShipUseType);

    /// <summary>Serves anywhere, or is at sea.</summary>
    public bool IsUse() => ListUseStatus.Contains(true) || Expedition_BaseId != 0;

    /// <summary>The player's name for her, or that of her class.</summary>
    public string ShownName => Name == "" ? ShipConfig?.ShipName ?? "" : Name;

    /// <summary>Her class, with the name that the player gave her.</summary>
    public string FullName =>
        Name == "" ? ShipConfig?.ShipName ?? "" : $"{ShipConfig?.ShipName} ({Name})";

    /// <summary>
    /// What tells that she is away with an expedition or serves the guild, with a place for her name; 0 when she is free to fight.
    /// </summary>
    public int Elsewhere =>
        Expedition_BaseId != 0 ? Language.SHIP_ON_EXPEDITION
        : IsUse(ShipUseType.UNION_FLEET_USE) ? Language.SHIP_WITH_GUILD
        : 0;

    /// <summary>Takes over one of the player's own ships.</summary>
    public void Init(JsonData jsonShipItem)
    {
        IsView = false;
        ReadIdentity(jsonShipItem);
        var transform = JsonUtil.GetJsonObject(jsonShipItem, "transform");
        Modify_Lv = JsonUtil.GetInt32(transform, "lv", 0);
        Modify_RemainingExp = JsonUtil.GetInt32(transform, "remaining_exp", 0);
        Modify_HasedCostShipExp = JsonUtil.GetInt32(transform, "total_exp", 0);
        IsLock = JsonUtil.GetBool(jsonShipItem, "lock_status", IsLock);
        Expedition_BaseId = JsonUtil.GetInt32(jsonShipItem, "expedition_base", 0);
        var repairEnd = JsonUtil.GetInt32(jsonShipItem, "repair_end_time", 0);
        IsNeedAction = repairEnd == 0 && RepairEndTime != 0;
        RepairEndTime = repairEnd;
        Captain = JsonUtil.GetInt32(jsonShipItem, "captain", 0);
        ReadFittings(jsonShipItem);
        SetAtrre(Type);
        InitSkin(jsonShipItem);
    }

    /// <summary>Takes over a ship of another player.</summary>
    public void InitEnemy(JsonData jsonShipItem)
    {
        IsView = true;
        ReadIdentity(jsonShipItem);
        if (jsonShipItem["captain"] is { IsObject: true } captain)
            Captain = JsonUtil.GetInt32(captain, "captain_id", 0);
        ReadFittings(jsonShipItem);
        InitSkin(jsonShipItem);
    }

    private void ReadIdentity(JsonData json)
    {
        ShipId = JsonUtil.GetInt32(json, "ship_id", ShipId);
        Name = JsonUtil.GetString(json, "name", Name)!;
        FightPower = JsonUtil.GetInt32(json, "fight_power", FightPower);
        Lv = JsonUtil.GetInt32(json, "lv", Lv);
        Hp = JsonUtil.GetInt32(json, "hp", Hp);
        TotalHp = JsonUtil.GetInt32(json, "total_hp", TotalHp);
        Type = JsonUtil.GetInt32(json, "type", Type);
        shipConfig = ConfigShipService.Instance.GetShipInfo(Type);
        Main_Gun_Num = JsonUtil.GetInt32(json, "main_gun_num", 0);
        Secondary_Gun_Num = JsonUtil.GetInt32(json, "secondary_gun_num", 0);
        Torpedo_Num = JsonUtil.GetInt32(json, "torpedo_num", 0);
        Plane_Num = JsonUtil.GetInt32(json, "plane_num", 0);
        Equip_Num = JsonUtil.GetInt32(json, "equip_num", shipConfig?.EquipNum ?? 0);
    }

    private void InitSkin(JsonData json) =>
        SkinData.Init(
            JsonUtil.GetJsonArray(json, "skin_list")?[0] is { IsObject: true } skin ? skin : null
        );

    /// <summary>Reads what a type gives her.</summary>
    public void SetAtrre(int ShipType)
    {
        if (ConfigShipService.Instance.GetShipInfo(ShipType) is not { } row)
        {
            DebugHelp.LogError("temp_ShipConf is NULL :{0}", ShipType);
            return;
        }
        all_atrr_list.Clear();
        AddAtrributeClass.Fill(
            all_atrr_list,
            (row.Hp, 3),
            (row.Armor, 5),
            (row.Agility, 26),
            (row.Reload, 30),
            (row.MainGunDamage, 8),
            (row.SecondaryGunDamage, 9),
            (row.TorpedoDamage, 38),
            (row.GunSpeed, 20),
            (row.GunHit, 24)
        );
    }
}
