using Saltmere.Engine;

namespace Saltmere.Game.Battle.Flow;

/// <summary>Leads from an object that a ray or a tap has met to its node in the fight.</summary>
public sealed class CommandUpdate : Component
{
    public CommandTransform? CommandTransform;

    /// <summary>The node of the object that was hit or of the nearest one above it.</summary>
    public static T? Find<T>(SceneObject? at)
        where T : class
    {
        for (; at != null; at = at.Parent)
            foreach (var component in at.Components)
                if (component is CommandUpdate { CommandTransform: T node })
                    return node;
        return null;
    }
}

/// <summary>Tells whether any camera sees the model on whose object it stands.</summary>
public sealed class CheckFightObjectIsInsideCamera : Component
{
    private bool isInsideCamera;

    public bool GetObjectIsInsideCamera() => isInsideCamera;

    protected override void OnVisible() => Note(true);

    protected override void OnInvisible() => Note(false);

    private void Note(bool seen)
    {
        if (World.Current.Drawing.MainCamera != null)
            isInsideCamera = seen;
    }
}
