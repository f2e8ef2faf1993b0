using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>The shop: cards for resources, peace and heavier fleets, a tab for each.</summary>
public sealed class UINewShopWindow : UIWindow
{
    public UINewShopTabControl? typeControl;

    /// <summary>Where the tabs' page goes.</summary>
    public SceneObject? content;

    /// <summary>The part of the page that each tab shows, and the picture above it.</summary>
    private static readonly Dictionary<int, (int SubType, string Banner)> tabs = new()
    {
        [ShopType.Res] = (UINewShopResource.ShopSubType.Res, "com_shop_iconziyuan"),
        [ShopType.Protect] = (UINewShopResource.ShopSubType.Protect, "com_shop_iconbaohu"),
        [ShopType.Weight] = (UINewShopResource.ShopSubType.Weight, "com_shop_iconchuanwu"),
    };

    private UINewShopResource? panel;
    private int currentShopType = ShopType.Res;

    /// <summary>Opens the shop on a tab.</summary>
    /// <param name="tab">See <see cref="ShopType"/>.</param>
    public static UINewShopWindow? ShowShopTab(int tab)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UISHOP, "UIShop")
            ?.Get<UINewShopWindow>();
        window?.ShowTab(tab);
        return window;
    }

    public void ShowTab(int tab)
    {
        if (tabs.ContainsKey(tab))
            currentShopType = tab;
    }

    /// <summary>Takes the offers that run now, for whoever has asked for them.</summary>
    public void InitShopData(JsonData? gifts) =>
        DataPool.Instance.shopDataMgr.AddShopInfoJson(gifts);

    public override bool IsHideMainCamera() => true;

    protected override void OnStarted()
    {
        base.OnStarted();
        typeControl!.SwitchTab(currentShopType);
        typeControl.OnDataTypeChangeEvent = LoadBlueprintPanel;
    }

    private void LoadBlueprintPanel(int tab)
    {
        currentShopType = tab;
        panel ??= MakePanel();
        if (panel == null)
            return;
        var (subType, banner) = tabs[tab];
        panel.Object.Find("Image_banner")!.Get<Image>().SetSprite(AssetFamilyName.UISHOP, banner);
        panel.Show(subType);
    }

    private UINewShopResource? MakePanel()
    {
        var made = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UISHOP,
            "UINewShopResourcePanel"
        );
        if (made == null)
            DebugHelp.LogError(
                "[UINewShopWindow] LoadSceneObject UIShopCommonResourcePanel Failed"
            );
        made?.SetParent(content, keepWorld: false);
        var panel = made?.Get<UINewShopResource>();
        panel?.NowBuyShopType = BuyShopType.Carda;
        return panel;
    }
}

/// <summary>Its tabs, which scripts can take out and put back.</summary>
public sealed class UINewShopTabControl : UICheckBoxControl
{
    /// <param name="type">See <see cref="ShopType"/>.</param>
    public void HideTab(int type) => ShowTab(type, false);

    public void ShowTab(int type) => ShowTab(type, true);

    public void ShowTab(int type, bool isShow) =>
        listData.Find(box => box.TagIndex == type)?.Object.SetActive(isShow);

    /// <summary>Chooses a tab without telling anyone.</summary>
    public void SwitchTab(int type) => SetCheckBoxSelectedClick(type);

    /// <summary>Goes to the first tab that is left.</summary>
    public void ClickFirstAvailableBox()
    {
        if (listData.Find(box => box.Object.IsActive) is not { } first)
            return;
        first.IsSelected = true;
        first.InvokeClick();
    }
}
