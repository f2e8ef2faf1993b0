/*
 * Shows the same gun once for each entry of Kinds, using two cameras. The first draws the sea and
 * a ship and blurs them; the second, at the same place, draws only the layer of the guns on top,
 * so that they stay sharp. Build makes a material, Show puts it on a new gun, Complete adds
 * components that some looks need, and a label goes below. Complete picks its case by the name in
 * Kinds, so a name must be changed in both places.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>
/// One gun in many materials. What lies behind is blurred by an effect of the first camera; behind a slash "outline" lets
/// all guns shine around their edges.
/// </summary>
internal sealed class MaterialsGallery : GalleryScene
{
    /// <summary>
    /// Layer of the guns. The camera masks are built from it as bit 20, and Show must put each part
    /// on it.
    /// </summary>
    private const int Layer = 20;
    private const int Columns = 5;

    /// <summary>Light as it falls through leaves.</summary>
    private static readonly Texture dapples = MakeDapples(32);

    /// <summary>
    /// The entries hold functions, so no material exists until Build calls them, and each call
    /// makes a new one.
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
            () => new Material("glass", "glass") { Color = new Color(0.5f, 0.85f, 1, 0.45f) }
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
        (
            "Drifting",
            () =>
                new Material("lit", "lit")
                {
                    MainTexture = dapples,
                    Tiling = new Vector4(3, 3, 0, 0),
                }
        ),
        ("Baked light", () => new Material("lit", "lit")),
        ("Missing shader", () => new Material("missing", "missing")),
    ];

    public override string Summary =>
        "One gun in all materials, before a blurred sea; materials/outline with a glow around them.";

    public override void Build(World world)
    {
        var behind = SeaStage.Build(new Vector3(0, 26, -120), new Vector3(0, 16, 0), 40);
        // All layers but that of the guns, which would otherwise be drawn here too and blurred
        // with the sea.
        behind.Mask = ~(1u << Layer);
        behind.Object.Add<RapidBlurEffect>().IgnoreFieldOfView = true;
        SeaStage.AddShip("Cruiser01", "Gun203", new Vector3(-60, 0, 190), 60);
        var camera = new SceneObject("Camera").Add<Camera>();
        // Place, rotation and field of view are those of the first camera, so that both pictures
        // fit together.
        camera.Object.PlaceAt(behind.Object.Position, behind.Object.Rotation);
        camera.FieldOfView = behind.FieldOfView;
        camera.Order = 1;
        // Keeps the colours that the first camera drew and forgets only their depth, so nothing in
        // the sea can hide a gun.
        camera.Clear = ClearKind.Depth;
        camera.Mask = 1u << Layer;
        camera.Lighting = new Lighting { HasFog = false };
        // Comes after the field of view and the mask are set, because AddOutline copies both.
        if (Choice == "outline")
            AddOutline(camera);
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.Arrange();
        new SceneObject("Baked").Add<SceneLightMapSetting>().lightmapColor.Add(dapples);
        for (var i = 0; i < Kinds.Length; i++)
        {
            // Two rows of five: i = 7 gives X = 0 and Y = -7. The second row takes all that
            // follows, so an eleventh entry would land on the sixth.
            var place = new Vector3((i % Columns - 2) * 32, i < Columns ? 28 : -7, 0);
            var gun = Show(Kinds[i].Make(), place);
            Complete(gun, Kinds[i].Name);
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
    /// Makes RGBA pixels from sines. Both x and y run through one full turn over the size and are
    /// multiplied by whole numbers only, so the edges meet when the texture repeats.
    /// </summary>
    private static Texture MakeDapples(int size)
    {
        var pixels = new byte[size * size * 4];
        for (var i = 0; i < size * size; i++)
        {
            var (x, y) = (i % size * MathF.Tau / size, i / size * MathF.Tau / size);
            var light = MathF.Sin(x * 2 + MathF.Sin(y)) * MathF.Sin(y * 3 + MathF.Sin(x * 2));
            // The product of two sines stays between -1 and 1, so gold runs from 85 to 255 and
            // blue from 90 to 210, and both fit in a byte.
            var (gold, blue) = ((byte)(170 + 85 * light), (byte)(150 + 60 * light));
            (pixels[i * 4], pixels[i * 4 + 1]) = (gold, gold);
            (pixels[i * 4 + 2], pixels[i * 4 + 3]) = (blue, 255);
        }
        return new Texture("Dapples", size, size, pixels) { Repeats = true };
    }

    /// <summary>
    /// Makes a material and writes the named values into its properties. Single numbers go in as
    /// vectors too: new Vector4(0.6f) has 0.6 in all four parts.
    /// </summary>
    private static Material Make(string shader, params (string Name, Vector4 Value)[] values)
    {
        var made = new Material(shader, shader);
        foreach (var (name, value) in values)
            made.Properties.SetVector(name, value);
        return made;
    }

    private static void AddOutline(Camera camera)
    {
        var outline = camera.Object.Add<Effects.Outline>();
        (outline.m_DownSample, outline.m_SolidColor) = (4, new Color(1, 0.8f, 0.35f));
        // A child of the guns' camera, so it moves along with it, and with the same view and mask.
        // It is not enabled, so it draws nothing by itself; the outline gets it as its helper.
        var glowing = new SceneObject("Glowing", camera.Object).Add<Camera>();
        (glowing.FieldOfView, glowing.Mask, glowing.Enabled) = (
            camera.FieldOfView,
            camera.Mask,
            false
        );
        outline.m_AuxiliaryCamera = glowing;
    }

    /// <summary>Some looks come from a component beside the material.</summary>
    private static void Complete(SceneObject gun, string kind)
    {
        // Kinds without a case here need nothing but their material.
        switch (kind)
        {
            case "Being placed":
                // Here the queue of 3000 is set by a component, while "Pure light" has it in the
                // material. Show gave all parts the same material, so the first renderer's will
                // do.
                var held = gun.Add<RenderQueueConfig>();
                (held.mat, held.RenderQueue) = (
                    gun.GetInChildren<MeshRenderer>()!.SharedMaterials[0],
                    3000
                );
                break;
            case "Pure light":
                gun.Add<SetSortingOrder>().setOrder = 1;
                break;
            case "Drifting":
                AddToParts<UVAnimation>(gun, part => part.speed = new Vector2(0, 0.1f));
                break;
            case "Baked light":
                AddToParts<RendererLightMapSetting>(
                    gun,
                    part => part.lightmapScaleOffset = new Vector4(3, 3, 0, 0)
                );
                break;
        }
    }

    /// <summary>
    /// Adds the component beside each MeshRenderer, not on the gun's root, and lets the caller fill
    /// it right after.
    /// </summary>
    private static void AddToParts<T>(SceneObject gun, Action<T> fill)
        where T : Component, new()
    {
        foreach (var part in gun.GetAllInChildren<MeshRenderer>())
        {
            var added = part.Object.Add<T>();
            fill(added);
        }
    }

    private static SceneObject Show(Material material, Vector3 place)
    {
        var gun = ContentFolder.Shipped.Create("guns/Gun406");
        gun.Position = place;
        gun.LocalScale = new Vector3(1.05f);
        gun.LocalEuler = new Vector3(0, 150, 0);
        gun.Add<Turntable>();
        foreach (var part in gun.GetAllInChildren<MeshRenderer>())
        {
            // A part left on another layer would be missed by the second camera and blurred by the
            // first.
            part.Object.Layer = Layer;
            // Replaces the part's whole list of materials, however many it had, with the one under
            // test.
            part.SharedMaterials = [material];
        }
        return gun;
    }
}
