using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.DevTools;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.Chance;
using Saltmere.Game.Tests.Design;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Game.Tests.Battle;

/// <summary>
/// Whole fights in their scenes, led by a player who taps all that they offer. After each tap it is told what one sees and hears
/// that wasn't there before.
/// </summary>
public sealed class KeptBattlesTests : IDisposable
{
    /// <summary>Has two missions one after the other, and events with talks and tips.</summary>
    private const int RichestFight = 10106;

    private const int Escort = 10103;
    private const int Rival = 3;
    private const double Frame = 0.1;

    private readonly WindowGame game = new();
    private readonly Sounds sounds = new();
    private readonly List<string> lines = [];
    private readonly HashSet<string> known = [];
    private readonly List<string> news = [];
    private List<string> shown = [];

    public KeptBattlesTests()
    {
        WindowGame.LoadTables();
        Dice.Shared = new Random(1);
    }

    public void Dispose()
    {
        FightReplayManager.ChooseLanding = UIPlayerMainWindow.Open;
        sounds.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_campaign_shows_what_it_did()
    {
        var campaign = new LocalFight(RichestFight, Gather, LocalFight.AllSkills);
        campaign.Enter();
        Play(campaign, "Campaign");
    }

    [Fact]
    public void A_siege_shows_what_it_did()
    {
        var siege = new LocalSiege(wave: 3, LocalFight.AllSkills);
        siege.Enter();
        Play(siege, "Siege");
    }

    [Fact]
    public void An_arena_shows_what_it_did()
    {
        var duel = new LocalDuel(1, 1);
        duel.Enter();
        Play(duel, "Arena", isLost: true);
    }

    [Fact]
    public void A_convoy_shows_what_it_did()
    {
        var escort = new LocalFight(Escort);
        escort.Enter();
        Play(escort, "Convoy", isLost: true);
    }

    [Fact]
    public void A_raid_shows_what_it_did()
    {
        FightReplayManager.ChooseLanding = null;
        using var server = new GameServer(
            new PlayerStore(Path.Combine(game.Core.Folder, "players")),
            0,
            ConfigManager.GetInstance()
        );
        var port = new GuardedPort(server, server.Rivals.Find(Rival)!);
        var raid = new RaidTable.LocalRaid(port, ShipsAtWork.MixedFleet((port.Level + 1) / 2));
        raid.Enter(seed: 1);
        Play(raid, "Raid");
    }

    private static List<JsonData> Gather(FightShips yard)
    {
        int[] kinds =
        [
            ShipType.Chaser,
            ShipType.Cruiser,
            ShipType.BattleShip,
            ShipType.AircraftCarrier,
        ];
        var fleet = kinds.Select(kind => yard.Make(FightRange.Type(kind))!).ToList();
        foreach (var (place, ship) in fleet.Index())
            ship["position"] = place + 1;
        return fleet;
    }

    private void Play(LocalJudge judge, string name, bool isLost = false)
    {
        judge.Left = () => lines.Add("leads home");
        while (Fight.Current is not { Context.currentTime: > 0 })
            Step();
        var sources = Fight.Current.DataSources;
        // In even rows, the last digits would decide who is nearest.
        var uneven = new Random(1);
        foreach (var ship in sources.GetShips(false).Concat(sources.GetShips(true)))
            ship.Position +=
                new Vector3(uneven.Next(40), 0, uneven.Next(40)) / 3 + KeptFights.Hair();
        Run(2);
        Tell("at first");
        TapAll(sources);
        if (!isLost)
            Run(5);
        Tell("later");
        while (judge.HasWon == null)
        {
            // Those who lose fall one by one.
            if (sources.GetShips(!isLost).MaxBy(ship => ship.Target) is { } ship)
                ship.ShipData.Hp = 0;
            else if (sources.GetBuildings(!isLost).FirstOrDefault() is { } building)
                building.BuildingData.Hp = 0;
            Run(1);
            Tell("one falls");
        }
        Run(8);
        Tell("at the end");
        if (FindFree().Find(each => each.Object.Name == "DataBtn") is { } table)
            Tap(table);
        lines.AddRange(FindSights().Select(sight => sight.ToString()));
        FightRoad.LeadHome();
        game.Enter("MainScene");
        Kept.Compare($"Fights/{name}", lines);
    }

    /// <summary>Taps each button; then the last one of those that come of it, or else something in the scene.</summary>
    private void TapAll(DataSources sources)
    {
        var taps = 0;
        foreach (var control in FindFree().AsEnumerable().Reverse())
        {
            if (control.IsGone() || !StrayHand.IsFree(game.World, control))
                continue;
            var before = FindFree();
            Tap(control);
            TellPlaces(sources);
            if (FindFree().Except(before).LastOrDefault() is { } next)
                Tap(next);
            else if (sources.GetShips(false).FirstOrDefault() is { } own)
            {
                var (what, place) = (taps++ % 4) switch
                {
                    0 => ("an enemy", sources.GetShips(true).FirstOrDefault()?.Position),
                    1 => ("the sea", own.Position + new Vector3(300, 0, 300)),
                    2 => ("a building", sources.GetBuildings(true).FirstOrDefault()?.Position),
                    _ => ("a ship", own.Position),
                };
                if (place is { } at)
                    Tap(what, Hand.Seen(at));
            }
        }
    }

    private List<Component> FindFree() => StrayHand.FindFree(game.World);

    private void Tap(Component control) => Tap(control.Object.Path, Hand.Of(control));

    private void Tap(string what, Vector2 at)
    {
        game.World.Input.Press(1, at);
        Step();
        game.World.Input.Release(1, at);
        Run(0.5);
        Tell($"taps {what}");
    }

    private void Run(double seconds)
    {
        for (; seconds > Frame / 2; seconds -= Frame)
            Step();
    }

    private void Step()
    {
        // So that loading takes as many frames on each machine.
        TestCore.AwaitSideWork();
        game.Core.Step(Frame);
        World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
        var models = game
            .World.FindAll<MeshRenderer>()
            .Where(part => part.IsActiveAndEnabled && part.Mesh != null)
            .Select(part => part.Mesh!.Name);
        news.AddRange(models.Concat(FightWitness.FindLent()).Where(known.Add));
        if (Fight.Current is not { } fight)
            return;
        foreach (var isEnemy in (bool[])[false, true])
            fight.DataSources.GetShips(isEnemy).ForEach(KeptFights.HitSurely);
    }

    /// <summary>What has come since the last time; what comes and goes by itself only once in a fight.</summary>
    private void Tell(string when)
    {
        lines.Add(when);
        var screen = FindSights().Select(sight => sight.What).Distinct().ToList();
        Add("screen", screen.Except(shown));
        shown = screen;
        Add("scene", news);
        news.Clear();
        Add("heard", sounds.Heard.Where(known.Add));
        sounds.Heard.Clear();
    }

    private void Add(string kind, IEnumerable<string> things)
    {
        if (string.Join(", ", things) is { Length: > 0 } told)
            lines.Add($"  {kind}: {told}");
    }

    /// <summary>Without amounts, which hang on every single shot, and what glitters behind a result.</summary>
    private IEnumerable<Sight> FindSights() =>
        Sight
            .FindAll(game.World)
            .Where(sight =>
                sight.What is not (Sight.Plain or "Rays" or "Disc" or "Fill")
                && !sight.What.Trim('"', '+', '-').All(sign => char.IsDigit(sign) || sign == ',')
            );

    private void TellPlaces(DataSources sources)
    {
        var ships = sources.GetShips(false);
        Add("places", ships.Select(ship => $"{ship.ShipData.ShipName} {Place(ship.Position)}"));
        Add("view", [Place(World.Current.FindFirst<CameraManager>()!.TargetPos)]);
    }

    /// <summary>To whole hundreds.</summary>
    private static string Place(Vector3 at) => $"{at.X / 100:0} {at.Z / 100:0}";
}
