using System.Numerics;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>What a gun fires at, and whether it can.</summary>
public abstract partial class GunBase
{
    /// <summary>Sights lie this much above the gun, and above a building.</summary>
    private const float Sight = 30;

    /// <summary>Whether the owner may go on at speed: nothing to fire at, or a building that can't be hit from here.</summary>
    public bool IsCanAccelerate() =>
        Targets.IsGone(AttackTransform)
        || (
            (AttackTransform as BuildingBase ?? Owner as BuildingBase) is { } building
            && !IsCanAttackBuild(building)
        );

    /// <summary>The ordered target, else the one it has as long as that is in range, else the nearest one.</summary>
    protected void CalculateTarget(CommandContext context)
    {
        if (OrderedTarget() is { } ordered)
        {
            AttackTransform = ordered;
            return;
        }
        var at = Position;
        var range = ArtilleryData.AttackRange;
        if (Targets.IsGone(AttackTransform))
            AttackTransform = null;
        else if (Course.Flat(AttackTransform!.Position, at) <= range)
            return;
        foreach (var kind in AttackTargetList)
            switch (kind)
            {
                case Targets.Ships:
                    CalculateRecentlyTarget(context.dataSources.GetShips(!IsEnemy), at, range);
                    break;
                case Targets.Buildings:
                    CalculateRecentlyTarget(context.dataSources.GetBuildings(!IsEnemy), at, range);
                    break;
                case Targets.Squadrons:
                    CalculateRecentlyTarget(context.dataSources.GetSquadrons(!IsEnemy), at, range);
                    break;
            }
    }

    protected virtual bool IsInAttackRange(CommandContext context)
    {
        if (Targets.IsGone(AttackTransform))
        {
            AttackTransform = null;
            return false;
        }
        if (AttackTransform is BuildingBase building)
            return IsCanAttackBuild(building);
        if (GetDistance(AttackTransform!.Position) <= ArtilleryData.AttackRange)
            return IsOcclusion(AttackTransform.Position);
        AttackTransform = null;
        return false;
    }

    private CommandTransform? OrderedTarget() =>
        !IsOnlyAttackAir()
        && Owner is ShipBase { SelectControl: { } orders }
        && orders.IsMoveToTarget()
        && !Targets.IsGone(orders.AttackTarget)
        && orders.GetTargetIsEnterRadar()
            ? orders.AttackTarget
            : null;

    /// <summary>Of two at the same distance the later one is taken.</summary>
    private void CalculateRecentlyTarget<T>(List<T> candidates, Vector3 at, float range)
        where T : CommandTransform
    {
        var best =
            AttackTransform == null
                ? float.PositiveInfinity
                : Course.Flat(AttackTransform.Position, at);
        foreach (var candidate in candidates)
        {
            var away = Course.Flat(candidate.Position, at);
            if (away > range || away > best || Targets.IsGone(candidate))
                continue;
            AttackTransform = candidate;
            best = away;
        }
    }

    /// <summary>Whether no island lies between the sights and a target.</summary>
    private bool IsOcclusion(Vector3 target)
    {
        var at = Position;
        var eye = at with { Y = at.Y + Sight };
        var aim = target with { Y = eye.Y };
        var length = Vector3.Distance(eye, aim);
        return length <= ArtilleryData.AttackRange
            && !Physics.Cast(
                new Ray(eye, Course.Unit(aim - at)),
                length,
                LayerMaskEnum.LAYERMASK_ISLAND
            );
    }

    private bool IsCanAttackBuild(BuildingBase building)
    {
        var at = Position;
        var way = building.Position + new Vector3(0, Sight, 0) - at;
        var length = way.Length();
        return length <= ArtilleryData.AttackRange
            && !Physics.Cast(new Ray(at, Course.Unit(way)), length, LayerMaskEnum.LAYERMASK_ISLAND);
    }
}
