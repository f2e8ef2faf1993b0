using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Looks along its object's forward axis and draws what it sees to the window or into a texture.</summary>
public sealed class Camera : Component
{
    private Matrix4x4? ownView;
    private Matrix4x4? ownProjection;

    /// <summary>The camera that world points and taps refer to: the first with the tag "MainCamera", else the first of all.</summary>
    public static Camera? Main => World.Current.Drawing.MainCamera;

    /// <summary>Cameras draw in rising order.</summary>
    public float Order { get; set; }

    /// <summary>The layers that it sees, a bit each.</summary>
    public uint Mask { get; set; } = uint.MaxValue;

    public ClearKind Clear { get; set; } = ClearKind.Sky;

    public Color Background { get; set; } = new(0.05f, 0.12f, 0.2f);

    /// <summary>Null draws to the window.</summary>
    public TargetTexture? Target { get; set; }

    /// <summary>Left, bottom, width and height as shares of the target.</summary>
    public Vector4 Viewport { get; set; } = new(0, 0, 1, 1);

    public bool IsOrthographic { get; set; }

    /// <summary>Half the height that an orthographic camera sees.</summary>
    public float OrthographicSize { get; set; } = 5;

    /// <summary>Degrees from the lower to the upper edge.</summary>
    public float FieldOfView { get; set; } = 60;

    public float Near { get; set; } = 0.3f;

    public float Far { get; set; } = 1000;

    /// <summary>Draws everything with this shader instead of each material's own.</summary>
    public Shader? Replacement { get; set; }

    /// <summary>World to clip space for choosing what to draw, when its own matrices don't serve that.</summary>
    public Matrix4x4? CullsBy { get; set; }

    /// <summary>Its own air and light; null takes the scene's.</summary>
    public Lighting? Lighting { get; set; }

    public Vector2 TargetSize =>
        (
            Target == null
                ? Object.World.Drawing.ScreenSize
                : new Vector2(Target.Width, Target.Height)
        ) * new Vector2(Viewport.Z, Viewport.W);

    public float Aspect => TargetSize is { Y: > 0 } size ? size.X / size.Y : 1;

    /// <summary>World to view; set to null to follow the object again.</summary>
    public Matrix4x4 View
    {
        get
        {
            if (ownView != null)
                return ownView.Value;
            var rotation = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Object.Rotation));
            return Matrix4x4.CreateTranslation(-Object.Position) * rotation;
        }
    }

    /// <summary>View to clip space with depths from 0 to 1.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            if (ownProjection != null)
                return ownProjection.Value;
            if (IsOrthographic)
                return Matrix4x4.CreateOrthographicLeftHanded(
                    OrthographicSize * 2 * Aspect,
                    OrthographicSize * 2,
                    Near,
                    Far
                );
            return Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(
                Math.Clamp(FieldOfView, 1, 179) * MathF.PI / 180,
                Math.Max(0.01f, Aspect),
                Math.Max(0.001f, Near),
                Math.Max(Near + 0.01f, Far)
            );
        }
    }

    public void SetView(Matrix4x4? view) => ownView = view;

    public void SetProjection(Matrix4x4? projection) => ownProjection = projection;

    /// <summary>
    /// The projection with a near plane that lies askew: nothing before it shows. Mirrors use it to leave out what
    /// is behind them.
    /// </summary>
    /// <param name="plane">Normal and distance as the camera sees them, the normal toward what shows.</param>
    public Matrix4x4 ProjectionFrom(Vector4 plane)
    {
        var made = Projection;
        if (!Matrix4x4.Invert(made, out var back))
            return made;
        // The corner of the view that lies furthest behind the plane keeps the greatest depth.
        var corner = Vector4.Transform(
            new Vector4(MathF.Sign(plane.X), MathF.Sign(plane.Y), 1, 1),
            back
        );
        var depth = Vector4.Dot(plane, corner);
        if (MathF.Abs(depth) < 1e-9f)
            return made;
        var scaled = plane * (Vector4.Transform(corner, made).W / depth);
        made.M13 = scaled.X;
        made.M23 = scaled.Y;
        made.M33 = scaled.Z;
        made.M43 = scaled.W;
        return made;
    }

    public bool Sees(int layer) => (Mask & 1u << layer) != 0;

    /// <summary>Pixels from the lower left corner of the window, with the distance before the camera in z.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var view = Vector3.Transform(point, View);
        var clip = Vector4.Transform(new Vector4(view, 1), Projection);
        var w = MathF.Abs(clip.W) < 1e-6f ? 1e-6f : clip.W;
        var share = new Vector2(clip.X / w, clip.Y / w) / 2 + new Vector2(0.5f);
        var screen = share * TargetSize + ViewportCorner;
        return new Vector3(screen, view.Z);
    }

    /// <summary>The world point at a pixel of the window, at a distance before the camera.</summary>
    public Vector3 ScreenToWorld(Vector3 screen)
    {
        var ray = ScreenRay(new Vector2(screen.X, screen.Y));
        var forward = Vector3.Normalize(Object.Forward);
        var along = Vector3.Dot(ray.Direction, forward);
        var start = Vector3.Dot(ray.Origin - Object.Position, forward);
        return ray.At((screen.Z - start) / (along == 0 ? 1 : along));
    }

    /// <summary>The ray through a pixel, counted from the lower left corner of the window.</summary>
    public Ray ScreenRay(Vector2 screen)
    {
        var size = TargetSize;
        var share = (screen - ViewportCorner) / Vector2.Max(size, Vector2.One) * 2 - Vector2.One;
        if (!Matrix4x4.Invert(View * Projection, out var back))
            return new Ray(Object.Position, Object.Forward);
        var near = Unproject(share, 0, back);
        var far = Unproject(share, 1, back);
        return new Ray(near, Vector3.Normalize(far - near));
    }

    /// <summary>
    /// Draws once as it is aimed now, in addition to the frames' own drawing; works while it is switched off. Call it
    /// at any time: from a frame step, before an object is drawn, or within an image effect. In the last two cases
    /// materials, too, show as they are now.
    /// </summary>
    public void DrawNow() => Object.World.Drawing.DrawNow(this);

    protected override void OnEnabled() => Object.World.Drawing.Add(this);

    protected override void OnDisabled() => Object.World.Drawing.Remove(this);

    private Vector2 ViewportCorner =>
        new Vector2(Viewport.X, Viewport.Y)
        * (
            Target == null
                ? Object.World.Drawing.ScreenSize
                : new Vector2(Target.Width, Target.Height)
        );

    private static Vector3 Unproject(Vector2 share, float depth, in Matrix4x4 back)
    {
        var point = Vector4.Transform(new Vector4(share, depth, 1), back);
        return new Vector3(point.X, point.Y, point.Z) / point.W;
    }
}
