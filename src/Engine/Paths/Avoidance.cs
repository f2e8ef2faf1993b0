using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Keeps moving things from running into each other. Each takes half of the smallest change of course that leads
/// two of them past one another, so that both give way to the same side.
/// </summary>
public static class Avoidance
{
    /// <summary>Rounds in which a velocity is brought in line with all neighbours.</summary>
    private const int Rounds = 12;

    /// <summary>Seconds in which two that overlap drift apart.</summary>
    private const float Parting = 4;

    private static readonly List<AvoidanceAgent> Near = [];
    private static readonly List<Limit> Limits = [];

    /// <summary>Moves all agents by a number of seconds; whoever steps them calls this.</summary>
    public static void Step(float seconds)
    {
        var agents = World.Current.Agents;
        foreach (var agent in agents)
            agent.Place = PathGrid.Flat(agent.Object.Position);
        // All choose by the velocities of the step before, so that their order doesn't matter.
        Span<Vector2> chosen =
            agents.Count <= 256 ? stackalloc Vector2[agents.Count] : new Vector2[agents.Count];
        for (var i = 0; i < agents.Count; i++)
            chosen[i] = Choose(agents[i], agents);
        for (var i = 0; i < agents.Count; i++)
        {
            var velocity = new Vector3(chosen[i].X, 0, chosen[i].Y);
            agents[i].Velocity = agents[i].Steering?.Invoke(velocity, seconds) ?? velocity;
            if (agents[i].Velocity != Vector3.Zero)
                agents[i].Object.Position += agents[i].Velocity * seconds;
        }
    }

    private static Vector2 Choose(AvoidanceAgent agent, List<AvoidanceAgent> all)
    {
        var wanted = PathGrid.Flat(agent.Wanted);
        var fastest = wanted.Length();
        if (fastest == 0)
            return wanted;
        FindNeighbours(agent, all);
        Limits.Clear();
        foreach (var other in Near)
            Limits.Add(Limit.Between(agent, other));
        var velocity = wanted;
        for (var round = 0; round < Rounds; round++)
        {
            var worst = 0f;
            var by = Vector2.Zero;
            foreach (var limit in Limits)
            {
                var lack = limit.Least - Vector2.Dot(velocity, limit.Away);
                if (lack > worst)
                    (worst, by) = (lack, limit.Away);
            }
            if (worst <= fastest * 0.001f)
                break;
            velocity += by * worst;
            if (velocity.Length() is var speed && speed > fastest)
                velocity *= fastest / speed;
        }
        return velocity;
    }

    private static void FindNeighbours(AvoidanceAgent agent, List<AvoidanceAgent> all)
    {
        Near.Clear();
        foreach (var other in all)
            if (
                other != agent
                && other.Velocity.Length() >= agent.LeastPace
                && Vector2.Distance(agent.Place, other.Place) <= agent.NeighbourDistance
            )
                Near.Add(other);
        if (Near.Count > agent.MostNeighbours)
            KeepNearest(agent);
    }

    private static void KeepNearest(AvoidanceAgent agent)
    {
        Near.Sort(
            (a, b) =>
                Vector2
                    .DistanceSquared(agent.Place, a.Place)
                    .CompareTo(Vector2.DistanceSquared(agent.Place, b.Place))
        );
        Near.RemoveRange(agent.MostNeighbours, Near.Count - agent.MostNeighbours);
    }

    /// <summary>What another agent asks of a velocity: at least so much in a direction.</summary>
    private readonly record struct Limit(Vector2 Away, float Least)
    {
        public static Limit Between(AvoidanceAgent agent, AvoidanceAgent other)
        {
            // Not by its velocity: for one that hardly moves, to wait would always be the smallest change.
            var own = PathGrid.Flat(agent.Wanted);
            var relative = own - PathGrid.Flat(other.Wanted);
            var to = other.Place - agent.Place;
            var reach = agent.Radius + other.Radius;
            var (away, depth) =
                to.LengthSquared() > reach * reach
                    ? Pass(to, relative, reach, agent.TimeHorizon)
                    : Part(to, relative, reach);
            // One that stands still gives no way, so the other does all of it.
            var share = other.Wanted == Vector3.Zero || other.Velocity == Vector3.Zero ? 1 : 0.5f;
            return new Limit(away, Vector2.Dot(own, away) + depth * share);
        }

        /// <summary>
        /// The relative velocities that lead to a collision in time form a cone with a round tip. Answers the way
        /// out of it and how deep inside this one lies.
        /// </summary>
        private static (Vector2 Away, float Depth) Pass(
            Vector2 to,
            Vector2 relative,
            float reach,
            float horizon
        )
        {
            var off = relative - to / horizon;
            var along = Vector2.Dot(off, to);
            if (along < 0 && along * along > reach * reach * off.LengthSquared())
                return (off / off.Length(), reach / horizon - off.Length());
            var side = to.X * off.Y - to.Y * off.X < 0 ? -1 : 1;
            var tangent = MathF.Sqrt(to.LengthSquared() - reach * reach);
            var edge = (to * tangent + Left(to) * (reach * side)) / to.LengthSquared();
            var away = Left(edge) * side;
            return (away, -Vector2.Dot(relative, away));
        }

        /// <summary>Two that overlap drift apart, slowly.</summary>
        private static (Vector2 Away, float Depth) Part(Vector2 to, Vector2 relative, float reach)
        {
            var distance = to.Length();
            var away = distance == 0 ? Vector2.UnitX : -to / distance;
            var pace = (reach - distance) / Parting;
            return (away, pace - Vector2.Dot(relative, away));
        }

        private static Vector2 Left(Vector2 of) => new(-of.Y, of.X);
    }
}
