/*
 * Turns touches, mouse and wheel into the orbit's angles and distance. OnFrame calls ReadFingers
 * before it places the camera, so the new values show in the same frame; the angles are limited
 * only there, the distance already in Zoom.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>One finger turns, two or the wheel zoom.</summary>
public sealed partial class GE_OrbitCamera
{
    /// <summary>Two fingers that slide together keep their distance to within so many pixels.</summary>
    private const float MostSpread = 2;

    private const float SmallestWheel = 0.01f;

    private void ReadFingers()
    {
        var input = Object.World.Input;
        var touches = input.Touches;
        // A finger may lift over a button: that it has lifted counts wherever it is.
        if (IsStartClick && !touches.Any(touch => !touch.IsOver))
            EndPress();
        if (!Is3DTouchEnabled())
            return;
        if (touches.Count == 2)
            Pinch(touches[0], touches[1]);
        else if (MathF.Abs(input.Wheel) > SmallestWheel)
            Zoom(-input.Wheel * m_ZoomSpeed);
        if (touches.Count == 1)
            Turn(touches[0]);
    }

    private void Turn(Touch touch)
    {
        if (touch.Phase == TouchPhase.Began)
        {
            IsStartClick = true;
            // The delay time restarts at 0 and UpdatePosition raises it to 1, so a drag gains its
            // full effect gradually.
            PressTime = m_OrbitSpeedDelayTime = 0;
        }
        else if (touch.Phase == TouchPhase.Moved)
        {
            // At a delay time of 1, 100 pixels give 0.5, which at a speed of 250 is 125 degrees;
            // at 0.5 they give half of that.
            var way = touch.Delta * m_OrbitSpeedDelayTime * 0.005f;
            if (touch.Id == Pointers.Mouse)
                way *= new Vector2(m_XInvert ? -1 : 1, m_YInvert ? -1 : 1);
            m_X += way.X * m_XSpeed;
            m_Y -= way.Y * m_YSpeed;
        }
    }

    private void EndPress()
    {
        IsStartClick = false;
        PressTime = m_OrbitSpeedDelayTime = 0;
        ShowUIAction?.Invoke(true);
    }

    private void Pinch(Touch first, Touch second)
    {
        var now = Vector2.Distance(first.Position, second.Position);
        var before = Vector2.Distance(first.Position - first.Delta, second.Position - second.Delta);
        // Fingers that spread bring the camera closer: from 200 to 250 pixels at zoom speed 20 is
        // (200 - 250) * 20 * 0.01 = -10 units.
        if (m_ZoomMethod == ZoomMethod.PinchZoom)
            Zoom((before - now) * m_ZoomSpeed * 0.01f);
        else if (m_ZoomMethod == ZoomMethod.SlideZoom && MathF.Abs(now - before) < MostSpread)
            Zoom(-(first.Delta.Y + second.Delta.Y) / 2 * m_ZoomSpeed * 0.01f);
    }

    /// <summary>
    /// The least distance must not exceed the greatest, or Math.Clamp throws.
    /// </summary>
    private void Zoom(float by) =>
        Distance = Math.Clamp(Distance + (m_ZoomInvert ? -by : by), m_MinDistance, m_MaxDistance);
}
