namespace Saltmere.Game.Guide;

/// <summary>How the last fight went.</summary>
public sealed class NoviceFightResultData
{
    /// <summary>1 for a victory.</summary>
    public int FightResult { get; init; }

    public bool IsFinishFight { get; init; }

    public int FightType { get; init; } = -1;
}
