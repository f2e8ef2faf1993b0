using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk;

/// <summary>Gets a credential from another service first, then goes on with it.</summary>
public sealed partial class OrbekLogin
{
    private static readonly string[] WantedFromSocial = ["public_profile", "email", "user_friends"];

    public void SwitchToFacebook(OrbekLoginListener.Listener? listener) =>
        LoginFacebook(listener, null, false);

    public void BindToFacebook(OrbekLoginListener.Listener2? listener) =>
        LoginFacebook(null, listener, true);

    public void SwitchToGooglePlay(OrbekLoginListener.Listener? listener) =>
        LoginGooglePlay(listener, null, false);

    public void BindToGooglePlay(OrbekLoginListener.Listener2? listener) =>
        LoginGooglePlay(null, listener, true);

    private void LoginFacebook(
        OrbekLoginListener.Listener? loginListener,
        OrbekLoginListener.Listener2? bindListener,
        bool bBind
    )
    {
        if (!ProfileSetting.Instance.bEnableFB)
        {
            DebugHelp.LogError("LoginFacebook reject.!bEnableFB. ");
            return;
        }
        var social = OutsideServices.Social;
        if (social.IsInitialized)
            AskForCredential();
        else
            social.Initialize(
                () =>
                {
                    if (social.IsInitialized)
                        LoginFacebook(loginListener, bindListener, bBind);
                    else
                        Judge(null);
                },
                _ => { }
            );

        void AskForCredential()
        {
            social.LogOut();
            social.LogIn(WantedFromSocial, Judge);
        }

        void Judge(SocialLogin? result)
        {
            if (Complaint(result) is { } complaint)
            {
                DebugHelp.LogWarning(complaint);
                loginListener?.Invoke(null, null);
                bindListener?.Invoke(null, null);
                return;
            }
            DebugHelp.LogApp("LoginFacebook Success Response:\n");
            GoOn(OrbekLoginType.FACEBOOK, result!.AccessToken, loginListener, bindListener, bBind);
        }
    }

    private void LoginGooglePlay(
        OrbekLoginListener.Listener? loginListener,
        OrbekLoginListener.Listener2? bindListener,
        bool bBind
    ) =>
        OrbekSDKUtils
            .shareInstance()
            .FetchGooglePlayToken(
                (succeed, token) =>
                {
                    if (succeed)
                    {
                        GoOn(OrbekLoginType.GOOGLE_PLAY, token, loginListener, bindListener, bBind);
                        return;
                    }
                    DebugHelp.LogWarning("LoginGooglePlay Empty Response\n");
                    Later(() =>
                    {
                        bindListener?.Invoke(null, null);
                        loginListener?.Invoke(null, null);
                    });
                }
            );

    private void GoOn(
        OrbekLoginType type,
        string token,
        OrbekLoginListener.Listener? loginListener,
        OrbekLoginListener.Listener2? bindListener,
        bool bBind
    )
    {
        if (bBind)
            BindByThirdAccount(type, token, bindListener);
        else
            SwitchByThirdAccount(type, token, loginListener);
    }

    private static string? Complaint(SocialLogin? result) =>
        result switch
        {
            null => "LoginFacebook Null Response\n",
            { Error: { Length: > 0 } error } => "LoginFacebook Error Response:\n" + error,
            { IsCancelled: true } => "LoginFacebook Error Response:\n" + result.RawResult,
            { RawResult: null or "" } => "LoginFacebook Empty Response\n",
            _ => null,
        };
}
