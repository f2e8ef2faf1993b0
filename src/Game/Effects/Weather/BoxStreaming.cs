using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Keeps boxes full of drops or flakes around the main camera: what falls behind comes in again ahead.</summary>
public abstract class BoxStreaming : Component
{
    public float boundingDistX;
    public float boundingDistZ;

    /// <summary>Gives boxes that show nothing yet what they need for it.</summary>
    protected static void Prepare(List<SceneObject> boxes, Material material)
    {
        foreach (var box in boxes)
        {
            var shown = box.GetOrAdd<MeshRenderer>();
            shown.ThrowsShadow = false;
            if (shown.SharedMaterials.Count == 0)
                shown.SharedMaterials = [material];
        }
    }

    protected void Recenter(List<SceneObject> boxes)
    {
        if (Camera.Main is not { } camera)
            return;
        var eye = camera.Object.Position;
        foreach (var box in boxes)
        {
            var off = eye - box.Position;
            // A box moves along one side in a frame; the other comes with the next.
            if (MathF.Abs(off.X) > boundingDistX)
                box.Position += new Vector3(MathF.Sign(off.X) * 2 * boundingDistX, 0, 0);
            else if (MathF.Abs(off.Z) > boundingDistZ)
                box.Position += new Vector3(0, 0, MathF.Sign(off.Z) * 2 * boundingDistZ);
        }
    }
}
