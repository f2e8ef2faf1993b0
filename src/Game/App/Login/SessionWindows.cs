using Saltmere.Core.Events;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game;

/// <summary>The login has run out: this device's account, or another way in.</summary>
public sealed class UISessionExpiresWindown : Component
{
    public Button? Button_EquipLogin;
    public Button? Button_OtherLoginType;
    public Label? Text_LoginType;
    public Image? Image_LastLoginTypeBG;

    /// <summary>Closes it once there is a login.</summary>
    public void LoginSDKSucced(object? data) =>
        UIManager.Instance.HideWindow(nameof(UISessionExpiresWindown).ToLowerInvariant());

    protected override void OnStarted()
    {
        Button_EquipLogin.onClickAddListener(LoginGame.Instance.SwitchToGuest);
        Button_OtherLoginType.onClickAddListener(() =>
            UIManager.Instance.PushWindow(
                AssetFamilyName.UILOGIN,
                nameof(UISessionAllLoginTypeWindown),
                true
            )
        );
        EventEmitter.Instance.AddEventListener(
            UIEventType.ORBEKSDK_LOGIN_SUCCED_FINISH,
            this,
            nameof(LoginSDKSucced)
        );
        RefreshLastLoginType();
    }

    protected override void OnDestroyed() =>
        EventEmitter.Instance.RemoveAllListenerByComponent(this);

    private void RefreshLastLoginType()
    {
        var last = (OrbekLoginType)GlobalVars.Instance.GetLastLoginType();
        Image_LastLoginTypeBG!.Object.SetActive(last != OrbekLoginType.NONE);
        var text = last switch
        {
            OrbekLoginType.NONE => Language.LAST_LOGIN_METHOD_TIPS,
            OrbekLoginType.GUEST => Language.EQUIP_ACCOUNTER,
            OrbekLoginType.GOOGLE_PLAY => Language.GOOGLE_ACCOUNTER,
            OrbekLoginType.FACEBOOK => Language.BYFACEBOOK_LOGIN,
            OrbekLoginType.ORBEK_PASSPORT => Language.ORBEKPASSPORT,
            _ => 0,
        };
        Text_LoginType!.Text = text == 0 ? "" : Localization.Instance.GetString(text);
    }
}

/// <summary>The ways to log in. Only the maker's own accounts are offered.</summary>
public sealed class UISessionAllLoginTypeWindown : UIWindow
{
    public Button? Button_ORBEKPASSPORT;
    public Button? Button_GOOGLEPLAYER;
    public Button? Button_GameCenter;
    public Button? Button_FaceBook;
    public Button? Button_BtnPop;

    public void LoginSDKSucced(object? data) => UIManager.Instance.PopWindow();

    protected override void OnStarted()
    {
        base.OnStarted();
        var login = LoginGame.Instance;
        Offer(Button_ORBEKPASSPORT, login.SwitchToOrbekPassport, true);
        Offer(Button_GOOGLEPLAYER, login.SwitchToGooglePlay, false);
        Offer(Button_GameCenter, login.SwitchToGameCenter, false);
        Offer(Button_FaceBook, login.SwitchToFacebook, false);
        Button_BtnPop.onClickAddListener(() =>
        {
            UIManager.Instance.PopWindow();
            UIManager.Instance.ShowWindow(AssetFamilyName.UILOGIN, nameof(UISessionExpiresWindown));
        });
        EventEmitter.Instance.AddEventListener(
            UIEventType.ORBEKSDK_LOGIN_SUCCED_FINISH,
            this,
            nameof(LoginSDKSucced)
        );
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EventEmitter.Instance.RemoveAllListenerByComponent(this);
    }

    private static void Offer(Button? button, Action logIn, bool isOffered)
    {
        button!.Object.SetActive(isOffered);
        button.onClickAddListener(logIn);
    }
}
