using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>What a sea is drawn with beside its own light.</summary>
public enum PostEffect
{
    /// <summary>What lies just below the surface makes it brighter, and foam gathers around it.</summary>
    Depth,

    /// <summary>It shows as well.</summary>
    Refractive,

    /// <summary>The sea mirrors what is above it.</summary>
    Reflective,
}

/// <summary>
/// Gives the sea on its object a picture of what is in it or over it, drawn just before the sea itself. It costs as much as
/// the shapes that it sees, so it belongs to calm scenes with few of them; machines that do without shadows do without it.
/// </summary>
public sealed class WaterEffect : Component
{
    /// <summary>The finest water; other scenes may have lowered it.</summary>
    private const int MaximumLevel = 600;

    private static bool s_InsideWater;

    private Camera? depthCamera;
    private Camera? refractionCamera;
    private Camera? reflectionCamera;

    public PostEffect waterMode = PostEffect.Depth;

    /// <summary>Width and height of the pictures.</summary>
    public int textureSize = 256;

    public float clipPlaneOffset = 0.07f;

    public float WaterHeight;

    /// <summary>1 over the depth below which nothing is seen.</summary>
    public float ReciprocalDepthLimit = 0.1f;

    /// <summary>The layers that are mirrored, a bit each.</summary>
    public uint reflectLayer = uint.MaxValue;

    /// <summary>Layers over the water, which are seen in it too.</summary>
    public uint coverWaterLayer;

    public uint underWaterLayer = uint.MaxValue;

    /// <summary>Draws the depths.</summary>
    public Shader DepthShader = Shader.Own("waterdepth");

    /// <summary>Takes the pictures; the first renderer on or below the object if there is none.</summary>
    public MeshRenderer? seaPlaneRenderer;

    public PostEffect FindHardwareWaterSupport() => PostEffect.Reflective;

    public PostEffect GetWaterMode() =>
        (PostEffect)Math.Min((int)FindHardwareWaterSupport(), (int)waterMode);

    protected override void OnEnabled() =>
        seaPlaneRenderer ??= Object.GetInChildren<MeshRenderer>();

    protected override void OnBeforeDrawn(Camera camera)
    {
        if (
            s_InsideWater
            || seaPlaneRenderer is not { IsActiveAndEnabled: true }
            || Camera.Main is not { } main
            || !Object.World.Drawing.HasShadows
        )
            return;
        s_InsideWater = true;
        try
        {
            foreach (var material in seaPlaneRenderer.SharedMaterials)
                material.Shader.MaximumLevel = MaximumLevel;
            var mode = GetWaterMode();
            if (mode == PostEffect.Reflective)
                RenderReflection(main, CreateReflectionCamera(main));
            else
                RenderDepth(main, CreateDepthCamera(main));
            if (mode == PostEffect.Refractive)
                RenderRefraction(main, CreateRefractionCamera(main));
        }
        finally
        {
            s_InsideWater = false;
        }
    }

    protected override void OnDisabled()
    {
        foreach (var helper in new[] { depthCamera, refractionCamera, reflectionCamera })
            helper?.Object.DestroyNow();
        depthCamera = refractionCamera = reflectionCamera = null;
        Show("DEPTHS", "_WaterHeightDepthMap", null);
        Show("REFRACTION", "_RefractionMap", null);
        Show("MIRROR", "_ReflectionMap", null);
    }

    private Camera CreateDepthCamera(Camera main) =>
        Create(ref depthCamera, "Water Depth Camera id", "__WaterDepth", main);

    private Camera CreateRefractionCamera(Camera main) =>
        Create(ref refractionCamera, "Water Refr Camera id", "__WaterRefraction", main);

    private Camera CreateReflectionCamera(Camera main) =>
        Create(ref reflectionCamera, "Water Refl Camera id", "__WaterReflection", main);

    /// <summary>A helper that looks as the main camera does, with a picture of the present size.</summary>
    private Camera Create(ref Camera? helper, string name, string image, Camera main)
    {
        if (helper.IsGone())
        {
            helper = new SceneObject($"{name}{ObjectId} for {main.ObjectId}").Add<Camera>();
            helper.Enabled = false;
        }
        if (helper.Target?.Width != textureSize)
            helper.Target = new TargetTexture($"{image}{ObjectId}", textureSize, textureSize);
        UpdateCameraModes(main, helper);
        return helper;
    }

    private static void UpdateCameraModes(Camera src, Camera dest)
    {
        (dest.Clear, dest.Background) = (src.Clear, src.Background);
        (dest.Near, dest.Far, dest.FieldOfView) = (src.Near, src.Far, src.FieldOfView);
        dest.Lighting = Mirror.LightOf(src);
    }

    private void RenderDepth(Camera cam, Camera depthCamera)
    {
        LookIntoWater(cam, depthCamera);
        (depthCamera.Clear, depthCamera.Background) = (ClearKind.Color, Color.White);
        depthCamera.Replacement = DepthShader;
        Shader.Globals.SetFloat("_WaterHeight", WaterHeight);
        Shader.Globals.SetFloat("_ReciprocalDepthLimit", ReciprocalDepthLimit);
        depthCamera.DrawNow();
        Show("DEPTHS", "_WaterHeightDepthMap", depthCamera.Target);
    }

    private void RenderRefraction(Camera cam, Camera refractionCamera)
    {
        LookIntoWater(cam, refractionCamera);
        // What stands out of the water would show beside itself where waves bend the view.
        refractionCamera.SetProjection(
            refractionCamera.ProjectionFrom(
                Mirror.CameraSpacePlane(
                    refractionCamera,
                    Object.Position,
                    -Object.Up,
                    -clipPlaneOffset
                )
            )
        );
        refractionCamera.DrawNow();
        Show("REFRACTION", "_RefractionMap", refractionCamera.Target);
    }

    private void RenderReflection(Camera cam, Camera reflectionCamera)
    {
        reflectionCamera.Mask = Layers(reflectLayer, coverWaterLayer);
        Mirror.RenderReflection(cam, reflectionCamera, Object.Position, Object.Up, clipPlaneOffset);
        Show("MIRROR", "_ReflectionMap", reflectionCamera.Target);
    }

    private void LookIntoWater(Camera cam, Camera helper)
    {
        helper.Mask = Layers(coverWaterLayer, underWaterLayer);
        helper.Object.PlaceAt(cam.Object.Position, cam.Object.Rotation);
        helper.SetView(cam.View);
        helper.SetProjection(cam.Projection);
    }

    /// <summary>The sea itself is never among them, nor are models that only windows show.</summary>
    private static uint Layers(uint some, uint whole) =>
        (some & ~(1u << LayerIndexEnum.LAYER_UI_EXHIBITION_MODEL) | whole)
        & ~LayerMaskEnum.LAYERMASK_SEA;

    private void Show(string keyword, string name, Texture? image)
    {
        foreach (var material in seaPlaneRenderer?.SharedMaterials ?? [])
        {
            material.Properties.SetTexture(name, image);
            material.Properties.SetKeyword(keyword, image != null);
        }
    }
}
