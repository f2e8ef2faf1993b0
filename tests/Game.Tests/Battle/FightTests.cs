/*
 * Drives a bare fight by hand and checks its step order, its pausing and its star for destroyed
 * buildings. The constructor gives both sides empty teams and building commands, and each test
 * then adds only what it needs. Nodes write into one shared log when they run and refresh, so the
 * log's order shows the order inside Step. xUnit makes a new instance for each test, so fight and
 * log start afresh.
 */
using Saltmere.Engine;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Tests.Battle;

public sealed class FightTests : IDisposable
{
    private readonly World world = new(new ManualTime());
    private readonly Fight fight = new(17);
    private readonly List<string> log = [];

    public FightTests()
    {
        fight.Command = new EmptyFight
        {
            MyTeam = new ShipTeamCommand(),
            EnemyTeam = new ShipTeamCommand(),
            MyBuildCommand = new BuildCommand(),
            EnemyBuildCommand = new BuildCommand(),
        };
        fight.Command.AddAllCommand();
    }

    public void Dispose()
    {
        fight.End();
        world.Dispose();
    }

    /// <summary>
    /// Running and refreshing are two separate passes with opposite orders: the enemy's node runs
    /// first, but the player's refreshes first.
    /// </summary>
    [Fact]
    public void Tree_runs_before_the_nodes_refresh_and_enemies_before_the_player()
    {
        fight.Command.MyTeam.AddCommand(new Node("own", log));
        fight.Command.EnemyTeam.AddCommand(new Node("foe", log));

        fight.Step();

        Assert.Equal(["foe runs", "own runs", "own refreshes", "foe refreshes"], log);
    }

    [Fact]
    public void What_joins_in_a_step_runs_in_it_and_what_leaves_ends_at_once()
    {
        var leaving = new Node("old", log);
        var team = fight.Command.MyTeam;
        team.AddCommand(
            new Node("first", log) { OnRun = () => team.AddCommand(new Node("new", log)) }
        );
        team.AddCommand(leaving);
        // Set only now, since the callback needs the finished node. It removes itself in the
        // middle of its own run.
        leaving.OnRun = leaving.RemoveFromOwner;

        fight.Step();
        Assert.Equal(
            ["first runs", "old runs", "new runs", "first refreshes", "new refreshes"],
            log
        );
        // Leaving takes effect in two stages: the node already missed this step's refresh, yet
        // stays in the list until the next step clears it out.
        Assert.Contains(leaving, team.CommandList);

        fight.Step();
        Assert.DoesNotContain(leaving, team.CommandList);
    }

    [Fact]
    public void Fight_stands_still_until_no_reason_is_left()
    {
        fight.Command.MyTeam.AddCommand(new Node("own", log));
        // Two reasons hold the fight. Taking back QuitBox leaves Talk, so the step must neither
        // run a node nor move the time; once Talk is gone, one step adds 20.
        fight.Pause(FightPause.Talk);
        fight.Pause(FightPause.QuitBox);
        fight.Continue(FightPause.QuitBox);
        fight.Step();
        Assert.Empty(log);
        Assert.Equal(0, fight.Context.currentTime);

        fight.Continue(FightPause.Talk);
        fight.Step();
        Assert.Equal(["own runs", "own refreshes"], log);
        Assert.Equal(20, fight.Context.currentTime);
    }

    [Fact]
    public void Half_of_the_defenders_buildings_bring_one_star()
    {
        var stars = new Stars();
        fight.DataSources.SetFightStarControl(stars);
        foreach (var hp in new[] { 600, 400 })
            fight.DataSources.AddBuilding(
                new BuildingBase { BuildingData = { Hp = hp } },
                isEnemy: true
            );
        // Mines must not count. With this one the total would be 6000 instead of 1000, and 500
        // damage would be far from half.
        fight.DataSources.AddBuilding(
            new BuildingBase { BuildType = BuildingBase.NavalMine, BuildingData = { Hp = 5000 } },
            isEnemy: true
        );

        // Of 1000, 499 leaves 501, just short of half. One more reaches 500 and earns the star;
        // the next 300 leaves 200 and must not earn it again.
        fight.DataSources.HurtBuild(499, fight.Context);
        Assert.Equal(0, stars.StarNum);
        fight.DataSources.HurtBuild(1, fight.Context);
        fight.DataSources.HurtBuild(300, fight.Context);
        Assert.Equal(1, stars.StarNum);
        Assert.Equal(200, fight.DataSources.BuildingHp);
    }

    private sealed class EmptyFight : FightCommand;

    private sealed class Stars : IFightStars
    {
        public int StarNum { get; private set; }

        /// <summary>
        /// Counts each call, so a star given twice would show up as 2.
        /// </summary>
        public void AddStar() => StarNum++;
    }

    private sealed class Node : CommandTransform
    {
        private readonly string name;
        private readonly List<string> log;

        /// <summary>
        /// Binds to the current fight, so a node can be made only while there is one.
        /// </summary>
        public Node(string name, List<string> log)
        {
            (this.name, this.log) = (name, log);
            Fight.Current!.Bind(this);
        }

        public Action? OnRun { get; set; }

        public override void Run(CommandContext context)
        {
            // Logged before the callback, so that whatever the callback sets off comes after it in
            // the log.
            log.Add($"{name} runs");
            OnRun?.Invoke();
            base.Run(context);
        }

        public override void RefreshWithContext() => log.Add($"{name} refreshes");
    }
}
