using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>A button that shows the chosen kind of ships, and unfolds the others.</summary>
public sealed class UIMilitaryPortBottomPanelControl : Component
{
    private const float FoldSeconds = 0.25f;

    public Button? btnType;
    public UICheckBoxControl? typeControl;

    private bool isTypePanelShow;
    private bool isFoldIdle = true;

    [Derived]
    public Action<int>? OnTypeSelect { get; set; }

    public void OnShipTypeChangeClick(int iShipType)
    {
        if (isTypePanelShow)
            OnBtnTypeClick();
        OnTypeSelect?.Invoke(iShipType);
        btnType!
            .Object.Find("TypeIcon")!
            .Get<Image>()
            .SetSprite(
                UIQualityIconManage.Instance.GetShipType(
                    iShipType,
                    UIQualityIconManage.GoodTypeSpriteColorKind.White
                )
            );
        btnType.Object.Find("TypeName")!.Get<Label>()!.Text = GetShipTypeName(iShipType);
    }

    public static string GetShipTypeName(int iShipType) =>
        iShipType == ShipType.All
            ? Localization.Instance.GetString(Language.SHARE_SHIP_ALL)
            : GoodsDataManager.GetShipTypeLocalizationName(iShipType) ?? "";

    public void OnBtnTypeClick()
    {
        if (!isFoldIdle)
            return;
        isFoldIdle = false;
        isTypePanelShow = !isTypePanelShow;
        var (from, to) = isTypePanelShow ? (0f, 1f) : (1f, 0f);
        var panel = typeControl!.Object;
        panel.SetActive(true);
        Tween
            .Value(Object, from, to, FoldSeconds, share => panel.LocalScale = new(1, share, 1))
            .Ends(() =>
            {
                isFoldIdle = true;
                panel.SetActive(isTypePanelShow);
            });
    }

    protected override void OnStarted()
    {
        btnType.onClickAddListener(OnBtnTypeClick);
        typeControl!.OnDataTypeChangeEvent = OnShipTypeChangeClick;
        OnShipTypeChangeClick(ShipType.All);
        typeControl.Object.SetActive(false);
    }
}
