/*
 * Holds a set of light, sky and fog values and puts it into the world's drawing while the
 * component is enabled. The properties write through to that same object, so a change needs no
 * second hand-over. On disabling, the lighting found at enabling is put back.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>The sun, the air and the sky of a scene; they are in force as long as it stands.</summary>
public sealed class Daylight : Component
{
    private readonly Lighting lighting = new();
    private Lighting? former;

    /// <summary>The way that the light goes.</summary>
    public Vector3 SunDirection
    {
        get => lighting.SunDirection;
        // Keeps the length at 1 whatever length is passed; a zero vector has no direction and must
        // not be given.
        set => lighting.SunDirection = Vector3.Normalize(value);
    }

    public Color SunColor
    {
        get => lighting.SunColor;
        set => lighting.SunColor = value;
    }

    public Color Ambient
    {
        get => lighting.Ambient;
        set => lighting.Ambient = value;
    }

    public Color SkyTop
    {
        get => lighting.SkyTop;
        set => lighting.SkyTop = value;
    }

    public Color SkyHorizon
    {
        get => lighting.SkyHorizon;
        set => lighting.SkyHorizon = value;
    }

    public Color FogColor
    {
        get => lighting.FogColor;
        set => lighting.FogColor = value;
    }

    /// <summary>World units from the eye.</summary>
    public float FogStart
    {
        get => lighting.FogStart;
        set => lighting.FogStart = value;
    }

    public float FogEnd
    {
        get => lighting.FogEnd;
        set => lighting.FogEnd = value;
    }

    protected override void OnEnabled()
    {
        var drawing = Object.World.Drawing;
        // Remembered before it is replaced, because OnDisabled has no other way back to it.
        former = drawing.Lighting;
        drawing.Lighting = lighting;
    }

    protected override void OnDisabled()
    {
        var drawing = Object.World.Drawing;
        // Takes out nothing but its own lighting: one that was set by something else since then
        // stays in force.
        if (drawing.Lighting == lighting)
            drawing.Lighting = former!;
    }
}
