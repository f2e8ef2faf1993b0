/*
 * Builds a sea with five islands and six ships that find their way between them. The order in
 * Build matters: the grid is made and published as PathGrid.Main, the islands close their part of
 * it, and only then are ships added and sent, so that the first search already knows the
 * obstacles. A tap reaches Fleet, which gives each Steersman a goal around the point. In each
 * frame a Steersman turns its path into a wanted velocity for its AvoidanceAgent, and Fleet then
 * steps the avoidance once for all of them.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class PathsGallery : GalleryScene
{
    public override string Summary =>
        "Ships find their way around islands and past each other; a tap sends them all.";

    public override void Build(World world)
    {
        SeaStage.Build(new Vector3(0, 330, -560), new Vector3(0, 0, -30), 46);
        // 120 by 70 cells of 9 units cover 1080 by 630; the corner lies at minus half of each,
        // which centres the grid on the origin.
        var grid = new PathGrid(120, 70, 9, new Vector3(-540, 0, -315));
        PathGrid.Main = grid;
        AddIsland(grid, "MediumIsland1", new Vector3(-130, 0, 60), 0.3f);
        AddIsland(grid, "MediumIsland2", new Vector3(130, 0, -50), 0.32f);
        AddIsland(grid, "SmallIsland1", new Vector3(-40, 0, -150), 0.26f);
        AddIsland(grid, "SmallIsland2", new Vector3(90, 0, 190), 0.3f);
        AddIsland(grid, "SmallIsland3", new Vector3(300, 0, 130), 0.2f);
        var fleet = new SceneObject("Fleet").Add<Fleet>();
        // Two staggered columns: even ships start at x -390, odd ones at -330, and z runs from
        // -150 to 140 in steps of 58.
        for (var i = 0; i < 6; i++)
            fleet.Add(new Vector3(-390 + i % 2 * 60, 0, -150 + i * 58));
        fleet.Send(new Vector3(350, 0, -60));
    }

    private static void AddIsland(PathGrid grid, string model, Vector3 place, float scale)
    {
        var island = ContentFolder.Shipped.Create("island/" + model);
        island.Position = place;
        island.LocalScale = new Vector3(scale);
        // Begins as a point at the island's place and grows by the box of each mesh.
        var bounds = new Bounds(place, Vector3.Zero);
        foreach (var part in island.GetAllInChildren<MeshRenderer>())
            bounds = bounds.With(part.Bounds);
        // The larger half side serves as the radius of a circle: half sides of 40 and 30 give 40
        // for the shore and 58 for the closed area. The extra 18 is just above the agents' radius
        // of 17, which leaves a ship room beside the shore.
        var radius = Math.Max(bounds.Extents.X, bounds.Extents.Z);
        grid.SetOpen(bounds.Center, radius + 18, open: false);
        island.World.FindFirst<Sea>()!.AddShore(bounds.Center, radius);
    }

    /// <summary>Steers its ships to where the player taps.</summary>
    private sealed class Fleet : Component
    {
        private readonly List<Steersman> ships = [];

        public void Add(Vector3 place)
        {
            var ship = SeaStage.AddShip("Destroyer01", "Gun127", place, 90);
            ship.LocalScale = new Vector3(0.3f);
            // The wake is optional; without its template the ship sails on with none. It hangs 60
            // local units astern, which the ship's scale of 0.3 makes 18 in the world.
            var wake = Template.Load("fighteffects/ShipTrail")?.Create(ship);
            if (wake != null)
                wake.LocalPosition = new Vector3(0, 0, -60);
            ships.Add(ship.Add<Steersman>());
        }

        /// <summary>Gives each ship a place of its own around a point.</summary>
        public void Send(Vector3 point)
        {
            for (var i = 0; i < ships.Count; i++)
            {
                // Six ships stand 60 degrees apart on a circle of 60 units, so neighbours are also
                // 60 apart, more than the 34 that two agents' radii need.
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / ships.Count);
                ships[i].SailTo(point + new Vector3(cosine, 0, sine) * 60);
            }
        }

        protected override void OnStarted() =>
            Object
                .Add<TapGesture>()
                .Recognised.Add(tap =>
                {
                    if (tap.HasHit)
                        Send(tap.Hit.Point);
                });

        /// <summary>
        /// Runs in the late frame, when the ships have handed over their wishes in OnFrame. One
        /// step serves all agents, so it belongs here and not in each Steersman.
        /// </summary>
        protected override void OnLateFrame() => Avoidance.Step(Clock.Delta);
    }

    /// <summary>Sails along its way, gives way to others, and draws its course.</summary>
    private sealed class Steersman : PathFollower
    {
        private AvoidanceAgent agent = null!;
        private Lines course = null!;

        public void SailTo(Vector3 goal)
        {
            // The goal object is made once and moved from then on. The search starts right away
            // rather than at the next interval, so a tap takes effect at once.
            Target ??= new SceneObject("Goal");
            Target.Position = goal;
            LastSearch = 0;
            SearchPath();
        }

        protected override void OnCreated()
        {
            (Speed, TurningSpeed, SlowdownDistance) = (34, 1.4f, 25);
            (LookAhead, PickNextDistance, EndReachedDistance) = (26, 16, 6);
            SearchInterval = 1;
            agent = Object.Add<AvoidanceAgent>();
            (agent.Radius, agent.TimeHorizon, agent.NeighbourDistance) = (17, 4, 130);
            course = new SceneObject("Course").Add<Lines>();
            (course.Color, course.Width) = (new Color(0.85f, 0.64f, 0.25f, 0.8f), 1.6f);
        }

        protected override void OnFrame()
        {
            if (CanSearchAgain && !HasReached && Clock.Now - LastSearch >= SearchInterval)
                SearchPath();
            var wanted = CalculateVelocity(Feet);
            // A ship that has arrived keeps asking for zero, or its agent would hold on to the
            // last wish.
            agent.Move(HasReached ? Vector3.Zero : wanted);
            // Above a speed of 5 the bow follows the real movement, evasion included; below that
            // the movement says too little, and the direction of the path decides.
            var heading = agent.Velocity.Length() > 5 ? agent.Velocity : TargetDirection;
            // Each frame covers a share of the remaining turn: 1.4 / 60, about 0.023, at 60 frames
            // a second. The cap of 1 keeps a long frame from turning past the heading.
            if (!HasReached && heading != Vector3.Zero)
                Object.Rotation = Quaternion.Slerp(
                    Object.Rotation,
                    Angles.Facing(heading + TargetDirection, Vector3.UnitY),
                    Math.Min(1, TurningSpeed * Clock.Delta)
                );
            course.Clear();
            if (HasReached)
                return;
            // Draws only what lies ahead: the first leg runs from the ship to its next waypoint,
            // the others from waypoint to waypoint. Starting at 1 or later keeps the index i - 1
            // valid when Waypoint is still 0. The lift by one unit holds the lines above the
            // water.
            for (var i = Math.Max(1, Waypoint); i < Waypoints.Count; i++)
                course.Add(
                    (i == Waypoint ? Feet : Waypoints[i - 1]) + Vector3.UnitY,
                    Waypoints[i] + Vector3.UnitY
                );
        }
    }
}
