namespace Saltmere.Game.Battle;

/// <summary>Whose ship a campaign's table names.</summary>
public static class FightCampType
{
    public const int Unknown = 0;
    public const int Enemy = 1;
    public const int Friend = 2;
}
