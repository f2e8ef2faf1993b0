using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.UI;

/// <summary>Keeps a panel over an island and brings the view to it, from far enough to see all of it.</summary>
public sealed class UIFocus : Component
{
    internal const float Seconds = 0.8f;

    private const float Distance = 3000;

    [Derived]
    public SceneObject? TargetObject { get; set; }

    public void SetTarget(SceneObject? target) => LookAt(target, Distance);

    /// <summary>The same from where islands are arranged.</summary>
    public void SetTargetHigh(SceneObject? target) => LookAt(target, Const.ISLANDEDITORHIGHT);

    protected override void OnSettle()
    {
        if (!TargetObject.IsGone())
            UIFollow.Place(Object, TargetObject.Position);
    }

    private void LookAt(SceneObject? target, float distance)
    {
        if (target != null && Camera.Main?.Object.Get<CameraManagerEx>() is { } view)
            view.SetTarget(target.Position, distance, Vector3.Zero, Seconds);
        TargetObject = target;
    }
}
