using Saltmere.Core.App;

namespace Saltmere.Game;

/// <summary>What the scene of a resource island is told from outside; it outlives the change of scenes.</summary>
public sealed class SceneState : Singleton<SceneState>
{
    private SceneState() { }

    public bool RES_Reset { get; set; }

    public bool RES_IsPVE { get; set; }

    public bool RES_IsComplete { get; set; }

    public bool RES_IsExpedition { get; set; }

    public int RES_IslandType { get; set; }

    public int RES_IslandLv { get; set; }

    public int iRES_TargetType { get; set; }

    /// <summary>Has the map open with the view on an island.</summary>
    /// <param name="target">One of <see cref="RES_TARGET_TYPE"/>.</param>
    /// <param name="island">The Id of a stage on it, or of a resource island or a rival's place.</param>
    /// <param name="level">Of a resource island whose window is to open again.</param>
    public void LookAt(int target, int island = 0, int level = 0) =>
        (RES_Reset, iRES_TargetType, RES_IslandType, RES_IslandLv) = (true, target, island, level);
}
