/*
 * Shows the same gun in several materials in front of a blurred sea. Two cameras at the same spot
 * share the work by layer: the first draws all but the guns and blurs it, the second draws only
 * the guns on top. Build sets up both, then goes through Kinds, makes a material for each, has
 * Show put it on a new gun and writes the name below. A gun left off the layer would be blurred
 * along with the sea.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>One gun in many materials. What lies behind is blurred by an effect of the first camera.</summary>
internal sealed class MaterialsGallery : GalleryScene
{
    /// <summary>
    /// Both masks and Show must agree on this number.
    /// </summary>
    private const int Layer = 20;
    private const int Columns = 4;

    /// <summary>
    /// Functions rather than finished materials, so nothing is made before Build asks for it. Two
    /// rows of four are full with these eight.
    /// </summary>
    private static readonly (string Name, Func<Material> Make)[] Kinds =
    [
        ("As built", () => new Material("lit", "lit")),
        ("Painted", () => new Material("lit", "lit") { Color = new Color(0.95f, 0.55f, 0.25f) }),
        ("Glowing", () => Make("lit", ("Emission", new Vector4(1.1f, 0.7f, 0.25f, 0)))),
        (
            "Chosen",
            () =>
                Make(
                    "rim",
                    ("_RimColor", new Vector4(0.2f, 1, 0.4f, 1)),
                    ("_RimPower", new Vector4(0.6f)),
                    ("_Brightness", new Vector4(0.6f))
                )
        ),
        (
            "Being placed",
            () =>
                new Material("glass", "glass")
                {
                    Queue = 3000,
                    Color = new Color(0.5f, 0.85f, 1, 0.45f),
                }
        ),
        (
            "Pure light",
            () =>
                new Material("additive", "additive")
                {
                    Queue = 3000,
                    Color = new Color(0.3f, 0.55f, 1, 0.8f),
                }
        ),
        (
            "Plain colour",
            () => new Material("solid", "solid") { Color = new Color(0.85f, 0.64f, 0.25f) }
        ),
        ("Missing shader", () => new Material("missing", "missing")),
    ];

    public override string Summary => "One gun in all materials, before a blurred sea.";

    public override void Build(World world)
    {
        var behind = SeaStage.Build(new Vector3(0, 26, -120), new Vector3(0, 16, 0), 40);
        behind.Mask = ~(1u << Layer);
        behind.Object.Add<RapidBlurEffect>().IgnoreFieldOfView = true;
        SeaStage.AddShip("Cruiser01", "Gun203", new Vector3(-60, 0, 190), 60);
        var camera = new SceneObject("Camera").Add<Camera>();
        // Place, rotation and field of view are taken from the first camera, so that both pictures
        // fit together.
        camera.Object.PlaceAt(behind.Object.Position, behind.Object.Rotation);
        camera.FieldOfView = behind.FieldOfView;
        camera.Order = 1;
        // Clearing the colour too would wipe out the blurred sea beneath.
        camera.Clear = ClearKind.Depth;
        camera.Mask = 1u << Layer;
        camera.Lighting = new Lighting { HasFog = false };
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.Arrange();
        for (var i = 0; i < Kinds.Length; i++)
        {
            // Columns lie at x = -54, -18, 18 and 54. Entry 5 falls in column 1 of the lower row,
            // at (-18, -7). There are only two heights, so a ninth entry would land on top of the
            // fifth.
            var place = new Vector3((i % Columns - 1.5f) * 36, i < Columns ? 28 : -7, 0);
            Show(Kinds[i].Make(), place);
            // The label belongs to the canvas, so a point 9 units below the gun is turned into
            // screen coordinates first.
            var below = camera.WorldToScreen(place - new Vector3(0, 9, 0));
            var label = new SceneObject("Name", canvas.Object).Add<Label>();
            label.Text = Kinds[i].Name;
            label.FontSize = 20;
            label.IsBold = true;
            label.Align = Alignment.Center;
            label.Rect.Size = new Vector2(240, 30);
            label.Object.Position = new Vector3(below.X, below.Y, 0);
        }
    }

    /// <summary>
    /// Sets named vectors on a fresh material; a Vector4 made from one number carries it in all
    /// four components.
    /// </summary>
    private static Material Make(string shader, params (string Name, Vector4 Value)[] values)
    {
        var made = new Material(shader, shader);
        foreach (var (name, value) in values)
            made.Properties.SetVector(name, value);
        return made;
    }

    private static void Show(Material material, Vector3 place)
    {
        var gun = ContentFolder.Shipped.Create("guns/Gun406");
        gun.Position = place;
        gun.LocalScale = new Vector3(1.25f);
        gun.LocalEuler = new Vector3(0, 150, 0);
        gun.Add<Turntable>();
        // The layer is set on every part with a renderer, since it is the parts that are drawn. A
        // single material replaces however many the part had.
        foreach (var part in gun.GetAllInChildren<MeshRenderer>())
        {
            part.Object.Layer = Layer;
            part.SharedMaterials = [material];
        }
    }
}
