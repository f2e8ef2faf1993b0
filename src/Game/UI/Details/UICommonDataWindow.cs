using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>
/// Tells all about one ship, gun, plane, piece of equipment or paint. Its opener pushes it, fills it, and says what can be
/// done with the thing.
/// </summary>
public sealed partial class UICommonDataWindow : UIWindow
{
    public Image? quality;
    public Image? icon;
    public Label? fight;
    public Label? itemName;

    /// <summary>What attribute rows are copied from.</summary>
    public SceneObject? attrGo;

    public SceneObject? button;
    public SceneObject? attrRoot;
    public SceneObject? btnRoot;
    public Button? btn_exit;
    public Image? equipType;
    public Image? EquipLevel;

    private bool isAttrBgShow = true;
    private Action? exitAction;

    /// <summary>Opens an empty one over the present window.</summary>
    public static UICommonDataWindow? Open() =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMONDATA, "UICommandData", false)
            ?.Get<UICommonDataWindow>();

    public void SetItemName(string name, Sprite? type, int level)
    {
        itemName!.Text = name;
        Show(equipType!, type);
        Show(EquipLevel!, level > 0 ? UIQualityIconManage.Instance.GetGoodLevel(level) : null);
    }

    public void SetIcon(Sprite? icon) => this.icon!.SetSprite(icon);

    public void SetQuality(int quality) =>
        this.quality!.SetSprite(UIQualityIconManage.Instance.GetFactoryQuality(quality));

    /// <summary>Shows a text; a number at its end joins the colon before it, with its thousands apart.</summary>
    public void SetFightText(string fight) => this.fight!.Text = DetailParts.Fight(fight);

    /// <summary>Adds a row with an attribute; a tap on it explains the attribute.</summary>
    public void AddAttr(string key, string value, int attrType)
    {
        var info = ConfigAbilityInForService.Instance.GetInfo(attrType);
        var row = attrGo!.Clone(attrRoot);
        row.SetActive(true);
        row.Get<UICommonAttr>()!
            .SetPair(
                key,
                DetailParts.Grouped(value) ?? value,
                info == null
                    ? null
                    : AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_ABILITY, info.Icon),
                isAttrBgShow
            );
        isAttrBgShow = !isAttrBgShow;
        if (info != null)
            row.GetOrAdd<ButtonItem>()
                .SetOnClickAction(() => UIResInfoCell.Explain(row, info.Name, info.Tips));
    }

    /// <summary>Shows a button for each name; a click runs the action of the same place.</summary>
    public void SetButton(IReadOnlyList<string>? buttonNames, IReadOnlyList<Action?> actions) =>
        DetailParts.ShowButtons(btnRoot!, button!, buttonNames, actions);

    /// <summary>Has a button say that the thing is in use, whatever it did before.</summary>
    public void LockButton(int index) => DetailParts.Lock(btnRoot!, index);

    /// <summary>Runs when the player closes the window by its button.</summary>
    public void SetExitButtonEvent(Action? action) => exitAction = action;

    public void ExitWindow()
    {
        exitAction?.Invoke();
        UIManager.Instance.PopWindow();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btn_exit.onClickAddListener(ExitWindow);
    }

    private static void Show(Image image, Sprite? sprite)
    {
        image.Object.SetActive(sprite != null);
        image.SetSprite(sprite);
    }
}
