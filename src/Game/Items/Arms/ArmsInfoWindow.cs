using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Base of the windows that tell all about one thing, with a button whose meaning the opener decides.</summary>
public abstract class ArmsInfoWindow : UIAnimationWindow
{
    public Label? powerValue;
    public Label? armsName;

    /// <summary>How many planes fly together.</summary>
    public Label? planeNum;

    public Image? planeIcon;
    public Image? imgQuality;

    /// <summary>The kind of a plane.</summary>
    public Image? imgPlaneType;

    /// <summary>Where the values go, and what one looks like.</summary>
    public SceneObject? infoPanel;

    public UIArmsCommonAttrCell? cellObj;
    public Button? btnClick;
    public Button? PopButton;

    /// <summary>The thing's id; what it names depends on the window.</summary>
    [Derived]
    public int ArmsId { get; set; }

    /// <summary>Comes with that id.</summary>
    [Derived]
    public Action<int>? OnClickEvent { get; set; }

    [Derived]
    public Action? PopAction { get; private set; }

    /// <summary>Runs before the player closes the window.</summary>
    public void SetPopAction(Action action) => PopAction = action;

    public void OnConfirmClick(int armsId) => OnClickEvent?.Invoke(armsId);

    public void OnPop()
    {
        PopAction?.Invoke();
        UIManager.Instance.PopWindow();
    }

    public abstract void OnClick();

    protected override void OnStarted()
    {
        base.OnStarted();
        btnClick.onClickAddListener(OnClick);
        PopButton.onClickAddListener(OnPop);
        planeNum!.Text = "";
        imgPlaneType!.Object.SetActive(false);
    }

    protected void Show(string name, Sprite? icon, int quality, int? power)
    {
        armsName!.Text = name;
        planeIcon!.Sprite = icon;
        imgQuality!.Sprite = UIQualityIconManage.Instance.GetWarehouseEquipQualityIcon(quality);
        powerValue!.Text = power is { } fight ? ArmsValues.TellPower(fight) : "";
    }

    protected void ShowGroup(int planeType, int planes)
    {
        planeNum!.Text = $"x{planes}";
        imgPlaneType!.Sprite = UIQualityIconManage.Instance.GetPlaneType(planeType, 1);
        imgPlaneType.Object.SetActive(true);
    }

    /// <summary>Hands one of the player's things over to the window that sells.</summary>
    protected void OfferSale(int kind)
    {
        UIManager.Instance.PopWindow();
        UIArmsSellCommonWindow.Open(
            kind,
            ArmsId,
            UIArmsSellCommonWindow.DataListType.YesBuild,
            OnConfirmClick
        );
    }
}
