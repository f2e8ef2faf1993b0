using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Holds a material at its place in the drawing order.</summary>
public sealed class RenderQueueConfig : Component
{
    public int RenderQueue = 1;
    public Material? mat;

    protected override void OnStarted() => OnFrame();

    protected override void OnFrame() => mat?.Queue = RenderQueue;
}

/// <summary>Lifts what is on its object, or also all below it, over other things. It waits until effects are there.</summary>
public sealed class SetSortingOrder : Component
{
    private const float Delay = 0.1f;

    public int setOrder;
    public bool setChild = true;

    protected override void OnEnabled() => CallLater(nameof(Apply), Delay);

    private void Apply()
    {
        var found = setChild
            ? Object.GetAllInChildren<Renderer>(inactive: true)
            : [.. Object.Components.OfType<Renderer>()];
        foreach (var renderer in found)
            renderer.SortingOrder = setOrder;
        DebugHelp.LogDebug(
            "setSortingOrder:{0}",
            string.Concat(found.Select(each => $"{each.Object.Name}:{setOrder}+"))
        );
    }
}

/// <summary>The baked light of a scene, as pictures.</summary>
public sealed class SceneLightMapSetting : Component
{
    public int mode;
    public List<Texture> lightmapColor = [];
    public List<Texture> lightmapDir = [];
}

/// <summary>Says where the light of its renderer lies in the scene's baked pictures.</summary>
public sealed class RendererLightMapSetting : Component
{
    public int lightmapIndex;

    /// <summary>Scale, then offset.</summary>
    public Vector4 lightmapScaleOffset = new(1, 1, 0, 0);

    protected override void OnStarted() => LoadSettings();

    private void LoadSettings()
    {
        var scene = Object.World.FindFirst<SceneLightMapSetting>();
        if (scene?.lightmapColor.ElementAtOrDefault(lightmapIndex) is not { } light)
            return;
        foreach (var material in Object.Get<MeshRenderer>()?.Materials ?? [])
        {
            material.Properties.SetTexture("LightMap", light);
            material.Properties.SetVector("LightMapPlace", lightmapScaleOffset);
            material.Properties.SetKeyword("LIGHTMAP", true);
        }
    }
}

/// <summary>Values for shaders that let clouds throw shadows.</summary>
public sealed class SetFakeCloudPara : Component
{
    public Texture? cloudNoise;
    public Color cloudColor = Color.Black;
    public float cloudFalloff = 0.5f;
    public float cloudIntensityOnWater = 0.5f;
    public float cloudIntensityOnStandard = 0.75f;
    public float cloudIntensity = 1.2f;
    public float cloudScale = 1.5f;
    public float cloudSpeed = 0.25f;

    public void WriteGlobalPara()
    {
        var all = Shader.Globals;
        all.SetTexture("_CloudNoise", cloudNoise);
        all.SetColor("_CloudColor", cloudColor);
        all.SetFloat("_CloudFalloff", cloudFalloff);
        all.SetFloat("_CloudIntensityOnWater", cloudIntensityOnWater);
        all.SetFloat("_CloudIntensityOnStandard", cloudIntensityOnStandard);
        all.SetFloat("_CloudIntensity", cloudIntensity);
        all.SetFloat("_CloudScale", cloudScale);
        all.SetFloat("_CloudSpeed", cloudSpeed);
    }
}

/// <summary>The gloom over a lost fight, for as long as it is enabled.</summary>
public sealed class BattleLoseSpEnvironment : Component
{
    public Color AmbientColor = new(0.22f, 0.25f, 0.3f);
    public Color SkyTop = new(0.1f, 0.12f, 0.16f);
    public Color SkyHorizon = new(0.3f, 0.32f, 0.36f);
    public Color SunColor = new(0.35f, 0.3f, 0.28f);

    private Lighting? former;
    private Lighting? gloom;

    protected override void OnEnabled()
    {
        var drawing = Object.World.Drawing;
        former = drawing.Lighting;
        gloom = former.Copy();
        (gloom.Ambient, gloom.SunColor) = (AmbientColor, SunColor);
        gloom.SkyTop = SkyTop;
        gloom.SkyHorizon = gloom.FogColor = SkyHorizon;
        drawing.Lighting = gloom;
    }

    protected override void OnDisabled()
    {
        var drawing = Object.World.Drawing;
        if (drawing.Lighting == gloom)
            drawing.Lighting = former!;
    }
}

/// <summary>Tells a material where a light shines to, as if it came from everywhere else.</summary>
public sealed class FakeLightDir : Component
{
    public Material? mat;
    public string lightdirStr = "_LightDir";

    protected override void OnFrame() =>
        mat?.Properties.SetVector(lightdirStr, new Vector4(-Object.Forward, 0));
}

/// <summary>A ring on a flat thing, so wide as a radar reaches.</summary>
public sealed class RadarRangeScript : Component
{
    private const float RingWidth = 10;

    private readonly Material radiusMaterial = new("RadarRange", "radarrange") { Queue = 3000 };

    public SceneObject? plane;
    public float radius = 200;
    public Color color = Color.White;

    protected override void OnFrame() => RenderRadius();

    private void RenderRadius()
    {
        if (plane?.Get<MeshRenderer>() is not { } shown)
            return;
        if (shown.SharedMaterials is not [var present] || present != radiusMaterial)
            shown.SharedMaterials = [radiusMaterial];
        var values = radiusMaterial.Properties;
        values.SetVector("_Center", new Vector4(Object.Position, 0));
        values.SetFloat("_Radius", radius);
        values.SetFloat("_RadiusWidth", RingWidth);
        values.SetColor("_RadiusColor", color);
    }
}
