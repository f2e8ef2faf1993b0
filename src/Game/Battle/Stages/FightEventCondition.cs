namespace Saltmere.Game.Battle.Stages;

/// <summary>What an event of a campaign waits for. This side watches places and time, the server all else.</summary>
public static class FightEventCondition
{
    public const int Unknown = 0;
    public const int KillNmber = 1;
    public const int KillTarget = 2;
    public const int SurvivingShipNum = 3;
    public const int DestoryBuilding = 4;
    public const int PointEnter = 5;
    public const int NeutralEnter = 6;
    public const int ElapsedTime = 7;
    public const int KillFriend = 8;
}
