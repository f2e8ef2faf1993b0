using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Base of the bars with a button that shows the chosen kind of ships, and unfolds the others.</summary>
public abstract class FoldingKinds : Component, INeedsRect
{
    private const float FoldSeconds = 0.25f;

    /// <summary>Has the parts "TypeIcon" and "TypeName".</summary>
    public Button? btnType;

    /// <summary>What unfolds; it clips what is on it, and has no height at first.</summary>
    public Rect? TypePanelRect;

    private bool isTypePanelShow;
    private bool isFoldIdle = true;

    [Derived]
    public float TypePanelHight
    {
        set => TypePanelRect!.Height = value;
    }

    /// <summary>The panel's height when it is open.</summary>
    protected abstract float OpenHeight { get; }

    public static string GetShipTypeName(int iShipType) =>
        iShipType == ShipType.All
            ? Localization.Instance.GetString(Language.SHARE_SHIP_ALL)
            : GoodsDataManager.GetShipTypeLocalizationName(iShipType) ?? "";

    /// <summary>None for what is no kind.</summary>
    public static Sprite? GetStaffTypeIcon(int iShipType) =>
        iShipType is < ShipType.AircraftCarrier or > ShipType.All
            ? null
            : UIQualityIconManage.Instance.GetShipType(
                iShipType,
                UIQualityIconManage.GoodTypeSpriteColorKind.White
            );

    /// <summary>A click while the panel moves changes nothing.</summary>
    public void OnBtnTypeClick()
    {
        if (!isFoldIdle)
            return;
        isFoldIdle = false;
        var (from, to) = isTypePanelShow ? (OpenHeight, 0f) : (0f, OpenHeight);
        isTypePanelShow = !isTypePanelShow;
        Tween.Value(Object, from, to, FoldSeconds, AnimationUpdata).Ends(AnimationEnd);
    }

    public void AnimationUpdata(float height) => TypePanelHight = height;

    public void AnimationEnd() => isFoldIdle = true;

    /// <summary>Shows the chosen kind, with the panel folded.</summary>
    protected void ShowKind(int kind)
    {
        if (isTypePanelShow)
            OnBtnTypeClick();
        btnType!.Object.Find("TypeIcon")!.Get<Image>().SetSprite(GetStaffTypeIcon(kind));
        btnType.Object.Find("TypeName")!.Get<Label>()!.Text = GetShipTypeName(kind);
    }

    protected override void OnStarted() => btnType.onClickAddListener(OnBtnTypeClick);
}
