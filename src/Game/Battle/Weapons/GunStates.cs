using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>The phases of a gun or a torpedo launcher, through which its salvos get their rhythm.</summary>
public abstract class GunStateBase(int id, GunBase gun) : State<GunBase>(id, gun)
{
    /// <summary>Every event but the state's own leads to the state of the same number; rest needs no context.</summary>
    public override bool OnEvent(int evt, CommandContext? context)
    {
        if (evt == ID || evt is < StateEvent.GunIdle or > StateEvent.GunStartAttack)
            return false;
        Machine!.TranslateToState(evt, evt == StateEvent.GunIdle ? null : context);
        return true;
    }
}

public sealed class GunStateIdle(GunBase gun) : GunStateBase(StateID.GunIdle, gun);

public sealed class GunStateStartAttack(GunBase gun) : GunStateBase(StateID.GunStartAttack, gun)
{
    public override void Enter(CommandContext? context) => Owner.StartAttackTarget(context!);
}

public sealed class GunStateAttackTarget(GunBase gun) : GunStateBase(StateID.GunAttackTarget, gun)
{
    public override void Enter(CommandContext? context) => Owner.AttackTarget(context!);
}
