namespace Saltmere.Game.Tech;

/// <summary>What a technology is for, as scripts name it.</summary>
public static class TargetType
{
    public const int Unknown = 0;
    public const int Ship = 1;
    public const int Building = 2;
    public const int Plane = 3;
}
