using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>
/// Blurs a camera's picture while it is enabled, and lets the main camera's view glide to another width. The three
/// settings are shared: the blur that started last gives them to all.
/// </summary>
public sealed class RapidBlurEffect : Component, IImageEffect
{
    private const float NormalView = 45;

    /// <summary>The part of the way that the view goes in a sixtieth of a second.</summary>
    private const float Ease = 0.2f;

    public static int ChangeValue;
    public static float ChangeValue2;
    public static int ChangeValue3;

    public string ShaderName = "blur";

    /// <summary>How often the picture is halved.</summary>
    public int DownSampleNum = 2;

    public float BlurSpreadSize = 3;
    public int BlurIterations = 3;

    /// <summary>Degrees that the main camera's view goes to.</summary>
    public float FieldOfView;

    public bool IgnoreFieldOfView;

    private Material? CurMaterial;

    /// <summary>Whose view glides; the main camera if there is none.</summary>
    public Camera? MainCamera;

    public float Share => 1f / (1 << Math.Clamp(DownSampleNum, 0, 6));

    public void SetValue(float value) => FieldOfView = value;

    /// <summary>Gives the main camera its usual view back at once.</summary>
    public void SetFieldView() => (MainCamera ?? Camera.Main)?.FieldOfView = NormalView;

    public void Apply(Texture source, TargetTexture? target, Images images)
    {
        CurMaterial ??= new Material("Blur", ShaderName);
        var spread = BlurSpreadSize * Share;
        // The picture was drawn small already, so the step that shrinks it is left out.
        var image = source;
        for (var round = 0; round < BlurIterations; round++)
        {
            CurMaterial.Properties.SetFloat("_DownSampleValue", round + spread);
            for (var step = 1; step <= 2; step++)
            {
                var next = images.Take(source.Width, source.Height);
                images.Draw(image, next, CurMaterial, step);
                if (image != source)
                    images.Give((TargetTexture)image);
                image = next;
            }
        }
        images.Draw(image, target);
        if (image != source)
            images.Give((TargetTexture)image);
    }

    protected override void OnStarted()
    {
        (ChangeValue, ChangeValue2, ChangeValue3) = (DownSampleNum, BlurSpreadSize, BlurIterations);
        MainCamera ??= Camera.Main;
    }

    protected override void OnFrame() =>
        (DownSampleNum, BlurSpreadSize, BlurIterations) = (ChangeValue, ChangeValue2, ChangeValue3);

    protected override void OnLateFrame()
    {
        if (IgnoreFieldOfView || MainCamera.IsGone())
            return;
        var share = 1 - MathF.Pow(1 - Ease, Clock.Delta * 60);
        MainCamera.FieldOfView = float.Lerp(MainCamera.FieldOfView, FieldOfView, share);
    }

    protected override void OnDisabled() => CurMaterial = null;
}
