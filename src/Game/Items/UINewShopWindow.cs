using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Items;

/// <summary>The way into the shop.</summary>
public static class UINewShopWindow
{
    /// <summary>Opens the shop on a tab, or says that it isn't open yet.</summary>
    public static void ShowShopTab(int tab) =>
        UIMainWindow.Open(AssetFamilyName.UISHOP, "UIShop")?.Send("ShowTab", tab);

    /// <summary>Opens the page of one kind of goods.</summary>
    public static void ShowGoods(int shop, int kind) =>
        UIMainWindow.Open(AssetFamilyName.UISHOP, "UIShopBuy")?.Send("ShowGoods", (shop, kind));
}
