using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.HomePort;

/// <summary>A new player's port, played through its main window.</summary>
public sealed class PortScreenTests : IDisposable
{
    private readonly WholeGame game = new();
    private readonly UIMainWindow window;

    public PortScreenTests()
    {
        game.AwaitPort();
        window = game.Core.World.FindFirst<UIMainWindow>()!;
        game.Await(
            () => window.BuildLoader!.GetBuildByType(BUILD_TYPE.COMMAND_POST).Count == 1,
            "the buildings"
        );
        game.Run(1);
    }

    private static BuildDataManager Records => DataPool.Instance.buildDataMgr;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_building_gets_a_free_place_and_the_servers_id()
    {
        window.OnShopBuild(BUILD_TYPE.ARSENAL);
        game.Run(0.2);
        Assert.True(window.GetCreateBuildActive);
        var building = window.CreateBuildGestures!.GetBuild()!;
        window.OnBtnCreateBuildOk();
        game.Await(() => Records.IsBuildExist(BUILD_TYPE.ARSENAL), "the arsenal");
        Assert.False(window.GetCreateBuildActive);
        Assert.Equal(Records.GetBuildId(BUILD_TYPE.ARSENAL), building.BuildId);
        Assert.NotEqual(0, building.UpEndTime);
    }
}
