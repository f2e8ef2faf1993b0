/*
 * Sails a ship along a fixed list of cells and lets her fire her guns. The constructor sets
 * IsLoop, runs InitNeutralShip and then FinishInit; a ship that does not loop also enters the last
 * cell as a target, which LeaveSea takes away again. RefreshWithContext is her work per frame, and
 * the overrides for orders and selection are empty, so calls to them change nothing.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Battle.Stages;

namespace Saltmere.Game.Battle.Ships;

/// <summary>A ship that sails a way of her own, back and forth or to its end, and takes no orders. She fires only her guns.</summary>
public sealed class NeutralShip : ShipBase
{
    /// <summary>The marked cell where she wants to leave the fight.</summary>
    private int? goal;

    /// <summary>The cells that she sails by.</summary>
    public JsonData Path { get; private set; } = JsonData.NewArray();

    /// <summary>
    /// The base gets only team, data and no buff condition; hull, outfit, helm and crew are put
    /// together in InitNeutralShip.
    /// </summary>
    public NeutralShip(
        ShipTeamCommand team,
        JsonData json,
        JsonData? fixBuff,
        CommandContext context,
        SceneObject? teamTransform,
        JsonData path,
        bool isEnemy,
        int type
    )
        : base(team, json, BuffTriggerCondition.None)
    {
        IsLoop = JsonUtil.GetInt32(json, "path_type", 0) == NeutralShipMoveType.Loop;
        InitNeutralShip(
            team,
            json,
            fixBuff,
            context,
            teamTransform,
            path,
            isEnemy,
            ColourOf(type, isEnemy)
        );
        // The last cell of the path is her end. An empty path gives cell 0.
        var end = path.Count > 0 ? path[path.Count - 1]!.ToInt32() : 0;
        FinishInit(json, context, FightMap.Instance.GetPositionByCell(end));
        // A ship that loops has no end to mark, and without an effect pool none is marked either;
        // goal then stays null.
        if (IsLoop || context.effectPool == null)
            return;
        goal = end;
        FightTargetManager.Instance.AddTarget(isEnemy, end);
    }

    public void InitNeutralShip(
        ShipTeamCommand team,
        JsonData json,
        JsonData? fixBuff,
        CommandContext context,
        SceneObject? teamTransform,
        JsonData path,
        bool isEnemy,
        int type
    )
    {
        // Must be set before InitMoveCommand below, which hands Path to the move command.
        Path = path;
        var skin = InitHull(json, isEnemy, context);
        PutInto(teamTransform);
        InitOutfit(json, fixBuff, context, type, skin);
        InitMoveCommand(ShipData.Speed, 0);
        InitCrew(json, context, type);
        Appear(json, context, skin);
    }

    public override void RefreshWithContext()
    {
        // Without a context for this frame she does nothing.
        if (FrameContext is not { } context)
            return;
        EnterRader(context);
        EnterMinRange(context);
        StateChange(context);
        // Asked only after StateChange, so that a ship found sunk here runs no buffs and fires no
        // gun.
        if (IsSink)
            return;
        DeBuffManager.Run(context);
        BuffManager.Run(context);
        CaptainBuffManager.Run(context);
        foreach (var gun in GunList)
            gun.Run(context);
    }

    /// <summary>Nobody heads for the end of her way any more.</summary>
    protected override void LeaveSea(CommandContext context)
    {
        // goal is emptied afterwards, so a second call would not remove the target twice.
        base.LeaveSea(context);
        if (goal is { } cell)
            FightTargetManager.Instance.RemoveTarget(IsEnemy, cell);
        goal = null;
    }

    /// <summary>
    /// She starts from speed 0, whatever currentSpeed says.
    /// </summary>
    public override void InitMoveCommand(float speed, float currentSpeed) =>
        Steer(new NeutralShipMoveCommand(this, speed, Path), 0);

    /// <summary>
    /// Empty on purpose of her kind: an order must not take her off her path.
    /// </summary>
    public override void ChangeToOrderMove() { }

    public override void ChangeToDefaultAIMove() { }

    public override void InitShipSelect() { }
}
