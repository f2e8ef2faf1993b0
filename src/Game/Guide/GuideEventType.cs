namespace Saltmere.Game.Guide;

/// <summary>The events by which the tutorial knows what is on the screen.</summary>
public static class GuideEventType
{
    /// <summary>A window has opened; comes with its class name.</summary>
    public const int kWindowLoadCompleted = 1000;

    /// <summary>A scene stands; comes with its asset family.</summary>
    public const int kSceneLoadCompleted = 1001;

    /// <summary>A task's button leads to where it is done; comes with the achievement's row.</summary>
    public const int kGotoTagetUI = 1002;

    /// <summary>A lesson wants a building raised; comes with its type.</summary>
    public const int kLockBuildAndOpenUpgrade = 1003;

    /// <summary>The same as <see cref="kGotoTagetUI"/> for an activity's task.</summary>
    public const int kLaunchToTagetUI = 1004;

    /// <summary>A scene is in sight; what hid its coming may go.</summary>
    public const int kTouchOnTransitionExit = 1005;
}

/// <summary>Ids of guides that the code knows.</summary>
public static class GuideTypeNew
{
    public const int PrologueID = 100001;

    /// <summary>The last one that every player has to go through.</summary>
    public const int ForceGuideENdID = 100014;

    /// <summary>Leads back into a fight from which the connection was lost.</summary>
    public const int Fight_DropLine = 30001;
    public const int Build_DropLine = 30002;
}

/// <summary>Kinds of lessons: a row's function by ten thousands.</summary>
public static class GuideModel
{
    public const int None = 0;
    public const int Guide_Build_Type = 1;
    public const int Guide_Fight_Type = 2;
    public const int Guide_Build_Goods = 3;
    public const int Guide_Island_Create = 5;
    public const int Guide_Fight_DropLine_type = 30001;
}

/// <summary>What a step points at, or does: the column IsUI.</summary>
public static class GuideStepKind
{
    public const int Button = 0;
    public const int Building = 1;
    public const int FleetShip = 2;
    public const int OwnShip = 3;
    public const int Talk = 4;
    public const int Region = 5;
    public const int Island = 6;
    public const int Nothing = 7;
    public const int SceneButton = 8;
    public const int OtherIsland = 9;
}
