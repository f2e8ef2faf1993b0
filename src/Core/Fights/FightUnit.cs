namespace Saltmere.Core.Fights;

/// <summary>A ship or building that a referee watches.</summary>
/// <param name="Uid">Its number in the fight.</param>
/// <param name="Stage">The stage to whose mission it belongs.</param>
/// <param name="Target">The part that it plays there.</param>
public sealed record FightUnit(int Uid, int Kind, int Stage, int Target)
{
    public const int Ship = 1;
    public const int Building = 2;

    public bool IsEnemy { get; init; }

    /// <summary>Fights beside the player, but isn't his.</summary>
    public bool IsAlly { get; init; }
}
