using Saltmere.Core.Json;

namespace Saltmere.Game.Social;

/// <summary>A player in a battle's report.</summary>
public sealed class RoleInfo
{
    public int roleid;
    public int role_lv;
    public string role_name = "";
    public long powerfight;
    public string unionname = "";
    public int union_id;
    public int unionrank;

    public void Init(JsonData? jo)
    {
        roleid = JsonUtil.GetInt32(jo, "id", 0);
        role_lv = JsonUtil.GetInt32(jo, "lv", 0);
        role_name = JsonUtil.GetString(jo, "name", "")!;
        powerfight = JsonUtil.GetInt64(jo, "power", 0);
        unionname = JsonUtil.GetString(jo, "unionname", "")!;
        union_id = JsonUtil.GetInt32(jo, "union_id", 0);
        unionrank = JsonUtil.GetInt32(jo, "unionrank", 0);
    }
}

/// <summary>How many of a thing fought and how many were lost.</summary>
public sealed class EquipInfo
{
    public int equip_id;
    public string equip_name = "";
    public int fightnumber;
    public int lossnumber;

    public void init(JsonData? jo)
    {
        equip_id = JsonUtil.GetInt32(jo, "equip_id", 0);
        equip_name = JsonUtil.GetString(jo, "equip_name", "")!;
        fightnumber = JsonUtil.GetInt32(jo, "fightnumber", 0);
        lossnumber = JsonUtil.GetInt32(jo, "lossnumber", 0);
    }
}

/// <summary>What was taken.</summary>
public sealed class PlunderInfo
{
    public int rewardtype;
    public int plundersourcenumber;

    public void Init(JsonData? jo)
    {
        rewardtype = JsonUtil.GetInt32(jo, "reward_type", 0);
        plundersourcenumber = JsonUtil.GetInt32(jo, "reward_num", 0);
    }
}
