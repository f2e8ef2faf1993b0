using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>What a sea is drawn with beside its own light.</summary>
public enum PostEffect
{
    Depth,
    Refractive,
    Reflective,
}

/// <summary>
/// Gives the sea on its object a picture of what it mirrors, drawn just before the sea itself. It costs as much as the
/// shapes that it sees, so it belongs to calm scenes with few of them; machines that do without shadows do without it.
/// </summary>
public sealed class WaterEffect : Component
{
    private static bool s_InsideWater;

    private Camera? reflectionCamera;
    private TargetTexture? m_ReflectionTexture;

    public PostEffect waterMode = PostEffect.Depth;

    /// <summary>Width and height of the picture.</summary>
    public int textureSize = 256;

    public float clipPlaneOffset = 0.07f;

    /// <summary>The layers that are mirrored, a bit each.</summary>
    public uint reflectLayer = uint.MaxValue;

    public uint coverWaterLayer;

    /// <summary>Takes the picture; the first renderer on or below the object if there is none.</summary>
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
            || GetWaterMode() != PostEffect.Reflective
            || seaPlaneRenderer is not { IsActiveAndEnabled: true }
            || Camera.Main is not { } main
            || !Object.World.Drawing.HasShadows
        )
            return;
        s_InsideWater = true;
        try
        {
            CreateWaterObjects(main);
            UpdateCameraModes(main, reflectionCamera!);
            Mirror.RenderReflection(
                main,
                reflectionCamera!,
                Object.Position,
                Object.Up,
                clipPlaneOffset
            );
            foreach (var material in seaPlaneRenderer.SharedMaterials)
            {
                material.Properties.SetTexture("_ReflectionMap", m_ReflectionTexture);
                material.Properties.SetKeyword("MIRROR", true);
            }
        }
        finally
        {
            s_InsideWater = false;
        }
    }

    protected override void OnDisabled()
    {
        reflectionCamera?.Object.DestroyNow();
        (reflectionCamera, m_ReflectionTexture) = (null, null);
        foreach (var material in seaPlaneRenderer?.SharedMaterials ?? [])
            material.Properties.SetKeyword("MIRROR", false);
    }

    private void CreateWaterObjects(Camera main)
    {
        if (m_ReflectionTexture?.Width != textureSize)
            m_ReflectionTexture = new TargetTexture(
                $"__WaterReflection{ObjectId}",
                textureSize,
                textureSize
            );
        if (reflectionCamera.IsGone())
        {
            reflectionCamera = new SceneObject(
                $"Water Refl Camera id{ObjectId} for {main.ObjectId}"
            ).Add<Camera>();
            reflectionCamera.Enabled = false;
        }
        reflectionCamera.Target = m_ReflectionTexture;
    }

    private void UpdateCameraModes(Camera src, Camera dest)
    {
        // The sea doesn't mirror itself, nor the models that only windows show.
        dest.Mask =
            (reflectLayer & ~(1u << LayerIndexEnum.LAYER_UI_EXHIBITION_MODEL) | coverWaterLayer)
            & ~LayerMaskEnum.LAYERMASK_SEA;
        (dest.Clear, dest.Background) = (src.Clear, src.Background);
        dest.Lighting = Mirror.LightOf(src);
    }
}
