using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Ships;

/// <summary>A ship that is part of the scenery: it has its guns, rolls in the swell, and may sail by.</summary>
public sealed class Afloat : Component
{
    /// <summary>World units a second; 0 at anchor.</summary>
    public float Speed;

    /// <summary>World units after which a ship under way is far enough to come from the other side again.</summary>
    public float Way = 4000;

    private Vector3 berth;
    private Vector3 heading;
    private float phase;
    private float gone;

    protected override void OnCreated() => GunMounts.Fill(Object);

    protected override void OnStarted()
    {
        (berth, heading) = (Object.LocalPosition, Object.LocalEuler);
        // Ships side by side don't roll as one.
        phase = berth.X * 0.013f + berth.Z * 0.007f;
    }

    protected override void OnFrame()
    {
        var time = (float)Clock.Now;
        var (pitch, roll) = (MathF.Sin(time * 0.7f + phase), MathF.Sin(time * 0.5f + phase * 2));
        Object.LocalEuler = heading + new Vector3(pitch * 0.5f, 0, roll * 1.3f);
        if (Speed == 0)
            return;
        var (x, z) = MathF.SinCos(heading.Y * MathF.PI / 180);
        var before = gone;
        gone = Speed * time % Way;
        Object.LocalPosition = berth + new Vector3(x, 0, z) * gone;
        if (gone < before)
            foreach (var trail in Object.GetAllInChildren<Trail>())
                trail.Clear();
    }
}
