namespace Saltmere.Game.Battle;

/// <summary>For scripts: where a target is.</summary>
public static class AttackTargetType
{
    public const int Unknown = 0;
    public const int Sea = 1;
    public const int Land = 2;
    public const int Air = 3;
}

/// <summary>For scripts: what an attack comes from.</summary>
public static class AttackType
{
    public const int Technology = 1;
    public const int Ship = 2;
    public const int Build = 3;
}
