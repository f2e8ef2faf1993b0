using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Ships;

public abstract class ShipStateBase(int id, ShipBase ship) : State<ShipBase>(id, ship);

public sealed class ShipStateIdle(ShipBase ship) : ShipStateBase(StateID.ShipIdle, ship)
{
    public override bool OnEvent(int evt, CommandContext? context)
    {
        if (evt is not (StateEvent.ShipSmoke or StateEvent.ShipSink))
            return false;
        Machine!.TranslateToState(evt, context);
        return true;
    }
}

/// <summary>Lasts a step: it notes that she has been hurt badly.</summary>
public sealed class ShipStateSmoke(ShipBase ship) : ShipStateBase(StateID.ShipSomke, ship)
{
    public override void Enter(CommandContext? context) => Owner.Smoke(context);

    public override bool OnEvent(int evt, CommandContext? context)
    {
        if (evt is not (StateEvent.ShipIdle or StateEvent.ShipSink))
            return false;
        Machine!.TranslateToState(evt, evt == StateEvent.ShipIdle ? null : context);
        return true;
    }
}

/// <summary>The last one.</summary>
public sealed class ShipStateSink(ShipBase ship) : ShipStateBase(StateID.ShipSink, ship)
{
    public override void Enter(CommandContext? context) => Owner.Sink(context!);

    public override bool OnEvent(int evt, CommandContext? context) => true;
}
