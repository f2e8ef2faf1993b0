using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>Lasts until a shell of a main gun misses or doesn't pierce.</summary>
public sealed class NextAttackAddDamageBuff : CaptainBuffBase
{
    public override void Run(CommandContext context) { }
}

/// <summary>Keeps off the next lasting harm.</summary>
public sealed class ClearDeBuff : CaptainBuffBase;

/// <summary>Torpedoes that hit cause leaks for sure.</summary>
public sealed class MustLeakingWaterBuff : CaptainBuffBase;

/// <summary>Shells of main guns that pierce set fire for sure.</summary>
public sealed class MustCatchFireBuff : CaptainBuffBase;

/// <summary>Bombers that lose a plane dive into their targets.</summary>
public sealed class KamikazeSpecialAttackBuff : CaptainBuffBase;
