/*
 * Adds a glow to a camera's picture. Apply copies the picture to the target, has the auxiliary
 * camera draw its objects in one flat shader, blurs that image over several rounds and draws the
 * result onto the target. The working images are borrowed from Images and have to be given back,
 * each once.
 */
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Draws a soft glow around everything that another camera sees.</summary>
public sealed class Outline : Component, IImageEffect
{
    private Material? m_BlurMaterial;
    private Material? m_IntensityMaterial;

    public Shader m_SolidColorShader = Shader.Own("solid");
    public Shader m_BlurShader = Shader.Own("blur");
    public Shader m_IntensityShader = Shader.Own("glow");

    /// <summary>Sees only what gets the glow.</summary>
    public Camera? m_AuxiliaryCamera;

    public Color m_SolidColor = Color.White;

    /// <summary>The glow is so many times smaller than the picture; large windows need 4 to stay fast.</summary>
    public int m_DownSample = 1;

    public int m_Iterations = 5;
    public int m_BlurSize = 5;
    public float m_Intensity = 1.5f;

    /// <summary>
    /// Made at first use; a blur shader assigned after that no longer reaches the material.
    /// </summary>
    private Material BlurMaterial =>
        m_BlurMaterial ??= new Material("Blur", "blur") { Shader = m_BlurShader };

    private Material IntensityMaterial =>
        m_IntensityMaterial ??= new Material("Glow", "glow") { Shader = m_IntensityShader };

    public void Apply(Texture source, TargetTexture? target, Images images)
    {
        // Comes first, so that the picture gets through unchanged when there is no auxiliary
        // camera.
        images.Draw(source, target);
        if (m_AuxiliaryCamera.IsGone())
            return;
        // A divisor below 1 counts as 1. At 4, a picture of 1920 by 1080 gives working images of
        // 480 by 270.
        var (width, height) = (
            source.Width / Math.Max(1, m_DownSample),
            source.Height / Math.Max(1, m_DownSample)
        );
        var solid = images.Take(width, height);
        DrawSolid(m_AuxiliaryCamera, solid);
        var image = solid;
        BlurMaterial.Properties.SetFloat("_DownSampleValue", m_BlurSize / 2f);
        // A round draws shader steps 1 and 2, each from the last image into a fresh one, so 5
        // rounds make 10 draws.
        for (var round = 0; round < m_Iterations; round++)
        for (var step = 1; step <= 2; step++)
        {
            var next = images.Take(width, height);
            images.Draw(image, next, BlurMaterial, step);
            // An image goes back as soon as it has been read, but the solid one is still needed
            // for the final draw.
            if (image != solid)
                images.Give(image);
            image = next;
        }
        IntensityMaterial.Color = m_SolidColor;
        IntensityMaterial.Properties.SetFloat("_Intensity", m_Intensity);
        // What shines stays as it is; only its surroundings get the light.
        IntensityMaterial.Properties.SetTexture("_Solid", solid);
        images.Draw(image, target, IntensityMaterial);
        images.Give(solid);
        // Without any rounds image is still solid, which must not be given back twice.
        if (image != solid)
            images.Give(image);
    }

    private void DrawSolid(Camera camera, TargetTexture image)
    {
        // The camera's own settings are kept and put back after the draw, so that borrowing it
        // leaves no trace in its later pictures.
        var (target, shader, clear, background) = (
            camera.Target,
            camera.Replacement,
            camera.Clear,
            camera.Background
        );
        camera.Target = image;
        camera.Replacement = m_SolidColorShader;
        (camera.Clear, camera.Background) = (ClearKind.Color, default);
        camera.DrawNow();
        (camera.Target, camera.Replacement) = (target, shader);
        (camera.Clear, camera.Background) = (clear, background);
    }
}
