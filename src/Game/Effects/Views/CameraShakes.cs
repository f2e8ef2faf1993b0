using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Shakes the picture once, a while after it began.</summary>
public sealed class DeemoShakeControl : Component
{
    /// <summary>Seconds until it shakes.</summary>
    public float StartTime = 1;

    /// <summary>Seconds that it shakes.</summary>
    public float shakeTime = 1;

    /// <summary>Thousandths of the picture.</summary>
    public float shakeRange = 5;

    public Camera? cam;

    private float time;
    private float shaken;

    [Derived]
    public bool end { get; private set; }

    /// <summary>Moves the picture aside at random.</summary>
    public void shakeCamera(float shakeAmp) =>
        cam?.Viewport = new Vector4(Draw(shakeAmp), Draw(shakeAmp), 1, 1);

    protected override void OnEnabled() =>
        cam ??= Object.World.FindWithTag("MainCamera")?.Get<Camera>();

    protected override void OnFrame()
    {
        if (end || cam.IsGone())
            return;
        time += Clock.Delta;
        if (time < StartTime)
            return;
        shaken += Clock.Delta;
        shakeCamera(shakeRange);
        if (shaken < shakeTime)
            return;
        end = true;
        cam.Viewport = new Vector4(0, 0, 1, 1);
    }

    private static float Draw(float range) => range / 1000 * (Dice.Shared.NextSingle() * 2 - 1);
}

/// <summary>Called by clips that once shook the fight's view.</summary>
public sealed class ShakeAction : Component
{
    public void RunShake(float delay, float time) { }

    public void RunUIShake(float delay, float time) { }

    /// <summary>The view comes to rest where it is.</summary>
    public void Shake3DCameraEnd()
    {
        if (Object.Get<CameraManager>() is { } camera)
            camera.InitCamera(Object.Position + camera.CameraDistance * Object.Forward);
    }
}
