using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.UI;

/// <summary>Keeps a panel over a building and brings the view to it, as near as it is.</summary>
public sealed class UIFollowWithoutScale : Component
{
    private Camera? m_MainCamera;

    [Derived]
    public SceneObject? TargetObject { get; set; }

    /// <summary>Without a target the view comes back to the last one.</summary>
    public void SetTarget(SceneObject? target)
    {
        var seen = target ?? TargetObject;
        if (!seen.IsGone() && m_MainCamera.OrNull()?.Object.Get<CameraManagerEx>() is { } view)
            view.SetTarget(seen.Position, 0, Vector3.Zero, UIFocus.Seconds);
        TargetObject = target;
    }

    protected override void OnCreated() => m_MainCamera = Camera.Main;

    protected override void OnSettle()
    {
        if (!TargetObject.IsGone())
            UIFollow.Place(Object, TargetObject.Position);
    }
}
