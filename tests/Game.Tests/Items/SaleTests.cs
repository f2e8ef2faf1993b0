/*
 * Opens the sale window for one owned product and checks that its proceeds are listed with grouped
 * digits and without amounts of zero.
 */
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Items;

public sealed class SaleTests
{
    [Fact]
    public void A_sale_tells_what_it_brings_in_grouped_numbers()
    {
        using var game = new WindowGame();
        ConfigManager
            .GetInstance()
            .Equip()
            .Fill("Id;SellGetRes", """7;{"gold":1500,"oil":0,"steel":80}""");
        DataPool.Instance.bagDataMgr.ListProductItem.Add(
            new BagProductItemData { ProductId = 1, ProductType = 7 }
        );
        UIArmsSellCommonWindow.Open(
            BagType.Type.Equip,
            1,
            UIArmsSellCommonWindow.DataListType.NotBuild,
            _ => { }
        );
        // Gold of 1500 reads 1,500, and oil at 0 gets no entry, which leaves two children.
        Assert.Equal(
            ["1,500", "80"],
            game.World.FindFirst<UIArmsSellCommonWindow>()!
                .listPanel!.Children.Select(gain => gain.Find("Value")!.Get<Label>()!.Text)
        );
    }
}
