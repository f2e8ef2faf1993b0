/*
 * Decides by the first victory condition of a stage whether it is won (true), lost (false) or
 * still open (null). The constructor keeps the condition's kind and target; the After methods then
 * judge a death, an arrival or the end of the time by these two and IsTarget, and change no state.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Fights;

/// <summary>What a campaign stage asks for, and whether it is reached. Each answer is null while it is undecided.</summary>
internal sealed class StageGoal
{
    private const int Arrival = 3;
    private const int Runners = 6;
    private const int Guard = 7;

    private readonly int kind;
    private readonly int target;

    public StageGoal(ConfigItemCarbonStage stage)
    {
        Stage = stage;
        var condition = stage.VictoryCondition is { IsArray: true, Count: > 0 } conditions
            ? conditions[0]
            : null;
        kind = JsonUtil.GetInt32(condition, "condition", 0);
        target = JsonUtil.GetInt32(condition, "target", 0);
    }

    public ConfigItemCarbonStage Stage { get; }

    private bool IsSurvival => kind is 2 or 5;

    /// <summary>
    /// Expects gone to be out of left already, or a dead target would still count as present. With
    /// kind 7 and two own targets, the first death gives null and the second false.
    /// </summary>
    public bool? AfterDeath(FightUnit gone, List<FightUnit> left) =>
        kind switch
        {
            Arrival when !gone.IsEnemy => IsTarget(gone) ? false : null,
            Guard when !gone.IsEnemy => IsTarget(gone) && !left.Exists(IsTarget) ? false : null,
            // With the last raider the danger is over.
            Arrival or Guard => left.Exists(unit => unit.IsEnemy && unit.Kind == FightUnit.Ship)
                ? null
                : true,
            _ when IsSurvival || !gone.IsEnemy => null,
            _ => left.Exists(unit => unit.IsEnemy && IsTarget(unit)) ? null : true,
        };

    public bool? AfterArrival(FightUnit gone) =>
        kind switch
        {
            Arrival when !gone.IsEnemy && IsTarget(gone) => true,
            Runners when gone.IsEnemy && IsTarget(gone) => false,
            _ => null,
        };

    /// <summary>
    /// Gives an answer in any case: kinds 2, 5 and 7 are won by lasting, the others are lost.
    /// </summary>
    public bool? AfterTime() => IsSurvival || kind == Guard;

    private bool IsTarget(FightUnit unit) => unit.Stage == Stage.StageId && unit.Target == target;
}
