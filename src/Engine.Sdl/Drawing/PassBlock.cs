using System.Numerics;
using System.Runtime.InteropServices;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>What all shaders of a pass know; laid out like the block in common.glsl.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct PassBlock(Pass pass, Vector2 size, bool isUpsideDown, Matrix4x4 toShadow)
{
    /// <summary>Stretches depths from 0 to 1 to those from -1 to 1 that OpenGL has.</summary>
    private static readonly Matrix4x4 Depths = new(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 2, 0, 0, 0, -1, 1);

    public Matrix4x4 ViewProjection =
        pass.View * pass.Projection * Depths * Matrix4x4.CreateScale(1, isUpsideDown ? -1 : 1, 1);
    public Matrix4x4 ToShadow = toShadow;
    public Vector4 Eye = new(pass.Eye, 1);
    public Vector4 SunDirection = new(-Vector3.Normalize(pass.Lighting.SunDirection), 0);
    public Vector4 SunColor = pass.Lighting.SunColor;
    public Vector4 Ambient = pass.Lighting.Ambient;
    public Vector4 SkyTop = pass.Lighting.SkyTop;
    public Vector4 SkyHorizon = pass.Lighting.SkyHorizon;
    public Vector4 FogColor = pass.Lighting.FogColor.WithAlpha(pass.Lighting.HasFog ? 1 : 0);
    public Vector4 Fog = new(pass.Lighting.FogStart, pass.Lighting.FogEnd, 0, 0);
    public Vector4 Screen = new(size, isUpsideDown ? 1 : 0, 0);

    /// <summary>Starts again every hour, before its steps become too coarse for the waves.</summary>
    public Vector4 Time = new((float)(Clock.Now % 3600), 0, 0, 0);
}
