using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle;

/// <summary>What captains bring to a whole side when its ships go together; it comes with the first step.</summary>
public sealed partial class FightSceneParams
{
    private static readonly int[] AllKinds =
    [
        BuffTriggerCondition.Ship_HangMu,
        BuffTriggerCondition.Ship_QuZouJian,
        BuffTriggerCondition.Ship_XuYangJian,
        BuffTriggerCondition.Ship_ZhanLieJian,
    ];

    /// <summary>What the captains of a side bring for others, by the condition for which it holds.</summary>
    public Dictionary<int, List<GlobalBuffData>> All_MyGlobCaptainBuff { get; } = [];

    public Dictionary<int, List<GlobalBuffData>> All_EnemyGlobCaptainBuff { get; } = [];

    /// <summary>What each condition leads to: amount, its kind, side.</summary>
    public Dictionary<int, Action<int, int, bool>> All_GlobCaptainBuffEvent { get; } = [];

    /// <summary>Handlers of buffs that come and go, for scripts.</summary>
    public Dictionary<int, Action<int>> AllDymBuffLis { get; } = [];

    private IEnumerable<ShipBase> ShipsOf(bool isEnemy) =>
        All_ShipTransform_List
            .Values.OfType<ShipBase>()
            .Where(ship => ship.IsEnemy == isEnemy && !ship.IsSink && !ship.IsRemove);

    public void AddGlobCaptainBuff(int condition, GlobalBuffData buff)
    {
        var side = buff.IsEnemy ? All_EnemyGlobCaptainBuff : All_MyGlobCaptainBuff;
        if (!side.TryGetValue(condition, out var buffs))
            side[condition] = buffs = [];
        buffs.Add(buff);
    }

    public void InitAllGlobCaptainBuff()
    {
        All_GlobCaptainBuffEvent.Clear();
        All_GlobCaptainBuffEvent[BuffTriggerCondition.HaveAllKindShip_AddHp] = AddAllKindShipBuff;
        All_GlobCaptainBuffEvent[BuffTriggerCondition.BesideBattleshipShipCombination_AddHp] =
            AddBesideBattleShipBuff;
        All_GlobCaptainBuffEvent[BuffTriggerCondition.AllShip_QuZouJian] = AddAllQuZouJianSpeed;
        All_GlobCaptainBuffEvent[BuffTriggerCondition.AllShip_RiseRadarRange] =
            AddAllShipRadarRange;
    }

    /// <summary>Gives both sides what their captains bring; the enemy's come first.</summary>
    public void FireGlobalBuffs()
    {
        InitAllGlobCaptainBuff();
        foreach (var side in new[] { All_EnemyGlobCaptainBuff, All_MyGlobCaptainBuff })
        {
            foreach (var (condition, buffs) in side)
                if (All_GlobCaptainBuffEvent.TryGetValue(condition, out var give))
                    foreach (var buff in buffs)
                        give(buff.Add_Value, buff.Add_Type, buff.IsEnemy);
            side.Clear();
        }
    }

    public void AddAllShipHp(int value, int addType, bool isEnemy)
    {
        foreach (var ship in ShipsOf(isEnemy))
            if (Amount(ship.ShipData.Hp, value, addType) is > 0 and var added)
                ship.ShowRepair((int)added, ship.ShipData.Hp + (int)added);
    }

    /// <summary>A side with all four kinds of ships is repaired.</summary>
    public void AddAllKindShipBuff(int value, int addType, bool isEnemy)
    {
        var kinds = ShipsOf(isEnemy).Select(ship => ship.iBuffTypeTriggerCondition).ToHashSet();
        if (AllKinds.All(kinds.Contains))
            AddAllShipHp(value, addType, isEnemy);
    }

    /// <summary>So is one of three ships or more without a battleship; about others the server decides.</summary>
    public void AddBesideBattleShipBuff(int value, int addType, bool isEnemy)
    {
        var kinds = ShipsOf(isEnemy).Select(ship => ship.iBuffTypeTriggerCondition).ToList();
        if (kinds.Count > 2 && !kinds.Contains(BuffTriggerCondition.Ship_ZhanLieJian))
            AddAllShipHp(value, addType, isEnemy);
        else
            RequestResult(value, addType, isEnemy);
    }

    public void AddAllQuZouJianSpeed(int value, int addType, bool isEnemy)
    {
        foreach (var ship in ShipsOf(isEnemy))
            if (ship.iBuffTypeTriggerCondition == BuffTriggerCondition.Ship_QuZouJian)
                ship.AddBuffShipData(
                    new JsonData { ["speed"] = Amount(ship.ShipData.Speed, value, addType) }
                );
    }

    public void AddAllShipRadarRange(int value, int addType, bool isEnemy)
    {
        foreach (var ship in ShipsOf(isEnemy))
            AddShipRadarRange(ship, value, addType);
    }

    /// <summary>Whatever isn't an amount counts as parts here.</summary>
    public static void AddShipRadarRange(ShipBase ship, int value, int addType) =>
        ship.AddBuffShipData(
            new JsonData
            {
                ["radar_range"] = Amount(ship.ShipData.RadarRange, value, addType == 1 ? 1 : 2),
            }
        );

    /// <summary>The first handler of a type stays.</summary>
    public void AddAllDymBuffList(int buffType, Action<int> handler) =>
        AllDymBuffLis.TryAdd(buffType, handler);

    /// <param name="addType">1 for an amount, 2 for parts of ten thousand.</param>
    private static float Amount(float present, int value, int addType) =>
        addType switch
        {
            1 => value,
            2 => present * value / 10000,
            _ => 0,
        };

    private void RequestResult(int value, int addType, bool isEnemy)
    {
        var owner = isEnemy ? 0 : DataPool.Instance.roleDataMgr.Cid;
        new FightRequest
        {
            OnSuccess = reply =>
            {
                foreach (
                    var answer in JsonUtil.GetValues(reply.JsonObject, "is_trigger_partcombination")
                )
                    if (JsonUtil.GetInt32(answer, "is_trigger", 0) == 1)
                        AddAllShipHp(value, addType, isEnemy);
            },
        }.CombinationIsTrigger(JsonData.NewArray((JsonData)owner));
    }
}
