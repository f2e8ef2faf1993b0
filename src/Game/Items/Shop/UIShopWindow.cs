using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Leads to what the shop sells: buildings, peace and resources. Only scripts open it.</summary>
public sealed class UIShopWindow : UIAnimationWindow
{
    public Button? btnBuild;
    public Button? btnProtrct;
    public Button? btnBuyRes;
    public UIShopTopControl? topContro;

    /// <summary>Comes with the type of the building that the player has chosen.</summary>
    [Derived]
    public Action<int>? OnShopBuildClickEvent { get; set; }

    public override bool IsHideMainCamera() => true;

    public void OnButtonBuildClick() =>
        UIShopBuyWindow
            .Open(BuyShopType.Normal, BuyType.BuyBuilding)
            ?.OnConfirmBuildBuyEvent = type =>
            {
                UIManager.Instance.PopToTopWindow();
                OnShopBuildClickEvent?.Invoke(type);
            };

    public void OnButtonProtrct() => UIShopBuyWindow.Open(BuyShopType.Carda, CardType.Protect);

    public void OnButtonBuyResInfo() => UIShopBuyWindow.Open(BuyShopType.Carda, CardType.Gold);

    protected override void OnStarted()
    {
        base.OnStarted();
        btnBuild.onClickAddListener(OnButtonBuildClick);
        btnProtrct.onClickAddListener(OnButtonProtrct);
        btnBuyRes.onClickAddListener(OnButtonBuyResInfo);
    }
}

public sealed class UIShopTopControl : UITopPanelTempBase;
