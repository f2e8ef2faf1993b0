using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Campaigns;

public sealed class CarbonWindowTests : IDisposable
{
    private readonly WindowGame game = new();

    public CarbonWindowTests() => WindowGame.LoadTables();

    public void Dispose() => game.Dispose();

    /// <summary>The mode buttons draw the chart without it.</summary>
    [Fact]
    public void A_script_may_have_an_island_tell_its_story()
    {
        var window = WindowGame
            .Windows.PushWindow(AssetFamilyName.UIRESISLAND, "UICarbonInfoWindow")!
            .Get<UICarbonWindow>()!;
        game.Run(0.1);
        window.Init(1, CarbonDiffcultMode.Normal, noDialog: true);
        Assert.Null(World.Current.FindFirst<UIDialogueWindown>());
        window.Init(1, CarbonDiffcultMode.Normal, noDialog: false);
        Assert.NotNull(World.Current.FindFirst<UIDialogueWindown>());
        Assert.NotEmpty(window.CarbonParent!.Children);
    }

    [Theory]
    [InlineData(-1, true)]
    [InlineData(0, false)]
    public void A_stage_names_the_level_that_the_player_lacks(int levels, bool isNamed)
    {
        const int stage = 20106;
        var needed = ConfigCarbonService.Instance.GetCarbonItemByID(stage)!.NeedRoleLv;
        DataPool.Instance.roleDataMgr.Init(new JsonData { ["level"] = needed + levels });
        var window = WindowGame
            .Windows.PushWindow(AssetFamilyName.UIRESISLAND, "UISubCarbonInfoWindow")!
            .Get<UISubCarbonWindow>()!;
        window.ShowCarbonInfo(stage, isOpen: true, isComplete: false);
        var why = DataPool.Instance.carbonDataMgr.WhyTooYoung(stage) ?? "Opens at";
        Assert.Equal(isNamed, window.FleetPower!.Text.Contains(why, StringComparison.Ordinal));
    }
}
