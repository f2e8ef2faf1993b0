/*
 * Gives the tiles of a sea one shared material and a mirror picture to show in it. Before a tile
 * is drawn, Water hands the viewing camera to Reflection, which draws the mirrored world through a
 * helper camera and puts the resulting texture into the material that SimpleBase holds on the same
 * object. A camera is served once until OnLateFrame empties the record. SimpleBase and the two
 * lighting components write detail and light direction into materials in each frame, while
 * WaterSimple works alone on its own renderer's material.
 */
using System.Numerics;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

public enum WaterQuality
{
    Low,
    Medium,
    High,
}

/// <summary>What all tiles of a sea have in common: their material and its detail.</summary>
public sealed class SimpleBase : Component
{
    public Material? sharedMaterial;
    public WaterQuality waterQuality = WaterQuality.High;
    public bool edgeBlend = true;

    protected override void OnFrame()
    {
        if (sharedMaterial != null)
            UpdateShader(sharedMaterial);
    }

    private void UpdateShader(Material material)
    {
        // Written anew in each frame, so a change of quality or edge blending takes hold without a
        // further call; a value outside the enum gets the lowest level.
        material.Shader.MaximumLevel = waterQuality switch
        {
            WaterQuality.High => 501,
            WaterQuality.Medium => 301,
            _ => 201,
        };
        material.Properties.SetKeyword("WATER_EDGEBLEND_ON", edgeBlend);
    }
}

/// <summary>Draws what the tiles mirror, once a frame for each camera that sees any of them.</summary>
public sealed class Reflection : Component
{
    /// <summary>
    /// The viewing cameras already served since the last OnLateFrame, not the helpers themselves.
    /// </summary>
    private readonly HashSet<Camera> m_HelperCameras = [];
    /// <summary>
    /// One helper serves all viewing cameras; it is made for the first of them and keeps the
    /// texture size taken from that one.
    /// </summary>
    private Camera? m_ReflectionCamera;

    public uint reflectionMask;
    public bool reflectSkybox;
    public Color clearColor = new(0.5f, 0.5f, 0.5f);
    public string reflectionSampler = "_ReflectionTex";
    public float clipPlaneOffset = 0.07f;

    /// <summary>What has this tag shows in another colour in the water.</summary>
    public string ReflectionTag = "Reflect";

    public Color ReflectionColor = new(0.5f, 0.5f, 0.5f);

    private List<Material> ReflectionMats = [];

    public void WaterTileBeingRendered(SceneObject tile, Camera camera)
    {
        if (Object.Get<SimpleBase>()?.sharedMaterial is not { } material)
            return;
        // The helper exists after this call even if the camera was served before, because its
        // first entry in the set led to the helper's creation.
        RenderHelpCameras(camera);
        material.Properties.SetTexture(reflectionSampler, m_ReflectionCamera!.Target);
    }

    private void RenderHelpCameras(Camera camera)
    {
        if (!m_HelperCameras.Add(camera))
            return;
        if (m_ReflectionCamera.IsGone())
            m_ReflectionCamera = CreateReflectionCameraFor(camera);
        RenderReflectionFor(camera, m_ReflectionCamera);
    }

    private void RenderReflectionFor(Camera camera, Camera helper)
    {
        // Clears the water layer's bit whatever reflectionMask holds, so that tiles on that layer
        // don't appear in their own mirror picture or ask for another while it is drawn.
        helper.Mask = reflectionMask & ~(1u << LayerIndexEnum.LAYER_WATER);
        helper.Clear = reflectSkybox ? ClearKind.Sky : ClearKind.Color;
        helper.Background = clearColor;
        helper.Lighting = Mirror.LightOf(camera);
        // The tint lies on shared materials, so it must be in place only while the helper draws.
        // Afterwards they are set to white, not to the colour they had before.
        TintReflectionColor(ReflectionColor);
        Mirror.RenderReflection(camera, helper, Object.Position, Object.Up, clipPlaneOffset);
        TintReflectionColor(Color.White);
    }

    protected override void OnStarted() => CacheMaterial();

    /// <summary>
    /// Gathered once at the start, so things tagged later aren't tinted. Distinct keeps a material
    /// used by several renderers from being coloured more than once.
    /// </summary>
    private void CacheMaterial() =>
        ReflectionMats = [
            .. Object
                .World.FindAllWithTag(ReflectionTag)
                .SelectMany(thing => thing.Get<MeshRenderer>()?.SharedMaterials ?? [])
                .Distinct(),
        ];

    protected override void OnEnabled() => Switch(true);

    protected override void OnDisabled() => Switch(false);

    protected override void OnLateFrame() => m_HelperCameras.Clear();

    /// <summary>
    /// The helper sits on a scene object of its own that is not made a child of this one, so it is
    /// destroyed explicitly.
    /// </summary>
    protected override void OnDestroyed() => m_ReflectionCamera?.Object.Destroy();

    /// <summary>
    /// The keyword belongs to the shared material, so it switches for all tiles that use it at
    /// once.
    /// </summary>
    private void Switch(bool isReflective) =>
        Object
            .Get<SimpleBase>()
            ?.sharedMaterial?.Properties.SetKeyword("WATER_REFLECTIVE", isReflective);

    private void TintReflectionColor(Color color)
    {
        foreach (var material in ReflectionMats)
            material.Color = color;
    }

    private Camera CreateReflectionCameraFor(Camera camera)
    {
        var made = new SceneObject($"{Object.Name}Reflection{camera.Object.Name}").Add<Camera>();
        // Kept disabled because Mirror.RenderReflection draws it on demand with DrawNow.
        made.Enabled = false;
        // Half of each side is a quarter of the pixels: a 1920 by 1080 view gets a 960 by 540
        // mirror picture.
        var size = camera.TargetSize * 0.5f;
        made.Target = new TargetTexture(made.Object.Name, (int)size.X, (int)size.Y);
        return made;
    }
}

/// <summary>A tile of a sea; what it mirrors is drawn before the first of them shows.</summary>
public sealed class Water : Component
{
    public Reflection? reflection;

    protected override void OnStarted() => AcquireComponents();

    protected override void OnBeforeDrawn(Camera camera) =>
        reflection?.WaterTileBeingRendered(Object, camera);

    /// <summary>
    /// A reflection assigned beforehand is kept. Otherwise only the direct parent is searched, or
    /// the tile itself if it has no parent.
    /// </summary>
    private void AcquireComponents() => reflection ??= (Object.Parent ?? Object).Get<Reflection>();
}

/// <summary>Tells a water's material where the light comes from.</summary>
public sealed class SpecularLighting : Component
{
    public SceneObject? specularLight;

    /// <summary>The material of the tiles' common part if it isn't given.</summary>
    public Material? waterMaterial;

    protected override void OnFrame()
    {
        // Looked up until a material is found and then kept, so a later change of sharedMaterial
        // is not followed here.
        waterMaterial ??= Object.Get<SimpleBase>()?.sharedMaterial;
        // The fourth component is 0 because this is a direction, which must not be shifted by a
        // translation.
        if (specularLight != null)
            waterMaterial?.Properties.SetVector(
                "_WorldLightDir",
                new Vector4(specularLight.Forward, 0)
            );
    }
}

/// <summary>The same for the material of a single renderer.</summary>
public sealed class SpecularLighting_Lite : Component
{
    public SceneObject? specularLight;
    public MeshRenderer? waterMeshRenderer;

    protected override void OnFrame()
    {
        if (specularLight != null)
            waterMeshRenderer
                ?.SharedMaterials.FirstOrDefault()
                ?.Properties.SetVector("_WorldLightDir", new Vector4(specularLight.Forward, 0));
    }
}

/// <summary>Lets the two pictures of a simple water drift over each other.</summary>
public sealed class WaterSimple : Component
{
    protected override void OnFrame()
    {
        // Also leaves when there is no renderer or its list of materials is empty.
        if (Object.Get<MeshRenderer>()?.SharedMaterials is not [var material, ..])
            return;
        var properties = material.Properties;
        var way =
            properties.GetVector("WaveSpeed")
            * (properties.GetFloat("_WaveScale") * (float)(Clock.Now / 20));
        // Keeps only the fraction of each component, so the offset stays from 0 up to 1 however
        // long the game runs. With speed 10, scale 0.1 and 30 seconds the way is 1.5 and the
        // offset 0.5; a way of -0.3 gives 0.7.
        properties.SetVector(
            "_WaveOffset",
            way
                - new Vector4(
                    MathF.Floor(way.X),
                    MathF.Floor(way.Y),
                    MathF.Floor(way.Z),
                    MathF.Floor(way.W)
                )
        );
    }
}
