using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>Tells the player that something has run out, and leads to the shop.</summary>
public sealed class UIResSkipsGuideWindow : UIWindow
{
    public Label? DesValue;
    public Button? BtnCose;
    public Button? BtnSkips;
    public Button? closeBtn;
    public SceneObject? boxPanel;

    private const float Small = 0.8f;
    private const float Seconds = 0.25f;

    /// <summary>What is short, one of <see cref="RewardType"/>.</summary>
    [Derived]
    public int OpenBuyResTypeId { get; set; }

    /// <summary>Where more of it is to be had, one of <see cref="BuyShopType"/>.</summary>
    [Derived]
    public int NowBuyShopType { get; set; } = BuyShopType.Carda;

    private Action? canceEvent;

    /// <summary>The action is told when the player has left the window, whichever way.</summary>
    public void SetCanceEvent(Action? action) => canceEvent = action;

    public void OnBtnCoseClick()
    {
        canceEvent?.Invoke();
        UIManager.Instance.PopWindow(this);
    }

    public void OnBtnSkipsClick()
    {
        OnBtnCoseClick();
        UINewShopWindow.ShowShopTab(ShopType.Diamond);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        DesValue!.Text = Localization.Instance.GetString(
            NowBuyShopType == BuyShopType.Normal && OpenBuyResTypeId == RewardType.DIAMOND
                ? Language.DIAMOND_NOTENOUGH_TIP
                : Language.MSG_RESOURCE_SHORTAGE
        );
        BtnCose.onClickAddListener(OnBtnCoseClick);
        BtnSkips.onClickAddListener(OnBtnSkipsClick);
        closeBtn.onClickAddListener(OnBtnCoseClick);
        Tween.Scale(boxPanel!, Vector3.One, Seconds).From(new Vector3(Small));
    }
}

public static class UIResBuySkipsGuideTip
{
    /// <param name="opTypeId">What is short, one of <see cref="RewardType"/>.</param>
    /// <param name="buyShopType">Where more of it is to be had, one of <see cref="BuyShopType"/>.</param>
    public static void Open(int opTypeId, Action? callBack, int buyShopType)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMON, "UIResSkipsGuide", false)
            ?.Get<UIResSkipsGuideWindow>();
        if (window == null)
            return;
        (window.OpenBuyResTypeId, window.NowBuyShopType) = (opTypeId, buyShopType);
        window.SetCanceEvent(callBack);
    }
}
