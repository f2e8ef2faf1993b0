using Saltmere.Core.App;

namespace Saltmere.Game.Tech;

/// <summary>Whose skills the windows show.</summary>
public static class TacticalCenterSceneType
{
    public const int UnknownScene = 0;
    public const int MainScene = 1;
    public const int UnionScene = 2;
}

/// <summary>Tells scripts where the skills were opened from. The port says so when it first opens.</summary>
public sealed class UITacticalCenterManager : SingletonMono<UITacticalCenterManager>
{
    /// <summary>One of <see cref="TacticalCenterSceneType"/>.</summary>
    public int NowSceneType { get; set; }
}
