using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>One paint in full, with a button whose meaning the opener decides.</summary>
public sealed class UISkinInfoWindow : UIWindow
{
    /// <summary>Who opens it, which also tells what its id names: in the shop a type of paint, else one in the bag.</summary>
    public static class OpenType
    {
        public const int Unknown = 0;
        public const int Shop = 1;
        public const int Warehouse = 2;
        public const int ShipAssemble = 3;
    }

    public Label? skinName;
    public Label? skinFig;
    public Label? effect;

    public Image? skinIcon;
    public Image? skinQuality;
    public Button? btnConfirm;

    /// <summary>Opens <see cref="UISkinUseInfoWindow"/>.</summary>
    public Button? btnSkinInfo;

    private string? title;
    private bool? isShowBtn;

    /// <summary>See <see cref="OpenType"/>; set before the first frame, as the id is.</summary>
    [Derived]
    public int iOpenType { get; set; }

    [Derived]
    public int SkinId { get; set; }

    [Derived]
    public Action<int>? OnConfirmEvent { get; set; }

    /// <summary>What the button says.</summary>
    [Derived]
    public string BtnTitle
    {
        set
        {
            title = value;
            ShowButton();
        }
    }

    /// <summary>Whether the button is there. Nobody gets one for another player's ship.</summary>
    [Derived]
    public bool IsShowBtn
    {
        set
        {
            isShowBtn = value;
            ShowButton();
        }
    }

    private bool IsOwned => iOpenType is OpenType.Warehouse or OpenType.ShipAssemble;

    private int SkinType => IsOwned ? DataPool.Instance.bagDataMgr.GetSkinType(SkinId) : SkinId;

    public void Init()
    {
        if (ConfigShipSkinService.Instance.GetShipSkin(SkinType) is not { } row)
            return;
        skinName!.Text = row.Name;
        skinFig!.Text = Localization.Instance.GetStringFormat(
            Language.EQUIP_POP_FIGHTCAPACITY,
            row.FightCapacity
        );
        effect!.Text = UIShipDispositionSkinWindow.Describe(row);
        skinIcon.SetSprite(AssetFamilyName.ATLAS_SHIPSKIN, row.Icon);
        skinQuality.SetSprite(UIQualityIconManage.Instance.GetGoodQualitySprite(row.Quality));
    }

    public void OnSkinUseInfo() =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIWAREHOUSE, "UISkinUseInfo", false)
            ?.Get<UISkinUseInfoWindow>()
            ?.SkinId = iOpenType == OpenType.Unknown ? 0 : SkinType;

    protected override void OnStarted()
    {
        base.OnStarted();
        btnSkinInfo.onClickAddListener(OnSkinUseInfo);
        btnConfirm.onClickAddListener(() => OnConfirmEvent?.Invoke(SkinId));
        Init();
        ShowButton();
    }

    private void ShowButton()
    {
        btnConfirm!.Object.SetActive(
            !DockSceneParams.Instance.isEnemy
                && (isShowBtn ?? (IsOwned || !DataPool.Instance.bagDataMgr.IsHaveSkin(SkinId)))
        );
        if (IsOwned)
            title ??= Localization.Instance.GetString(Language.SHIP_SKIN_POP_BTN_REVIEW);
        if (title != null)
            btnConfirm.Object.GetInChildren<Label>(inactive: true)!.Text = title;
    }
}

/// <summary>Which classes can wear a paint.</summary>
public sealed class UISkinUseInfoWindow : UIWindow
{
    public Label? allDes;

    /// <summary>The type of the paint; set before the first frame.</summary>
    [Derived]
    public int SkinId { get; set; }

    protected override void OnStarted()
    {
        base.OnStarted();
        if (ConfigShipSkinService.Instance.GetShipSkin(SkinId) is { } row)
            allDes!.Text = ConfigShipSkinService.TellShips(row);
    }
}
