using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.HomePort;

/// <summary>Draws a building's model into a picture, far from all that the scene shows.</summary>
public sealed class BuildPortrait : Component
{
    private const int Layer = 20;
    private const int Turn = 205;
    private static readonly Vector3 place = new(0, -4000, 0);

    private Camera? camera;
    private SceneObject? model;

    public void Show(Picture picture, string blueprint)
    {
        model?.DestroyNow();
        model = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.BUILDING, blueprint);
        if (model == null)
            return;
        model.Name = "Build";
        model.Position = place;
        model.Euler = new Vector3(0, Turn, 0);
        model.Find("Wave")?.SetActive(false);
        SetLayer(model);
        camera ??= MakeCamera(picture);
        var bounds = model
            .GetAllInChildren<MeshRenderer>()
            .Select(part => part.Bounds)
            .Aggregate((a, b) => a.With(b));
        var size = bounds.Size.Length();
        var middle = (bounds.Min + bounds.Max) / 2;
        camera.Object.Position = middle + new Vector3(0, size * 0.62f, -size * 1.45f);
        camera.Object.LookAt(middle);
        camera.DrawNow();
    }

    protected override void OnDestroyed()
    {
        if (!model.IsGone())
            model.Destroy();
        if (!camera.IsGone())
            camera.Object.Destroy();
    }

    private static Camera MakeCamera(Picture picture)
    {
        var made = new SceneObject("BuildPortraitCamera").Add<Camera>();
        made.Enabled = false;
        made.Mask = 1u << Layer;
        made.Clear = ClearKind.Color;
        made.Background = Color.Clear;
        made.FieldOfView = 26;
        made.Far = 6000;
        made.Lighting = new Lighting { HasFog = false };
        made.Target = new TargetTexture("BuildPortrait", 800, 600) { IsSmooth = true };
        picture.Texture = made.Target;
        return made;
    }

    private static void SetLayer(SceneObject at)
    {
        at.Layer = Layer;
        foreach (var child in at.Children)
            SetLayer(child);
    }
}
