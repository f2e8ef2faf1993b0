/*
 * Shows turning ships inside the frames of a window, each drawn by a camera of its own. OnStarted
 * creates one ship for each frame, and Watch sets up its camera and returns the texture that the
 * frame's Picture shows; OnFrame then only turns the ships. Ships and cameras share one layer,
 * which keeps everything on other layers out of the pictures.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Ships;

namespace Saltmere.Game.DevTools.Gallery;

public sealed class PicturesGallery : WindowGallery
{
    public override string Summary =>
        "Models that cameras of their own draw into pictures of a window.";
}

/// <summary>The window of the scene "pictures": a ship on a turntable in each frame.</summary>
public sealed class PicturesWindow : Component
{
    private const int Layer = 20;

    private static readonly (string Model, string Name)[] Ships =
    [
        ("Destroyer01", "Destroyer"),
        ("Cruiser01", "Cruiser"),
        ("Battleship01", "Battleship"),
    ];

    public List<SceneObject> Frames = [];

    private readonly List<SceneObject> turning = [];

    protected override void OnStarted()
    {
        for (var i = 0; i < Frames.Count; i++)
        {
            // The list starts over when there are more frames than models: a fourth frame shows
            // the destroyer again.
            var (model, name) = Ships[i % Ships.Length];
            // Far apart, so that no camera sees another's ship.
            var place = new Vector3(i * 5000, -2000, 0);
            var ship = ContentFolder.Shipped.Create("ships/" + model);
            // Guns come before SetLayer and Watch, so that they are on the cameras' layer and
            // count in the measured size.
            GunMounts.Fill(ship);
            ship.Position = place;
            ship.LocalEuler = new Vector3(0, -60, 0);
            SetLayer(ship);
            turning.Add(ship);
            Frames[i].Find("Name")!.Get<Label>()!.Text = name;
            Frames[i].Find("Picture")!.Get<Picture>()!.Texture = Watch(ship, place);
        }
    }

    protected override void OnFrame()
    {
        // 20 degrees a second, a full turn in 18 seconds.
        foreach (var ship in turning)
            ship.LocalEuler += new Vector3(0, Clock.Delta * 20, 0);
    }

    private static TargetTexture Watch(SceneObject ship, Vector3 place)
    {
        // Aggregate has no start value and throws on an empty sequence, so a model needs at least
        // one MeshRenderer.
        var size = ship.GetAllInChildren<MeshRenderer>()
            .Select(part => part.Bounds)
            .Aggregate((a, b) => a.With(b))
            .Size;
        var length = MathF.Max(size.X, size.Z);
        var camera = new SceneObject($"Camera {ship.Name}").Add<Camera>();
        camera.Order = -1;
        camera.Mask = 1u << Layer;
        camera.Clear = ClearKind.Color;
        camera.Background = Color.Clear;
        camera.FieldOfView = 24;
        camera.Far = 6000;
        camera.Lighting = new Lighting { HasFog = false };
        camera.Target = new TargetTexture(ship.Name, 640, 520) { IsSmooth = true };
        // All distances grow with the ship, so that large and small ones fill their pictures
        // alike: a length of 100 puts the camera 65 up and 220 back, aimed 5 above the ship's
        // place.
        camera.Object.Position = place + new Vector3(0, length * 0.65f, -length * 2.2f);
        camera.Object.LookAt(place + new Vector3(0, length * 0.05f, 0));
        return camera.Target;
    }

    private static void SetLayer(SceneObject at)
    {
        // The layer is set object by object, hence the walk down through all children.
        at.Layer = Layer;
        foreach (var child in at.Children)
            SetLayer(child);
    }
}
