/*
 * Sets two ships on a sea whose look follows Choice. Build makes the common stage first and then
 * goes one of two ways: "tiles" removes the stage's sea and lays a grid of meshes, while the other
 * choices keep that sea and add waves and, for "mirror", "clear" and "depth", a water effect.
 * "clear" and "depth" also raise the camera and put a third ship under the surface.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>
/// The sea with its seeded waves; behind a slash "mirror" shows still water, "clear" and "depth" what lies in it, "fine" its
/// light pixel by pixel, and "tiles" a sea of tiles.
/// </summary>
internal sealed class WaterGallery : GalleryScene
{
    public override string Summary =>
        "The sea with seeded waves; also water/mirror, /clear, /depth and /fine, and /tiles made of tiles.";

    public override void Build(World world)
    {
        var isSeenThrough = Choice is "clear" or "depth";
        var eye = new Vector3(0, isSeenThrough ? 150 : 34, -260);
        SeaStage.Build(eye, new Vector3(0, isSeenThrough ? -40 : 10, 0), 40);
        SeaStage.AddShip("Battleship01", "Gun406", Vector3.Zero, 78);
        SeaStage.AddShip("Destroyer01", "Gun127", new Vector3(-130, 0, 160), 120);
        if (Choice == "tiles")
        {
            // SeaStage.Build has already made a sea, which must go before the tiles take its
            // place.
            world.FindFirst<Sea>()!.Object.DestroyNow();
            AddTiles();
            return;
        }
        var sea = world.FindFirst<Sea>()!.Object;
        // The choices that reflect or show what lies below get almost flat water, with an
        // amplitude of 0.05 instead of 0.5.
        var look = sea.Add<WaterSurfaceData>();
        (look.amplitude, look.wavelength) =
            Choice is "mirror" || isSeenThrough ? (0.05f, 40) : (0.5f, 60);
        var waves = sea.Add<WaterWave>();
        waves.FragWaveNormals(Choice == "fine");
        PostEffect? picture = Choice switch
        {
            "mirror" => PostEffect.Reflective,
            "clear" => PostEffect.Refractive,
            "depth" => PostEffect.Depth,
            _ => null,
        };
        // Choices without a picture, "fine" among them, end here with waves alone.
        if (picture is not { } mode)
            return;
        var effect = sea.Add<WaterEffect>();
        (effect.waterMode, effect.textureSize) = (mode, 512);
        if (isSeenThrough)
            SinkShip(effect);
    }

    private static void SinkShip(WaterEffect effect)
    {
        // A depth of 45 written as its reciprocal; the wreck's origin lies 22 down, about half of
        // that.
        effect.ReciprocalDepthLimit = 1 / 45f;
        var wreck = SeaStage.AddShip("Destroyer01", "Gun127", new Vector3(-10, -22, -90), 70);
        // AddShip sets only a heading, so the tilt is added here and the heading of 70 repeated.
        wreck.Euler = new Vector3(-6, 70, 24);
        // AddShip puts smoke on the funnels, which a sunken ship must not show.
        foreach (var smoke in wreck.GetAllInChildren<ParticleSystem>())
            smoke.Object.SetActive(false);
    }

    private static void AddTiles()
    {
        var root = new SceneObject("Tiles");
        root.Add<SimpleBase>().sharedMaterial = new Material("Tiles", "tilesea")
        {
            Color = new Color(0.03f, 0.2f, 0.26f),
        };
        var material = root.Get<SimpleBase>()!.sharedMaterial!;
        material.Properties.SetTexture("Waves", WaveMap.Texture);
        material.Properties.SetVector("WaveSpeed", new Vector4(1, 0.4f, -0.7f, 0.9f));
        material.Properties.SetFloat("_WaveScale", 0.2f);
        var reflection = root.Add<Effects.Reflection>();
        // Sets every bit but bit 5, so that one layer is left out of the reflection.
        reflection.reflectionMask = uint.MaxValue & ~(1u << 5);
        reflection.reflectSkybox = true;
        var tile = new MeshHelper();
        // The corners lie 200 from the middle, so a tile is 400 wide, the same as the spacing of
        // the grid below. Changing only one of them would leave gaps or overlaps.
        tile.AddQuard(
            [new(-200, 0, -200), new(-200, 0, 200), new(200, 0, 200), new(200, 0, -200)],
            Color.White,
            [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY]
        );
        var mesh = new Mesh("Tile", [], []);
        tile.FillMesh(mesh);
        for (var i = 0; i < 64; i++)
        {
            var made = new SceneObject("Tile", root) { Layer = Layers.Find("Sea") };
            // Eight columns are centred on X, from -1400 to 1400, while the rows run from -400 to
            // 2400. Tile 10 is column 2 of row 1, at X -600 and Z 0.
            made.LocalPosition = new Vector3((i % 8 - 3.5f) * 400, 0, (i / 8 - 1) * 400);
            var shown = made.Add<MeshRenderer>();
            (shown.Mesh, shown.SharedMaterials) = (mesh, [material]);
            made.Add<Effects.Water>();
            // One WaterSimple, on the first tile, is added for the whole grid, whose tiles are all
            // given the same material.
            if (i == 0)
                made.Add<WaterSimple>();
        }
    }
}
