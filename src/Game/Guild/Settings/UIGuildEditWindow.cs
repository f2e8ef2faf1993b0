using System.Text.RegularExpressions;
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>
/// Base of the small windows in which a guild's name and code are typed. Only what the server has found free can be confirmed.
/// </summary>
public abstract class UIGuildEditWindow : UIWindow
{
    protected const int Shortest = 3;

    public Button? m_closeBtn;
    public Button? m_confirmBtn;
    public InputField? m_inputField;

    /// <summary>How much more fits.</summary>
    public Label? m_tipTxt;

    public Image? m_statusOK;
    public Image? m_statusError;
    public Label? m_tipErrorTxt;

    /// <summary>The text to begin with.</summary>
    [Derived]
    public string FirstText { get; set; } = "";

    /// <summary>Gets the confirmed text.</summary>
    [Derived]
    public Action<string>? OnEdited { get; set; }

    /// <summary>Whether the server found the present text free.</summary>
    public bool IsCanEdit { get; private set; }

    /// <summary>The player confirmed before the server had answered.</summary>
    private bool isConfirmed;
    private bool isChecking;

    protected abstract int Limit { get; }

    /// <param name="present">What the player's guild has, if he is in one.</param>
    public static void Open<TWindow>(string name, string present, Action<string> edited)
        where TWindow : UIGuildEditWindow, new()
    {
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIUNION, name, false)
            ?.Get<TWindow>();
        if (window == null)
            return;
        window.FirstText = DataPool.Instance.roleDataMgr.GuildID == 0 ? "" : present;
        window.OnEdited = edited;
    }

    public void UpdateLimitStatus(string str)
    {
        var text = str.Length > Limit ? str[..Limit] : str;
        m_tipTxt!.Text = Localization.Instance.GetStringFormat(
            Language.GUILD_NAME_REMAINING,
            Limit - text.Length
        );
        if (text == "")
            return;
        if (m_inputField!.Text != text)
            m_inputField.SetQuietly(text);
        m_tipTxt.Object.SetActive(true);
        m_tipErrorTxt!.Object.SetActive(false);
    }

    public void OnInputFieldValueChanged(string str) => UpdateLimitStatus(str);

    public void OnInputFieldEndEdit(string str)
    {
        IsCanEdit = isConfirmed = isChecking = false;
        if (FindFault(str) is { } fault)
        {
            Refuse(fault);
            return;
        }
        isChecking = true;
        Check(
            new GuildRequest
            {
                Owner = this,
                OnSuccess = _ => Answer(str, isFree: true),
                OnError = _ => Answer(str, isFree: false),
            },
            str
        );
    }

    public void OnConfirmButtonClicked()
    {
        if (!IsCanEdit)
        {
            // The click itself has the text checked.
            isConfirmed = isChecking;
            return;
        }
        OnEdited?.Invoke(m_inputField!.Text);
        UIManager.Instance.PopWindow();
    }

    public void OnCloseButtonClicked() => UIManager.Instance.PopWindow();

    /// <summary>The text that tells what is wrong; null for what the server may see.</summary>
    protected abstract int? FindFault(string text);

    protected abstract void Check(GuildRequest request, string text);

    protected override void OnCreated()
    {
        base.OnCreated();
        m_tipTxt!.Object.SetActive(false);
        m_tipErrorTxt!.Object.SetActive(false);
        ShowMarks(false, false);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        m_closeBtn.onClickAddListener(OnCloseButtonClicked, AudioType.UI_back);
        m_confirmBtn.onClickAddListener(OnConfirmButtonClicked);
        m_inputField!.Changed.Add(OnInputFieldValueChanged);
        m_inputField.Ended.Add(OnInputFieldEndEdit);
        m_inputField.Submitted.Add(_ => OnConfirmButtonClicked());
        UpdateLimitStatus(FirstText);
        m_inputField.Begin();
    }

    private void Answer(string checkedText, bool isFree)
    {
        // Another text may stand there by now.
        if (m_inputField!.Text != checkedText)
            return;
        (IsCanEdit, isChecking) = (isFree, false);
        if (!isFree)
        {
            Refuse(Language.GUILD_NAME_REPEAT);
            return;
        }
        m_tipErrorTxt!.Object.SetActive(false);
        ShowMarks(true, false);
        if (isConfirmed)
            OnConfirmButtonClicked();
    }

    private void Refuse(int text)
    {
        m_tipTxt!.Object.SetActive(false);
        m_tipErrorTxt!.Object.SetActive(true);
        m_tipErrorTxt.Text = Localization.Instance.GetString(text);
        ShowMarks(false, true);
    }

    private void ShowMarks(bool isOk, bool isError)
    {
        m_statusOK!.Object.SetActive(isOk);
        m_statusError!.Object.SetActive(isError);
    }
}

public sealed class UIGuildEditNameWindow : UIGuildEditWindow
{
    /// <summary>For scripts that open the window: the text to begin with, and who gets the new one.</summary>
    [Derived]
    public string NameString
    {
        set => FirstText = value;
    }

    [Derived]
    public Action<string>? OnEditNameCallback
    {
        get => OnEdited;
        set => OnEdited = value;
    }

    protected override int Limit => Const.UNION_NAME_MAX;

    protected override int? FindFault(string text) =>
        text == "" ? Language.INPUT_GUILD_NAME
        : text.Length < Shortest ? Language.GUILD_NAME_ILLEGAL
        : BlockWordManager.Instance.CheckNameBlock(text) ? Language.NAME_ILLEGAL_MESSAGE
        : null;

    protected override void Check(GuildRequest request, string text) =>
        request.CheckGuildName(text);
}

public sealed partial class UIGuildEditCodeWindow : UIGuildEditWindow
{
    /// <summary>For scripts that open the window: the text to begin with, and who gets the new one.</summary>
    [Derived]
    public string CodeString
    {
        set => FirstText = value;
    }

    [Derived]
    public Action<string>? OnEditCodeCallback
    {
        get => OnEdited;
        set => OnEdited = value;
    }

    protected override int Limit => Const.UNION_CODE_MAX;

    [GeneratedRegex("^[A-Za-z0-9]+$")]
    private static partial Regex LettersAndDigits { get; }

    protected override int? FindFault(string text) =>
        text.Length != Shortest ? Language.GUILD_NAME_ILLEGAL
        : BlockWordManager.Instance.CheckNameBlock(text) ? Language.NAME_ILLEGAL_MESSAGE
        : !LettersAndDigits.IsMatch(text) ? Language.GUILD_NAME_ILLEGAL
        : null;

    protected override void Check(GuildRequest request, string text) =>
        request.CheckGuildCode(text);
}
