using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Battle;
using Saltmere.Game.DevTools;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Island;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.Design;
using Saltmere.Game.Tests.UI;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Fights;

namespace Saltmere.Game.Tests.Battle;

/// <summary>Whole fights in their scenes, one for each road into a fight.</summary>
public sealed class KeptBattlesTests : IDisposable
{
    /// <summary>Has two missions one after the other, and events with talks and tips.</summary>
    private const int RichestFight = 10106;

    private const int Escort = 10103;
    private const int Rival = 3;

    private readonly WindowGame game = new();

    public KeptBattlesTests() => WindowGame.LoadTables();

    public void Dispose()
    {
        FightReplayManager.ChooseLanding = UIPlayerMainWindow.Open;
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

    private void Play(LocalJudge judge, string name, bool isLost = false)
    {
        using var taps = new FightTaps(game);
        Kept.Compare($"Fights/{name}", taps.Play(judge, isLost));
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
}
