using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>One wave as the sea's shader takes it.</summary>
/// <param name="Direction">In degrees, clockwise from north.</param>
public readonly record struct Wave(
    float Amplitude,
    float Direction,
    float Wavelength,
    float FoamSpeed = 1
);

/// <summary>
/// Gives the sea its waves: written by hand, or drawn from a seed about a mean. The same seed gives the same sea.
/// </summary>
public sealed class WaterWave : Component
{
    public const int MostWaves = 10;

    private static WaterWave? _Instance;

    public int randomSeed = 3234;

    /// <summary>How many are drawn, and their mean height, direction and length.</summary>
    public int numWaves = 6;
    public float amplitude = 1.5f;
    public float direction = 45;
    public float wavelength = 5;

    /// <summary>Takes the place of drawn waves.</summary>
    [Derived]
    public List<Wave>? CustomWaves { get; set; }

    public Color Deep = new(0.02f, 0.13f, 0.2f);
    public Color Shallow = new(0.06f, 0.36f, 0.4f);

    /// <summary>The sea that gets them; the scene's if there is none.</summary>
    public Sea? Sea;

    public static WaterWave? Instance =>
        _Instance.IsGone() ? _Instance = World.Current.FindFirst<WaterWave>() : _Instance;

    [Derived]
    public IReadOnlyList<Wave> Waves { get; private set; } = [];

    /// <summary>The mean height; 0 without waves.</summary>
    [Derived]
    public float MaxWaveHeight { get; private set; }

    public void Init()
    {
        Sea ??= World.Current.FindFirst<Sea>();
        SetWaves();
        if (Sea != null)
            (Sea.Deep, Sea.Shallow) = (Deep, Shallow);
    }

    public void SetWaves()
    {
        Waves = [.. (CustomWaves ?? SetupWaves()).Take(MostWaves)];
        MaxWaveHeight = Waves.Count == 0 ? 0 : Waves.Average(wave => wave.Amplitude);
        Sea?.SetWaves(GetWaveData());
    }

    /// <summary>The waves as the sea's shader takes them.</summary>
    public Vector4[] GetWaveData() =>
        [
            .. Waves.Select(wave => new Vector4(
                wave.Amplitude,
                wave.Direction,
                wave.Wavelength,
                wave.FoamSpeed
            )),
        ];

    protected override void OnEnabled() => Init();

    protected override void OnDisabled() => Cleanup();

    private void Cleanup()
    {
        if (!Sea.IsGone())
            Sea.SetWaves([]);
    }

    private IEnumerable<Wave> SetupWaves()
    {
        for (var i = 0; i < numWaves; i++)
        {
            // Each has a seed of its own, so that one more changes none of the others.
            var random = new Random(randomSeed + i);
            var size = float.Lerp(0.5f, 1.5f, i / (float)numWaves);
            var height = float.Lerp(0.8f, 1.2f, random.NextSingle());
            var turn = float.Lerp(-45, 45, random.NextSingle());
            var length = float.Lerp(0.6f, 1.4f, random.NextSingle());
            yield return new Wave(
                amplitude * size * height,
                direction + turn,
                wavelength * size * length
            );
        }
    }
}
