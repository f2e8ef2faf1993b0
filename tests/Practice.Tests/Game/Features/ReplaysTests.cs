using Saltmere.Game.Battle;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Features;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class ReplaysTests : PlayedServer
{
    [Fact]
    public void The_address_of_a_recording_is_kept_with_its_fight()
    {
        Client.LogIn(Server);
        var player = Server.Players.Get(70);
        var names = new HashSet<string>();
        player.Change(() =>
        {
            names.Add(Replays.Begin(player, 7));
            names.Add(Replays.Begin(player, 8));
            return Reply.Ok();
        });
        Assert.Equal(2, names.Count);

        new BattleRequest().SetReplayUrl(7, "http://127.0.0.1:8098/storage/data_3days/a.gz", "");
        Client.StepUntil(() => Replays.AddressOf(player, 7) != "");
        Assert.Equal("http://127.0.0.1:8098/storage/data_3days/a.gz", Replays.AddressOf(player, 7));
        Assert.Equal("", Replays.AddressOf(player, 8));
    }
}
