using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Draws a soft glow around everything that another camera sees.</summary>
public sealed class Outline : Component, IImageEffect
{
    private readonly Material blur = new("Blur", "blur");
    private readonly Material glow = new("Glow", "glow");

    /// <summary>Sees only what gets the glow.</summary>
    public Camera? m_AuxiliaryCamera;

    public Color m_SolidColor = Color.White;

    /// <summary>The glow is so many times smaller than the picture; large windows need 4 to stay fast.</summary>
    public int m_DownSample = 1;

    public int m_Iterations = 5;
    public int m_BlurSize = 5;
    public float m_Intensity = 1.5f;

    public void Apply(Texture source, TargetTexture? target, Images images)
    {
        images.Draw(source, target);
        if (m_AuxiliaryCamera.IsGone())
            return;
        var (width, height) = (
            source.Width / Math.Max(1, m_DownSample),
            source.Height / Math.Max(1, m_DownSample)
        );
        var solid = images.Take(width, height);
        DrawSolid(m_AuxiliaryCamera, solid);
        var image = solid;
        blur.Properties.SetFloat("_DownSampleValue", m_BlurSize / 2f);
        for (var round = 0; round < m_Iterations; round++)
        for (var step = 1; step <= 2; step++)
        {
            var next = images.Take(width, height);
            images.Draw(image, next, blur, step);
            if (image != solid)
                images.Give(image);
            image = next;
        }
        glow.Color = m_SolidColor;
        glow.Properties.SetFloat("_Intensity", m_Intensity);
        // What shines stays as it is; only its surroundings get the light.
        glow.Properties.SetTexture("_Solid", solid);
        images.Draw(image, target, glow);
        images.Give(solid);
        if (image != solid)
            images.Give(image);
    }

    private static void DrawSolid(Camera camera, TargetTexture image)
    {
        var (target, shader, clear, background) = (
            camera.Target,
            camera.Replacement,
            camera.Clear,
            camera.Background
        );
        camera.Target = image;
        camera.Replacement = Shader.Own("solid");
        (camera.Clear, camera.Background) = (ClearKind.Color, default);
        camera.DrawNow();
        (camera.Target, camera.Replacement) = (target, shader);
        (camera.Clear, camera.Background) = (clear, background);
    }
}
