using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>One wave as the sea's shader takes it.</summary>
/// <param name="direction">In degrees, clockwise from north.</param>
public readonly record struct Wave(
    float amplitude,
    float direction,
    float wavelength,
    float foamSpeed = 1
);

/// <summary>How a sea looks: its waves, what it does to light, and its foam. A <see cref="WaterWave"/> shows it.</summary>
public sealed class WaterSurfaceData : Component
{
    /// <summary>Units of depth after which the water looks as it does over the open sea.</summary>
    public float _waterMaxVisibility = 40;

    /// <summary>The colour of its troughs over things in it, by their depth from 0 to 1.</summary>
    public Keys _absorptionRamp = new(
        (0, new Color(0.06f, 0.34f, 0.36f)),
        (1, new Color(0.02f, 0.13f, 0.2f))
    );

    /// <summary>The colour that its crests scatter.</summary>
    public Keys _scatterRamp = new(
        (0, new Color(0.16f, 0.6f, 0.58f)),
        (1, new Color(0.06f, 0.36f, 0.4f))
    );

    public int randomSeed = 3234;

    /// <summary>How many waves are drawn from the seed, and their mean height, direction and length.</summary>
    public int numWaves = 6;
    public float amplitude = 1.5f;
    public float direction = 45;
    public float wavelength = 5;

    /// <summary>Takes <see cref="_waves"/> instead of drawn ones.</summary>
    public bool _customWaves;

    public FoamType foamType;

    /// <summary>How much foam a wave has over its height, from 0 to 1, for <see cref="FoamType.Curve"/>.</summary>
    public Keys basicFoam = new((0.25f, default), (1, System.Numerics.Vector4.One));

    [Derived]
    public List<Wave> _waves { get; set; } = [];
}

public enum FoamType
{
    Usual,
    Curve,
    None,
}
