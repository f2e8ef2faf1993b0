using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk;

/// <summary>The login has run out: the player goes on as this device's guest or chooses another way.</summary>
public sealed class UISessionExpiresWindown : Component
{
    private UIComponentCollectorForCS parts = null!;

    protected override void OnCreated() => parts = UIComponentCollectorForCS.Of(Object);

    protected override void OnStarted()
    {
        parts
            .GetTargetUIComponent<Button>("Button_EquipLogin")
            .onClickAddListener(LoginGame.Instance.SwitchToGuest);
        parts
            .GetTargetUIComponent<Button>("Button_OtherLoginType")
            .onClickAddListener(() =>
                UIManager.Instance.PushWindow(
                    AssetFamilyName.UILOGIN,
                    nameof(UISessionAllLoginTypeWindown)
                )
            );
        RefreshLastLoginType();
    }

    private void RefreshLastLoginType()
    {
        var last = (OrbekLoginType)GlobalVars.Instance.GetLastLoginType();
        int? text = last switch
        {
            OrbekLoginType.NONE => Language.LAST_LOGIN_METHOD_TIPS,
            OrbekLoginType.GUEST => Language.EQUIP_ACCOUNTER,
            OrbekLoginType.GOOGLE_PLAY => Language.GOOGLE_ACCOUNTER,
            OrbekLoginType.FACEBOOK => Language.BYFACEBOOK_LOGIN,
            OrbekLoginType.ORBEK_PASSPORT => Language.ORBEKPASSPORT,
            _ => null,
        };
        parts.GetTargetUIComponent<Label>("Text_LoginType")!.Text = text is { } id
            ? Localization.Instance.GetString(id)
            : "";
        if (last == OrbekLoginType.NONE)
            parts.GetTargetUIComponent<Image>("Image_LastLoginTypeBG")?.Object.SetActive(false);
    }
}

/// <summary>The other ways to log in.</summary>
public sealed class UISessionAllLoginTypeWindown : Component
{
    private UIComponentCollectorForCS parts = null!;

    public void LoginSDKSucced(object? data) => UIManager.Instance.PopWindow();

    /// <summary>The login itself tells the player.</summary>
    public void LoginSdkFail(object? data) { }

    protected override void OnCreated()
    {
        parts = UIComponentCollectorForCS.Of(Object);
        var events = EventEmitter.Instance;
        events.AddEventListener(
            UIEventType.ORBEKSDK_LOGIN_SUCCED_FINISH,
            this,
            nameof(LoginSDKSucced)
        );
        events.AddEventListener(UIEventType.ORBEKSDK_LOGIN_FAIL_FINISH, this, nameof(LoginSdkFail));
    }

    protected override void OnStarted()
    {
        var login = LoginGame.Instance;
        Bind("Button_ORBEKPASSPORT", login.SwitchToOrbekPassport);
        Bind("Button_GOOGLEPLAYER", login.SwitchToGooglePlay)?.Object.SetActive(false);
        Bind("Button_GameCenter", login.SwitchToGameCenter)?.Object.SetActive(false);
        Bind("Button_FaceBook", login.SwitchToFacebook)?.Object.SetActive(false);
        Bind(
            "Button_BtnPop",
            () =>
            {
                UIManager.Instance.PopWindow();
                UIManager.Instance.ShowWindow(
                    AssetFamilyName.UILOGIN,
                    nameof(UISessionExpiresWindown)
                );
            }
        );
    }

    protected override void OnDestroyed()
    {
        DebugHelp.LogApp("UISessionAllLoginTypeWindown destroyed");
        // With the scene goes its manager, and asking for it would make another.
        Object.World.FindFirst<UIManager>()?.PopAllWindow();
    }

    private Button? Bind(string name, Action action) =>
        parts.GetTargetUIComponent<Button>(name)?.onClickAddListener(action);
}
