namespace Saltmere.Game.Guide;

/// <summary>The events by which the tutorial knows what is on the screen.</summary>
public static class GuideEventType
{
    /// <summary>A window has opened; comes with its class name.</summary>
    public const int kWindowLoadCompleted = 1000;

    /// <summary>A scene stands; comes with its asset family.</summary>
    public const int kSceneLoadCompleted = 1001;

    /// <summary>A lesson wants a building raised; comes with its type.</summary>
    public const int kLockBuildAndOpenUpgrade = 1003;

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
}
