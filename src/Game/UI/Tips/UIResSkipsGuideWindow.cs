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

    /// <summary>What is short, one of <see cref="RewardType"/>.</summary>
    [Derived]
    public int OpenBuyResTypeId { get; set; }

    /// <summary>Told when the player has left the window, whichever way.</summary>
    [Derived]
    public Action? canceEvent { get; set; }

    public void OnBtnCoseClick()
    {
        canceEvent?.Invoke();
        UIManager.Instance.PopWindow(this);
    }

    public void OnBtnSkipsClick()
    {
        OnBtnCoseClick();
        UINewShopWindow.ShowShopTab(5);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        DesValue!.Text = Localization.Instance.GetString(
            OpenBuyResTypeId == RewardType.DIAMOND
                ? Language.DIAMOND_NOTENOUGH_TIP
                : Language.MSG_RESOURCE_SHORTAGE
        );
        BtnCose.onClickAddListener(OnBtnCoseClick);
        BtnSkips.onClickAddListener(OnBtnSkipsClick);
        closeBtn.onClickAddListener(OnBtnCoseClick);
    }
}

public static class UIResBuySkipsGuideTip
{
    public static void Open(int opTypeId, Action? callBack)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMON, "UIResSkipsGuide", false)
            ?.Get<UIResSkipsGuideWindow>();
        if (window != null)
            (window.OpenBuyResTypeId, window.canceEvent) = (opTypeId, callBack);
    }
}
