using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Over a ship that tries a paint on: the way back and, where the opener can do it, a button to keep the paint.</summary>
public sealed class UIShipAssemblePreviewWindow : UIWindow
{
    public Button? btnUse;
    public Button? btnPop;
    public Label? SkinName;

    [Derived]
    public int ShipTypeId { get; set; }

    /// <summary>The paint's id in the player's bag.</summary>
    [Derived]
    public int SkinId { get; set; }

    [Derived]
    public int SkinTypeId { get; set; }

    /// <summary>Whether the paint can be used here.</summary>
    [Derived]
    public bool IsWharf { get; set; }

    // Scripts tell each other by these what opened the window.

    [Derived]
    public bool IsShopOpen { get; set; }

    [Derived]
    public bool IsBtnUseShow { get; set; }

    [Derived]
    public Action<int>? OnSkinUseEvent { get; set; }

    /// <summary>Runs once the player has closed the window.</summary>
    [Derived]
    public Action? OnPopAction { get; set; }

    /// <summary>Shows a paint in the dock scene.</summary>
    /// <param name="paint">Its id in the player's bag.</param>
    public static void Show(ShopSkinPreviewData data, int paint)
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIWAREHOUSE, "UIShipAssemblePreview")
            ?.Get<UIShipAssemblePreviewWindow>();
        window?.SkinId = paint;
        window?.ShipTypeId = data.ShipType;
        window?.SkinTypeId = data.SkinId;
        window?.OnPopAction = () =>
        {
            DockSceneParams.Instance.SetPreviewDataNull();
            WayBack.Back();
        };
        World.Current.FindFirst<UIDockShip>()?.ShowGiftShip(data);
    }

    /// <summary>The ship can be turned.</summary>
    public override bool IsCollide() => false;

    public override bool StepBack()
    {
        btnPop!.Click();
        return true;
    }

    public void OnBtnUseClick() => OnSkinUseEvent?.Invoke(SkinId);

    public void OnBtnPopClick()
    {
        btnPop!.IsInteractable = false;
        UIManager.Instance.PopWindow();
        OnPopAction?.Invoke();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnUse!.Object.SetActive(IsWharf);
        btnUse.onClickAddListener(OnBtnUseClick);
        btnPop.onClickAddListener(OnBtnPopClick);
        SkinName!.Text = ConfigShipSkinService.Instance.GetShipSkin(SkinTypeId)?.Name ?? "";
    }
}
