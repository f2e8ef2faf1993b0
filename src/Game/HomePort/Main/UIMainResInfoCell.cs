using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The popup of a resource: what the player has, what the mines yield in an hour, what the stores hold, and what is safe from raids.</summary>
public sealed class UIMainResInfoCell : Component, IOverlay
{
    public Label? Title;
    public Label? OwnedValue;
    public Label? ProductTitle;
    public Label? ProductValue;
    public Label? StoreTitle;
    public Label? StoreValue;
    public Label? ProtectTitle;
    public Label? ProtectValue;

    /// <summary>Says what to do about a full store.</summary>
    public Label? Full;
    public Button? Backbutton;

    /// <summary>The mines of the resource shown; 0 for none.</summary>
    [Derived]
    public int BuildType { get; private set; }

    public void Init(int iBuyType)
    {
        Title!.Text = GetTitle(iBuyType);
        GetValue(iBuyType, GetBuilds(iBuyType), out var product, out var store);
        ProductValue!.SetValue(product);
        StoreValue!.SetValue(store);
        ProtectValue!.Text = GetProtectValue(iBuyType);
        ShowOwned(iBuyType);
    }

    public string GetTitle(int iBuyType)
    {
        int[] titles = [Language.GOLD, Language.OIL, Language.STEEL, Language.ALUMINUN];
        return ResourceOf(iBuyType) == null
            ? ""
            : Localization.Instance.GetString(titles[iBuyType - 1]);
    }

    public List<BuildItemData> GetBuilds(int iBuyType)
    {
        BuildType = ResourceOf(iBuyType)?.Building ?? 0;
        return DataPool.Instance.buildDataMgr.GetBuildItemLsit(BuildType);
    }

    public void GetValue(
        int iBuyType,
        List<BuildItemData> buildings,
        out int product,
        out int store
    )
    {
        (product, store) = (0, 0);
        if (ResourceOf(iBuyType) is not { } resource || buildings.Count == 0)
            return;
        var port = PortWorth.Now;
        product = buildings.Sum(building => port.GetYield(building.Type, building.Lv));
        store = port.GetStorage(resource);
    }

    public string GetProtectValue(int iBuyType)
    {
        if (ResourceOf(iBuyType) is not { } resource)
            return "0";
        long owned = CapacityCalculation.Instance.GetCurrentValueByType(resource.Reward);
        return $"{(int)(owned * PortWorth.Now.Sheltered / 100)}";
    }

    public void OnclickBackButton() => Object.DestroyNow();

    void IOverlay.OnBack() => OnclickBackButton();

    protected override void OnStarted()
    {
        ProductTitle!.Text = Localization.Instance.GetString(Language.MAIN_RES_INFO_PRODUCT);
        StoreTitle!.Text = Localization.Instance.GetString(Language.MAIN_RES_INFO_STORE);
        ProtectTitle!.Text = Localization.Instance.GetString(Language.MAIN_RES_INFO_PROTECT);
        Backbutton.onClickAddListener(OnclickBackButton);
    }

    private void ShowOwned(int iBuyType)
    {
        var stores = CapacityCalculation.Instance;
        var reward = ResourceOf(iBuyType)?.Reward ?? 0;
        var owned = stores.GetCurrentValueByType(reward);
        OwnedValue!.SetValue(owned);
        Full!.Object.SetActive(BuildType != 0 && owned >= stores.GetMaxValueByType(reward));
        Full.Text = Localization.Instance.GetStringFormat(
            Language.MAIN_RES_INFO_FULL,
            ConfigBuildService.Instance.GetBuildName(BuildType)
        );
    }

    private static MinedResource? ResourceOf(int iBuyType) =>
        MinedResource.All.ElementAtOrDefault(iBuyType - 1);
}
