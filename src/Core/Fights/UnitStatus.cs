namespace Saltmere.Core.Fights;

/// <summary>What a fleet or a corps of the guilds' war is doing.</summary>
public static class UnitStatus
{
    public const int STAND = 0;
    public const int DEF = 1;
    public const int SUPPORT = 2;
    public const int CALL = 3;
    public const int MOVE = 4;
    public const int BACK = 5;
    public const int ATTACK = 6;
    public const int IN_CORPS = 7;
    public const int EMPTY = 999;
}
