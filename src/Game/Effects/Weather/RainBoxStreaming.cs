using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Rain that falls around the camera, and lightning that changes the scene's light.</summary>
public sealed class RainBoxStreaming : BoxStreaming
{
    private const float FullThunder = 10;

    public List<SceneObject> rainBoxs = [];

    /// <summary>Degrees by which the rain leans.</summary>
    public float rainAngle;

    public float fallingSpeed = 4000;

    /// <summary>Half the way after which the rain begins again above.</summary>
    public float rainRange = 500;

    public float rainMinY = -2500;

    /// <summary>Strength of the lightning over the seconds of game time; it begins anew at its end.</summary>
    public Keys? lightningCurve;

    /// <summary>Whose light flashes.</summary>
    public Daylight? mainLighting;

    public float lightBaseIntensity = 0.5f;
    public Color lightRainnyColor = new(0.5f, 0.56f, 0.64f);
    public Color lightThunderColor = new(0.9f, 0.95f, 1);

    private static readonly Material Rain = new("Rain", "rain") { Queue = 3000 };

    private Color formerSun;

    [Derived]
    public List<Mesh> preGennedMeshes { get; set; } = [];

    public RainBoxStreaming() => (boundingDistX, boundingDistZ) = (1700, 1700);

    protected override void OnStarted()
    {
        if (preGennedMeshes.Count == 0 && Object.Get<RainDropsCreator>() is { } creator)
            for (var i = 0; i < 4; i++)
                if (creator.CreateMesh() is { } mesh)
                    preGennedMeshes.Add(mesh);
        Prepare(rainBoxs, Rain);
        ChangeMeshes();
    }

    protected override void OnEnabled() => formerSun = mainLighting?.SunColor ?? default;

    protected override void OnDisabled() => mainLighting?.SunColor = formerSun;

    protected override void OnFrame()
    {
        Flash();
        Object.Position -= new Vector3(0, fallingSpeed * Clock.Delta, 0);
        if (Object.Position.Y + rainRange < rainMinY)
        {
            Object.Position += new Vector3(0, 2 * rainRange, 0);
            ChangeMeshes();
        }
        Recenter(rainBoxs);
        foreach (var box in rainBoxs)
            box.LocalEuler = new Vector3(0, 0, rainAngle);
    }

    private void Flash()
    {
        if (mainLighting == null || lightningCurve == null)
            return;
        var strength = lightningCurve
            .At((float)(Clock.Now % Math.Max(0.001f, lightningCurve.End)))
            .X;
        var color = Color.Lerp(
            lightRainnyColor,
            lightThunderColor,
            Math.Min(1, strength / FullThunder)
        );
        var light = strength * lightBaseIntensity;
        mainLighting.SunColor = new Color(color.R * light, color.G * light, color.B * light);
    }

    private void ChangeMeshes()
    {
        if (preGennedMeshes.Count == 0)
            return;
        foreach (var box in rainBoxs)
            box.Get<MeshRenderer>()?.Mesh = preGennedMeshes[
                Dice.Shared.Next(preGennedMeshes.Count)
            ];
    }
}
