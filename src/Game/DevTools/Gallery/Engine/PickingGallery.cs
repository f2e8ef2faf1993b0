/*
 * Sets out ships and an island with buildings to be tapped, and a camera component that answers
 * gestures. Build gives ships and buildings box colliders but the island mesh colliders, and
 * Picker relies on that difference: only what has a BoxCollider can be framed or turned. Pan and
 * Near don't move the camera themselves; they change goal, and OnLateFrame eases the camera
 * towards it. Picker writes to its two labels as soon as it starts, so Build must have set them by
 * then.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class PickingGallery : GalleryScene
{
    public override string Summary =>
        "Taps pick ships and buildings; drags and pinches move the view.";

    public override void Build(World world)
    {
        var camera = SeaStage.Build(new Vector3(-40, 190, -420), new Vector3(0, 0, 10), 44);
        AddShip("Battleship01", "Gun406", new Vector3(-30, 0, -70), 80);
        AddShip("Cruiser01", "Gun203", new Vector3(-230, 0, 70), 35);
        AddShip("Destroyer01", "Gun127", new Vector3(170, 0, -130), 118);
        AddIsland(new Vector3(130, 0, 140));
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var window = Template.Load("gallery/picking")?.Create(canvas.Object);
        var picker = camera.Object.Add<Picker>();
        picker.Name = window?.Find("Plate/Name")?.Get<Label>();
        picker.Place = window?.Find("Plate/Place")?.Get<Label>();
    }

    private static void AddShip(string model, string gun, Vector3 place, float heading)
    {
        // The ship is made at the origin without a turn, so that the bounds AddBox measures can
        // serve as the box's own centre and size. Place and heading follow once the box is there.
        var ship = SeaStage.AddShip(model, gun, Vector3.Zero, 0);
        AddBox(ship);
        ship.Position = place;
        ship.Euler = new Vector3(0, heading, 0);
    }

    private static void AddIsland(Vector3 place)
    {
        var island = ContentFolder.Shipped.Create("island/SmallIsland2");
        island.LocalScale = new Vector3(0.5f);
        island.Position = place;
        // The rays in AddBuilding find the ground by these colliders, so they come after the
        // island is scaled and placed and before the first building.
        foreach (var part in island.GetAllInChildren<MeshRenderer>())
            part.Object.Add<MeshCollider>().Mesh = part.Mesh;
        AddBuilding("Lighthouse", new Vector3(-40, 0, -30));
        AddBuilding("Radar", new Vector3(36, 0, 22));
        AddBuilding("OilWell", new Vector3(-30, 0, 40));
        AddBuilding("Bunker", new Vector3(46, 0, -44));

        void AddBuilding(string model, Vector3 at)
        {
            var building = ContentFolder.Shipped.Create("building/" + model);
            AddBox(building);
            // Only the start of the ray is lifted: for the lighthouse it falls from (90, 500,
            // 110). If it meets nothing, the building stands at the height given by place and at,
            // which is 0 here.
            var down = new Ray(place + at with { Y = 500 }, -Vector3.UnitY);
            building.Position = Physics.Cast(down, out var ground) ? ground.Point : place + at;
        }
    }

    /// <summary>Gives an object that stands at the origin a box around all that can be seen of it.</summary>
    private static void AddBox(SceneObject target)
    {
        var parts = target.GetAllInChildren<MeshRenderer>();
        // Aggregate throws on an empty sequence, so an object without renderers leaves here and
        // gets no box.
        if (parts.Count == 0)
            return;
        var bounds = parts.Select(part => part.Bounds).Aggregate((all, part) => all.With(part));
        // What lies under water can't be seen or tapped.
        bounds = Bounds.FromCorners(bounds.Min with { Y = 0 }, bounds.Max);
        var box = target.Add<BoxCollider>();
        box.Center = bounds.Center;
        box.Size = bounds.Size;
    }

    /// <summary>The camera's hands: picks with taps, pans with drags, comes nearer with pinches.</summary>
    private sealed class Picker : Component
    {
        private Lines frame = null!;
        private SceneObject? picked;
        private Vector3 goal;

        public Label? Name { get; set; }

        public Label? Place { get; set; }

        protected override void OnStarted()
        {
            // Starting from the camera's own place keeps the view still until the first drag or
            // pinch.
            goal = Object.Position;
            frame = new SceneObject("Frame").Add<Lines>();
            (frame.Color, frame.Width) = (new Color(0.95f, 0.74f, 0.3f), 2);
            Object.Add<TapGesture>().Recognised.Add(tap => Pick(tap.Selected, tap.Hit.Point));
            Object.Add<LongPressGesture>().Recognised.Add(press => Turn(press.Selected));
            Object.Add<DragGesture>().Recognised.Add(drag => Pan(drag.Delta));
            Object.Add<PinchGesture>().Recognised.Add(pinch => Near(pinch.Delta));
            // Fills the plate and draws a frame before the first tap. It must come after frame is
            // made, because Pick clears and redraws it.
            if (Object.World.FindFirst<BoxCollider>() is { } first)
                Pick(first.Object, first.Object.Position);
        }

        protected override void OnLateFrame()
        {
            // Covers a share of the remaining way each frame, 16 percent at 0.02 seconds. The cap
            // of 1 keeps a long frame from shooting past the goal.
            Object.Position = Vector3.Lerp(Object.Position, goal, Math.Min(1, 8 * Clock.RealDelta));
            if (picked.IsGone())
                return;
            // The edges are stored relative to the picked object, so they need no rebuilding while
            // it turns; moving the frame's own object is enough.
            frame.Object.PlaceAt(picked.Position, picked.Rotation);
        }

        private void Pick(SceneObject? target, Vector3 at)
        {
            frame.Clear();
            picked = target?.Get<BoxCollider>() == null ? null : target;
            // A target without a box, such as a part of the island, still shows its name but gets
            // no frame; no target at all shows "Nothing".
            Name!.Text = picked?.Name.Replace("(Clone)", "") ?? target?.Name ?? "Nothing";
            Place!.Text = $"{at.X:0}, {at.Y:0}, {at.Z:0}";
            if (picked?.Get<BoxCollider>() is { } box)
                AddFrame(box.Center, box.Size / 2);
        }

        private void AddFrame(Vector3 center, Vector3 half)
        {
            // The twelve edges come in three groups of four, one group for each axis. The two low
            // bits of edge choose the signs on the other two axes, and the line runs from minus to
            // plus along its own. Edge 6 belongs to axis 1 and flips X: with a half size of (1, 2,
            // 3) it goes from (1, -2, -3) to (1, 2, -3).
            for (var edge = 0; edge < 12; edge++)
            {
                var axis = edge / 4;
                var from = -half;
                if ((edge & 1) != 0)
                    from[(axis + 1) % 3] *= -1;
                if ((edge & 2) != 0)
                    from[(axis + 2) % 3] *= -1;
                var to = from;
                to[axis] *= -1;
                frame.Add(center + from, center + to);
            }
        }

        private static void Turn(SceneObject? target)
        {
            // The island's parts have no box, so a long press on the ground turns nothing.
            if (target?.Get<BoxCollider>() != null)
                Tween.Rotate(target, target.Euler + new Vector3(0, 90, 0), 1.5f);
        }

        /// <summary>
        /// The goal moves against the drag, so that the scene seems to follow the finger: 10 pixels
        /// to the right take it 6 units towards negative X. Its height stays the same.
        /// </summary>
        private void Pan(Vector2 pixels) => goal += new Vector3(-pixels.X, 0, -pixels.Y) * 0.6f;

        private void Near(float centimetres)
        {
            // Steps along the view direction, 40 units for each centimetre. A step that would end
            // outside the heights between 60 and 500 is dropped whole, not shortened, so the
            // camera can stop a little before the limit.
            var next = goal + Object.Forward * (centimetres * 40);
            if (next.Y is > 60 and < 500)
                goal = next;
        }
    }
}
