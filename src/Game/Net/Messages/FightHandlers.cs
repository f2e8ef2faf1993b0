/*
 * Turns the server's fight messages into changes of the battle state and into events. Damage and
 * help go to FightDamageManager, the data of the two sides and the island to FightSceneParams, and
 * the battle report to the mail data. Some handlers use the fields that the message unpacked,
 * others take a named part out of the raw JSON. Where a handler both stores and emits, it stores
 * first, so listeners see the new state.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.Net.Messages;

public sealed class messageHdlr_M2C_FIGHT_DAMAGE : MessageHdlr<protoM2C_FIGHT_DAMAGE>
{
    protected override void Handle(protoM2C_FIGHT_DAMAGE message)
    {
        // Adds to what the manager holds; the event carries null, so a listener has to fetch the
        // damage there.
        FightDamageManager.Instance.AddDamageData(message.damage_data);
        EventEmitter.Instance.Emit(UIEventType.FIGHT_DAMAGE, null);
    }
}

public sealed class messageHdlr_M2C_FIGHT_EMERGENCY_REPAIR
    : MessageHdlr<protoM2C_FIGHT_EMERGENCY_REPAIR>
{
    protected override void Handle(protoM2C_FIGHT_EMERGENCY_REPAIR message)
    {
        // Dumped under the name of the message type before use, so the dump is there even if the
        // next step throws.
        message.DumpJO("protoM2C_FIGHT_EMERGENCY_REPAIR");
        FightDamageManager.Instance.AddEmergencyRepair(message.repair_data);
        EventEmitter.Instance.Emit(UIEventType.FIGHT_EMERGENCY_REPAIR, null);
    }
}

public sealed class messageHdlr_M2C_FIGHT_CALL_REINFORCEMENT
    : MessageHdlr<protoM2C_FIGHT_CALL_REINFORCEMENT>
{
    protected override void Handle(protoM2C_FIGHT_CALL_REINFORCEMENT message)
    {
        message.DumpJO("protoM2C_FIGHT_CALL_REINFORCEMENT");
        // The message type declares no fields, so the part is taken from the JSON under its key.
        FightDamageManager.Instance.AddReinforcement(message.GetJOObject("reinforcement"));
        EventEmitter.Instance.Emit(UIEventType.FIGHT_CALL_REINFORCEMENT, null);
    }
}

public sealed class messageHdlr_M2C_FIGHT_FINISH : MessageHdlr<protoM2C_FIGHT_FINISH>
{
    /// <summary>
    /// Stores nothing: the listeners get the whole result as raw JSON.
    /// </summary>
    protected override void Handle(protoM2C_FIGHT_FINISH message) =>
        EventEmitter.Instance.Emit(UIEventType.FIGHT_FINISH, message.GetJO());
}

public sealed class messaheHdlr_M2C_FIGHT_CAPTAINBUFF
    : MessageHdlr<protoM2C_FIGHT_RELEASE_CAPTAINBUFF>
{
    /// <summary>
    /// Takes the buff that the message unpacked and emits no event; the dialog is queued straight
    /// on the scene parameters.
    /// </summary>
    protected override void Handle(protoM2C_FIGHT_RELEASE_CAPTAINBUFF message) =>
        FightSceneParams.Instance.AddCaptainBuffDialog(message.captain_buff);
}

public sealed class messageHdlr_M2C_FIGHT_RECOVERSHIP_BLOOD
    : MessageHdlr<protoM2C_FIGHT_RECOVER_BLOOD>
{
    protected override void Handle(protoM2C_FIGHT_RECOVER_BLOOD message)
    {
        message.DumpJO("protoM2C_FIGHT_RECOVER_BLOOD");
        // Goes straight to the scene parameters, without an event.
        FightSceneParams.Instance.ShowRepair(message.recover_hp);
    }
}

public sealed class messageHdlr_M2C_FIGHT_DEBUFF_STATE : MessageHdlr<protoM2C_FIGHT_FIREBUFF_STATE>
{
    /// <summary>
    /// Passes on the debuff_state part alone, not the whole message.
    /// </summary>
    protected override void Handle(protoM2C_FIGHT_FIREBUFF_STATE message) =>
        EventEmitter.Instance.Emit(UIEventType.FIGHT_DEBUFF, message.GetJOObject("debuff_state"));
}

public sealed class messageHdlr_M2C_FIGHT_ATK_DATA : MessageHdlr<protoM2C_FIGHT_ATK_DATA>
{
    protected override void Handle(protoM2C_FIGHT_ATK_DATA message)
    {
        message.DumpJO("protoM2C_FIGHT_ATK_DATA");
        // Unpacking this message reads nothing and reports success, so the attacker's data is
        // first taken out here, under "atk".
        FightSceneParams.Instance.InitAtkData(message.GetJOObject("atk"));
    }
}

public sealed class messageHdlr_M2C_FIGHT_DEF_DATA : MessageHdlr<protoM2C_FIGHT_DEF_DATA>
{
    protected override void Handle(protoM2C_FIGHT_DEF_DATA message)
    {
        message.DumpJO("protoM2C_FIGHT_DEF_DATA");
        // The defender's counterpart, under "def"; its message type leaves the reading to this
        // place too.
        FightSceneParams.Instance.InitDefData(message.GetJOObject("def"));
    }
}

public sealed class messageHdlr_M2C_FIGHT_ISLAND_DATA : MessageHdlr<protoM2C_FIGHT_ISLAND_DATA>
{
    protected override void Handle(protoM2C_FIGHT_ISLAND_DATA message)
    {
        message.DumpJO("protoM2C_FIGHT_ISLAND_DATA");
        // The island's part follows the same way, under "island_data".
        FightSceneParams.Instance.InitIslandData(message.GetJOObject("island_data"));
    }
}

/// <summary>Its listeners read the message itself.</summary>
public sealed class messageHdlr_M2C_FIGHT_CARBON_STAGE_CHANGE : MessageHdlr
{
    /// <summary>
    /// Passes the message object on unchecked, even null, where most fight events carry JSON or
    /// null. Listeners can use its stage_id and finish_stage_id.
    /// </summary>
    public override void processMessage(ITransporter trans, ProtoBase? pbase) =>
        EventEmitter.Instance.Emit(UIEventType.FIGHT_STAGE_CHANGE, pbase);
}

public sealed class messageHdlr_M2C_FIGHT_CARBON_EVENT_CHANGE
    : MessageHdlr<protoM2C_FIGHT_CARBON_EVENT_CHANGE>
{
    protected override void Handle(protoM2C_FIGHT_CARBON_EVENT_CHANGE message)
    {
        message.DumpJO("protoM2C_FIGHT_CARBON_EVENT_CHANGE");
        // Nothing is stored here; the event carries the whole object.
        EventEmitter.Instance.Emit(UIEventType.FIGHT_EVENT_CHANGE, message.GetJO());
    }
}

public sealed class messageHdlr_M2C_FIGHT_CARBON_ADD_BATTLE_DATA
    : MessageHdlr<protoM2C_FIGHT_CARBON_ADD_BATTLE_DATA>
{
    protected override void Handle(protoM2C_FIGHT_CARBON_ADD_BATTLE_DATA message)
    {
        message.DumpJO("************************messageHdlr_M2C_FIGHT_CARBON_ADD_BATTLE_DATA");
        // The argument is worked out before Emit runs, so the new battle data is already taken in
        // when listeners get the result of InitAddBattleData.
        EventEmitter.Instance.Emit(
            UIEventType.FIGHT_ADD_BATTLE_DATA,
            FightSceneParams.Instance.InitAddBattleData(message.GetJO()!)
        );
    }
}

public sealed class messageHdlr_M2C_FIGHT_ATK_SHIP_DATA : MessageHdlr<protoM2C_FIGHT_ATK_SHIP_DATA>
{
    protected override void Handle(protoM2C_FIGHT_ATK_SHIP_DATA message)
    {
        message.DumpJO("******************messageHdlr_M2C_FIGHT_ATK_SHIP_DATA");
        // Gets the whole object, not a named part as the attacker's data does.
        FightSceneParams.Instance.AtkShipsAdd(message.GetJO()!);
    }
}

public sealed class messageHdlr_M2C_FIGHT_DEF_SHIP_DATA : MessageHdlr<protoM2C_FIGHT_DEF_SHIP_DATA>
{
    protected override void Handle(protoM2C_FIGHT_DEF_SHIP_DATA message)
    {
        message.DumpJO("******************messageHdlr_M2C_FIGHT_DEF_SHIP_DATA");
        // The defending side of the same step; the two calls must not be swapped.
        FightSceneParams.Instance.DefShipsAdd(message.GetJO()!);
    }
}

public sealed class messageHdlr_M2C_FIGHT_ATK_BUILD_DATA
    : MessageHdlr<protoM2C_FIGHT_ATK_BUILD_DATA>
{
    /// <summary>
    /// Appends, so buildings from an earlier message stay and several messages add up. Entries that
    /// couldn't be read were already left out by the message.
    /// </summary>
    protected override void Handle(protoM2C_FIGHT_ATK_BUILD_DATA message) =>
        FightSceneParams.Instance.attackBuild_list.AddRange(message.build_list);
}

public sealed class messageHdlr_M2C_FIGHT_DEF_BUILD_DATA
    : MessageHdlr<protoM2C_FIGHT_DEF_BUILD_DATA>
{
    /// <summary>
    /// Appends to the defender's list, with the same effect.
    /// </summary>
    protected override void Handle(protoM2C_FIGHT_DEF_BUILD_DATA message) =>
        FightSceneParams.Instance.defendBuild_list.AddRange(message.build_list);
}

public sealed class messageHdlr_B2C_FIGHT_REPORT_QUERY : MessageHdlr<protoB2C_FIGHT_REPORT_QUERY>
{
    protected override void Handle(protoB2C_FIGHT_REPORT_QUERY message)
    {
        Log.Info("proto_B2C_MAIL_Report");
        // The report is filed under the id of its letter, and the message object itself is kept as
        // the content.
        DataPool.Instance.mailDataMgr.ModifyRecordData(message.reportMailid, message);
        // Runs after the record is changed, so the view finds the report; with no view listening,
        // nothing is called.
        UIMailManage.Instance.OnReportContentDataRefresh?.Invoke();
    }
}
