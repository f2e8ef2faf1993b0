using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>
/// Gives the sea its waves, colours and foam: written by hand, or drawn from a seed about a mean. The same seed gives the
/// same sea.
/// </summary>
public sealed class WaterWave : Component
{
    public const int MostWaves = 10;

    private const int RampWidth = 128;
    private const int RampRows = 4;

    private static readonly Keys defaultFoamRamp = new((0.35f, default), (0.75f, Vector4.One));

    private static WaterWave? _Instance;

    private Texture? _rampTexture;

    /// <summary>Those on its own object if there are none.</summary>
    public WaterSurfaceData? surfaceData;

    /// <summary>The sea that gets them; the scene's if there is none.</summary>
    public Sea? Sea;

    public static WaterWave? Instance =>
        _Instance.IsGone() ? _Instance = World.Current.FindFirst<WaterWave>() : _Instance;

    [Derived]
    public IReadOnlyList<Wave> _waves { get; private set; } = [];

    /// <summary>The mean height; 0 without waves.</summary>
    [Derived]
    public float _maxWaveHeight { get; private set; }

    /// <summary>Shows the data as they are now.</summary>
    public void Init()
    {
        surfaceData ??= Object.GetOrAdd<WaterSurfaceData>();
        Sea ??= World.Current.FindFirst<Sea>();
        SetWaves();
        GenerateColorRamp();
    }

    public void SetWaves()
    {
        SetupWaves(surfaceData!._customWaves);
        _maxWaveHeight = _waves.Count == 0 ? 0 : _waves.Average(wave => wave.amplitude);
        Sea?.SetWaves(GetWaveData());
    }

    /// <summary>The waves as the sea's shader takes them.</summary>
    public Vector4[] GetWaveData() =>
        [
            .. _waves.Select(wave => new Vector4(
                wave.amplitude,
                wave.direction,
                wave.wavelength,
                wave.foamSpeed
            )),
        ];

    /// <summary>Works out the light on each pixel of the waves instead of between the corners of their net: finer, and dear.</summary>
    public void FragWaveNormals(bool toggle) =>
        Sea?.SharedMaterials[0].Properties.SetKeyword("GERSTNER_WAVES", toggle);

    protected override void OnEnabled() => Init();

    protected override void OnDisabled() => Cleanup();

    private void Cleanup()
    {
        if (Sea.IsGone())
            return;
        Sea.SetWaves([]);
        Sea.SetRamp(null, 0, 0);
    }

    private void SetupWaves(bool custom) =>
        _waves = [.. (custom ? surfaceData!._waves : DrawWaves(surfaceData!)).Take(MostWaves)];

    private static IEnumerable<Wave> DrawWaves(WaterSurfaceData data)
    {
        for (var i = 0; i < data.numWaves; i++)
        {
            // Each has a seed of its own, so that one more changes none of the others.
            var random = new Random(data.randomSeed + i);
            var size = float.Lerp(0.5f, 1.5f, i / (float)data.numWaves);
            var height = float.Lerp(0.8f, 1.2f, random.NextSingle());
            var turn = float.Lerp(-45, 45, random.NextSingle());
            var length = float.Lerp(0.6f, 1.4f, random.NextSingle());
            yield return new Wave(
                data.amplitude * size * height,
                data.direction + turn,
                data.wavelength * size * length
            );
        }
    }

    /// <summary>Draws the colours over the depth, and the foam over the waves' height, as rows of a picture.</summary>
    private void GenerateColorRamp()
    {
        var data = surfaceData!;
        var pixels = new byte[RampWidth * RampRows * 4];
        for (var i = 0; i < RampWidth; i++)
        {
            var t = i / (float)RampWidth;
            Write(0, i, data._absorptionRamp.At(t));
            Write(1, i, data._scatterRamp.At(t));
            Write(2, i, FoamAt(data, t));
        }
        _rampTexture ??= new Texture("Water colours", RampWidth, RampRows);
        _rampTexture.SetPixels(pixels);
        if (Sea == null)
            return;
        Sea.SetRamp(_rampTexture, data._waterMaxVisibility, _maxWaveHeight);
        Sea.Deep = (Color)data._absorptionRamp.At(1);
        Sea.Shallow = (Color)data._scatterRamp.At(1);

        void Write(int row, int column, Vector4 color)
        {
            var at = (row * RampWidth + column) * 4;
            for (var part = 0; part < 4; part++)
                pixels[at + part] = (byte)MathF.Round(Math.Clamp(color[part], 0, 1) * 255);
        }
    }

    private static Vector4 FoamAt(WaterSurfaceData data, float height) =>
        data.foamType switch
        {
            FoamType.Usual => defaultFoamRamp.At(height),
            FoamType.Curve => defaultFoamRamp.At(data.basicFoam.At(height).X),
            FoamType.None => new Vector4(0, 0, 0, 1),
            _ => default,
        };
}
