/*
 * Shows a title and a text in a window whose buttons and back call all end in OnClose. ShowNotice
 * takes its text from the server configuration, SetAppConfigContent gets it ready-made, and both
 * hand over to Fill, which replaces empty strings.
 */
using System.Text.RegularExpressions;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>What the service tells all players before they log in.</summary>
public sealed partial class UINoticeWindown : UIWindow, IOverlay
{
    public Button? CloseBtn;
    public Button? ConfirmBtn;
    public Label? ConfirmTitle;

    private Label? m_appconfig_title;
    private Label? m_appconfig_content;

    /// <summary>Runs once the window is closed.</summary>
    [Derived]
    public Action? OnCloseAction { get; set; }

    /// <summary>
    /// Looked up on first use and then kept, so filling in the text doesn't depend on OnStarted
    /// having run.
    /// </summary>
    private Label TitleLabel =>
        m_appconfig_title ??= Object.Find("Window/Bg/TitleBg/Title")!.Get<Label>()!;

    private Label ContentLabel =>
        m_appconfig_content ??= Object
            .Find("Window/Bg/Scroll_View/Viewport/DesValue")!
            .Get<Label>()!;

    public void ShowNotice(string title, OrbekServerConfig config)
    {
        DebugHelp.LogApp("UINoticeWindown showNotice");
        var text = config.messages?.content?.login ?? "";
        // Times go in only if the text has a place for them and both are non-empty; otherwise the
        // text is shown as it came.
        if (
            Place().IsMatch(text)
            && config.loginBox is { startTime: { Length: > 0 } begin, endTime: { Length: > 0 } end }
        )
            text = ServiceTime.Fill(text, begin, end);
        Fill(Language.NOTICE_OK, title, text);
    }

    /// <summary>The form for scripts.</summary>
    public void SetAppConfigContent(string title, string content)
    {
        Fill(Language.SHARE_BTN_CONFIRM, title, content);
        DebugHelp.LogApp("[Error] SetAppConfigContent");
    }

    public void OnClose()
    {
        // The pop comes first, so the callback runs after this window has been taken down.
        PermanentUIManager.Instance.PopWindow(this);
        OnCloseAction?.Invoke();
    }

    void IOverlay.OnBack() => OnClose();

    protected override void OnStarted()
    {
        base.OnStarted();
        CloseBtn.onClickAddListener(OnClose);
        ConfirmBtn.onClickAddListener(OnClose);
    }

    /// <summary>
    /// Braces around exactly one character: "{0}" matches, "{10}" and "{}" don't.
    /// </summary>
    [GeneratedRegex("({.})")]
    private static partial Regex Place();

    private void Fill(int confirm, string title, string content)
    {
        ConfirmTitle!.Text = Localization.Instance.GetString(confirm);
        TitleLabel.Text = title == "" ? Localization.Instance.GetString(Language.NOTICE) : title;
        ContentLabel.Text = content == "" ? "empty" : content;
    }
}
