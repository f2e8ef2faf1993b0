using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Draws what a camera would see in a flat mirror.</summary>
internal static class Mirror
{
    /// <summary>Aims a helper camera at the mirrored world and draws it once, without what lies behind the mirror.</summary>
    /// <param name="offset">How far the plane is moved along its normal, so that no gap shows at the water's edge.</param>
    public static void RenderReflection(
        Camera from,
        Camera helper,
        Vector3 point,
        Vector3 normal,
        float offset
    )
    {
        var plane = new Plane(normal, -Vector3.Dot(normal, point) - offset);
        var mirrored = Matrix4x4.CreateReflection(plane);
        helper.Object.Position = Vector3.Transform(from.Object.Position, mirrored);
        helper.SetProjection(null);
        (helper.Near, helper.Far, helper.FieldOfView) = (from.Near, from.Far, from.FieldOfView);
        helper.SetView(mirrored * from.View);
        helper.SetProjection(from.Projection);
        helper.SetProjection(
            helper.ProjectionFrom(CameraSpacePlane(helper, point, normal, offset))
        );
        // Chosen as from the unmirrored view.
        helper.CullsBy = mirrored * from.View * from.Projection;
        helper.DrawNow();
    }

    /// <summary>A camera's light without shadows, which nobody misses in water.</summary>
    public static Lighting LightOf(Camera camera)
    {
        var light = (camera.Lighting ?? World.Current.Drawing.Lighting).Copy();
        light.HasShadows = false;
        return light;
    }

    /// <summary>A plane as a camera sees it.</summary>
    public static Vector4 CameraSpacePlane(
        Camera camera,
        Vector3 point,
        Vector3 normal,
        float offset
    )
    {
        var at = Vector3.Transform(point + normal * offset, camera.View);
        var facing = Vector3.Normalize(Vector3.TransformNormal(normal, camera.View));
        return new Vector4(facing, -Vector3.Dot(at, facing));
    }
}
