using System.Numerics;
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>What the sun sees of the part of the world that a camera looks at: whatever lies behind it is in shadow.</summary>
internal sealed class ShadowMap
{
    /// <summary>The texture unit of the map; materials need fewer.</summary>
    public const int Unit = 7;

    private const int Size = 1024;

    /// <summary>Further away, no shadows are seen.</summary>
    private const float Furthest = 1100;

    /// <summary>How far beyond its reach things toward the sun still throw shadows into it.</summary>
    private const float Margin = 400;

    /// <summary>Places across and down the picture where the ground is looked for on the map.</summary>
    private const int Looks = 6;

    /// <summary>Things move so little between frames that their shadows can wait for a few.</summary>
    private const int FramesBetween = 3;

    private readonly GL gl;
    private readonly uint frame;
    private Lighting? light;
    private TargetTexture? target;
    private Vector3 middle;
    private float reach;
    private int age;
    private Matrix4x4 drawn;

    public unsafe ShadowMap(GL gl)
    {
        this.gl = gl;
        frame = gl.GenFramebuffer();
        var depths = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture0 + Unit);
        gl.BindTexture(TextureTarget.Texture2D, depths);
        gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            InternalFormat.DepthComponent16,
            Size,
            Size,
            0,
            PixelFormat.DepthComponent,
            PixelType.UnsignedShort,
            null
        );
        Set(TextureParameterName.TextureMinFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureMagFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureCompareMode, GLEnum.CompareRefToTexture);
        Set(TextureParameterName.TextureCompareFunc, GLEnum.Lequal);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.DepthAttachment,
            TextureTarget.Texture2D,
            depths,
            0
        );
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
        // Whatever is made next would take the map's place.
        gl.ActiveTexture(TextureUnit.Texture0);

        void Set(TextureParameterName name, GLEnum value) =>
            gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
    }

    /// <summary>Units of the world that a pixel of the map covers.</summary>
    public float PixelSize => reach * 2 / Size;

    /// <summary>Whether something in a box of the world may throw a shadow onto the map.</summary>
    public bool Covers(in Bounds box)
    {
        var off = Vector3.Abs(Vector3.Transform(box.Center, drawn) - new Vector3(0.5f));
        var radius = box.Extents.Length() * 0.5f / reach;
        return off.X < 0.5f + radius && off.Y < 0.5f + radius;
    }

    /// <summary>Aims the map at what a camera sees.</summary>
    /// <param name="toMap">World to places on the map, with depths, all from 0 to 1; nothing without shadows.</param>
    /// <returns>Whether it has to be drawn again.</returns>
    public bool Aim(Pass pass, out Matrix4x4 toMap)
    {
        toMap = default;
        if (
            pass.Clear != ClearKind.Sky
            || !pass.HasShadows
            || !Matrix4x4.Invert(pass.View, out var camera)
        )
            return false;
        var ahead = Vector3.Normalize(new Vector3(camera.M31, camera.M32, camera.M33));
        var far = ahead.Y < -0.001f ? pass.Eye.Y / -ahead.Y : Furthest;
        far = Math.Clamp(far, 40, Furthest);
        // In coarse steps, so that edges of shadows stand still while the view moves.
        var newReach = MathF.Pow(1.2f, MathF.Ceiling(MathF.Log(far * 0.6f, 1.2f)));
        var newMiddle = pass.Eye + ahead * far;
        toMap = drawn;
        if (
            light == pass.Lighting
            && target == pass.Target
            && reach == newReach
            && Vector3.Distance(middle, newMiddle) < reach * 0.05f
            && age++ < FramesBetween
        )
            return false;
        (light, target, reach, middle, age) = (pass.Lighting, pass.Target, newReach, newMiddle, 0);
        drawn = Look(pass.Lighting.SunDirection);
        // From high above, it ends before it reaches the ground.
        var isSeen = ShowsGround(pass);
        toMap = drawn = isSeen ? drawn : default;
        return isSeen;
    }

    /// <summary>Makes the map the target of what is drawn next.</summary>
    public void Begin()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.Viewport(0, 0, Size, Size);
        gl.DepthMask(true);
        gl.Clear(ClearBufferMask.DepthBufferBit);
    }

    /// <summary>Whether the map has any of the ground in the picture.</summary>
    private bool ShowsGround(Pass pass)
    {
        if (!Matrix4x4.Invert(pass.View * pass.Projection, out var back))
            return true;
        for (var row = 0; row <= Looks; row++)
        for (var column = 0; column <= Looks; column++)
        {
            var at = new Vector2(column, row) * 2 / Looks - Vector2.One;
            Vector4 near = Vector4.Transform(new Vector4(at, 0, 1), back),
                far = Vector4.Transform(new Vector4(at, 1, 1), back);
            Vector3 from = near.AsVector3() / near.W,
                to = far.AsVector3() / far.W;
            if (to.Y >= 0 || from.Y <= to.Y)
                continue;
            var ground = Vector3.Lerp(from, to, Math.Clamp(from.Y / (from.Y - to.Y), 0, 1));
            var off = Vector3.Abs(Vector3.Transform(ground, drawn) - new Vector3(0.5f));
            // What stands on the ground reaches a little further.
            if (MathF.Max(off.X, MathF.Max(off.Y, off.Z)) < 0.6f)
                return true;
        }
        return false;
    }

    private Matrix4x4 Look(Vector3 sun)
    {
        var above = MathF.Abs(sun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY;
        var view = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, sun, above);
        var seen = Vector3.Transform(middle, view);
        seen.X = MathF.Round(seen.X / PixelSize) * PixelSize;
        seen.Y = MathF.Round(seen.Y / PixelSize) * PixelSize;
        return view
            * Matrix4x4.CreateTranslation(-seen)
            * Matrix4x4.CreateScale(0.5f / reach, 0.5f / reach, 0.5f / (reach + Margin))
            * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f);
    }
}
