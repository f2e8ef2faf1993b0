using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>Leads to switching accounts and to binding this device's.</summary>
public sealed class UIAccountOptionWindow : ClosableWindow
{
    public Button? switchAccountBtn;
    public Button? deviceBtn;

    public void OnSwitchAccountButtonClicked() =>
        UIManager.Instance.PushWindow(AssetFamilyName.UIOPTION, "UISwitchAccount", true);

    public void OnDeviceButtonClicked() =>
        UIManager.Instance.PushWindow(AssetFamilyName.UIOPTION, "UIBindAccount", true);

    protected override void OnStarted()
    {
        base.OnStarted();
        switchAccountBtn.onClickAddListener(OnSwitchAccountButtonClicked);
        deviceBtn.onClickAddListener(OnDeviceButtonClicked);
    }
}

/// <summary>Tells how accounts are switched.</summary>
public sealed class UISwitchAccountWindow : ClosableWindow
{
    public Button? switchAccountBtn;
    public Button? deviceBtn;

    public void OnSwitchAccountButtonClicked()
    {
        var texts = Localization.Instance;
        var box = UIMessageUtil.ShowMsgBoxEx(
            texts.GetString(Language.UIShipDispositionSkinTableTipTitle),
            texts.GetString(Language.UISwitchAccountMesCoten)
        );
        if (box != null)
            box.OnConfirmCallBack = _ =>
                UIMessageUtil.ShowSingleButtonBox(
                    texts.GetString(Language.SETUP_ACCOUNT_CHANGE_CONFIRM_TITLE02),
                    texts.GetString(Language.SETUP_ACCOUNT_CHANGE_COMFIRM_TIPS02)
                );
    }

    public void OnDeviceButtonClicked() { }

    protected override void OnStarted()
    {
        base.OnStarted();
        switchAccountBtn.onClickAddListener(OnSwitchAccountButtonClicked);
        deviceBtn?.onClickAddListener(OnDeviceButtonClicked);
    }
}

/// <summary>Leads to binding an account of another service, or to logging in with one.</summary>
public sealed class UIBindAccountWindow : ClosableWindow
{
    public Button? bindAccountBtn;
    public Button? loginBtn;

    public void OnBindAccountButtonClicked() =>
        UIManager.Instance.PushWindowWithBlueprint("Blueprints/UI/UIOption/UIFBBindAccount", true);

    public void OnLoginButtonCliked() =>
        UIManager.Instance.PushWindowWithBlueprint("Blueprints/UI/UIOption/UIFBLoginAccount", true);

    protected override void OnStarted()
    {
        base.OnStarted();
        bindAccountBtn.onClickAddListener(OnBindAccountButtonClicked);
        loginBtn.onClickAddListener(OnLoginButtonCliked);
    }
}

public sealed class UIFBBindAccountWindow : ClosableWindow
{
    public Button? bindBtn;

    public void OnBindButtonClicked() { }

    protected override void OnStarted()
    {
        base.OnStarted();
        bindBtn?.onClickAddListener(OnBindButtonClicked);
    }
}

public sealed class UIFBLoginAccountWindow : ClosableWindow
{
    public Button? loginBtn;

    public void OnLoginAccountButtonClicked() { }

    protected override void OnStarted()
    {
        base.OnStarted();
        loginBtn?.onClickAddListener(OnLoginAccountButtonClicked);
    }
}
