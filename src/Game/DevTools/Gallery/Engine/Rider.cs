using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Keeps a camera beside a ship, wherever she sails.</summary>
public sealed class Rider : Component
{
    [Derived]
    public SceneObject? Ship { get; set; }

    /// <summary>Where it is and where it looks, both from her place.</summary>
    public Vector3 Aside = new(-260, 170, -330);
    public Vector3 LookAt = new(0, 20, 0);

    protected override void OnLateFrame()
    {
        if (Ship.IsGone())
            return;
        Object.Position = Ship.Position + Aside;
        Object.LookAt(Ship.Position + LookAt);
    }
}
