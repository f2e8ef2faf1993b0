using Saltmere.Core.Json;

namespace Saltmere.Game.Battle;

/// <summary>The camps of a fight.</summary>
public static class FIGHT_CAMP
{
    public const int FC_FRIEND = 1;
    public const int FC_ENEMY = 2;
}

/// <summary>One shot's or explosion's damage to all that it hit.</summary>
public sealed class DamageData
{
    public int SubIndex;
    public int AtkSeq;
    public readonly List<DamageItem> DamageItemList = [];
    public System.Numerics.Vector3 TragetPosition;
    public bool IsExplode;

    public void Init(JsonData? jo)
    {
        SubIndex = JsonUtil.GetInt32(jo, "sub_idx", 0);
        AtkSeq = JsonUtil.GetInt32(jo, "skillatk_seq", 0);
        foreach (var target in JsonUtil.GetJsonList(jo, "target_damage_list") ?? [])
            DamageItemList.Add(new DamageItem(target));
        IsExplode = DamageItemList.Count > 0;
        var at = JsonUtil.GetJsonObject(jo, "target_pos");
        TragetPosition = new(
            JsonUtil.GetFloat(at, "x", 0),
            JsonUtil.GetFloat(at, "y", 0),
            JsonUtil.GetFloat(at, "z", 0)
        );
    }
}

public sealed class DamageItem(JsonData jo)
{
    public int Damage = JsonUtil.GetInt32(jo, "damage", 0);
    public int Hp = JsonUtil.GetInt32(jo, "hp", 0);
    public int TargetType = JsonUtil.GetInt32(jo, "target_type", 0);
    public int MissType = JsonUtil.GetInt32(jo, "miss_type", 0);
    public long OwnerCID = JsonUtil.GetInt64(jo, "owner_cid", 0);
    public int TargetID = JsonUtil.GetInt32(jo, "target_id", 0);
    public int AttackerType = JsonUtil.GetInt32(jo, "attacker_type", 0);
    public long AttackerCid = JsonUtil.GetInt64(jo, "attacker_cid", 0);
    public int AttackerID = JsonUtil.GetInt32(jo, "attacker_id", 0);
    public int iWeaponType = JsonUtil.GetInt32(jo, "weapon_type", 0);
}

/// <summary>An emergency repair of several ships.</summary>
public sealed class RepairData
{
    public long OwnerCID;
    public readonly List<RepairItem> RepairList = [];

    public void Init(JsonData? jo)
    {
        OwnerCID = JsonUtil.GetInt64(jo, "owner_cid", OwnerCID);
        foreach (var target in JsonUtil.GetJsonList(jo, "target_list") ?? [])
            RepairList.Add(new RepairItem(target));
    }
}

public sealed class RepairItem(JsonData jo)
{
    public int TargetID = JsonUtil.GetInt32(jo, "target_id", 0);
    public int RemainHp = JsonUtil.GetInt32(jo, "remain_hp", 0);
    public int RecoveryHp = JsonUtil.GetInt32(jo, "recovery_hp", 0);
}

/// <summary>Hit points that one ship gets back.</summary>
public sealed class RECOVER_HP
{
    public int ship_uid;
    public long target_cid;
    public int add_hp;

    public bool unpackFrom(JsonData jo)
    {
        ship_uid = JsonUtil.GetInt32(jo, "ship_uid", 0);
        target_cid = JsonUtil.GetInt64(jo, "target_cid", 0);
        add_hp = JsonUtil.GetInt32(jo, "add_hp", 0);
        return true;
    }
}

/// <summary>A captain's skill that begins to help the ship.</summary>
public sealed class CAPTAIN_BUFF
{
    public int ship_uid;
    public int buff_id;
    public int Captain_id;
    public int isMyShip;

    public bool unpackFrom(JsonData jo)
    {
        ship_uid = JsonUtil.GetInt32(jo, "ship_uid", 0);
        buff_id = JsonUtil.GetInt32(jo, "buff_id", 0);
        Captain_id = JsonUtil.GetInt32(jo, "captain_id", 0);
        isMyShip = JsonUtil.GetInt32(jo, "team_group", 0);
        return true;
    }
}

/// <summary>A line of a fight's result, for scripts.</summary>
public sealed class FightResultItemData
{
    public int ID;
    public string Name = "";
    public int Military;
    public int Type;
    public int Hurt;
    public int TotalHurt;
}

/// <summary>A player in the ranking by fight power, as the server describes him.</summary>
public sealed class FightPowerData(JsonData jo)
{
    public int Uid = JsonUtil.GetInt32(jo, "uid", 0);
    public int FightPower = JsonUtil.GetInt32(jo, "fight_power", 0);
    public int Lv = JsonUtil.GetInt32(jo, "lv", 0);
    public string Name = JsonUtil.GetString(jo, "name", "")!;
    public int ProtectEndTime = JsonUtil.GetInt32(jo, "protect_end_time", 0);
    public int LastLoginTime = JsonUtil.GetInt32(jo, "last_login_time", 0);
    public string UnionCode = JsonUtil.GetString(jo, "code_name", "")!;
}
