/*
 * Holds two account windows built on UIPlayerSystemBase: one shows what is bound to the current
 * account and starts new bindings, the other logs in to a different account. The base loads the
 * profile and calls each window's Show with it, at the start and again after a refresh event. Bind
 * buttons pass OnBindFinished to the login service, and a success there raises that event, so the
 * rows are redrawn without the click handlers touching them. The login buttons go through the
 * base's Switch instead.
 */
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk;

/// <summary>
/// The player's account and what is bound to it. The template hides the rows of services that only other platforms have.
/// </summary>
public sealed class UIPlayerAccounterSystem : UIPlayerSystemBase
{
    public Label? Text_equipBindInfo;

    /// <summary>Enters this device's own account; it binds nothing.</summary>
    public Button? Button_EquipBind;
    public Label? Text_OrbekPassportBindInfo;
    public Button? Button_OrbekPassport;
    public Label? Text_GoogleBindInfo;
    public Button? Button_GoogleBind;
    public Label? Text_GamecenterBindInfo;
    public Button? Button_Gamecenter;
    public Label? Text_FaceBookBindInfo;
    public Button? Button_FaceBook;
    public Button? Button_ChangeAccounter;

    public void OnOrbekPassPortBind()
    {
        DebugHelp.LogApp("OnOrbekPassPortBind");
        // Only starts the binding. The outcome comes to OnBindFinished, which tells the player and
        // has the rows redrawn on success; the other three bind methods work the same way.
        OrbekLogin.shareInstance().BindToOrbekPassport(OnBindFinished);
    }

    public void OnGameCenterBind()
    {
        DebugHelp.LogApp("OnGameCenterBind");
        OrbekLogin.shareInstance().BindToGameCenter(OnBindFinished);
    }

    public void onFacebookBind()
    {
        DebugHelp.LogApp("onFacebookBind");
        OrbekLogin.shareInstance().BindToFacebook(OnBindFinished);
    }

    public void onGooglePlayBind()
    {
        DebugHelp.LogApp("onGooglePlayBind");
        OrbekLogin.shareInstance().BindToGooglePlay(OnBindFinished);
    }

    protected override void OnStarted()
    {
        // The base registers for refreshes and draws at once, so Show can run before the listeners
        // below are added and must not count on them.
        base.OnStarted();
        // The class name serves as the window name here, so renaming the class changes what is
        // asked for.
        Button_ChangeAccounter.onClickAddListener(() =>
            UIManager.Instance.PushWindow(
                AssetFamilyName.UIPLAYERSYSTEM,
                nameof(UIPlayerSystemAccounterLogin)
            )
        );
        Button_EquipBind.onClickAddListener(onDevice);
        Button_OrbekPassport.onClickAddListener(OnOrbekPassPortBind);
        Button_Gamecenter.onClickAddListener(OnGameCenterBind);
        Button_FaceBook.onClickAddListener(onFacebookBind);
        Button_GoogleBind.onClickAddListener(() =>
        {
            // The checks sit in this listener and not in onGooglePlayBind, so a direct call to
            // that method skips them. Off Android a click does nothing; on Android without Google
            // Play the player gets a tip.
            if (!QUILLON_MACRO.isAndroid())
                return;
            if (OSUtil.Instance.IsGooglePlayEnabled())
                onGooglePlayBind();
            else
                UITipUtil.ShowEx(Language.NOT_CAONTAIN_GOOGLEPLE);
        });
    }

    protected override void Show(OrbekUserProfile user)
    {
        var device = user.getBindingProfile(OrbekLoginType.GUEST);
        // Comparing with true also rules out a missing profile, so the id is stored only for an
        // account with a bound guest login.
        if (device?.isHasBound() == true)
            PlayerLocalData.SetString("device_orbekid", user.getOrbekID());
        // Three cases: a guest profile that isn't bound gives null and so shows the button; a
        // bound one shows a text for this or another device; a missing one also shows a text,
        // since null == false is false.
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
        ShowBound(
            OrbekLoginType.ORBEK_PASSPORT,
            Button_OrbekPassport!,
            Text_OrbekPassportBindInfo!
        );
        ShowBound(OrbekLoginType.GOOGLE_PLAY, Button_GoogleBind!, Text_GoogleBindInfo!);
        ShowBound(OrbekLoginType.GAMECENTER, Button_Gamecenter!, Text_GamecenterBindInfo!);
        ShowBound(OrbekLoginType.FACEBOOK, Button_FaceBook!, Text_FaceBookBindInfo!);

        // A missing profile and an unbound one both give null, which brings up the bind button; a
        // bound one shows its display name.
        void ShowBound(OrbekLoginType type, Button button, Label info) =>
            Show(
                button,
                info,
                user.getBindingProfile(type) is { } bound && bound.isHasBound()
                    ? bound.getDisplayName()
                    : null
            );
    }

    /// <summary>Shows what is bound, or the way to it.</summary>
    private static void Show(Button button, Label info, string? bound)
    {
        // Null alone means unbound. An empty string still hides the button and shows the label,
        // just without text, so exactly one of the two is active.
        button.Object.SetActive(bound == null);
        info.Object.SetActive(bound != null);
        info.Text = bound ?? "";
    }
}

/// <summary>The ways to another account; the template hides those of other platforms.</summary>
public sealed class UIPlayerSystemAccounterLogin : UIPlayerSystemBase
{
    public Button? Button_OrbekPassPort;
    public Button? Button_GooglePlayer;
    public Button? Button_Gamecenter;
    public Button? Button_Equip;
    public Button? Button_FaceBook;

    public void onOrbekPassport()
    {
        DebugHelp.LogApp("onOrbekPassport");
        // The login method is handed over uncalled, because Switch has to install the account
        // question before the login starts.
        Switch(OrbekLogin.shareInstance().SwitchToOrbekPassport);
    }

    public void onGooglePlay()
    {
        DebugHelp.LogApp("onGooglePlay");
        Switch(OrbekLogin.shareInstance().SwitchToGooglePlay);
    }

    public void onGameCenterLogin()
    {
        DebugHelp.LogApp("onGameCenterLogin");
        Switch(OrbekLogin.shareInstance().SwitchToGameCenter);
    }

    public void onFaceBookLogin()
    {
        DebugHelp.LogApp("onFaceBookLogin");
        Switch(OrbekLogin.shareInstance().SwitchToFacebook);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Button_OrbekPassPort.onClickAddListener(onOrbekPassport);
        Button_GooglePlayer.onClickAddListener(onGooglePlay);
        Button_Gamecenter.onClickAddListener(onGameCenterLogin);
        Button_Equip.onClickAddListener(onDevice);
        Button_FaceBook.onClickAddListener(onFaceBookLogin);
    }

    /// <summary>
    /// The device login is turned off only when the player is in as a guest and the profile has a
    /// guest entry; someone logged in through Facebook, for example, can press it.
    /// </summary>
    protected override void Show(OrbekUserProfile user) =>
        Button_Equip!.IsInteractable =
            user.getBindingProfile(OrbekLoginType.GUEST) == null
            || user.getLoginTypeEnum() != OrbekLoginType.GUEST;
}
