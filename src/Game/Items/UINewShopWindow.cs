using Saltmere.Core.Text;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>The way into the shop, which hasn't opened yet.</summary>
public static class UINewShopWindow
{
    public static void ShowShopTab(int tab) =>
        UITipUtil.Show(Localization.Instance.GetString(Language.code_22));
}
