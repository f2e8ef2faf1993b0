/*
 * Shows one model in its own size, or a folder of them as a table, on a sea. Build reads the
 * choice, has Show create and measure each model, then scales and places them and sets camera and
 * fog by the same sizes. The names come last, since they need the final places and the camera.
 */
using System.Globalization;
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Ships;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class ModelsGallery : GalleryScene
{
    public override string Summary =>
        "Models on turntables: models/ships, models/building, or one from an angle: models/ships/Essex@120.";

    public override void Build(World world)
    {
        var parts = (Choice == "" ? "ships" : Choice).Split('@');
        // Without an angle the models turn. The invariant culture reads "12.5" alike on all
        // systems; text that is no number throws.
        var angle =
            parts.Length > 1 ? float.Parse(parts[1], CultureInfo.InvariantCulture) : (float?)null;
        // A folder gives the models below it. For "ships/Essex" nothing starts with
        // "ships/Essex/", so the name itself becomes the only entry.
        var names = ContentFolder
            .Shipped.Names.Where(name =>
                name.StartsWith(parts[0] + "/", StringComparison.OrdinalIgnoreCase)
            )
            .DefaultIfEmpty(parts[0])
            .ToList();
        var shown = names.ConvertAll(name => Show(name, angle));

        // The models are as large as in the game; a table of them is made small enough for one sea.
        var widest =
            shown.Max(one => MathF.Max(one.Size.Y * 2, MathF.Max(one.Size.X, one.Size.Z))) * 1.08f;
        // Brings the widest model of a table, with its margin, to a cell of 100: a widest of 250
        // gives 0.4.
        var scale = names.Count == 1 ? 1 : 100 / widest;
        // Somewhat wider than square: ten models give 4 columns and, rounded up, 3 rows.
        var columns = (int)MathF.Ceiling(MathF.Sqrt(names.Count * 1.3f));
        var rows = (names.Count + columns - 1) / columns;
        for (var i = 0; i < shown.Count; i++)
        {
            shown[i].Object.LocalScale = new Vector3(scale);
            // Centres a short last row by itself: the last two of ten stand half a cell left and
            // right of the middle.
            var inRow = Math.Min(columns, shown.Count - i / columns * columns);
            shown[i].Object.Position =
                new Vector3(i % columns - (inRow - 1) / 2f, 0, (rows - 1) / 2f - i / columns)
                * (widest * scale);
        }
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.FieldOfView = 24;
        camera.Far = 5000;
        var distance = MathF.Max(columns * 1.7f, rows * 2) * widest * scale;
        if (names.Count == 1)
            distance *= 0.62f;
        // Shrinks with the distance, so that a small model seen from close by is not cut off.
        camera.Near = MathF.Min(5, distance / 10);
        var height = names.Count == 1 ? shown[0].Size.Y * 0.4f : 0;
        camera.Object.Position = new Vector3(0, distance * 0.5f + height, -distance * 0.85f);
        camera.Object.LookAt(new Vector3(0, height, 0));
        world.Drawing.Lighting.FogStart = distance;
        world.Drawing.Lighting.FogEnd = distance * 5;
        new SceneObject("Sea").Add<Sea>();
        AddNames(camera, names, shown);
    }

    private static (SceneObject Object, Vector3 Size) Show(string name, float? angle)
    {
        var table = new SceneObject(name);
        var model = ContentFolder.Shipped.Create(name, table);
        GunMounts.Fill(model);
        // Measured with the guns mounted, so that they count, and before the table is turned,
        // since a turned model can fill a larger box.
        var box = new Bounds();
        foreach (var renderer in model.GetAllInChildren<MeshRenderer>())
            box = box.With(renderer.Bounds);
        table.LocalEuler = new Vector3(0, angle ?? 215, 0);
        if (angle == null)
            table.Add<Turntable>();
        return (table, box.Size);
    }

    private static void AddNames(
        Camera camera,
        List<string> names,
        List<(SceneObject Object, Vector3 Size)> shown
    )
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.Arrange();
        for (var i = 0; i < names.Count; i++)
        {
            var label = new SceneObject(names[i], canvas.Object).Add<Label>();
            label.Text = names[i][(names[i].LastIndexOf('/') + 1)..];
            label.FontSize = 14;
            label.Align = Alignment.Center;
            // The sizes were measured before scaling, so the scale is applied here.
            var reach = shown[i].Size.Length() * shown[i].Object.LocalScale.X;
            var below = shown[i].Object.Position - new Vector3(0, 0, reach * 0.42f);
            var screen = camera.WorldToScreen(below);
            label.Rect.Pin(Vector2.Zero);
            label.Rect.Pivot = new Vector2(0.5f);
            label.Rect.Size = new Vector2(200, 20);
            // Screen points become canvas units by the canvas scale, for which Arrange has run
            // above.
            label.Rect.AnchoredPosition = new Vector2(screen.X, screen.Y) / canvas.Scale;
        }
    }
}

/// <summary>Turns what stands on it.</summary>
internal sealed class Turntable : Component
{
    /// <summary>
    /// Turns by 20 degrees a second, a full round in 18, and sets any tilt around X and Z to 0.
    /// </summary>
    protected override void OnFrame() =>
        Object.LocalEuler = new Vector3(0, Object.LocalEuler.Y + Clock.Delta * 20, 0);
}
