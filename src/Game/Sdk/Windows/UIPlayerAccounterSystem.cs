using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk;

/// <summary>The player's account and what is bound to it. The ways of other platforms have no place in it.</summary>
public sealed class UIPlayerAccounterSystem : UIPlayerSystemBase
{
    public Label? Text_equipBindInfo;

    /// <summary>Enters this device's own account; it binds nothing.</summary>
    public Button? Button_EquipBind;
    public Label? Text_OrbekPassportBindInfo;
    public Button? Button_OrbekPassport;
    public Button? Button_ChangeAccounter;

    public void OnOrbekPassPortBind()
    {
        DebugHelp.LogApp("OnOrbekPassPortBind");
        OrbekLogin.shareInstance().BindToOrbekPassport(OnBindFinished);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Button_ChangeAccounter.onClickAddListener(() =>
            UIManager.Instance.PushWindow(
                AssetFamilyName.UIPLAYERSYSTEM,
                nameof(UIPlayerSystemAccounterLogin)
            )
        );
        Button_EquipBind.onClickAddListener(onDevice);
        Button_OrbekPassport.onClickAddListener(OnOrbekPassPortBind);
    }

    protected override void Show(OrbekUserProfile user)
    {
        var device = user.getBindingProfile(OrbekLoginType.GUEST);
        if (device?.isHasBound() == true)
            PlayerLocalData.SetString("device_orbekid", user.getOrbekID());
        Show(
            Button_EquipBind!,
            Text_equipBindInfo!,
            device?.isHasBound() == false
                ? null
                : Localization.Instance.GetString(
                    user.getDeviceBindState() switch
                    {
                        GuestBindState.BIND_CURRENT_DEVICE =>
                            Language.ORBEKSDKAccountInfoUIOnBindCurrentDevi,
                        GuestBindState.BIND_NO_CURRENT_DEVICE =>
                            Language.ORBEKSDKAccountInfoUIOnBindOtherDevi,
                        _ => Language.NO_BOUND_INFO,
                    }
                )
        );
        var passport = user.getBindingProfile(OrbekLoginType.ORBEK_PASSPORT);
        Show(
            Button_OrbekPassport!,
            Text_OrbekPassportBindInfo!,
            passport?.isHasBound() == true ? passport.getDisplayName() : null
        );
    }

    /// <summary>Shows what is bound, or the way to it.</summary>
    private static void Show(Button button, Label info, string? bound)
    {
        button.Object.SetActive(bound == null);
        info.Object.SetActive(bound != null);
        info.Text = bound ?? "";
    }
}

/// <summary>The ways to another account.</summary>
public sealed class UIPlayerSystemAccounterLogin : UIPlayerSystemBase
{
    public Button? Button_OrbekPassPort;
    public Button? Button_Equip;

    protected override void OnStarted()
    {
        base.OnStarted();
        Button_OrbekPassPort.onClickAddListener(() =>
            Switch(OrbekLogin.shareInstance().SwitchToOrbekPassport)
        );
        Button_Equip.onClickAddListener(onDevice);
    }

    protected override void Show(OrbekUserProfile user) =>
        Button_Equip!.IsInteractable =
            user.getBindingProfile(OrbekLoginType.GUEST) == null
            || user.getLoginTypeEnum() != OrbekLoginType.GUEST;
}
