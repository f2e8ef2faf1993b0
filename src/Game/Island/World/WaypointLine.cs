using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Sends a cargo ship between the home port and an island of the player's: full home, and empty out again.</summary>
public sealed class WaypointLine : Component
{
    /// <summary>Has the two looks of the ship, "Empty" and "Full".</summary>
    public SceneObject? m_Target;

    public float m_Speed = 500;

    /// <summary>Seconds that she lies at each end.</summary>
    public int m_WaitingTime = 10;

    private int m_Destination = Destination.MainIsland;
    private SceneObject? m_EmptyShip;
    private SceneObject? m_FullShip;

    /// <summary>From the home port to the island.</summary>
    [Derived]
    public Vector3[] m_Waypoints { get; set; } = [];

    public void StartWorking()
    {
        var isOutward = m_Destination == Destination.ResIsland;
        Tween
            .Along(m_Target!, isOutward ? m_Waypoints : [.. m_Waypoints.Reverse()], m_Speed)
            .Starts(OnStartWork)
            .Ends(OnFinishWork);
    }

    public void OnStartWork() => Show(isFull: m_Destination == Destination.MainIsland);

    public void OnFinishWork()
    {
        CallLater(nameof(StartWorking), m_WaitingTime);
        m_Destination = (m_Destination + 1) % 2;
    }

    protected override void OnStarted()
    {
        (m_EmptyShip, m_FullShip) = (m_Target?.Find("Empty"), m_Target?.Find("Full"));
        Show(isFull: false);
        StartWorking();
    }

    private void Show(bool isFull)
    {
        m_FullShip?.SetActive(isFull);
        m_EmptyShip?.SetActive(!isFull);
    }

    /// <summary>Where she is bound.</summary>
    public static class Destination
    {
        public const int MainIsland = 0;
        public const int ResIsland = 1;
    }
}
