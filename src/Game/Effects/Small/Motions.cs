using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Turns its object by some degrees again and again.</summary>
public sealed class RotationAction : Component
{
    public float XSpeed { get; set; }

    public float YSpeed { get; set; }

    public float ZSpeed { get; set; }

    /// <summary>Seconds between two turns.</summary>
    public float _time = 0.02f;

    public bool IsPlayOnStart { get; set; } = true;

    public void StartRotation() => CallEvery(nameof(Turn), _time, _time);

    public void StopRotation() => CancelCalls(nameof(Turn));

    /// <summary>Each speed is drawn from 1 to below its limit.</summary>
    public void RandomStartRotation(int max_x, int max_y, int max_z)
    {
        XSpeed = Dice.Shared.Next(1, Math.Max(2, max_x));
        YSpeed = Dice.Shared.Next(1, Math.Max(2, max_y));
        ZSpeed = Dice.Shared.Next(1, Math.Max(2, max_z));
        StartRotation();
    }

    protected override void OnCreated()
    {
        if (IsPlayOnStart)
            StartRotation();
    }

    private void Turn() =>
        Object.LocalRotation *= Angles.ToRotation(new Vector3(XSpeed, YSpeed, ZSpeed));
}

/// <summary>Lets its object and all below it fade away.</summary>
public sealed class FadeOutAction : Component
{
    public float _time = 2;

    protected override void OnStarted() => Tween.Fade(Object, 0, _time).With(Ease.OutExpo);
}

/// <summary>Moves a material's picture along its surface.</summary>
public sealed class UVAnimation : Component
{
    private Material? material;

    /// <summary>Widths and heights of the picture in a second.</summary>
    public Vector2 speed;

    protected override void OnStarted() => material = Object.Get<MeshRenderer>()?.Material;

    protected override void OnFrame()
    {
        if (material == null)
            return;
        var step = speed * Clock.Delta;
        material.Tiling += new Vector4(0, 0, step.X, step.Y);
    }
}
