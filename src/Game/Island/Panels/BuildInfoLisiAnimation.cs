/*
 * Runs a two-stage opening from OnFrame, which derives the stage from the line's offset and the
 * background's width rather than from a stored state. Both steps add up from frame to frame, so
 * the movement speeds up. When the background is as wide as its parent, the callback runs once,
 * guarded by isOver. Disabling the component rewinds it all, so the next enabling plays from the
 * start; InitAnimationOffset has to come before ResetLinerTransform for a new inset to show.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Opens a panel: a line grows from its middle to its full height, then the background widens beside it.</summary>
public sealed class BuildInfoLisiAnimation : Component
{
    private const float LineWidth = 6;

    /// <summary>By how much the steps of a frame grow in a second.</summary>
    public float lineOffset = 30;
    public float widthoffset = 60;

    public float outPutTime = 0.1f;
    public float parPositionY = 15;
    public Image? bgImage;
    public Image? lineImage;

    private float topAndBottomValue;
    private float lineStep;
    private float widthStep;
    private bool isOver;
    private Action<float>? AnimationPlayOver;

    [Derived]
    public float ParentBgWidth => bgImage!.Object.Parent!.Rect!.Width;

    public float GetParPositionY() => parPositionY;

    /// <param name="topAndBottomValue">How far the line begins inside its ends.</param>
    public void InitAnimationOffset(float topAndBottomValue, Action<float>? AnimationPlayOver)
    {
        this.topAndBottomValue = topAndBottomValue;
        // Passing null keeps the callback that was set earlier.
        this.AnimationPlayOver = AnimationPlayOver ?? this.AnimationPlayOver;
    }

    public void ResetLinerTransform()
    {
        bgImage!.Object.Rect!.Surplus = Vector2.Zero;
        SetLine(-topAndBottomValue, topAndBottomValue);
    }

    protected override void OnFrame()
    {
        var line = lineImage!.Object.Rect!;
        if (line.OffsetMax.Y < 0)
        {
            // The step itself grows: with frames of 0.02 s and lineOffset 30, the ends move by
            // 0.6, then 1.2, then 1.8 units.
            lineStep += Clock.Delta * lineOffset;
            SetLine(line.OffsetMax.Y + lineStep, line.OffsetMin.Y - lineStep);
            return;
        }
        // The last step may carry the line past its ends, so it is put exactly on them.
        SetLine(0, 0);
        var background = bgImage!.Object.Rect!;
        if (background.Surplus.X < ParentBgWidth)
        {
            widthStep += Clock.Delta * widthoffset;
            background.Surplus += new Vector2(widthStep, 0);
        }
        if (background.Surplus.X < ParentBgWidth)
            return;
        // Cuts off what the last step added beyond the parent's width.
        background.Surplus = new Vector2(ParentBgWidth, 0);
        if (!isOver)
            AnimationPlayOver?.Invoke(outPutTime);
        isOver = true;
    }

    protected override void OnDisabled()
    {
        lineStep = widthStep = 0;
        isOver = false;
        ResetLinerTransform();
    }

    private void SetLine(float top, float bottom)
    {
        var line = lineImage!.Object.Rect!;
        line.OffsetMax = line.OffsetMax with { Y = top };
        line.OffsetMin = line.OffsetMin with { Y = bottom };
        line.Surplus = line.Surplus with { X = LineWidth };
    }
}
