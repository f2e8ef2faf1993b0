using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle;

/// <summary>Carries out what the server decides within a fight: repairs, and ships that a skill calls.</summary>
public sealed class FightDamageManager : SingletonMono<FightDamageManager>
{
    public List<DamageData> DamageList { get; } = [];

    public List<RepairData> RepairList { get; } = [];

    public JsonData? ReinforcementData { get; private set; }

    /// <summary>That of the running fight.</summary>
    public static CommandContext? CommandContext => Fight.Current?.Context;

    public void AddDamageData(DamageData damage) => DamageList.Add(damage);

    public void AddEmergencyRepair(RepairData repair) => RepairList.Add(repair);

    public void AddReinforcement(JsonData? reinforcement) => ReinforcementData = reinforcement;

    /// <summary>Shots are resolved on this side; what the server says of them changes nothing.</summary>
    public void RefreshDamage() => DamageList.Clear();

    public void EmergencyRepair()
    {
        foreach (var repair in RepairList)
        {
            var isEnemy = FightVerificationManager.Instance.GetIsEnemyByID(repair.OwnerCID);
            foreach (var item in repair.Items)
            foreach (var ship in CommandContext?.dataSources.GetShips(isEnemy) ?? [])
                if (ship.ShipData.ShipUid == item.TargetID)
                    ship.ShowRepair(item.RecoveryHp, item.RemainHp);
        }
        RepairList.Clear();
    }

    public void CallReinforcement()
    {
        if (ReinforcementData is not { } called || CommandContext is not { } context)
            return;
        var place = JsonUtil.GetJsonObject(called, "skill_pos");
        context.fightCommand.AddSkillShip(
            JsonUtil.GetJsonObject(called, "assist_ship"),
            new Vector3(
                JsonUtil.GetFloat(place, "x", 0),
                JsonUtil.GetFloat(place, "y", 0),
                JsonUtil.GetFloat(place, "z", 0)
            ),
            context
        );
        ReinforcementData = null;
    }

    protected override void OnCreated()
    {
        var events = EventEmitter.Instance;
        events.AddEventListener(UIEventType.FIGHT_DAMAGE, this, nameof(RefreshDamage));
        events.AddEventListener(UIEventType.FIGHT_EMERGENCY_REPAIR, this, nameof(EmergencyRepair));
        events.AddEventListener(
            UIEventType.FIGHT_CALL_REINFORCEMENT,
            this,
            nameof(CallReinforcement)
        );
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EventEmitter.Instance.RemoveAllListenerByComponent(this);
    }
}
