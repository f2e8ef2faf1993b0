/*
 * Lays out twenty ships in four ranks of five and gives each a plate on a canvas. Build pairs ship
 * and plate in the list of the Fleet component, which from then on rolls the ships and moves the
 * plates in every late frame. The order of the list is that of creation, the furthest rank first,
 * and a pair's index there also sets the phase of its motion.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>As much as a large fight shows at once, to see that it stays fluent.</summary>
internal sealed class FleetGallery : GalleryScene
{
    private static readonly string[] Names =
    [
        "Albatross",
        "Brave Heart",
        "Cormorant",
        "Dauntless",
        "Evening Star",
        "Fair Isle",
        "Guardian",
        "Halcyon",
        "Intrepid",
        "Juniper",
    ];

    public override string Summary =>
        "A fleet of 20 ships under way, each with her name and strength above.";

    public override void Build(World world)
    {
        var camera = SeaStage.Build(new Vector3(-240, 330, -760), new Vector3(20, 0, 130), 40);
        camera.Lighting = new Lighting { FogStart = 900, FogEnd = 6000 };
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var fleet = new SceneObject("Fleet").Add<Fleet>();
        fleet.Camera = camera;
        // The furthest first: plates of near ships lie above those of far ones.
        for (var i = 19; i >= 0; i--)
        {
            // File runs from -2 to 2 and rank from 0 to 3: ship 19 is in file 2 of rank 3, ship 0
            // in file -2 of rank 0.
            int file = i % 5 - 2,
                rank = i / 5;
            var (model, gun) = file switch
            {
                0 => ("Battleship01", "Gun406"),
                -1 or 1 => ("Cruiser01", "Gun203"),
                _ => ("Destroyer01", "Gun127"),
            };
            // Odd ranks are shifted by 75, half the gap between files, so that ships don't stand
            // straight behind each other. Ship 19 comes to x 375 and z 540.
            var place = new Vector3(file * 150 + rank % 2 * 75, 0, rank * 290 - 330);
            var ship = SeaStage.AddShip(model, gun, place, 0);
            var plate = Template.Load("gallery/nameplate")?.Create(canvas.Object);
            // Without the template the first ship stands alone and the list stays empty, so
            // nothing moves.
            if (plate == null)
                return;
            // Ten names serve twenty ships, so each appears twice.
            plate.Find("Name")!.Get<Label>()!.Text = Names[i % Names.Length];
            // Gives ranks between 1 and 30, no two alike among these twenty: ship 0 has 1, ship 19
            // has 14.
            plate.Find("Rank")!.Get<Label>()!.Text = $"{i * 7 % 30 + 1}";
            fleet.Ships.Add((ship, plate));
        }
    }

    private sealed class Fleet : Component
    {
        public Camera Camera { get; set; } = null!;

        public List<(SceneObject Ship, SceneObject Plate)> Ships { get; } = [];

        /// <summary>Ships roll, and their plates follow them over the screen.</summary>
        protected override void OnLateFrame()
        {
            var time = (float)Clock.Now;
            for (var i = 0; i < Ships.Count; i++)
            {
                var (ship, plate) = Ships[i];
                // The index shifts the phase, so the ships don't roll in step.
                ship.LocalEuler = new Vector3(
                    MathF.Sin(time * 0.6f + i) * 0.8f,
                    0,
                    MathF.Sin(time * 0.5f + i * 2) * 2
                );
                // Taken from the ship's current position in each frame, 52 above her, so the plate
                // stays over her on the screen.
                var above = Camera.WorldToScreen(ship.Position + new Vector3(0, 52, 0));
                plate.Position = new Vector3(above.X, above.Y, 0);
                // Swings slowly between 0.35 and 1, which the text below shows as 1750 to 5000.
                var strength = 0.35f + 0.65f * MathF.Abs(MathF.Cos(time * 0.05f + i * 0.7f));
                var bar = plate.Find("Strength")!;
                bar.Find("Fill")!.Get<Image>()!.Amount = strength;
                bar.Find("Text")!.Get<Label>()!.Text = $"{strength * 5000:F0}";
            }
        }
    }
}
