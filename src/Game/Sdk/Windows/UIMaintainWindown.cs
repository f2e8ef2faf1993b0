using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>
/// Stands between the player and the login: counts a maintenance down, or asks for an update that must or may be.
/// </summary>
public sealed class UIMaintainWindown : Component
{
    public static readonly string no_breaking_space = "\u00A0";

    private const string Name = "uimaintainwindown";

    public Label? Title;
    public Label? Content;
    public Label? LeftTime;
    public Button? LeftBtn;
    public Button? RightBtn;

    /// <summary>Quits the game; only a forced update has it.</summary>
    public Button? PopBtn;
    public Label? LeftBtnTitle;
    public Label? RightBtnTitle;

    /// <summary>Where the player finds news; empty when the language has no such page.</summary>
    private string FacebookUrl = "";

    /// <summary>Until the maintenance ends.</summary>
    private int LeftSecond;
    private Action? OnRightAction;
    private Action? OnLeftAction;
    private bool IsNeedCloseWindow = true;

    /// <param name="serverTime">Unix seconds; 0 when the service didn't tell, which ends the window at once.</param>
    public void ShowMaintainTip(OrbekServerConfig config, long serverTime, Action? action)
    {
        if (ProfileSetting.Instance.bDisableMaintain)
            return;
        DebugHelp.LogApp("ShowMaintainTip");
        RightBtn.onClickAddListener(OnRightClick);
        Set(RightBtnTitle, Language.ISLAND_REFRESH);
        Set(Title, Language.MAINTENANCE_NOTICE);
        InitFacebookBtn();
        LeftTime!.Object.SetActive(true);
        OnRightAction = action;
        if (
            serverTime == 0
            || config.update?.isMaintain is not { endAt: { Length: > 0 } end } maintenance
        )
        {
            OnRightClick();
            return;
        }
        var left = ServiceTime.ToUtc(end) - Timestamp.TimestampToDateTime(serverTime);
        // In the last second the login would come back here at once, again and again.
        LeftSecond = Math.Max((int)left.TotalSeconds, 2);
        Content!.Text = ServiceTime
            .Fill(config.messages?.content?.maintain ?? "", maintenance.startAt ?? "", end)
            .Replace(" ", no_breaking_space);
        CallEvery(nameof(StartCountDown), 1, 1);
        StartCountDown();
    }

    public void ShowForceUpdateTip(OrbekServerConfig config, Action? updateAction)
    {
        DebugHelp.LogApp("ShowForceUpdateTip");
        PopBtn!.Object.SetActive(true);
        PopBtn.onClickAddListener(OnMaintainClose);
        LeftBtn!.Object.SetActive(false);
        AskForUpdate(config.messages?.content?.forceUpdate, updateAction);
    }

    public void ShowSelectUpdateTip(
        OrbekServerConfig config,
        Action? laterAction,
        Action? updateAction
    )
    {
        DebugHelp.LogApp("ShowSelectUpdateTip");
        LeftBtn!.Object.SetActive(true);
        LeftBtn.onClickAddListener(OnLeftClick);
        OnLeftAction = laterAction;
        Set(LeftBtnTitle, Language.LATER_TITLE);
        AskForUpdate(config.messages?.content?.update, updateAction);
    }

    public void OnRightClick()
    {
        DebugHelp.LogApp("UIMaintainWindown OnRefresh");
        if (IsNeedCloseWindow)
            UIManager.Instance.HideWindow(Name);
        OnRightAction?.Invoke();
    }

    public void OnLeftClick()
    {
        UIManager.Instance.HideWindow(Name);
        OnLeftAction?.Invoke();
    }

    public void OnFacebook()
    {
        if (FacebookUrl != "")
            App.Instance!.OpenBrowser(FacebookUrl, false);
    }

    public void OnMaintainClose() => App.Instance!.AppQuit("UIMaintain OnMaintainClose");

    /// <summary>Runs once a second.</summary>
    public void StartCountDown()
    {
        LeftSecond--;
        LeftTime!.Text = Localization.Instance.GetStringFormat(
            Language.MAINTAIN_TIME,
            Timestamp.UniteTimeToString(LeftSecond, 0)
        );
        if (LeftSecond >= 1)
            return;
        CancelCalls(nameof(StartCountDown));
        OnRightClick();
    }

    private static void Set(Label? label, int text) =>
        label!.Text = Localization.Instance.GetString(text);

    /// <summary>An update leaves the window open, for those who come back without it.</summary>
    private void AskForUpdate(string? content, Action? updateAction)
    {
        IsNeedCloseWindow = false;
        RightBtn.onClickAddListener(OnRightClick);
        OnRightAction = updateAction;
        Set(RightBtnTitle, Language.UPDATE_TITLE);
        Set(Title, Language.UPDATE_HINTS);
        Content!.Text = content ?? "";
    }

    /// <summary>Offers the news page of the player's language; both kinds of Chinese take the simplified one.</summary>
    private void InitFacebookBtn()
    {
        var language = Localization.Instance.GetLanguageType();
        DebugHelp.LogApp("UIMaintainWindown InitFacebookBtn");
        DebugHelp.LogApp("UIMaintainWindown current language: {0}", language);
        var page = ConfigManager
            .GetInstance()
            .SocialMediaUrl()
            .GetConfig()
            .Values.FirstOrDefault(row =>
                row.LanguageType == (int)language
                || (
                    language == SystemLanguage.Chinese
                    && row.LanguageType == (int)SystemLanguage.ChineseSimplified
                )
            );
        if (page == null)
            return;
        LeftBtn!.Object.SetActive(true);
        LeftBtn.onClickAddListener(OnFacebook);
        LeftBtnTitle!.Text = page.Title;
        FacebookUrl = page.Url;
    }
}
