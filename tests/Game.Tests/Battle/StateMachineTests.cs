using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Tests.Battle;

public sealed class StateMachineTests
{
    private readonly List<string> log = [];

    [Fact]
    public void Goes_where_a_state_leads_and_back()
    {
        var machine = new StateMachine(new Phase(StateID.GunIdle, log));
        machine.RegState(new Phase(StateID.GunAttackTarget, log));
        machine.RegState(new Phase(StateID.GunAttackTarget, log));

        machine.RevertToPreState();
        Assert.False(machine.OnEvent(StateEvent.ShipSink, null));
        machine.TranslateToState(StateID.ShipSink, null);
        Assert.True(machine.OnEvent(StateEvent.GunAttack, new CommandContext()));
        machine.RevertToPreState();
        machine.RevertToPreState();

        Assert.Equal(
            ["in 3 alone", "out 3", "in 4", "out 4", "in 3 alone", "out 3", "in 4 alone"],
            log
        );
    }

    private sealed class Phase(int id, List<string> log) : StateBase(id)
    {
        public override void Enter(CommandContext? context) =>
            log.Add($"in {ID}{(context == null ? " alone" : "")}");

        public override bool OnEvent(int evt, CommandContext? context)
        {
            if (evt != StateEvent.GunAttack)
                return false;
            Machine!.TranslateToState(StateID.GunAttackTarget, context);
            return true;
        }

        public override void Exit() => log.Add($"out {ID}");
    }
}
