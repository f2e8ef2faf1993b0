using Saltmere.Core.App;
using Saltmere.Core.Json;

namespace Saltmere.Game.Battle;

/// <summary>Keeps what the server decided until the fight has taken it.</summary>
public sealed class FightDamageManager : SingletonMono<FightDamageManager>
{
    public List<DamageData> DamageList { get; } = [];

    public List<RepairData> RepairList { get; } = [];

    public JsonData? ReinforcementData { get; private set; }

    public void AddDamageData(DamageData damage) => DamageList.Add(damage);

    public void AddEmergencyRepair(RepairData repair) => RepairList.Add(repair);

    public void AddReinforcement(JsonData? reinforcement) => ReinforcementData = reinforcement;
}
