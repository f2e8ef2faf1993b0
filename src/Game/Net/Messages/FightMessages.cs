/*
 * Describes the messages of a fight as JSON: the client's requests build theirs in Write, and the
 * received ones fill typed parts in Read or unpackFrom. Several received types have no fields,
 * because their handlers take what they need from the raw object. The battle report is the largest
 * and fills two roles and four lists. Most list readings treat a null list as empty.
 */
using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Battle;
using Saltmere.Game.Social;

namespace Saltmere.Game.Net.Messages;

public sealed class proto_C2M_BATTLE_CARBON_EVENT_TRIGGER : SentMessage
{
    public int Stage;
    public int EventId;
    public int Index;

    /// <summary>
    /// All three values are sent; one that was never set goes out as 0.
    /// </summary>
    protected override JsonData Write() =>
        new()
        {
            ["stage"] = Stage,
            ["event_id"] = EventId,
            ["index"] = Index,
        };
}

/// <summary>Sent by the client, whatever its name says.</summary>
public sealed class protoM2C_FIGHT_CARBON_CREATOR_STATE : SentMessage
{
    public int State;
    public int SceneId;

    protected override JsonData Write() => new() { ["state"] = State, ["scene_id"] = SceneId };
}

public sealed class protoC2M_FIGHT_DEATH : SentMessage
{
    /// <summary>
    /// A long, unlike the two target fields, and sent as owner_cid.
    /// </summary>
    public long OwnerID;
    public int TargetID;
    public int TargetType;

    protected override JsonData Write() =>
        new()
        {
            ["owner_cid"] = OwnerID,
            ["target_id"] = TargetID,
            ["target_type"] = TargetType,
        };
}

/// <summary>The player's ships after the fight with their hit points; a sunk one has 0.</summary>
public sealed class protoC2M_FIGHT_REFRESH_SHIP_HP : SentMessage
{
    /// <summary>
    /// Maps the ship id, as text, to its hit points. It stays an empty object until AddHpList fills
    /// it.
    /// </summary>
    public JsonData data = new();

    /// <summary>
    /// Must be called before the message is sent. Sunk ship 7 and own ship 5 with 300 points give
    /// "7": 0 and "5": 300.
    /// </summary>
    public void AddHpList(IFightResult dataSource)
    {
        foreach (var id in dataSource.SinkShipIdList)
            data[id.ToString(CultureInfo.InvariantCulture)] = 0;
        // Written second, so a ship that is in both lists ends with the points from OwnShips and
        // not with 0. Ids are written in the invariant culture, so that the keys don't depend on
        // the player's system.
        foreach (var (id, hp) in dataSource.OwnShips)
            data[id.ToString(CultureInfo.InvariantCulture)] = hp;
    }

    protected override JsonData Write() => new() { ["ship_hp_list"] = data };
}

public sealed class protoC2M_FIGHT_PVP_STAR_ADD : SentMessage
{
    /// <summary>
    /// An empty object: the opcode alone says what is wanted.
    /// </summary>
    protected override JsonData Write() => new();
}

public sealed class protoC2M_PVP_BATTLE_CANCEL : SentMessage
{
    protected override JsonData Write() => new();
}

public sealed class protoC2B_FIGHT_REPORT_QUERY : SentMessage
{
    public int queryId;

    protected override JsonData Write() => new() { ["queryId"] = queryId };
}

public sealed class protoM2C_FIGHT_DAMAGE : ReceivedMessage
{
    public readonly DamageData damage_data = new();

    /// <summary>
    /// DamageData reads itself from the "damage" part.
    /// </summary>
    protected override void Read() => damage_data.Init(GetJOObject("damage"));
}

public sealed class protoM2C_FIGHT_EMERGENCY_REPAIR : ReceivedMessage
{
    public readonly RepairData repair_data = new();

    protected override void Read() => repair_data.Init(GetJOObject("emergency_repair"));
}

public sealed class protoM2C_FIGHT_RECOVER_BLOOD : ProtoBase
{
    public readonly RECOVER_HP recover_hp = new();

    public override bool packTo() => true;

    /// <summary>
    /// Fails when the part is absent; otherwise the result is that of the part's own unpacking.
    /// </summary>
    public override bool unpackFrom() =>
        GetJOObject("recover_hp") is { } data && recover_hp.unpackFrom(data);
}

public sealed class protoM2C_FIGHT_RELEASE_CAPTAINBUFF : ProtoBase
{
    public readonly CAPTAIN_BUFF captain_buff = new();

    public override bool packTo() => true;

    /// <summary>
    /// As with the recovered hit points, an absent part means failure and leaves captain_buff as
    /// created.
    /// </summary>
    public override bool unpackFrom() =>
        GetJOObject("captain_buff") is { } data && captain_buff.unpackFrom(data);
}

public sealed class protoM2C_FIGHT_CARBON_STAGE_CHANGE : ReceivedMessage
{
    public int stage_id;
    public int finish_stage_id;

    protected override void Read()
    {
        stage_id = GetJOInt32("stage_id");
        // The wire key is finish_stage, without the _id of the field.
        finish_stage_id = GetJOInt32("finish_stage");
    }
}

/// <summary>Buildings of one side; those that can't be read are left out.</summary>
public abstract class BuildListMessage : ProtoBase
{
    /// <summary>
    /// Raw JSON per building; the handlers copy the entries into the list of their side.
    /// </summary>
    public readonly List<JsonData> build_list = [];

    public override bool packTo() => true;

    public override bool unpackFrom()
    {
        // Both sides share this text, so a log line with it may also concern the defender's
        // buildings.
        ObjectList.Read(
            jo,
            "build_list",
            build_list,
            "protoM2C_FIGHT_ATK_BUILD_DATA  ex.message:{0}"
        );
        // Success even if entries were left out, so one bad building doesn't cost the rest.
        return true;
    }
}

public sealed class protoM2C_FIGHT_ATK_BUILD_DATA : BuildListMessage;

public sealed class protoM2C_FIGHT_DEF_BUILD_DATA : BuildListMessage;

public sealed class protoM2C_FIGHT_ATK_DATA : ProtoBase
{
    public override bool packTo() => true;

    /// <summary>
    /// Reads nothing; the handler takes the "atk" part out of the JSON.
    /// </summary>
    public override bool unpackFrom() => true;
}

public sealed class protoM2C_FIGHT_DEF_DATA : ProtoBase
{
    public override bool packTo() => true;

    public override bool unpackFrom() => true;
}

public sealed class protoM2C_FIGHT_ISLAND_DATA : ProtoBase
{
    public override bool packTo() => true;

    public override bool unpackFrom() => true;
}

public sealed class protoM2C_FIGHT_CALL_REINFORCEMENT : ReceivedMessage;

public sealed class protoM2C_FIGHT_FINISH : ReceivedMessage;

public sealed class protoM2C_FIGHT_FIREBUFF_STATE : ReceivedMessage;

public sealed class protoM2C_FIGHT_CARBON_EVENT_CHANGE : ReceivedMessage;

public sealed class protoM2C_FIGHT_CARBON_ADD_BATTLE_DATA : ReceivedMessage;

/// <summary>
/// Has no fields of its own; the handler gives the whole object to AtkShipsAdd.
/// </summary>
public sealed class protoM2C_FIGHT_ATK_SHIP_DATA : SentMessage
{
    protected override JsonData Write() => new();
}

/// <summary>
/// Likewise without fields; its object goes to DefShipsAdd.
/// </summary>
public sealed class protoM2C_FIGHT_DEF_SHIP_DATA : SentMessage
{
    protected override JsonData Write() => new();
}

/// <summary>The report that belongs to a letter about a battle.</summary>
public sealed class protoB2C_FIGHT_REPORT_QUERY : ReceivedMessage
{
    public int reportMailid;
    public readonly RoleInfo attackerinfo = new();
    public readonly RoleInfo defenderinfo = new();
    public readonly List<EquipInfo> attackershipinfo = [];
    public readonly List<EquipInfo> defendershipinfo = [];
    public readonly List<EquipInfo> defendequipinfo = [];
    public readonly List<PlunderInfo> plundersourceinfo = [];

    protected override void Read()
    {
        reportMailid = GetJOInt32("reportMailid");
        // The keys are spelled as they are on the wire, attakerinfo and defendinfo, and don't
        // match the field names. Correcting the spelling here would lose the data.
        attackerinfo.Init(GetJOObject("attakerinfo"));
        defenderinfo.Init(GetJOObject("defendinfo"));
        ReadEquipment("attackershipinfo_list", attackershipinfo);
        ReadEquipment("defendershipinfo_list", defendershipinfo);
        ReadEquipment("defendEquipInfo_list", defendequipinfo);
        foreach (var plunder in GetJOList("plundersourceinfo_list") ?? [])
        {
            // The entry joins the list first and is filled in place; ^1 is the one just added, so
            // the order of the report is kept.
            plundersourceinfo.Add(new PlunderInfo());
            plundersourceinfo[^1].Init(plunder);
        }
    }

    /// <summary>
    /// Reads one list of the report. A null list leaves the target empty, and each entry is added
    /// before it is filled.
    /// </summary>
    private void ReadEquipment(string key, List<EquipInfo> list)
    {
        foreach (var equip in GetJOList(key) ?? [])
        {
            list.Add(new EquipInfo());
            list[^1].init(equip);
        }
    }
}
