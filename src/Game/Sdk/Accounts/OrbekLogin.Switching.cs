using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Game.Effects;
using Saltmere.Game.UI;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk;

/// <summary>The ways to another account: look whether the credential has one, then enter or make it.</summary>
public sealed partial class OrbekLogin
{
    public void GuestLogin(OrbekLoginListener.Listener? listener)
    {
        var scene = LoginScene().getGuestLoginScene();
        Switch(
            new Road(OrbekLoginType.GUEST, scene.checkCandidate)
            {
                Failed = failure => DebugHelp.LogError(failure.ToString()),
                LogIn = () => scene.login(Again(listener)),
                Create = () =>
                    Confirm(
                        Language.ORBEKSDKSwitchAccountUICheckStateBoxMes,
                        () => scene.createAndLogin(Again(listener))
                    ),
            },
            listener
        );
    }

    public void SwitchByThirdAccount(
        OrbekLoginType loginType,
        string token,
        OrbekLoginListener.Listener? listener
    )
    {
        var profile = Profile(loginType, token, true);
        var scene = LoginScene().getThirdPartyAccountLoginScene();
        Switch(
            new Road(loginType, answer => scene.checkCandidate(profile, answer))
            {
                Failed = failure =>
                {
                    DebugHelp.LogApp("exception.isOccurred()");
                    DebugHelp.LogError(failure.ToString());
                },
                IsCurrent = id => IsCurrentUser(id, loginType),
                LogIn = () => scene.login(profile, Again(listener)),
                Create = () => scene.createAndLogin(profile, Again(listener)),
            },
            listener
        );
    }

    public void SwitchToGameCenter(OrbekLoginListener.Listener? listener)
    {
        var scene = LoginScene().getGameCenterLoginScene();
        Switch(
            new Road(OrbekLoginType.GAMECENTER, scene.checkCandidate)
            {
                // Two blanks, as all tools that read the log know it.
                Failed = Warn("SwitchToGameCenter() isOccurred GameCenter  Login Fail"),
                LogIn = () => scene.login(listener),
                Create = () => scene.createAndLogin(listener),
            },
            listener
        );
    }

    public void SwitchToOrbekPassport(OrbekLoginListener.Listener? listener)
    {
        var scene = LoginScene().getOrbekPassportLoginScene();
        Switch(
            new Road(OrbekLoginType.ORBEK_PASSPORT, scene.checkCandidate)
            {
                Failed = Warn("SwitchToOrbekPassport Login Fail"),
                IsCurrent = TellIfCurrentPassport,
                LogIn = () => scene.login(listener),
                Create = () =>
                    Confirm(
                        Language.ORBEKACCOUNT_CREATE_NEWORBEKID,
                        () =>
                        {
                            scene.createAndLogin(listener);
                            AudioManager.Instance.SetBGMSoundEnable(true);
                            AudioManager.Instance.SetSFXSoundEnable(true);
                        }
                    ),
            },
            listener
        );
    }

    private void Switch(Road road, OrbekLoginListener.Listener? listener) =>
        road.Check(
            (exception, hasBound, orbekid) =>
            {
                if (exception.isOccurred())
                {
                    road.Failed(exception);
                    Later(() => listener?.Invoke(exception, null));
                    return;
                }
                if (hasBound && road.IsCurrent(orbekid))
                    return;
                if (mCheckStateBox == null)
                    GoOn(true);
                else
                    mCheckStateBox(orbekid, hasBound, road.Type, GoOn);

                void GoOn(bool isSure)
                {
                    if (isSure)
                        (hasBound ? road.LogIn : road.Create)();
                }
            }
        );

    /// <summary>Takes an answer through the queue once more, behind what the login itself has set off.</summary>
    private static OrbekLoginListener.Listener Again(OrbekLoginListener.Listener? listener) =>
        (exception, session) => Later(() => listener?.Invoke(exception, session));

    private static void Later(Action action) => OrbekSDK.Hand(action);

    private static Action<OrbekException> Warn(string text) =>
        failure =>
        {
            DebugHelp.LogWarning(text);
            DebugHelp.LogWarning(failure.ToString());
        };

    private static void Confirm(int question, Action create) =>
        UIMessageUtil.ShowMsgBox(
            Localization.Instance.GetString(Language.ORBEKSDKSwitchAccountUICheckStateBoxTitle),
            Localization.Instance.GetString(question),
            create
        );

    private static bool IsCurrentUser(string orbekid, OrbekLoginType loginType)
    {
        var user = OrbekAccountManagementGuideline.shareInstance().getUserProfile();
        return !user.isNull()
            && user.getOrbekID() == orbekid
            && user.getLoginTypeEnum() == loginType;
    }

    private static bool TellIfCurrentPassport(string orbekid)
    {
        if (
            orbekid != GlobalVars.Instance.GetOrbekID()
            || GlobalVars.Instance.GetLoginType() != (int)OrbekLoginType.ORBEK_PASSPORT
        )
            return false;
        UIMessageUtil.ShowSingleButtonBox(
            Localization.Instance.GetString(Language.IDS_MSG_HINT),
            Localization.Instance.GetString(Language.ACCOUNTERHASLOGINED)
        );
        return true;
    }

    /// <summary>What one kind of account does on the way that all share.</summary>
    private sealed class Road(OrbekLoginType type, Action<CheckListener.Listener> check)
    {
        public OrbekLoginType Type => type;

        public Action<CheckListener.Listener> Check => check;

        public required Action<OrbekException> Failed { get; init; }

        public required Action LogIn { get; init; }

        public required Action Create { get; init; }

        /// <summary>Whether the player is on the account that was found, which ends the way.</summary>
        public Func<string, bool> IsCurrent { get; init; } = _ => false;
    }
}
