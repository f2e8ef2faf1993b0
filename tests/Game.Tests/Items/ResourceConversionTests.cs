/*
 * Checks when a cost is met at once, when a dialog asks first, and when missing resources can be
 * paid for with diamonds. The callbacks append to heard, so its text shows which of them ran and
 * in what order.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Items;

public sealed class ResourceConversionTests : IDisposable
{
    private readonly WindowGame game = new();
    private string heard = "";

    public ResourceConversionTests()
    {
        ConfigManager
            .GetInstance()
            .ResourceConversion()
            .Fill("Id;Base;UnreducedDiamond;Exponent", "1;100;9;1", "2;100;9;1");
        // Against these 500 gold and 4 diamonds the costs below are measured.
        DataPool.Instance.roleDataMgr.Init(
            JsonData.Parse("""{"gold":500,"steel":500,"diamond":4}""")
        );
        UIMessageUtil.ShowMsgBoxEx("Home", "");
    }

    public void Dispose() => game.Dispose();

    private static ResourceConversionManager Prices => ResourceConversionManager.Instance;

    /// <summary>
    /// Looked up on each access; null means that no dialog is open.
    /// </summary>
    private UIOneKeyHarvestWindow? Dialog => game.World.FindFirst<UIOneKeyHarvestWindow>();

    [Fact]
    public void What_lacks_nothing_happens_at_once_but_a_repair_still_asks()
    {
        Prices.ShowResourceConversion(500, 0, 0, 0, _ => heard += "act ");
        Assert.Equal(("act ", null), (heard, Dialog));
        Prices.ShowResRepairSHip(500, 0, 0, 0, _ => heard += "repair ");
        Assert.Equal("500", Dialog!.goldTxt!.Text);
        game.Click(Dialog.btnOk);
        Assert.Equal("act repair ", heard);
    }

    [Theory]
    [InlineData(800, "act")]
    [InlineData(1000, "")]
    public void Only_who_has_the_diamonds_can_pay_with_them(long gold, string acted)
    {
        // A cost of 800 lacks 300, which the diamonds cover; 1000 lacks 500, which they do not, so
        // pressing OK runs nothing.
        Prices.ShowResourceConversion(gold, 0, 0, 0, _ => heard += "act");
        Assert.Equal("", heard);
        game.Click(Dialog!.btnOk);
        Assert.Equal(acted, heard);
        Prices.ShowResRepairSHip(gold, 0, 0, 0, _ => heard += "act", by => heard += by?.Name);
        var box = WindowGame.Windows.GetTopWindowSceneObject()!.Get<UIMessageBoxWindow>()!;
        // Leaving by PopBtn must not act; the last callback receives the pressed button instead,
        // and its name is appended.
        game.Click(box.PopBtn);
        Assert.Equal(acted + box.PopBtn!.Object.Name, heard);
    }
}
