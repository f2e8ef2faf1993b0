using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game;

/// <summary>
/// Base of the tests in which the game's client plays on a practice server. Both are fresh, and the tables hold just
/// enough for a new player; a test adds the rows that its feature needs.
/// </summary>
public abstract class PlayedServer : IDisposable
{
    /// <summary>What a new player has.</summary>
    protected static readonly int FirstDiamonds = JsonData.Parse(
        File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "practice", "newplayer.json"))
    )["role"]!["diamond"]!.ToInt32();

    protected PlayedServer()
    {
        Tables.Ship().Fill("Id;Hp;MainGunNum", "301;900;2");
        Tables.InitIsland().Fill("Id;IslandType;Position", "1;1001;500");
        Tables.InitBuild().Fill("Id;BuildType;BuildLv;GunId", "1;10012;1;[]", "2;10016;1;[401]");
        Tables
            .InitShip()
            .Fill(
                "Id;Seq;ShipType;Position;InitMainGun;InitCaptain;InitSailor",
                """1;1;301;2;[{"gun_type":401},{"gun_type":401}];{"type":601,"lv":1};[701]"""
            );
        Tables.PlayerHeadIcon().Fill("Id", "1", "2");
        Tables.ProtectTimeBuy().Fill("Id;BuyTime;DiamondCost", "1;3600;200");
        Server = Start();
    }

    protected Client Client { get; } = new();
    protected ConfigManager Tables { get; } = new();
    protected GameServer Server { get; private set; }

    /// <summary>Where the players are kept.</summary>
    protected string Folder => Path.Combine(Client.App.Core.Folder, "players");

    /// <summary>Another server takes over what is on the disk.</summary>
    protected void Restart()
    {
        Server.Dispose();
        Server = Start();
    }

    /// <summary>What is due fails in silence, so that the player goes on: tests have to look for it.</summary>
    protected bool AreFaultsExpected { get; set; }

    public void Dispose()
    {
        Server.Dispose();
        var faults = Client.App.Core.Lines.Where(line => line.Contains(Dues.Fault)).ToList();
        Client.Dispose();
        if (!AreFaultsExpected)
            Assert.Empty(faults);
    }

    private GameServer Start() => new(new PlayerStore(Folder), 0, Tables);
}
