using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

public enum ZoomMethod
{
    PinchZoom = 1,
    SlideZoom = 2,
}

/// <summary>
/// Goes around a ship under the player's finger, on an ellipse that is longer for longer ships. A long press hides the
/// panels over her until the finger lifts.
/// </summary>
public sealed partial class GE_OrbitCamera : Component
{
    private const float LongPress = 1;

    /// <summary>Units a second with which it goes back to the distance of a new ship.</summary>
    private const float ResumeSpeed = 140;

    public SceneObject? m_Target;
    public float m_MinDistance = 5;
    public float m_MaxDistance = 45;
    public float m_rotationOffset;
    public float m_XSpeed = 250;
    public float m_YSpeed = 120;
    public float m_ZoomSpeed = 20;
    public bool m_ZoomInvert;

    /// <summary>The ship turns against the mouse; fingers always take her along.</summary>
    public bool m_XInvert;
    public bool m_YInvert;

    public float m_YMinLimit = -20;
    public float m_YMaxLimit = 70;
    public float m_OrbitSpeedMultiplier = 2;
    public ZoomMethod m_ZoomMethod = ZoomMethod.PinchZoom;

    private float m_X = -30;
    private float m_Y = 15;

    /// <summary>How much of the finger's way counts: little at first, so that a tap turns nothing.</summary>
    private float m_OrbitSpeedDelayTime;

    private float ResumeDistance;
    private bool IsResumeDistance;
    private bool IsPlus;
    private float origleDistance;
    private bool IsStartClick;
    private float PressTime;

    public float Distance { get; set; } = 10;

    /// <summary>The shown ship's box.</summary>
    [Derived]
    public Vector3 TargetShipSize { get; set; }

    /// <summary>Shows (true) or hides the panels.</summary>
    [Derived]
    public Action<bool>? ShowUIAction { get; set; }

    /// <summary>Goes to a distance, at which another ship is looked at.</summary>
    public void SetResumeDistance(float distance, bool isResume)
    {
        ResumeDistance = distance;
        IsResumeDistance = isResume;
        IsPlus = distance > Distance;
    }

    /// <summary>The distance from which a ship is seen in her own size.</summary>
    public void SetOrigleDistance(float distance) => origleDistance = distance;

    public void SetZoomMethod(ZoomMethod method) => m_ZoomMethod = method;

    public bool Is3DTouchEnabled() => !Object.World.Pointers.IsOverUi();

    public static float ClampAngle(float angle, float min, float max)
    {
        angle +=
            angle < -360 ? 360
            : angle > 360 ? -360
            : 0;
        return Math.Clamp(angle, min, max);
    }

    protected override void OnStarted()
    {
        if (m_Target == null)
            return;
        Object.LookAt(m_Target.Position);
        if (m_MaxDistance < m_MinDistance)
            m_MaxDistance = m_MinDistance + 1;
        Distance = Math.Clamp(Distance, m_MinDistance, m_MaxDistance);
        UpdatePosition();
    }

    protected override void OnFrame()
    {
        if (m_Target == null)
            return;
        if (IsStartClick && (PressTime += Clock.RealDelta) >= LongPress)
            ShowUIAction?.Invoke(false);
        ReadFingers();
        Resume();
        UpdatePosition();
    }

    private void Resume()
    {
        if (!IsResumeDistance)
            return;
        Distance += (IsPlus ? ResumeSpeed : -ResumeSpeed) * Clock.Delta;
        if (IsPlus ? Distance < ResumeDistance : Distance > ResumeDistance)
            return;
        Distance = ResumeDistance;
        IsResumeDistance = false;
    }

    private void UpdatePosition()
    {
        m_OrbitSpeedDelayTime = Math.Min(
            1,
            m_OrbitSpeedDelayTime + Clock.Delta * m_OrbitSpeedMultiplier
        );
        m_Y = ClampAngle(m_Y, m_YMinLimit, m_YMaxLimit);
        var target = m_Target!.Position;
        var turn = Angles.ToRotation(new Vector3(m_Y, m_X, 0));
        var height = (target + Vector3.Transform(new Vector3(0, 0, -Distance), turn)).Y;
        // Until a ship is shown, nothing is known of her size.
        var share = origleDistance > 0 ? Distance / origleDistance : 1;
        share = share > 1 ? share + m_rotationOffset : 1;
        var radiusX = Math.Min(
            10 * Distance,
            Math.Max(share * TargetShipSize.X * 0.5f + 40, Distance + 30)
        );
        var (sin, cos) = MathF.SinCos(m_X * MathF.PI / 180);
        Object.Position = new Vector3(target.X + radiusX * sin, height, target.Z + Distance * cos);
        Object.LookAt(target);
    }
}
