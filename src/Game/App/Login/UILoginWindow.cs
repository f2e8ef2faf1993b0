/*
 * Runs the login screen from its first frame until Entry. OnStarted tells why the last login
 * ended, if there is a reason, then Begin checks the network and BeginInitSDK picks one of two
 * roads. With the kit, OnFrame polls for a verified account; without it, a button or a guest's
 * name starts a routine that loads the tables, asks the account server through Verify and stores
 * the answer in TakeIdentity. Failures of that request meet in ComeBack, which brings the buttons
 * back for another try.
 */
using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.DevTools;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>
/// Leads from the login screen to the home port. With the maker's kit it waits for the account that the kit has logged
/// in; without, it offers the servers and takes a guest's name.
/// </summary>
public sealed partial class UILoginWindow : Component
{
    private const string GuestNameKey = "GuestName";

    /// <summary>Seconds between two looks for a verified account.</summary>
    private const float LookInterval = 0.2f;

    public Button? m_BtnLogin;
    public Button? m_BtnLoginGuest;
    public Button? sub_tickets;
    public Rect? m_BtnPanel;
    public SceneObject? BackGround;
    public Image? m_Slider;
    public SceneObject? SlidersceneObject;

    /// <summary>Why the last login ended; the next window tells it before it goes on.</summary>
    private static string? reasonToTell;

    /// <summary>
    /// Makes OnFrame ask for a verified account; set on the kit's road, cleared when the window is
    /// disabled.
    /// </summary>
    private bool isBeginAutoLogin;
    /// <summary>
    /// Lets OrbekSDKInitFinish accept an account; set and cleared together with isBeginAutoLogin.
    /// </summary>
    private bool m_bEnterUILogin;
    /// <summary>
    /// The real time, in seconds, after which OnFrame may look again.
    /// </summary>
    private float m_tNextUpdate;

    private static GameClient Client => GameClient.Instance;

    /// <summary>
    /// True when the settings allow a login without the kit; this decides the road in BeginInitSDK
    /// and after the login button.
    /// </summary>
    private static bool IsDirect => GameClientConfig.Instance.IsEnableLoginNoSDK();

    /// <summary>Has the next login window say why the last login ended; it goes on once the player has read it.</summary>
    internal static void TellNext(string reason) => reasonToTell ??= reason;

    /// <summary>There is a network: begins the road that the settings choose.</summary>
    public void BeginInitSDK()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_APP_UPDATE_SDK_INIT_BEGIN);
        DebugHelp.WriteLogLoginStep("UILoginWindow BeginInitSDK begin .");
        BackGround?.SetActive(true);
        Show(JumpBtn, false);
        Cutscene?.PlayLoginMovie();
        // The server list and login buttons belong to the road without the kit and stay hidden on
        // the other.
        Show(m_DropdownPanel, IsDirect);
        Show(m_BtnPanel, IsDirect);
        Show(m_BtnLogin, IsDirect);
        Show(m_BtnLoginGuest, IsDirect);
        Object.Find("Background/Top/Panel")?.SetActive(IsDirect);
        if (IsDirect)
        {
            SlidersceneObject?.SetActive(false);
            InitServerDropdown();
            ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_APP_UPDATE_NO_SDK_LOGIN_PREPARE);
        }
        else
        {
            // From here on OnFrame polls and an account is accepted; before this, while the
            // opening plays or the network is checked, neither happens.
            isBeginAutoLogin = m_bEnterUILogin = true;
            // Drops the area of a server chosen earlier, so that it can't override one on this
            // road.
            server_aid_client_local = 0;
            ShowProgress();
        }
        DebugHelp.WriteLogLoginStep("UILoginWindow BeginInitSDK end .");
    }

    public void OnLoginButtonClicked()
    {
        ShowProgress();
        StartRoutine(LoadConfigAndRequest());
    }

    public void OnLoginGuestButtonClicked()
    {
        DebugHelp.LogApp("OnLoginGuestButtonClicked");
        // Forgets the previous guest's name; LoadConfigAndRequestLogin sets the new one after the
        // tables are loaded.
        Client.login_account = "";
        // When the window can't be had, nothing is subscribed and the login screen stays as it is.
        if (
            UIManager
                .Instance.PushWindow(AssetFamilyName.UILOGIN, "UI_Guest")
                ?.Get<UIGuestWindow>() is
            { } window
        )
            window.onGuestName += OnGuestName;
    }

    /// <summary>Logs in as a guest.</summary>
    public void OnGuestName(string guestName)
    {
        // Saved before the request, so the name is kept even if the login fails.
        Preferences.SetText(GuestNameKey, guestName);
        Preferences.Save();
        ShowProgress();
        StartRoutine(LoadConfigAndRequestLogin(guestName));
    }

    /// <summary>The routine that loads all tables; null when each loads at its first use.</summary>
    public IEnumerator? LoadConfig()
    {
        DebugHelp.LogApp("LoadConfig");
        PerfGuard.Instance.GuardChainAdd("LoadConfig");
        // A null here makes HideButtonsAndLoad yield null instead of a loading routine, so the
        // login goes on without loading all the tables up front.
        return ProfileSetting.Instance.bLoadConfigOneByOne
            ? null
            : ConfigManagerBase.Instance.LoadAsync(
                ConfigManager.GetInstance(),
                UpdateLoadConfigProgress
            );
    }

    /// <summary>
    /// Handed to LoadAsync as its progress callback; it does nothing, so the slider doesn't move
    /// from here.
    /// </summary>
    public void UpdateLoadConfigProgress(string fileName) { }

    /// <summary>
    /// The HTTPS reply arrives already parsed and names the player "pid", where the plain HTTP one
    /// says "uid".
    /// </summary>
    public void OnLoginHttps(JsonData joData)
    {
        DebugHelp.WriteLogLoginStep("OnLoginHttps joData:{0}", Secrets.Mask(joData));
        PerfGuard.Instance.GuardChainAdd("OnLoginHttps");
        TakeIdentity(joData, "pid");
    }

    public void ShowErrorMsgHttps(string err)
    {
        NoteError(err);
        // What isn't the server's own word means nothing to the player.
        ComeBack(
            err is "" or LoginGuestRequest.NoReply or LoginGuestRequest.NoSuccess
                ? Text(Language.NETWORK_DISCONNECTED)
                : Refusal(err)
        );
    }

    /// <summary>
    /// Success needs both the code 10000 and a "result" object. A reply with code 10000 but no
    /// result is refused, and the player is shown 10000 as the reason; a reply without a code is
    /// refused as 0.
    /// </summary>
    public void OnLoginHttp(WWWConnection conn)
    {
        DebugHelp.WriteLogLoginStep("OnLoginHttp conn Content:{0}", Secrets.Mask(conn.Content));
        PerfGuard.Instance.GuardChainAdd("OnLoginHttp");
        JsonData.TryParse(conn.Content, out var reply);
        var code = JsonUtil.GetInt32(reply, "code", 0);
        DebugHelp.LogApp("OnLogin code:{0}", code);
        if (code == Welcome && JsonUtil.GetJsonObject(reply, "result") is { } result)
            TakeIdentity(result, "uid");
        else
            ComeBack(Refusal($"{code}"));
    }

    /// <summary>
    /// Here the connection itself failed, so the player gets the general network text and only the
    /// log gets the detail.
    /// </summary>
    public void ShowErrorMsgHttp(WWWConnection conn)
    {
        NoteError(conn.GetWWW().Error);
        ComeBack(Text(Language.NETWORK_DISCONNECTED));
    }

    public void ShowErrorMsg(string strTxt) => DebugHelp.LogError(strTxt);

    public void ShowStatusMsg(string strTxt) => DebugHelp.LogApp(strTxt);

    /// <summary>Shows the game's name, and takes the first screen's sign of waiting away.</summary>
    public void InitUILoginGameLogoIcon()
    {
        // The sprite is looked for only if the logo object exists, and the logo is shown only once
        // it has its sprite.
        if (
            Object.Find("LOGO")?.Get<Image>() is { } logo
            && AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_ENATLAS, "LOGO") is { } sprite
        )
        {
            logo.Sprite = sprite;
            logo.Object.SetActive(true);
        }
        Object.World.Find("Canvas_new/CanvasParent/Waitting")?.DestroyNow();
    }

    protected override void OnCreated()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_LOGIN_IN_WINDOW_AWAKE);
        DebugHelp.WriteLogLoginStep("UILoginWindow awake.");
        PerfGuard.Instance.GuardChainAdd("UILoginWindow awake");
        SlidersceneObject?.SetActive(false);
        DebugHelp.LogApp("loginwindow awake");
        FindCutscene();
        // Skipping the opening leads to the same place as having none: BeginInitSDK.
        JumpBtn.onClickAddListener(BeginInitSDK);
        m_BtnLogin.onClickAddListener(OnLoginButtonClicked);
        m_BtnLoginGuest.onClickAddListener(OnLoginGuestButtonClicked);
        sub_tickets.onClickAddListener(OnSubTicketsClicked);
        if (Object.Find("Version")?.Get<Label>() is { } clientVersion)
            clientVersion.Text = LoginGame.Instance.GetClientVersion();
    }

    protected override void OnEnabled()
    {
        // Paired with OnDisabled, which takes both subscriptions back; without that, enabling the
        // window again would add this handler a second time.
        Client.sendConnectorEntryRequest += SendConnectorEntryRequest;
        EventEmitter.Instance.AddEventListener(
            UIEventType.ONPLAYER_LOGOOUT,
            this,
            nameof(OnLoginBrokenOff)
        );
    }

    protected override void OnStarted()
    {
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_LOGIN_IN_WINDOW_START);
        DebugHelp.WriteLogLoginStep("UILoginWindow start.");
        PerfGuard.Instance.GuardChainAdd("UILoginWindow start");
        InitUILoginGameLogoIcon();
        SceneBundleListManager.Instance.LoadUILoginBundles();
        if (reasonToTell is { } reason)
        {
            // Cleared before it is shown, so the reason is told once and TellNext, which keeps the
            // first reason it gets, can take a new one.
            reasonToTell = null;
            Tell(reason, Begin);
        }
        else
            Begin();
    }

    protected override void OnFrame()
    {
        WatchEntry();
        // Moves the bar by a share of what is left: with 0.1 seconds since the last frame it
        // covers half the gap. The cap of 1 keeps a frame longer than 0.2 seconds from
        // overshooting the target.
        if (m_Slider != null)
            m_Slider.Amount += (m_SliderValue - m_Slider.Amount) * Math.Min(1, Clock.Delta * 5);
        // During a scene change this window is on its way out: the account is for the next one.
        if ((float)Clock.Real <= m_tNextUpdate || SceneManagerEx.Instance.IsLoading)
            return;
        // Set before asking, so the looks stay at least 0.2 seconds apart whatever the answer.
        m_tNextUpdate = (float)Clock.Real + LookInterval;
        if (isBeginAutoLogin)
            LoginGame.Instance.AutoLogin(OrbekSDKInitFinish);
    }

    protected override void OnDisabled()
    {
        Client.sendConnectorEntryRequest -= SendConnectorEntryRequest;
        EventEmitter.Instance.RemoveAllListenerByComponent(this);
        // Stops the polling and makes OrbekSDKInitFinish turn away an answer that is still on its
        // way.
        isBeginAutoLogin = m_bEnterUILogin = false;
    }

    protected override void OnDestroyed() =>
        ScriptLogicBase.SetLoginStep(LOGIN_STEP_TAG.LS_LOGIN_IN_WINDOW_DESTROY);

    /// <summary>
    /// Parts that the scene leaves out are null and are passed over.
    /// </summary>
    private static void Show(Component? part, bool isShown) => part?.Object.SetActive(isShown);

    /// <summary>
    /// The next step hangs on the button: onRead runs from the box's callback, not when this method
    /// returns.
    /// </summary>
    private static void Tell(string reason, Action onRead) =>
        UIMessageUtil.ShowSingleButtonBox(
            Localization.Instance.GetString(Language.IDS_MSG_WARN),
            reason,
            _ => onRead()
        );

    private static string Refusal(string reason) =>
        Localization.Instance.GetStringFormat(Language.LOGIN_FAILED, reason);

    private void NoteError(string err)
    {
        DebugHelp.WriteLogLoginStep("ShowErrorMsgHttps err:{0}", err);
        ShowErrorMsg("login error:" + err);
    }

    private void Begin()
    {
        var test = PressureTestConfig.Instance;
        // The rest waits for the network check. If PlayOpening answers true, BeginInitSDK isn't
        // called here and is left to the opening, for instance its jump button.
        App.Instance!.NetworkCheck(() =>
        {
            if (!PlayOpening())
                BeginInitSDK();
        });
        DebugHelp.LogDebug("[PressureTest] bAutoLogin:{0}.", test.bAutoLogin);
        if (!test.bAutoLogin)
            return;
        DebugHelp.LogDebug("[PressureTest] auto  login.");
        // A pressure test logs in as a guest under the configured name, without a click and
        // outside the network check's callback.
        OnGuestName(test.autoLoginAcc);
    }

    /// <summary>
    /// Hides the panels at once, so that no second login can be started while the first one runs;
    /// ComeBack shows them again.
    /// </summary>
    private void ShowProgress()
    {
        Show(m_DropdownPanel, false);
        Show(m_BtnPanel, false);
        SlidersceneObject?.SetActive(true);
    }

    /// <summary>Tells why there is no login, and lets the player try again.</summary>
    private void ComeBack(string reason)
    {
        // Resets the target too, so that the next try doesn't start out from this one's progress.
        m_SliderValue = 0;
        SlidersceneObject?.SetActive(false);
        Tell(
            reason,
            () =>
            {
                // ShowProgress hides the panels and HideButtonsAndLoad the buttons inside them, so
                // all four must be shown again. This waits until the player has read the reason.
                Show(m_DropdownPanel, true);
                Show(m_BtnPanel, true);
                Show(m_BtnLogin, true);
                Show(m_BtnLoginGuest, true);
            }
        );
    }

    /// <summary>
    /// The login button's road: the request carries no guest name.
    /// </summary>
    private IEnumerator LoadConfigAndRequest()
    {
        DebugHelp.WriteLogLoginStep("LoadConfigAndRequest .");
        PerfGuard.Instance.GuardChainAdd("LoadConfigAndRequest");
        yield return HideButtonsAndLoad();
        Verify(new LoginGuestRequest(this));
    }

    private IEnumerator LoadConfigAndRequestLogin(string guestName)
    {
        DebugHelp.WriteLogLoginStep("LoadConfigAndRequestLogin guestName:{0}", guestName);
        PerfGuard.Instance.GuardChainAdd("LoadConfigAndRequestLogin");
        yield return HideButtonsAndLoad();
        // Set after the loading and before the request, so the client already holds the name when
        // the reply comes.
        Client.login_account = guestName;
        Verify(new LoginGuestRequest(this, guestName));
        ShowStatusMsg($"request [{guestName} ]");
    }

    private IEnumerator HideButtonsAndLoad()
    {
        // Lets the current frame finish with the progress bar shown before the loading starts.
        yield return Wait.FrameEnd;
        Show(m_BtnLogin, false);
        Show(m_BtnLoginGuest, false);
        yield return LoadConfig();
    }

    private void Verify(LoginGuestRequest request)
    {
        var isJson =
            Client.account_server_url?.StartsWith("https:", StringComparison.Ordinal) == true;
        // The address is tested before anything is sent. The text isn't one of those that
        // ShowErrorMsgHttps replaces by the network message, so the player sees it as the reason.
        if (!LocalServers.IsPrivate(request.FindServer(isJson)))
            ShowErrorMsgHttps("The account server's address isn't safe");
        else if (isJson)
            request.LoginHttps(OnLoginHttps, ShowErrorMsgHttps);
        else
            request.LoginHttp(OnLoginHttp, ShowErrorMsgHttp);
    }

    /// <summary>
    /// Both replies end here; playerKey names the field with the player's id. Missing numbers
    /// become 0 and a missing key an empty text.
    /// </summary>
    private void TakeIdentity(JsonData data, string playerKey)
    {
        var hero = Client.heroInfo;
        hero.role_orbek_id = JsonUtil.GetInt32(data, "orbek_id", 0);
        // A chosen server with area 3 wins over a reply that says 7; with area 0 the reply's 7 is
        // used.
        hero.current_aid =
            server_aid_client_local >= 1
                ? server_aid_client_local
                : JsonUtil.GetInt32(data, "aid", 0);
        hero.current_player_id = JsonUtil.GetInt32(data, playerKey, 0);
        hero.signed_key = JsonUtil.GetString(data, "signed_key", "")!;
        DebugHelp.LogApp(
            "login aid:{0} player:{1} orbek_id:{2}",
            hero.current_aid,
            hero.current_player_id,
            hero.role_orbek_id
        );
        // Last, because heroInfo has to be complete before the entry begins.
        Entry();
    }
}
