using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Factory;
using Saltmere.Game.Fleet;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Fleet;

public sealed class ShipCareTests : IDisposable
{
    private readonly WindowGame game = new();

    public ShipCareTests() => WindowGame.LoadTables();

    public void Dispose() => game.Dispose();

    /// <summary>Who has some diamonds hears the price, also when it is too high for him.</summary>
    [Theory]
    [InlineData(0, 0, typeof(UITipWindow))]
    [InlineData(0, 60, typeof(UITipWindow))]
    [InlineData(0, 100_000, typeof(UIMessageBoxWindow))]
    [InlineData(1, 0, typeof(UIFactoryAccelerateWindow))]
    [InlineData(1, 60, typeof(UIMessageBoxWindow))]
    public void The_end_of_a_repair_has_its_price(int diamonds, int storedSeconds, Type shown)
    {
        WindowSamples.GiveShips();
        DataPool.Instance.roleDataMgr.Init(
            new JsonData { ["diamond"] = diamonds, ["military_accelerate_time"] = storedSeconds }
        );
        ShipCare.Finish(
            DataPool.Instance.shipDataMgr.ListShipItem.First(ShipCare.IsUnderRepair).ShipId
        );
        game.Run(0.1);
        Assert.Equal(
            [shown],
            new Component?[]
            {
                World.Current.FindFirst<UITipWindow>(),
                World.Current.FindFirst<UIMessageBoxWindow>(),
                World.Current.FindFirst<UIFactoryAccelerateWindow>(),
            }
                .OfType<Component>()
                .Select(window => window.GetType())
        );
    }

    /// <summary>He would agree to a price that nobody takes, or to diamonds for what he doesn't lack.</summary>
    [Fact]
    public void A_repair_under_way_costs_nothing_more()
    {
        WindowSamples.GiveShips();
        var begun = 0;
        ShipCare.RepairAll(
            DataPool.Instance.shipDataMgr.ListShipItem.Where(ShipCare.IsUnderRepair),
            () => begun++
        );
        Assert.Equal(1, begun);
    }
}
