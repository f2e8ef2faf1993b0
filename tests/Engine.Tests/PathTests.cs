using System.Numerics;

namespace Saltmere.Engine.Tests;

public class PathTests
{
    /// <summary>'#' is land, a digit a tag; the first line lies furthest back.</summary>
    private static PathGrid Read(params string[] lines)
    {
        var grid = new PathGrid(lines[0].Length, lines.Length, 10);
        for (var z = 0; z < lines.Length; z++)
        for (var x = 0; x < lines[0].Length; x++)
        {
            var letter = lines[^(z + 1)][x];
            grid.SetOpen(z * grid.Width + x, letter != '#');
            if (char.IsDigit(letter))
                grid.SetTag(z * grid.Width + x, letter - '0');
        }
        return grid;
    }

    private static Vector3 At(float x, float z) => new(x * 10 + 5, 0, z * 10 + 5);

    private static float Length(PathRequest path) =>
        path.Waypoints.Zip(path.Waypoints.Skip(1), Vector3.Distance).Sum();

    [Fact]
    public void Answers_come_with_the_next_frame_in_the_order_asked()
    {
        using var test = new TestWorld();
        var grid = Read("....", "....");
        var order = new List<int>();
        PathRequest? late = null;
        grid.Find(At(0, 0), At(3, 1), _ => order.Add(1));
        grid.Find(
            At(0, 0),
            At(1, 1),
            _ =>
            {
                order.Add(2);
                late = grid.Find(At(0, 0), At(1, 0), _ => order.Add(4));
            }
        );
        grid.Find(At(0, 0), At(2, 0), _ => order.Add(3));
        Assert.Empty(order);
        test.Step();
        Assert.Equal([1, 2, 3], order);
        Assert.False(late!.IsDone);
        test.Step();
        Assert.Equal([1, 2, 3, 4], order);
    }

    [Theory]
    [InlineData(7, 0, 70)]
    [InlineData(7, 4, 85)]
    public void Open_water_is_crossed_in_a_straight_line(int x, int z, float atMost)
    {
        using var test = new TestWorld();
        var path = Read("........", "........", "........", "........", "........")
            .Find(At(0, 0), At(x, z));
        test.Step();
        Assert.Equal(2, path.Waypoints.Count);
        Assert.InRange(Length(path), atMost - 5, atMost);
    }

    [Fact]
    public void Land_is_rounded_and_what_lies_behind_it_is_approached()
    {
        using var test = new TestWorld();
        var grid = Read(
            ".........",
            ".#######.",
            ".#...#...",
            ".#...#.##",
            ".#####.#.",
            "......###"
        );
        var round = grid.Find(At(0, 4), At(6, 2));
        var island = grid.Find(At(0, 0), At(3, 3));
        var shore = grid.Find(At(0, 0), At(4, 4));
        test.Step();
        Assert.Equal(At(6, 2), round.Waypoints[^1]);
        Assert.InRange(Length(round), 120, 200);
        for (var share = 0f; share <= 1; share += 0.01f)
        for (var i = 1; i < round.Waypoints.Count; i++)
        {
            var on = Vector3.Lerp(round.Waypoints[i - 1], round.Waypoints[i], share);
            Assert.True(grid.IsOpen(grid.CellAt(on)), $"The way leads over land at {on}");
        }
        // The lake can't be reached, so the way ends at the nearest open sea.
        Assert.InRange(Vector3.Distance(island.Waypoints[^1], At(3, 3)), 15, 31);
        Assert.Equal(
            grid.Region(grid.CellAt(At(0, 0))),
            grid.Region(grid.CellAt(shore.Waypoints[^1]))
        );
    }

    [Theory]
    [InlineData(PathGrid.AllTags, 3, 3)]
    [InlineData(~(1u << 2), 3, 5)]
    [InlineData(1u << 1, 3, 0)]
    [InlineData(1u << 9, 3, -1)]
    [InlineData(PathGrid.AllTags, 50, 5)]
    public void The_nearest_place_is_chosen_by_tags(uint tags, float x, int column)
    {
        var grid = Read("1#222.", "1#222.", "1#222.");
        var found = grid.TryFindNearest(At(x, 1), out var place, tags);
        Assert.Equal(column >= 0, found);
        if (found)
            Assert.Equal(column + grid.Width, grid.CellAt(place));
        Assert.False(grid.TryFindNearest(At(50, 0), out _, tags, within: 100));
    }

    [Fact]
    public void A_follower_goes_round_land_and_reports_its_arrival_once()
    {
        using var test = new TestWorld();
        var grid = Read(".......", ".#####.", ".......", ".......");
        var boat = new SceneObject("boat") { Position = At(3, 1) };
        var follower = boat.Add<PathFollower>();
        (follower.Grid, follower.Speed, follower.LookAhead) = (grid, 20, 6);
        follower.Target = new SceneObject("goal") { Position = At(3, 3) };
        follower.SearchInterval = 1000;
        var arrivals = 0;
        follower.Reached.Add(() => arrivals++);
        for (var i = 0; i < 900; i++)
        {
            test.Step(1 / 50d);
            Assert.True(grid.IsOpen(grid.CellAt(boat.Position)), $"On land at {boat.Position}");
        }
        Assert.Equal(1, arrivals);
        Assert.InRange(Vector3.Distance(boat.Position, At(3, 3)), 0, 0.5f);
        follower.Target.DestroyNow();
        Assert.Throws<InvalidOperationException>(follower.SearchPath);
    }

    [Theory]
    [InlineData("-500,0 > 500,0 | 500,0 > -500,0", 79)]
    [InlineData("-500,0 > 500,0 | 0,-500 > 0,500", 79)]
    [InlineData("-500,0 > 500,0 | 0,10 > 0,10", 79)]
    [InlineData("-500,0 > 500,0 | 500,0 > -500,0 | 0,-500 > 0,500 | 0,500 > 0,-500", 79)]
    [InlineData("0,0 > 500,0 | 0,60 > 500,60 | 0,120 > 500,120", 59)]
    public void Ships_pass_each_other_and_arrive(string courses, float least)
    {
        using var test = new TestWorld();
        var agents = new List<(AvoidanceAgent Agent, Vector3 Goal)>();
        foreach (var course in courses.Split('|'))
        {
            var ends = course.Split('>').Select(Spot).ToArray();
            var agent = new SceneObject("ship") { Position = ends[0] }.Add<AvoidanceAgent>();
            (agent.Radius, agent.TimeHorizon, agent.NeighbourDistance) = (40, 20, 400);
            agents.Add((agent, ends[1]));
        }
        var closest = float.PositiveInfinity;
        for (var step = 0; step < 3000; step++)
        {
            foreach (var (agent, goal) in agents)
            {
                var left = goal - agent.Object.Position;
                agent.Move(left.Length() < 15 ? Vector3.Zero : Vector3.Normalize(left) * 50);
            }
            Avoidance.Step(0.02f);
            for (var a = 0; a < agents.Count; a++)
            for (var b = 0; b < a; b++)
                closest = Math.Min(
                    closest,
                    Vector3.Distance(
                        agents[a].Agent.Object.Position,
                        agents[b].Agent.Object.Position
                    )
                );
        }
        Assert.InRange(closest, least, 500);
        foreach (var (agent, goal) in agents)
            Assert.InRange(Vector3.Distance(agent.Object.Position, goal), 0, 60);
        test.Step();
        Assert.Empty(test.Errors);
    }

    private static Vector3 Spot(string text) =>
        TextValues.TryParse(typeof(Vector2), text.Trim(), out var value)
            ? new Vector3(((Vector2)value!).X, 0, ((Vector2)value).Y)
            : throw new FormatException(text);
}
