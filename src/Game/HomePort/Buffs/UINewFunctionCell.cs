using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using static Saltmere.Game.HomePort.FunctionBuff;

namespace Saltmere.Game.HomePort;

/// <summary>
/// A sign on the main screen for a bonus: coloured while the player has it, and a way to the shop. Where it would lead
/// nowhere it stays away.
/// </summary>
public sealed class UINewFunctionCell : Component
{
    /// <summary>One of <see cref="BuffType"/>.</summary>
    public int buffType;

    private static bool HasShop => AssetCache.Instance.HasBundle("uishop/uishop");

    public void OnRole() => UpdateState(buffType);

    public void OnRoleShop() => UpdateState(buffType);

    public void UpdateState(int buffType)
    {
        var isInForce = Of(buffType) != null;
        Object.SetActive(HasShop || (isInForce && buffType == BuffType.MonthCard));
        foreach (var image in Object.GetAllInChildren<Image>(inactive: true))
            if (isInForce)
                image.Material = null;
            else
                image.SetGrayMaterial();
    }

    public void OnButtonClick(int buffType)
    {
        if (buffType == BuffType.MonthCard && Of(buffType) != null)
            UINewBuffDetailWindow.Open(buffType, Object.Find("Icon")?.Get<Image>()?.Sprite);
        else
            OpenShop(buffType);
    }

    public static void OpenShop(int buffType)
    {
        if (buffType == BuffType.MonthCard)
            UIFunctionBuffMonthCardControl.Buy();
        else
            UINewShopWindow.ShowShopTab(
                buffType == BuffType.Protect ? ShopType.Protect : ShopType.Weight
            );
    }

    protected override void OnStarted()
    {
        Object.Get<Button>().onClickAddListener(() => OnButtonClick(buffType));
        UpdateState(buffType);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRoleShop, this);
    }
}
