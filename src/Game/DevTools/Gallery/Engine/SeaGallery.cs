/*
 * Builds a harbour with its own camera and sea, two islands with a building each, and a ship that
 * swings her turrets. The sea is made before the islands because AddIsland registers a shore with
 * it. SteamingShip collects the turrets once when it starts and turns them every frame. The choice
 * "busy" adds a crowd of meshes, images and labels to load the drawing.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Ships;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>A harbour at dusk: islands with buildings, and a battleship whose turrets turn as she steams by.</summary>
internal sealed class SeaGallery : GalleryScene
{
    public override string Summary =>
        "The living sea with islands, buildings and a warship whose turrets turn.";

    public override void Build(World world)
    {
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Object.Position = new Vector3(150, 62, -250);
        camera.Object.LookAt(new Vector3(-10, 12, 40));
        camera.FieldOfView = 42;
        camera.Near = 1;
        camera.Far = 9000;
        var sea = new SceneObject("Sea").Add<Sea>();
        AddIsland(sea, "Playerisland", new Vector3(-40, 0, 420), "CommandPost");
        AddIsland(sea, "SmallIsland2", new Vector3(420, 0, 560), "Lighthouse");
        var ship = ContentFolder.Shipped.Create("ships/Battleship01");
        ship.Position = new Vector3(0, 0, 20);
        ship.LocalEuler = new Vector3(0, 70, 0);
        ship.Add<SteamingShip>();
        if (Choice == "busy")
            AddCrowd();
    }

    /// <summary>150 more things in the light, 400 pictures and 60 texts: what a full fight asks of the drawing.</summary>
    private static void AddCrowd()
    {
        // One gun is created for its mesh and materials, which are then handed to all 150 buoys,
        // so these differ only in place.
        var mesh = ContentFolder.Shipped.Create("guns/Gun127").GetInChildren<MeshRenderer>()!;
        for (var i = 0; i < 150; i++)
        {
            // Rows of 15 with 24 between neighbours: buoy 17 is column 2 of row 1, at X -152 and Z
            // -16.
            var made = new SceneObject("Buoy")
            {
                Position = new Vector3(i % 15 * 24 - 200, 1, i / 15 * 24 - 40),
            };
            var renderer = made.Add<MeshRenderer>();
            renderer.Mesh = mesh.Mesh;
            renderer.SharedMaterials = mesh.SharedMaterials;
        }
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        for (var i = 0; i < 460; i++)
        {
            var at = new SceneObject("Item", canvas.Object);
            if (i < 400)
                at.Add<Image>().Sprite = ContentFolder.Shipped.Load<Sprite>("uicommon/Dot");
            else
                at.Add<Label>().Text = $"Ship {i - 400}";
            at.Rect!.Size = i < 400 ? new Vector2(20, 20) : new Vector2(90, 24);
            // Images fill 40 columns and labels 10. The label column can use i as it is, since 400
            // is a multiple of 10, but the row must take 400 off: item 437 is column 7 of row 3,
            // at (250, -222).
            at.Rect.AnchoredPosition =
                i < 400
                    ? new Vector2(i % 40 * 27 - 530, i / 40 * 22 + 90)
                    : new Vector2(i % 10 * 100 - 450, (i - 400) / 10 * 26 - 300);
        }
    }

    private static void AddIsland(Sea sea, string name, Vector3 position, string building)
    {
        var island = ContentFolder.Shipped.Create($"island/{name}");
        island.Position = position;
        island.LocalEuler = new Vector3(0, 180, 0);
        // Measured after the island is placed and turned, because the shore belongs where the
        // island then stands.
        var bounds = island
            .GetAllInChildren<MeshRenderer>()
            .Select(part => part.Bounds)
            .Aggregate((a, b) => a.With(b));
        // The smaller horizontal extent counts, so a long, narrow island is rated by its narrow
        // side: 80 by 50 gives 50.
        sea.AddShore(bounds.Center, MathF.Min(bounds.Extents.X, bounds.Extents.Z));
        var built = ContentFolder.Shipped.Create($"building/{building}");
        built.Position = BuildPositionUtil.GetGroudPosition(position, -5);
        built.LocalEuler = island.LocalEuler;
    }
}

/// <summary>Turns its main guns to and fro.</summary>
internal sealed class SteamingShip : Component
{
    /// <summary>
    /// Filled once at the start; guns mounted later would not turn.
    /// </summary>
    private readonly List<SceneObject> turrets = [];

    protected override void OnStarted()
    {
        Object.Add<Afloat>();
        Collect(Object);
    }

    private void Collect(SceneObject at)
    {
        // The search goes down the tree but stops at a main gun, so nothing beneath one is looked
        // at. The first child is kept and not the mount itself, so the mount's own direction stays
        // untouched; each mount needs at least one child.
        foreach (var child in at.Children)
            if (child.Name.StartsWith("MainGun"))
                turrets.Add(child.Child(0));
            else
                Collect(child);
    }

    protected override void OnFrame()
    {
        var time = (float)Clock.Now;
        // Each turret swings 60 degrees to either side and is back after about 25 on the clock (2π
        // / 0.25). The 0.3 for each index lets the turrets follow one another instead of moving in
        // step.
        for (var i = 0; i < turrets.Count; i++)
            turrets[i].LocalEuler = new Vector3(0, MathF.Sin(time * 0.25f + i * 0.3f) * 60, 0);
    }
}
