using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.DevTools;
using Saltmere.Game.Effects;
using Saltmere.Game.Tests.UI;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Battle;

/// <summary>Waves of the event island against a port, in their scene, without a window or a server.</summary>
public sealed class SiegeTests : IDisposable
{
    private const int FirstWaves = 3;

    private readonly WindowGame game = new();
    private readonly ITestOutputHelper output;

    public SiegeTests(ITestOutputHelper output)
    {
        this.output = output;
        WindowGame.LoadTables();
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// For balancing: `dotnet test tests/Game.Tests --filter Siege --logger "console;verbosity=detailed"` prints how each
    /// wave ends for a port of the level that it asks for, without any skill of its owner.
    /// </summary>
    [Fact]
    public void One_battery_beats_off_the_first_waves()
    {
        var won = new List<int>();
        for (
            var wave = 1;
            wave <= ConfigManager.GetInstance().MonsterSiege().GetConfig().Count;
            wave++
        )
        {
            var siege = new LocalSiege(wave) { Left = () => { } };
            siege.Enter();
            if (Play(siege, $"{wave}"))
                won.Add(wave);
        }
        Assert.Equal([1, 2, 3], won.Take(FirstWaves));
    }

    [Fact]
    public void A_great_fleet_takes_a_resource_island()
    {
        var attack = new LocalIsland(island: 11, level: 1) { Left = () => { } };
        attack.Enter();
        Assert.True(Play(attack, "island"));
    }

    [Fact]
    public void A_tap_on_a_name_means_the_ship_below_it()
    {
        var attack = new LocalIsland(island: 11, level: 1) { Left = () => { } };
        attack.Enter();
        var fight = StageFight.Await(game);
        game.Run(0.5);
        var ship = fight.DataSources.GetShips(false)[1];
        var name = ship.Blood!.Object.Position;
        game.World.Pointers.Press(0, new(name.X, name.Y));
        game.Core.Step();
        game.World.Pointers.Release(0, new(name.X, name.Y));
        game.Run(0.4);
        var orders = World.Current.FindFirst<ShipSelectManager>()!;
        Assert.Equal([ship.SelectControl!], orders.ShipList);
        FightRoad.LeadHome();
        game.Enter("MainScene");
    }

    [Fact]
    public void View_stays_where_the_player_looks_until_all_ships_have_their_order()
    {
        var attack = new LocalIsland(island: 11, level: 1) { Left = () => { } };
        attack.Enter();
        var fight = StageFight.Await(game);
        var camera = World.Current.FindFirst<CameraManager>()!;
        var orders = World.Current.FindFirst<ShipSelectManager>()!;
        var target = fight.DataSources.GetBuildings(true)[0];
        World.Current.FindFirst<FightReplayManager>()!.StayAt(target.Position);
        var looked = camera.TargetPos;

        game.Click(orders.CancelBtn);
        game.Run(1);
        Assert.Equal(looked, camera.TargetPos);

        var at = Camera.Main!.WorldToScreen(target.Position);
        game.World.Pointers.Press(0, new(at.X, at.Y));
        game.Core.Step();
        game.World.Pointers.Release(0, new(at.X, at.Y));
        game.Run(0.4);
        Assert.All(orders.ShipList, ship => Assert.Equal(target, ship.AttackTarget));
        Assert.NotEqual(looked, camera.TargetPos);

        // Where there is nothing but sea, nobody looks for long.
        World.Current.FindFirst<FightReplayManager>()!.StayAt(new(-9000, 0, -9000));
        looked = camera.TargetPos;
        game.Run(2);
        Assert.Equal(looked, camera.TargetPos);
        game.Run(5);
        Assert.NotEqual(looked, camera.TargetPos);
        FightRoad.LeadHome();
        game.Enter("MainScene");
    }

    private bool Play(LocalJudge siege, string name)
    {
        var fight = StageFight.Await(game);
        while (siege.HasWon == null)
        {
            Assert.True(fight.Context.currentTime <= Const.MONSTERSIEGE_TIME * 1000 + 1000);
            for (var i = 0; i < 50 && siege.HasWon == null; i++)
                fight.Step();
            game.Core.Step(0.02);
        }
        var sources = fight.DataSources;
        output.WriteLine(
            $"{name}: {(siege.HasWon == true ? "won" : "lost")} after {fight.Context.currentTime / 1000} s; "
                + $"{sources.GetSinkShips(true).Count} enemies sunk, {sources.GetShips(true).Count} left; "
                + $"{sources.GetSinkShips(false).Count} own ships sunk"
        );
        FightRoad.LeadHome();
        game.Enter("MainScene");
        return siege.HasWon == true;
    }
}
