using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Campaigns;

namespace Saltmere.Game.Tests.Campaigns;

public sealed class CarbonManagerTests : IDisposable
{
    private readonly TestCore core = new();

    public CarbonManagerTests()
    {
        DataPool.Destroy();
        CarbonManager.Destroy();
        ConfigManager
            .GetInstance()
            .Carbon()
            .Fill("Id;OpenFogList", "1;[]", "2;[2]", "3;[2]", "4;[3]");
        Clear(1, 2);
    }

    private static CarbonManager Seas => CarbonManager.Instance;

    public void Dispose()
    {
        CarbonManager.Destroy();
        DataPool.Destroy();
        core.Dispose();
    }

    [Fact]
    public void A_new_sea_is_told_once_and_only_by_the_first_stage_that_opens_it()
    {
        Seas.Update();
        Assert.Equal((0, 0), (Seas.NewCarbonID, Seas.NewOpenedFogID));
        Clear(3, 4);
        Seas.Update();
        Assert.Equal((4, 3), (Seas.NewCarbonID, Seas.NewOpenedFogID));
        Assert.Equal([2], Seas.GetOpenedFogIDList);
        Assert.Equal([3, 4], Seas.NewCarbonStarRatingIDList);
        Seas.Update();
        Assert.Equal((0, 0), (Seas.NewCarbonID, Seas.NewOpenedFogID));
        Assert.Equal([2, 3], Seas.GetOpenedFogIDList);
    }

    [Fact]
    public void The_next_player_hears_of_his_own_news_only()
    {
        Seas.Update();
        // The old player's stages are still there when the logout comes, and the next one's come later.
        Seas.OnPlayerLogout();
        DataPool.Destroy();
        Clear(4);
        Seas.Update();
        Assert.Equal(0, Seas.NewOpenedFogID);
        Assert.Equal([3], Seas.GetOpenedFogIDList);
        Clear(2);
        Seas.Update();
        Assert.Equal(2, Seas.NewOpenedFogID);
    }

    private static void Clear(params int[] stages) =>
        DataPool.Instance.carbonDataMgr.Init(
            new JsonData
            {
                ["carbon_list"] = JsonData.NewArray(
                    stages.Select(stage => new JsonData { ["carbon_id"] = stage })
                ),
            }
        );
}
