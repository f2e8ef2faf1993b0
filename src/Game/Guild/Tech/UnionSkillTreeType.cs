namespace Saltmere.Game.Guild;

/// <summary>The trees of a guild's technologies.</summary>
public static class UnionSkillTreeType
{
    public const int Unknown = 0;
    public const int BuildKind = 10000;
    public const int ArmsKind = 20000;
    public const int SpecialKind = 30000;
}
