using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Island;

/// <summary>Where buildings of the real game come to stand when the player doesn't choose.</summary>
public sealed class PortGrowthTests : IDisposable
{
    private readonly WindowGame game = new();

    public PortGrowthTests() => WindowGame.LoadTables();

    public void Dispose() => game.Dispose();

    [Fact]
    public void There_is_room_for_all_buildings_that_a_player_may_have()
    {
        var port = new GrownPort();
        port.Grow(60);
        Assert.Empty(port.Homeless);
    }
}
