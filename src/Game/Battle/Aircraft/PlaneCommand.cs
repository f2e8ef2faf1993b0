using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Ships;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Crew;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>
/// The planes of a ship or an airfield. It sends its squadrons out one by one, takes them back, and forgets those that
/// were shot down.
/// </summary>
public sealed class PlaneCommand(
    CommandTransform owner,
    float reload,
    bool isEnemy,
    int bloodColorType
) : CommandBase
{
    /// <summary>Seconds that every start takes longer than its planes and its ship say.</summary>
    private const float Spotting = 1.5f;

    /// <summary>Who waits on deck, in order; who isn't ready holds up all behind him.</summary>
    private readonly List<int> planeSequence = [];

    private readonly List<int> scoutSequence = [];
    private bool isClosed;

    public readonly Dictionary<int, PlaneData> PlaneTable = [];
    public readonly CommandTransform Owner = owner;

    /// <summary>Seconds added to every start.</summary>
    public readonly float Reload = reload;

    /// <summary>An enemy has been in the owner's radar once. Scouts don't wait for that.</summary>
    public bool IsCanTakeOff;

    /// <summary>When the last squadron left, on the fight's clock.</summary>
    public float TakeOffTime = -99999;

    public bool IsDeckDamage;
    public bool IsScoutTakeOff;

    /// <summary>The captain buff that raises the bombers' attack.</summary>
    public int buff_id;

    public int FightBloodColorType = bloodColorType;

    /// <summary>Summoned by a captain's ability; these planes look different.</summary>
    public bool IsCaptainBuff;

    public bool IsEnemy { get; set; } = isEnemy;

    /// <summary>What the planes add to the range of their ship's guns.</summary>
    public float AttackRange { get; set; }

    /// <summary>The places on deck, once the first squadron has asked for them.</summary>
    internal Deck Deck => field ??= Deck.Of(Owner);

    public void InitPlaneData(JsonData? planeArray, bool isCaptainBuff)
    {
        IsCaptainBuff = isCaptainBuff;
        foreach (var json in planeArray?.Items ?? [])
        {
            var plane = new PlaneData();
            plane.Init(json);
            if (plane.iPlaneType is < PlaneType.Fighter or > PlaneType.Scout)
            {
                DebugHelp.LogError("plane {0} has no kind {1}", plane.ID, plane.iPlaneType);
                continue;
            }
            AttackRange += JsonUtil.GetFloat(json, "attack_range", 0);
            HandleOwner(plane);
            PlaneTable[plane.ID] = plane;
            (plane.iPlaneType == PlaneType.Scout ? scoutSequence : planeSequence).Add(plane.ID);
        }
        FightSceneParams.Instance.AddAllDymBuffList(
            BuffType.Static_RiseBomberPlane,
            ModifyBombingAtkByBuff
        );
    }

    /// <summary>Nobody leaves any more. It goes when the last squadron is back.</summary>
    public void Close() => isClosed = true;

    public override void Run(CommandContext context)
    {
        base.Run(context);
        if (isClosed && CommandList.Count == 0)
            RemoveFromOwner();
        if (IsStop || isClosed)
            return;
        ScoutTakeOff(context);
        if (IsCanTakeOff)
            TakeOff(context, GetPlaneData(0, context));
    }

    /// <summary>One scout is always out, as long as there are any.</summary>
    public void ScoutTakeOff(CommandContext context)
    {
        if (
            IsScoutTakeOff
            || scoutSequence.Count == 0
            || GetPlaneDataByID(scoutSequence[0]) is not { } scout
        )
            return;
        TakeOff(context, scout);
        scoutSequence.RemoveAt(0);
        IsScoutTakeOff = true;
    }

    /// <summary>
    /// Who leaves now, taken off the queue. Fighters let others pass while the enemy has nothing in the air.
    /// </summary>
    public PlaneData? GetPlaneData(int index, CommandContext context)
    {
        for (; index < planeSequence.Count; index++)
        {
            if (GetPlaneDataByID(planeSequence[index]) is not { } plane)
            {
                DebugHelp.LogError(
                    "[Fight tag error] PlaneData is null, sequence count: {0}, index : {1},  plane id :{2}",
                    planeSequence.Count,
                    index,
                    planeSequence[index]
                );
                return null;
            }
            if (
                plane.iPlaneType == PlaneType.Fighter
                && context.dataSources.GetSquadrons(!IsEnemy).Count == 0
            )
                continue;
            var interval = (plane.TakeOffInterval + Reload + Spotting) * 1000;
            if (
                plane.IsTakeOff
                || context.currentTime - TakeOffTime < interval
                || context.currentTime - plane.ReturnTime < interval
            )
                return null;
            planeSequence.RemoveAt(index);
            return plane;
        }
        return null;
    }

    public void TakeOff(CommandContext context, PlaneData? entry)
    {
        if (entry == null || Targets.IsGone(Owner))
            return;
        (Owner as ShipBase)?.TriggerBuff(TriggerType.TakeOff, context);
        TakeOffTime = context.currentTime;
        var squadron = PlaneFactory.CreateSquadron(
            this,
            Owner,
            entry,
            IsEnemy,
            context,
            FightBloodColorType,
            IsCaptainBuff
        );
        if (squadron == null)
            return;
        squadron.LauncherType = Owner.ConfigID;
        squadron.ConfigID = entry.Type;
        context.dataSources.AddSquadron(squadron, IsEnemy);
        AddCommand(squadron);
        if (context.PlanePool != null)
            FightEffects.SoundAtTimes(squadron.SceneObject, "Aircraft_flight", Const.FIGHTER_VOICE);
    }

    public PlaneData? GetPlaneDataByID(int id) => PlaneTable.GetValueOrDefault(id);

    /// <summary>All of its planes were shot down.</summary>
    public void RemovePlane(PlaneData? entry)
    {
        if (entry == null)
            return;
        if (entry.iPlaneType == PlaneType.Scout)
            IsScoutTakeOff = false;
        PlaneTable.Remove(entry.ID);
    }

    public void ArriveShip(int id) => planeSequence.Add(id);

    public void SetIsDeckDamage(bool isDamage)
    {
        IsDeckDamage = isDamage;
        foreach (var child in CommandList)
            (child as SquadronBase)?.SetIsDeckDamage(isDamage);
    }

    public bool IsAllPlaneCrash() => PlaneTable.Count == 0;

    public bool IsJustLeftFighter() =>
        PlaneTable.Values.All(plane => plane.iPlaneType is PlaneType.Fighter or PlaneType.Scout);

    public void RisePlaneSupplySpeed(JsonData? json)
    {
        var supply = JsonUtil.GetFloat(json, "supply", 0);
        foreach (var plane in PlaneTable.Values)
            plane.TakeOffInterval -= supply;
    }

    /// <summary>In ten-thousandths.</summary>
    public void RisePlaneSupllySpeedpercen(JsonData? json)
    {
        var supply = JsonUtil.GetFloat(json, "supply", 0);
        foreach (var plane in PlaneTable.Values)
            plane.TakeOffInterval -= supply * plane.TakeOffInterval / 10000;
    }

    public void ModifyBombingAtkByBuff(int buffId)
    {
        if (ConfigCaptainService.Instance.GetCaptainBuffInfo(buffId) is not { } row)
            return;
        buff_id = buffId;
        var value = JsonUtil.GetInt32(row.Value, "value", 0);
        var type = JsonUtil.GetInt32(row.Value, "type", 0);
        foreach (var plane in PlaneTable.Values)
            if (plane.iPlaneType == PlaneType.Bombing)
                plane.RaiseAttack(value, type);
    }

    public void ResetBombingAtkByBuff()
    {
        foreach (var plane in PlaneTable.Values)
            plane.ResetAttack();
    }

    /// <summary>Planes widen their owner's radar, in the air or not, and get what his crew and technology give.</summary>
    private void HandleOwner(PlaneData plane)
    {
        switch (Owner)
        {
            case ShipBase ship:
                ship.ShipData.RadarRange += plane.RadarRange;
                plane.SuperimposedBuff(
                    ship.BuffManager?.GetSailorBuffData(SailorBuffType.FlightControl)
                );
                plane.SuperimposedBuff(
                    ship.BuffManager?.GetSailorBuffData(SailorBuffType.FlightHit)
                );
                plane.SuperimposedBuff(
                    ship.BuffManager?.GetSailorBuffData(SailorBuffType.FlightCritical)
                );
                if (ship.ShipData.shipType == ShipType.AircraftCarrier)
                    plane.HandleAddition(ship.ShipTeam.TechnologyAddition);
                break;
            case BuildingBase building:
                building.BuildingData.Radar += plane.RadarRange;
                break;
        }
    }
}
