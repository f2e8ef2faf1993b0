using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle;

/// <summary>Keeps what the server decided until the running fight has taken it.</summary>
public sealed class FightDamageManager : SingletonMono<FightDamageManager>
{
    public List<DamageData> DamageList { get; } = [];

    public List<RepairData> RepairList { get; } = [];

    public JsonData? ReinforcementData { get; private set; }

    /// <summary>The running fight's.</summary>
    public CommandContext? CommandContext => Fight.Current?.Context;

    public void AddDamageData(DamageData damage) => DamageList.Add(damage);

    public void AddEmergencyRepair(RepairData repair) => RepairList.Add(repair);

    public void AddReinforcement(JsonData? reinforcement) => ReinforcementData = reinforcement;

    /// <summary>The fight here reckons its damage itself.</summary>
    public void RefreshDamage(object? data) => DamageList.Clear();

    public void EmergencyRepair(object? data)
    {
        foreach (var repair in RepairList)
        {
            var isEnemy = FightVerificationManager.Instance.GetIsEnemyByID(repair.OwnerCID);
            var ships = Fight.Current?.DataSources.GetShips(isEnemy) ?? [];
            foreach (var item in repair.RepairList)
            foreach (var ship in ships.FindAll(each => each.ShipData.ShipUid == item.TargetID))
                ship.ShowRepair(item.RecoveryHp, item.RemainHp);
        }
        RepairList.Clear();
    }

    /// <summary>The ship that a skill called comes.</summary>
    public void CallReinforcement(object? data)
    {
        var (called, fight) = (ReinforcementData, Fight.Current);
        ReinforcementData = null;
        if (called == null || fight == null)
            return;
        var place = JsonUtil.GetJsonObject(called, "skill_pos");
        fight.Command.AddSkillShip(
            JsonUtil.GetJsonObject(called, "assist_ship"),
            new Vector3(
                JsonUtil.GetFloat(place, "x", 0),
                JsonUtil.GetFloat(place, "y", 0),
                JsonUtil.GetFloat(place, "z", 0)
            ),
            fight.Context
        );
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        var events = EventEmitter.Instance;
        events.AddEventListener(UIEventType.FIGHT_DAMAGE, this, nameof(RefreshDamage));
        events.AddEventListener(UIEventType.FIGHT_EMERGENCY_REPAIR, this, nameof(EmergencyRepair));
        events.AddEventListener(
            UIEventType.FIGHT_CALL_REINFORCEMENT,
            this,
            nameof(CallReinforcement)
        );
    }
}
