using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>Draws a model into a picture: a building, a gun, a plane.</summary>
public sealed class ModelPortrait : Component
{
    private const int Layer = 20;
    private const int Turn = 205;
    private static readonly Vector3 place = new(0, -4000, 0);

    private Camera? camera;
    private SceneObject? model;

    /// <summary>Degrees a second by which the model turns; 0 for one that stands.</summary>
    [Derived]
    public float Spin { get; set; }

    /// <summary>How far away the model is seen from; less shows it larger.</summary>
    [Derived]
    public float Distance { get; set; } = 1;

    /// <summary>False when there is no such model; the picture then stays as it is.</summary>
    /// <param name="family">One of <see cref="AssetFamilyName"/>.</param>
    public bool Show(Picture picture, string family, string blueprint)
    {
        if (!model.IsGone())
            model.DestroyNow();
        model = null;
        if (!AssetCache.Instance.HasBundle($"{family}/{blueprint.ToLowerInvariant()}"))
            return false;
        model = AssetLoader.Instance.LoadSceneObject(family, blueprint);
        if (model == null)
            return false;
        model.Name = "Portrayed";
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
        camera.Object.Position = middle + new Vector3(0, 0.62f, -1.45f) * size * Distance;
        camera.Object.LookAt(middle);
        camera.DrawNow();
        return true;
    }

    protected override void OnFrame()
    {
        if (Spin == 0 || model.IsGone())
            return;
        model.Euler += new Vector3(0, Spin * Clock.Delta, 0);
        camera!.DrawNow();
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
        var made = new SceneObject("PortraitCamera").Add<Camera>();
        made.Enabled = false;
        made.Mask = 1u << Layer;
        made.Clear = ClearKind.Color;
        made.Background = Color.Clear;
        made.FieldOfView = 26;
        made.Far = 6000;
        made.Lighting = new Lighting { HasFog = false };
        made.Target = new TargetTexture("Portrait", 800, 600) { IsSmooth = true };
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
