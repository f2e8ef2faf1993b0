/*
 * Loads the game's agreements and leads the player through signing. QueryOrbekAssiginedAgreement
 * only fills the full list. Signing runs on its own path: RefreshAgrementData stores a flag,
 * IsCompleteCondition_Agreement reads it, and ShowAgreementUI asks the service for the status. If
 * a renewal is due, OnOrbekAgreementSigingLoad prepares the file, fills the shown list, opens
 * AgreeWindow and emits the event that makes it draw the links. The window's answer returns to
 * Answer, which signs with the request and file kept in the fields.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using static Saltmere.Game.Sdk.OrbekSDKConstant;

namespace Saltmere.Game.Sdk;

/// <summary>
/// Knows the game's agreements and asks the player to sign new ones, once a login and never during the tutorial. It
/// never holds a login up: where the service fails, nothing is shown.
/// </summary>
public sealed class AgreementController
{
    /// <summary>
    /// Stored flag: true once the player may be asked. RefreshAgrementData sets it and
    /// IsCompleteCondition_Agreement reads it.
    /// </summary>
    private const string MayAsk = "AgreeShowed";
    /// <summary>
    /// Stored count of the entries that RefreshAgrementData has let through; only the step from 0
    /// turns the flag on.
    /// </summary>
    private const string Entries = "CompleteNewbee_EnterGameTime";

    private readonly List<OrbekAgreement> orbekAgreement_List = [];
    private readonly List<OrbekAgreement> orbekShowedAgreement_List = [];

    /// <summary>
    /// Set once the status has been requested, whatever the player or the service answers, so it
    /// means "asked" and not "agreed". It bars a second request by this object.
    /// </summary>
    private bool has_agreed;
    /// <summary>
    /// Kept after the request, because Answer signs through it later.
    /// </summary>
    private OrbekAgreementSigning? mOrbekAgreementSigning;
    /// <summary>
    /// Set before the window opens, which is why Answer can rely on it.
    /// </summary>
    private OrbekAgreementSigningFile? mOrbekAgreementSigningFile;

    public static AgreementController Instance => DataPool.Instance.agreementController;

    /// <summary>All agreements of the game.</summary>
    public List<OrbekAgreement> GetOrbekAgreement() => orbekAgreement_List;

    /// <summary>Those that the player was asked to sign last.</summary>
    public List<OrbekAgreement> GetShowedOrbekAgreement() => orbekShowedAgreement_List;

    /// <summary>Fetches the game's agreements; the help window lists them.</summary>
    public void QueryOrbekAssiginedAgreement()
    {
        DebugHelp.WriteLogLoginStep("[AgreementController]GetOrbekAssiginedAgreement.");
        mOrbekAgreementSigning = new OrbekAgreementSigning();
        mOrbekAgreementSigning.requestAssignedAgreements(OnOrbekAssignedAgreementsLoad);
    }

    /// <summary>From the account's first entry outside the tutorial on, the player may be asked to sign.</summary>
    public void RefreshAgrementData()
    {
        // Entries during the forced guide are not counted, so they do not use up the first one.
        // Once the flag is set there is nothing left to do.
        if (GuideDataManager.Instance.IsInForcePeriod() || PlayerLocalData.GetBool(MayAsk, false))
            return;
        var entries = PlayerLocalData.GetInt(Entries, 0);
        PlayerLocalData.SetInt(Entries, entries + 1);
        if (entries == 0)
            DebugHelp.LogApp("[UILoginWindow_SetAgreeShowed]  AgreeShowed");
        // With a count of 0, the count becomes 1 and the flag true, and later calls return at the
        // top. With a stored count of 1 and no flag, the count becomes 2 and the flag stays false.
        PlayerLocalData.SetBool(MayAsk, entries == 0);
    }

    /// <summary>The home scene has its notices: asks the player to sign if that is due.</summary>
    public void IsCompleteCondition_Agreement()
    {
        DebugHelp.LogApp(
            "UserRoleRequest Getinfo  GuideType: {0}",
            GuideDataManager.Instance.GuideDataClass.GuideType
        );
        // The guide is checked again, since the flag is stored and may have been set at an earlier
        // time.
        if (PlayerLocalData.GetBool(MayAsk, false) && !GuideDataManager.Instance.IsInForcePeriod())
            ShowAgreementUI();
    }

    /// <summary>Asks the service once whether the player has to sign.</summary>
    public void ShowAgreementUI()
    {
        // The guide only holds this back when guides are enabled in the profile settings;
        // has_agreed holds it back in either case.
        if (
            has_agreed
            || (ProfileSetting.Instance.bEnableGuide && GuideDataManager.Instance.IsInForcePeriod())
        )
            return;
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_ShowAgreenUI);
        DebugHelp.WriteLogLoginStep("AgreementController_ShowAgreeUI.");
        // Push notifications are started here, just before the request, and so at most once by
        // this object.
        if (ProfileSetting.Instance.bEnableOrbekPush)
            OrbekPushNotification.shareInstance().initialize();
        mOrbekAgreementSigning = new OrbekAgreementSigning();
        mOrbekAgreementSigning.requestStatus(OnOrbekAgreementSigingLoad);
        has_agreed = true;
    }

    public void OnOrbekAssignedAgreementsLoad(
        OrbekException exception,
        OrbekAssignedAgreements agreements
    )
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OnOrbekAssignedAgreementsLoad);
        // A failed answer leaves the agreements that are known.
        if (exception.isOccurred() || agreements.isNull())
            return;
        Fill(orbekAgreement_List, agreements.getAgreements());
        for (var i = 0; i < orbekAgreement_List.Count; i++)
            DebugHelp.LogApp(
                "[AgreementController_OnOrbekAssignedAgreementsLoad] Index:{0} localizedName :{1}  url:{2}",
                i,
                orbekAgreement_List[i].localizedName(),
                orbekAgreement_List[i].url()
            );
    }

    /// <summary>
    /// Goes on only with no exception, a status that stands for an object, the type ShouldRenew and
    /// a file that could be prepared. Otherwise it returns without a window, and the login is not
    /// held up.
    /// </summary>
    public void OnOrbekAgreementSigingLoad(
        OrbekException exception,
        OrbekAgreementSigningStatus status
    )
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_OnOrbekAgreementSigingLoad);
        DebugHelp.LogApp("[AgreementController_OnOrbekAgreementSigingLoad]:{0} ", exception);
        if (!exception.isNone())
        {
            DebugHelp.LogError(
                "AgreementController_GetOrbekServer Error Code :{0}",
                exception.getCode()
            );
            return;
        }
        if (
            status.isNull()
            || status.getAgreeType() != OrbekAgreementSigningStatusValue.ShouldRenew
        )
            return;
        var file = mOrbekAgreementSigningFile = status.prepareFileToBeSigned();
        if (file.isNull())
        {
            DebugHelp.LogDebug("AgreementController_mOrbekAgreementSigningFile.isNull()");
            return;
        }
        // Has to be filled before the event below, because the window reads this list when it
        // hears it.
        Fill(orbekShowedAgreement_List, file.getAgreements());
        // If the window or its component is missing, the chain ends quietly and the player is not
        // asked.
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIPLAYERSYSTEM, "OrbekAgreeWindown")
            ?.Get<AgreeWindow>()
            ?.InitOrbekAgreeInfo(
                file.getLocalizedTitle(),
                file.getLocalizedCaption(),
                file.getLocalizedAction(),
                Answer
            );
        // Comes after the push, as the window starts listening when it is created. An earlier
        // event would leave it without links.
        EventEmitter.Instance.Emit(UIEventType.ORBEKSDK_LOAD_AGREEMENT_FINISH, null);
    }

    /// <summary>
    /// Refills the same list object, so those who got it from a getter see the new content. The
    /// fresh list must be a different one, since clearing comes first.
    /// </summary>
    private static void Fill(List<OrbekAgreement> list, List<OrbekAgreement> fresh)
    {
        list.Clear();
        list.AddRange(fresh);
    }

    /// <summary>
    /// The window's button passes only true. An answer of false would end the game, with nothing
    /// signed.
    /// </summary>
    private void Answer(bool agrees)
    {
        if (!agrees)
        {
            App.Instance!.ForceAppQuit("AgreementController_OnOrbekAgreementSigingLoad");
            return;
        }
        // Both fields were set on the way to the window, so they are present here. The outcome is
        // only logged, and only on success; nothing waits for it.
        mOrbekAgreementSigning!.sign(
            mOrbekAgreementSigningFile!,
            exception =>
            {
                if (exception.isNone())
                    DebugHelp.LogApp(
                        "[AgreementController_OnOrbekAgreementSigingLoad] user Agree True"
                    );
            }
        );
    }
}
