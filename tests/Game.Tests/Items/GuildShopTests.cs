/*
 * Opens the guild shop on offers sent through GuildPush and checks its tabs, their order, the
 * details window and goods that are used up. Offer turns table rows into the JSON that
 * OnUnionShopChange takes, once before the window opens and once while it is open.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Guild;
using Saltmere.Game.Items;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Items;

public sealed class GuildShopTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_tab_shows_its_goods_the_strongest_first_and_what_is_new_after_a_refresh()
    {
        WindowGame.LoadTables();
        var rows = ConfigManager.GetInstance().UnionShop().GetItems().ToLookup(row => row.Tab);
        // Three goods on one tab and two on the other, so the number of cells tells which tab is
        // in view.
        Offer(rows[1].Take(3).Concat(rows[2].Take(2)));
        UIMessageUtil.ShowMsgBoxEx("Home", "");
        UIShopBuyWindow.Open(BuyShopType.UnionShop, 0);
        game.Run(0.5);
        var page = game.World.FindFirst<UIShopBuyUnionShopWindow>()!;
        Assert.Equal(3, Cells().Length);
        // Compared as numbers, because as text 900 would rank above 1000.
        var powers = Cells().Select(cell => Spelled(cell.powerValue!.Text)).ToArray();
        Assert.Equal(powers.OrderDescending(), powers);
        page.OnTypeChangeClick(UIShopBuyUnionShopWindow.PageType.BuyEquip);
        Assert.Equal(2, Cells().Length);
        game.Click(Cells()[0].btnShowInfo);
        game.Run(0.1);
        var details = game.World.FindFirst<UIArms2DInfoCommonWindow>()!;
        Assert.Equal(Cells()[0].titleName!.Text, details.armsName!.Text);
        Assert.NotEqual(0, details.infoPanel!.ChildCount);

        // Sent while the window stays on the second tab. Goods with none left must still be
        // listed, but without a buy button and with details locked.
        Offer(rows[2].Skip(5).Take(4), left: 0);
        Assert.Equal(4, Cells().Length);
        Assert.All(
            Cells(),
            cell => Assert.False(cell.btnBuy!.Object.IsActive || cell.btnShowInfo!.IsInteractable)
        );

        // Searches afresh on every call, since a tab change or an offer changes the cells.
        UIShopBuyUnionShopCell[] Cells() =>
            [.. page.scroll!.Object.GetAllInChildren<UIShopBuyUnionShopCell>()];

        // int.Parse takes no group separators, so a text such as Power 1,200 would throw.
        static int Spelled(string power) => int.Parse(power["Power ".Length..]);
    }

    private static void Offer(IEnumerable<ConfigItemUnionShop> rows, int left = 1) =>
        GuildPush.OnUnionShopChange(
            new JsonData
            {
                ["unionshop_commodity_list"] = JsonData.NewArray(
                    rows.Select(row => new JsonData { ["id"] = row.Id, ["remain_num"] = left })
                ),
            }
        );
}
