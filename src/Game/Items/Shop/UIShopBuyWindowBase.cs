using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.Items;

/// <summary>Base of the shop's pages: a strip of cells that is filled anew when the player's cards change.</summary>
public abstract class UIShopBuyWindowBase : Component
{
    /// <summary>Has the cells as its content.</summary>
    public ScrollArea? scroll;

    /// <summary>What cells are copied from.</summary>
    public SceneObject? cellObj;

    /// <summary>One of <see cref="BuyShopType"/>.</summary>
    [Derived]
    public int NowBuyShopType { get; set; }

    /// <summary>Fills the strip.</summary>
    public abstract void InitData();

    public void OnRoleShop()
    {
        RemoveChildAll();
        InitData();
    }

    /// <summary>The same for the guild's shop.</summary>
    public void OnUnionShop() => OnRoleShop();

    protected override void OnStarted()
    {
        InitFromLeft();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRoleShop, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnUnionShop, this);
    }

    /// <summary>Fills it with other goods. Few cells stand in the middle, many begin at the left.</summary>
    protected void InitFromLeft()
    {
        OnRoleShop();
        Object.World.LayOut();
        scroll!.HorizontalPosition = 0;
    }

    protected void RemoveChildAll()
    {
        foreach (var old in scroll!.Content!.Object.Children.ToArray())
            old.DestroyNow();
    }

    /// <summary>Adds a cell to the strip.</summary>
    protected T GetBuyCell<T>()
        where T : Component
    {
        var cell = cellObj!.Clone(scroll!.Content!.Object);
        cell.SetActive(true);
        return cell.Get<T>()!;
    }

    /// <summary>What an offer costs in diamonds, by its row.</summary>
    protected virtual int GetBuyDiamondCost(int buyId) =>
        NowBuyShopType == BuyShopType.Carda
            ? ConfigRoleShopService.Instance.GetInfo(buyId)?.DiamondCost ?? 0
            : ConfigManager.GetInstance().SpaceBuy().GetItem(buyId)?.DiamondCost ?? 0;

    /// <summary>Whether the player can pay for an offer; otherwise he is told.</summary>
    protected virtual bool IsBuy(int buyId)
    {
        var can = DataPool.Instance.roleDataMgr.Diamond >= GetBuyDiamondCost(buyId);
        if (!can)
            UITipUtil.ShowEx(Language.code_114);
        return can;
    }

    /// <summary>Names in a tip what a request has brought.</summary>
    protected static Action<RequestData> Tell(int text, string what) =>
        _ => UITipUtil.Show(Localization.Instance.GetStringFormat(text, what));
}
