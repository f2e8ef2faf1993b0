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
}
