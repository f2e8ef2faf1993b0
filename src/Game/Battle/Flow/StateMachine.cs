namespace Saltmere.Game.Battle.Flow;

/// <summary>The phases of ships, guns, squadrons and buildings.</summary>
public static class StateID
{
    public const int ShipIdle = 0;
    public const int ShipSomke = 1;
    public const int ShipSink = 2;
    public const int GunIdle = 3;
    public const int GunAttackTarget = 4;
    public const int GunStartAttack = 5;
    public const int SquadronIdle = 6;
    public const int SquadronAttack = 7;
    public const int SquadronSmoke = 8;
    public const int SquadronCrash = 9;
    public const int BuildingIdle = 10;
    public const int BuildingBreakDown = 11;
}

/// <summary>What asks for the phase of the same number.</summary>
public static class StateEvent
{
    public const int ShipIdle = 0;
    public const int ShipSmoke = 1;
    public const int ShipSink = 2;
    public const int GunIdle = 3;
    public const int GunAttack = 4;
    public const int GunStartAttack = 5;
    public const int SquadronIdle = 6;
    public const int SquadronAttack = 7;
    public const int SquadronSmoke = 8;
    public const int SquadronCrash = 9;
    public const int BuildingIdle = 10;
    public const int BuildingBreakDown = 11;
}

public abstract class StateBase(int id)
{
    public int ID { get; } = id;

    public StateMachine? Machine { get; internal set; }

    /// <summary>It has become the current one; the first state, and many ways back to rest, have no context.</summary>
    public virtual void Enter(CommandContext? context) { }

    /// <summary>Whether it took the event. It decides itself whether to change to another state.</summary>
    public virtual bool OnEvent(int evt, CommandContext? context) => false;

    public virtual void Exit() { }
}

/// <summary>A state of one actor.</summary>
public abstract class State<T>(int id, T owner) : StateBase(id)
{
    public T Owner { get; } = owner;
}

/// <summary>Hands events to an actor's current state, which changes to others by their ids.</summary>
public sealed class StateMachine
{
    private readonly SortedList<int, StateBase> stateList = [];
    private StateBase curState;
    private StateBase? preState;

    public StateMachine(StateBase beginState)
    {
        curState = beginState;
        RegState(beginState);
        beginState.Enter(null);
    }

    public StateBase CurrentState => curState;

    /// <summary>The first state of an id stays.</summary>
    public void RegState(StateBase state)
    {
        if (stateList.TryAdd(state.ID, state))
            state.Machine = this;
    }

    public bool OnEvent(int evt, CommandContext? context) => curState.OnEvent(evt, context);

    public void TranslateToState(int id, CommandContext? context)
    {
        if (!stateList.TryGetValue(id, out var next))
            return;
        curState.Exit();
        preState = curState;
        curState = next;
        next.Enter(context);
    }

    public void RevertToPreState()
    {
        if (preState != null)
            TranslateToState(preState.ID, null);
    }
}
