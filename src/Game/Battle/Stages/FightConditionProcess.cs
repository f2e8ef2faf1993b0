using System.Numerics;
using Saltmere.Core.Text;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Stages;

/// <summary>Counts what a mission is about: ships or buildings of its stage that play its part.</summary>
public abstract class FightConditionProcess
{
    public abstract int GetCurrentNum(DataSources dataSources, int stage, int target);

    public abstract int GetMaxNum(DataSources dataSources, int stage, int target);

    /// <summary>Something left the fight.</summary>
    /// <param name="hasArrived">It reached the end of its way instead of going down.</param>
    public abstract void RefreshCurrentNum(
        ref int current,
        int num,
        DataSources dataSources,
        bool hasArrived
    );

    public void RefreshMaxNum(ref int max, int num) => max += num;

    public virtual string RefreshDesc(string str, int current, int max) =>
        Spelling.Fill(str, current, max);

    /// <summary>Where the player should look; zero for nowhere.</summary>
    public virtual Vector3 GetTargetPosition(DataSources dataSources, int stage, int target) =>
        Vector3.Zero;

    /// <summary>Every loss of the enemy counts.</summary>
    public virtual bool IsIgnoreStageAndTarget() => false;
}

/// <summary>Everything of the enemy's must go.</summary>
public sealed class FightDestroyProcess : FightConditionProcess
{
    public override int GetCurrentNum(DataSources dataSources, int stage, int target) => 0;

    public override int GetMaxNum(DataSources dataSources, int stage, int target) =>
        dataSources.GetBuildings(true).Count + dataSources.GetShips(true).Count;

    public override void RefreshCurrentNum(
        ref int current,
        int num,
        DataSources dataSources,
        bool hasArrived
    ) => current += num;

    public override Vector3 GetTargetPosition(DataSources dataSources, int stage, int target) =>
        dataSources.GetBuildings(true).FirstOrDefault()?.Position
        ?? dataSources.GetShips(true).FirstOrDefault()?.Position
        ?? Vector3.Zero;

    public override bool IsIgnoreStageAndTarget() => true;
}

/// <summary>Counts the ships or buildings of one side that belong to the mission.</summary>
/// <param name="countsDown">Begins with all of them and loses those that go.</param>
public abstract class FightTargetProcess(bool isEnemy, bool buildings, bool countsDown)
    : FightConditionProcess
{
    public override int GetCurrentNum(DataSources dataSources, int stage, int target) =>
        countsDown ? GetMaxNum(dataSources, stage, target) : 0;

    public override int GetMaxNum(DataSources dataSources, int stage, int target) =>
        Targets(dataSources, stage, target).Count();

    public override void RefreshCurrentNum(
        ref int current,
        int num,
        DataSources dataSources,
        bool hasArrived
    ) => current += countsDown ? -num : num;

    public override Vector3 GetTargetPosition(DataSources dataSources, int stage, int target) =>
        Targets(dataSources, stage, target).FirstOrDefault()?.Position ?? Vector3.Zero;

    private IEnumerable<CommandTransform> Targets(DataSources sources, int stage, int target) =>
        buildings
            ? sources
                .GetBuildings(isEnemy)
                .Where(building => building.CarbonStage == stage && building.Target == target)
            : sources
                .GetShips(isEnemy)
                .Where(ship => ship.CarbonStage == stage && ship.Target == target);
}

public sealed class FightLimitTimeToDestroy() : FightTargetProcess(true, false, false);

public sealed class FightLimitTimeToSurvive() : FightTargetProcess(false, false, true);

/// <summary>Escorts that get through.</summary>
public sealed class FightLimitTimeToArrival() : FightTargetProcess(false, false, false)
{
    public override void RefreshCurrentNum(
        ref int current,
        int num,
        DataSources dataSources,
        bool hasArrived
    ) => current += hasArrived ? num : 0;
}

public sealed class FightLimitTimeToDestroyBuilding() : FightTargetProcess(true, true, false);

/// <summary>As many of the player's own ships as can must live.</summary>
public sealed class FightLimitTimeToSurviveNum() : FightTargetProcess(false, false, true)
{
    public override int GetMaxNum(DataSources dataSources, int stage, int target) =>
        dataSources.GetShips(false).Count;

    /// <summary>The ship that goes is still among them.</summary>
    public override void RefreshCurrentNum(
        ref int current,
        int num,
        DataSources dataSources,
        bool hasArrived
    ) => current = dataSources.GetShips(false).Count - num;
}

/// <summary>Runners that are sunk before they get away.</summary>
public sealed class FightLimitTimeToPreventEscape() : FightTargetProcess(true, false, false)
{
    public override void RefreshCurrentNum(
        ref int current,
        int num,
        DataSources dataSources,
        bool hasArrived
    ) => current += hasArrived ? 0 : num;
}

public sealed class FightLimitTimeToProtectBuilding() : FightTargetProcess(false, true, true);
