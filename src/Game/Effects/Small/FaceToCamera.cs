using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Keeps its object turned as the camera is, and on a target if it has one.</summary>
public sealed class FaceToCamera : Component
{
    /// <summary>The main camera when it has none.</summary>
    public Camera? m_Camera;

    private SceneObject? targetTransform;

    public void SetTarget(SceneObject target) => targetTransform = target;

    protected override void OnSettle()
    {
        if (m_Camera.OrNull() is not { } camera)
        {
            m_Camera = Camera.Main;
            return;
        }
        if (!targetTransform.IsGone())
            Object.Position = targetTransform.Position;
        Object.Rotation = camera.Object.Rotation;
    }
}
