using System.Collections;
using System.Globalization;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools;

/// <summary>The developer console: a button over all scenes, and behind it what runs here, and commands for game and server.</summary>
public sealed class UIConsoleWindow : Component
{
    /// <summary>Seconds that the game waits for the server before it ends without the account.</summary>
    private const float Patience = 3;

    /// <summary>Seconds to read the answer.</summary>
    private const float Reading = 1.5f;

    public Button? m_CloseBtn;
    public Button? m_BtnUpload;
    public Button? m_BtnClear;
    public Button? m_SendBtn;
    public Button? m_ConsoleBtn;
    public Button? m_Logout;
    public Button? m_ClearData;
    public InputField? m_GMInputField;

    /// <summary>A field, so that its text can be selected and copied.</summary>
    public InputField? m_LogMessageAll;
    public SceneObject? m_ConsoleWindow;
    public SceneObject? m_LogDetailWindow;
    public Button? delAccountBtn;
    public Button? unlockallcarbon;
    public Button? delallnouse;
    public Button? superMan;
    public Button? atkDmg;

    public SceneObject? MemeryInfoTransform { get; private set; }

    public void ShowConsoleBtn(bool isShown) => m_ConsoleBtn?.Object.SetActive(isShown);

    public void PopupConsoleWindow()
    {
        m_ConsoleWindow?.SetActive(true);
        Reload();
    }

    /// <summary>Writes the facts anew; they don't follow while the panel is open.</summary>
    public void Reload()
    {
        var (build, game) = (AppConst.Instance, GameClient.Instance);
        var facts = new (string Name, object? Value)[]
        {
            ("clientVersion", LoginGame.Instance.GetClientVersion()),
            ("client_build_datetime", build.client_build_datetime),
            ("client_version_type", DebugFlag.Instance.client_version_type),
            ("svn_version_client", build.svn_version_client),
            ("svn_version_Orbek.Core", build.svn_version_orbek_core),
            ("svn_version_Saltmere.Scripts", build.svn_version_saltmere_scripts),
            ("gameserver_name", game.gameserver_name),
            ("login_account", game.login_account),
            ("role_id", game.heroInfo.role_id),
            ("role_orbek_id", game.heroInfo.role_orbek_id),
            ("player_id", game.heroInfo.current_player_id),
            ("deviceUniqueIdentifier", Device.Describe("deviceUniqueIdentifier")),
        };
        m_LogMessageAll?.Text = string.Concat(
            facts.Select(fact =>
                string.Create(CultureInfo.InvariantCulture, $"\n {fact.Name}={fact.Value}")
            )
        );
    }

    /// <summary>For scripts of older versions, which had a list of log lines here.</summary>
    public void ReloadDataSource() { }

    /// <summary>All here, as whoever makes the console may hide its button right after.</summary>
    protected override void OnCreated()
    {
        m_BtnUpload.onClickAddListener(() =>
            App.Instance?.UploadLog("OnButtonClickedUpload", true)
        );
        m_BtnClear.onClickAddListener(ClearLog);
        m_CloseBtn.onClickAddListener(Close);
        m_SendBtn.onClickAddListener(() => ControlGmCmd.SendRequestGmCmd(m_GMInputField!.Text));
        m_ConsoleBtn.onClickAddListener(PopupConsoleWindow);
        m_ClearData.onClickAddListener(ClearData);
        m_Logout.onClickAddListener(() => LoginGame.Instance.LogoutGame(false));
        delAccountBtn.onClickAddListener(AskToDelete);
        Submit(unlockallcarbon, "/unlockallcarbon");
        Submit(delallnouse, "/delallnouse");
        Submit(superMan, "/superMan 1");
        Submit(atkDmg, "/atkDmg 1000");
        ShowConsoleBtn(true);
        Close();
        m_LogDetailWindow?.SetActive(false);
    }

    protected override void OnStarted() =>
        MemeryInfoTransform = m_ConsoleWindow?.Find("MemeryInfo");

    protected override void OnDisabled() => MemeryInfoTransform?.SetActive(false);

    private static void Submit(Button? button, string line) =>
        button.onClickAddListener(() => ControlGmCmd.SendRequestGmCmd(line));

    private static void ClearLog()
    {
        OrbekSession.invalidateCurrentSession();
        XLogger.Instance.ClearLog();
    }

    private static void ClearData()
    {
        Preferences.SetInt("bFirstEnterHandledAfterInstall", 0);
        PlayerLocalData.SetBool("bNoticeShown", false);
    }

    private void Close() => m_ConsoleWindow?.SetActive(false);

    /// <summary>The question stands in a window of the game, below the console.</summary>
    private void AskToDelete()
    {
        Close();
        UIMessageUtil.ShowMsgBox(
            "Delete this port",
            "Everything in this port will be gone for good, and the game ends. Go on?",
            () => StartRoutine(Delete())
        );
    }

    /// <summary>Ends the game when the server has answered, or when it doesn't.</summary>
    private static IEnumerator Delete()
    {
        var tell = ControlGmCmd.OnGmCmdResult;
        var end = Clock.Real + Patience;
        ControlGmCmd.OnGmCmdResult = (connection, said) =>
        {
            ControlGmCmd.OnGmCmdResult = tell;
            end = Math.Min(end, Clock.Real + Reading);
            tell?.Invoke(connection, said);
        };
        ControlGmCmd.SendRequestGmCmd("/del_account");
        while (Clock.Real < end)
            yield return null;
        App.Instance?.ForceAppQuit("del_account");
    }
}
