using System.Numerics;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Battle.Ships;

/// <summary>What she does in each step: look around, note how she fares, help herself, fire.</summary>
public abstract partial class ShipBase
{
    /// <summary>Below this share of her hit points she begins to smoke.</summary>
    private const float Smoking = 0.3f;

    public override void RefreshWithContext()
    {
        if (FrameContext is not { } context)
            return;
        EnterRader(context);
        EnterMinRange(context);
        StateChange(context);
        if (IsSink)
            return;
        RunCrew(context);
        RunWeapons(context);
    }

    /// <summary>Notes the enemies in her radar, which wake her and let her planes take off.</summary>
    public virtual void EnterRader(CommandContext context)
    {
        LookAround(context, ShipData.RadarRange);
        if (InRadarShips.Count > 0 || InRadarBuilds.Count > 0)
        {
            IsWaitShipEnterRadar = false;
            PlaneCommand?.IsCanTakeOff = true;
        }
        enterRarderDelegate?.Invoke(InRadarShips);
    }

    /// <summary>
    /// Notes whether enemies are in reach of her guns. The lists then hold only those, and her torpedo tubes go by them.
    /// </summary>
    public virtual void EnterMinRange(CommandContext context)
    {
        if (ShipData.shipType is ShipType.AircraftCarrier or ShipType.Chaser)
            return;
        LookAround(context, MinRange);
        IsInMinRange = InRadarShips.Count > 0 || InRadarBuilds.Count > 0;
    }

    public virtual void StateChange(CommandContext context)
    {
        var share = ShipData.HpShare;
        if (share <= 0)
            StateMachineSystem!.OnEvent(StateEvent.ShipSink, context);
        else if (share <= Smoking && !IsBurn)
            StateMachineSystem!.OnEvent(StateEvent.ShipSmoke, context);
        else if (!IsSink)
            StateMachineSystem!.OnEvent(StateEvent.ShipIdle, null);
    }

    public void GetInRadarShips(CommandContext context, float range, ref List<ShipBase> list) =>
        Find(context.dataSources.GetShips(!IsEnemy), range, list);

    public void GetInRadarBuildings(
        CommandContext context,
        float range,
        ref List<BuildingBase> list
    ) => Find(context.dataSources.GetBuildings(!IsEnemy), range, list);

    public bool IsInEffectiveRadius(Vector3 position) =>
        GetDistance(position) <= ShipData.EffectiveRadius;

    protected void LookAround(CommandContext context, float range)
    {
        GetInRadarShips(context, range, ref InRadarShips);
        GetInRadarBuildings(context, range, ref InRadarBuilds);
    }

    private void Find<T>(List<T> all, float range, List<T> found)
        where T : CommandTransform
    {
        found.Clear();
        foreach (var each in all)
            if (GetDistance(each) <= range)
                found.Add(each);
    }
}
