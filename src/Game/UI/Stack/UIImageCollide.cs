using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>An image that can't be seen and takes every touch, so that none gets behind a window.</summary>
public sealed class UIImageCollide : Image
{
    public override bool IsHit(Vector2 local) => true;

    protected override void OnCreated() => Color = new Color(1, 1, 1, 0);
}
