namespace Saltmere.Game.Battle.Stages;

/// <summary>What a campaign stage asks for.</summary>
public static class FightConditionType
{
    public const int Destroy = 0;
    public const int LimitTimeToDestroy = 1;
    public const int LimitTimeToSurvive = 2;
    public const int LimitTimeToArrival = 3;
    public const int LimitTimeToDestroyBuilding = 4;
    public const int LimitTimeToSurviveNum = 5;
    public const int LimitTimeToPreventEscape = 6;
    public const int LimitTimeToProtectBuilding = 7;
}

/// <summary>How a mission stands.</summary>
public static class FightConditionStatusType
{
    public const int Unknown = 0;
    public const int Fail = 1;
    public const int Complete = 2;

    /// <summary>Open, and the one that wins the fight.</summary>
    public const int UnFinish = 3;
}
