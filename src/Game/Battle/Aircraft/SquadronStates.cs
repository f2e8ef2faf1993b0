using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>
/// The phases of a squadron. An event leads to the state of its number, if the squadron has such a state; a crash is
/// final.
/// </summary>
public abstract class SquadronStateBase(int id, SquadronBase squadron)
    : State<SquadronBase>(id, squadron)
{
    public override bool OnEvent(int evt, CommandContext? context)
    {
        if (evt == ID || evt is < StateEvent.SquadronIdle or > StateEvent.SquadronCrash)
            return false;
        var needsContext = evt is StateEvent.SquadronAttack or StateEvent.SquadronCrash;
        Machine!.TranslateToState(evt, needsContext ? context : null);
        return true;
    }
}

public sealed class SquadronStateIdle(SquadronBase squadron)
    : SquadronStateBase(StateID.SquadronIdle, squadron);

public sealed class SquadronStateAttack(SquadronBase squadron)
    : SquadronStateBase(StateID.SquadronAttack, squadron)
{
    public override void Enter(CommandContext? context) => Owner.AttackTarget(context!);
}

public sealed class SquadronStateSmoke(SquadronBase squadron)
    : SquadronStateBase(StateID.SquadronSmoke, squadron);

public sealed class SquadronStateCrash(SquadronBase squadron)
    : SquadronStateBase(StateID.SquadronCrash, squadron)
{
    public override void Enter(CommandContext? context) => Owner.Crash(context!);

    public override bool OnEvent(int evt, CommandContext? context) => true;
}
