using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>The shop: cards for resources, peace and heavier fleets, a tab for each.</summary>
public sealed class UINewShopWindow : UIWindow
{
    public UICheckBoxControl? typeControl;

    /// <summary>Where the tabs' pages go.</summary>
    public SceneObject? content;

    /// <summary>The cards of each tab.</summary>
    private static readonly Dictionary<int, int> tabs = new()
    {
        [6] = CardType.Gold,
        [7] = CardType.Protect,
        [8] = CardType.DockCost,
    };

    private readonly Dictionary<int, SceneObject> panelDic = [];
    private int currentShopType = 6;

    /// <summary>Opens the shop on a tab; on the first where it has none of that number.</summary>
    public static void ShowShopTab(int tab) =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UISHOP, "UIShop")
            ?.Get<UINewShopWindow>()
            ?.ShowTab(tab);

    public void ShowTab(int tab)
    {
        if (tabs.ContainsKey(tab))
            currentShopType = tab;
    }

    public override bool IsHideMainCamera() => true;

    protected override void OnStarted()
    {
        base.OnStarted();
        typeControl!.SetCheckBoxSelectedClick(currentShopType);
        typeControl.OnDataTypeChangeEvent = LoadBlueprintPanel;
    }

    /// <summary>Shows the page of a tab; each is made when it is first needed.</summary>
    private void LoadBlueprintPanel(int tab)
    {
        currentShopType = tab;
        foreach (var panel in panelDic.Values)
            panel.SetActive(false);
        if (panelDic.TryGetValue(tab, out var known))
            known.SetActive(true);
        else if (UIShopBuyWindow.MakePage(BuyShopType.Carda, tabs[tab], content!) is { } made)
            panelDic[tab] = made;
    }
}
