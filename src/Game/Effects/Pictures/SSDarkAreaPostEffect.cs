using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>
/// Darkens a camera's picture where a second camera has drawn dark cells. That one sees a little more, so that the
/// edges stay soft, and draws only when something has changed.
/// </summary>
public sealed class SSDarkAreaPostEffect : Component, IImageEffect
{
    /// <summary>How wide and high the mist is worked out, as a share of the window.</summary>
    private const float MistShare = 0.25f;

    private static int changes;

    private readonly Material MatPostEffect = new("DarkArea", "darkarea");
    private TargetTexture? rt;
    private Camera? mCamera;
    private (int Changes, int Place, float View, Vector2 Size) drawn;

    /// <summary>Sees the cells and nothing else.</summary>
    public Camera? DACamera;

    /// <summary>The mask's size as a share of the window.</summary>
    public float RT_Resolution = 0.5f;

    public float DACameraFovScale = 1.2f;

    /// <summary>How much of the picture shows through the darkness.</summary>
    public float _Transparent = 0.5f;

    public float _Brightness = 0.15f;

    public bool HasWork =>
        rt != null && !DACamera.IsGone() && Object.World.Drawing.HasInView(mCamera!, DACamera.Mask);

    /// <summary>A cell has become darker or brighter.</summary>
    internal static void NoteChange() => changes++;

    public void Apply(Texture source, TargetTexture? target, Images images)
    {
        if (DACamera.IsGone() || rt == null)
        {
            images.Draw(source, target);
            return;
        }
        UpdateDACamera();
        var properties = MatPostEffect.Properties;
        properties.SetFloat("_Brightness", _Brightness);
        properties.SetFloat("_Transparent", _Transparent);
        properties.SetVector("_uvOffsetScale", UVRectPoint());
        var size = Object.World.Drawing.ScreenSize * MistShare;
        var mist = images.Take((int)size.X, (int)size.Y);
        images.Draw(rt, mist, MatPostEffect);
        properties.SetTexture("_Mist", mist);
        images.Draw(source, target, MatPostEffect, step: 1);
        images.Give(mist);
    }

    protected override void OnStarted()
    {
        mCamera = Object.Get<Camera>();
        if (DACamera == null)
        {
            DebugHelp.LogError("No DarkArea Camera");
            return;
        }
        CreateNewRT(DACamera);
    }

    private void CreateNewRT(Camera camera)
    {
        var size = Size();
        rt = new TargetTexture("DarkArea", (int)size.X, (int)size.Y);
        camera.Target = rt;
        camera.Enabled = false;
    }

    protected override void OnDestroyed()
    {
        if (!DACamera.IsGone())
            DACamera.Target = null;
        ReleaseRT();
    }

    /// <summary>The renderer lets go of a picture that nobody holds.</summary>
    private void ReleaseRT() => rt = null;

    /// <summary>Where this camera's picture lies in the wider mask: offset and scale.</summary>
    private Vector4 UVRectPoint()
    {
        var scale = HalfView(mCamera!.FieldOfView) / HalfView(DACamera!.FieldOfView);
        return new Vector4((1 - scale) / 2, (1 - scale) / 2, scale, scale);
    }

    private static float HalfView(float degrees) => MathF.Tan(degrees * MathF.PI / 360);

    private Vector2 Size()
    {
        var size = Object.World.Drawing.ScreenSize * RT_Resolution;
        return new Vector2(MathF.Round(size.X), MathF.Round(size.Y));
    }

    private void UpdateDACamera()
    {
        var now = (changes, Object.PlaceVersion, mCamera!.FieldOfView, Size());
        if (now == drawn)
            return;
        drawn = now;
        rt!.Resize((int)now.Item4.X, (int)now.Item4.Y);
        DACamera!.Object.PlaceAt(Object.Position, Object.Rotation);
        (DACamera.Near, DACamera.Far) = (mCamera.Near, mCamera.Far);
        DACamera.FieldOfView = mCamera.FieldOfView * DACameraFovScale;
        (DACamera.Clear, DACamera.Background) = (ClearKind.Color, new Color(0, 0, 0));
        DACamera.DrawNow();
    }
}
