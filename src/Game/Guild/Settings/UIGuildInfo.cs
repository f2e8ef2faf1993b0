/*
 * Shows five settings of a guild and passes the player's changes to the host. SetInfo stores the
 * values, and they reach the controls at once or, if the lists are still empty, when OnStarted has
 * filled them. Name and code are typed in a window of their own that calls back with the confirmed
 * text, while the drop-downs report the chosen place. A change is stored in its property first and
 * then handed to the matching action.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>
/// The form with a guild's name, code, language and whom it takes. It tells its host of each change; the host gives it what
/// it shows before it starts, or again later.
/// </summary>
public sealed class UIGuildInfo : Component
{
    public Dropdown? LanguageDrop;
    public Dropdown? ReviewDrop;
    public Dropdown? CupLimitDrop;
    public Button? NameBtn;
    public Label? NameText;
    public Button? CodeBtn;
    public Label? CodeText;

    /// <summary>
    /// Set once the drop-downs have their options. Until then a place such as 2 has no entry to
    /// point at, so SetInfo just stores it.
    /// </summary>
    private bool isFilled;

    [Derived]
    public Action<string>? EditNameAction { get; set; }

    [Derived]
    public Action<string>? EditCodeAction { get; set; }

    /// <summary>This one and those below take the place in the list.</summary>
    [Derived]
    public Action<int>? LanguageAction { get; set; }

    [Derived]
    public Action<int>? ReviewAction { get; set; }

    [Derived]
    public Action<int>? CupLimitAction { get; set; }

    public string EditName { get; private set; } = "";

    public string EditCode { get; private set; } = "";

    public int LanguageIndex { get; private set; }

    public int ReviewIndex { get; private set; }

    public int CupLimitIndex { get; private set; }

    public void SetInfo(string name, string code, int languageIndex, int reviewIndex, int cupIndex)
    {
        (EditName, EditCode) = (name, code);
        (LanguageIndex, ReviewIndex, CupLimitIndex) = (languageIndex, reviewIndex, cupIndex);
        if (isFilled)
            Show();
    }

    public void SetAction(
        Action<string> nameAction,
        Action<string> codeAction,
        Action<int> languageAction,
        Action<int> reviewAction,
        Action<int> cupLimitAction
    )
    {
        (EditNameAction, EditCodeAction) = (nameAction, codeAction);
        (LanguageAction, ReviewAction) = (languageAction, reviewAction);
        CupLimitAction = cupLimitAction;
    }

    /// <summary>
    /// Changes the label but not EditName, so a later SetInfo or Show overwrites it.
    /// </summary>
    public void SetName(string name) => NameText!.Text = name;

    public void SetCode(string code) => CodeText!.Text = code;

    /// <summary>
    /// Moves the control and leaves LanguageIndex alone. The quiet way is for values that the host
    /// already knows and need not hear again.
    /// </summary>
    public void SetLanguage(int index) => LanguageDrop!.SetQuietly(index);

    public void SetReview(int index) => ReviewDrop!.SetQuietly(index);

    public void SetCupLimit(int index) => CupLimitDrop!.SetQuietly(index);

    /// <summary>
    /// The window begins with the name of the player's guild, or empty if he is in none, and not
    /// with EditName. While a guild is being founded, a second visit therefore starts empty again.
    /// </summary>
    public void OnEditName() =>
        UIGuildEditWindow.Open<UIGuildEditNameWindow>(
            "UIGuildEditName",
            DataPool.Instance.guildDataMgr.Name,
            name =>
            {
                EditName = name;
                SetName(name);
                EditNameAction?.Invoke(name);
            }
        );

    public void OnEditCode() =>
        UIGuildEditWindow.Open<UIGuildEditCodeWindow>(
            "UIGuildEditCode",
            DataPool.Instance.guildDataMgr.Code,
            code =>
            {
                EditCode = code;
                SetCode(code);
                EditCodeAction?.Invoke(code);
            }
        );

    public void OnLanguageClickDropDown(int index)
    {
        LanguageIndex = index;
        LanguageAction?.Invoke(index);
    }

    public void OnReviewClickDropDown(int index)
    {
        ReviewIndex = index;
        ReviewAction?.Invoke(index);
    }

    public void OnCupLimitClickDropDown(int index)
    {
        CupLimitIndex = index;
        CupLimitAction?.Invoke(index);
    }

    protected override void OnStarted()
    {
        var (tables, texts) = (ConfigManager.GetInstance(), Localization.Instance);
        // The options follow the order of the table's values. A host that looks a row up by the
        // reported place relies on that same order.
        Fill(
            LanguageDrop!,
            tables.UnionLanguage().GetConfig().Values.Select(row => row.Description),
            OnLanguageClickDropDown
        );
        // The order gives the index its meaning: 0 is no review, 1 is review. The create window
        // sends this index as it is.
        Fill(
            ReviewDrop!,
            [texts.GetString(Language.NOT_NEED_REVIEW), texts.GetString(Language.NEED_REVIEW)],
            OnReviewClickDropDown
        );
        // A row with CupNum 0 reads as no limit; one with 500 gets the limit text with 500 in it.
        Fill(
            CupLimitDrop!,
            tables
                .UnionCupLimit()
                .GetConfig()
                .Values.Select(row =>
                    row.CupNum == 0
                        ? texts.GetString(Language.NOT_CUP_LIMIT)
                        : texts.GetStringFormat(Language.CUP_LIMIT, row.CupNum)
                ),
            OnCupLimitClickDropDown
        );
        isFilled = true;
        Show();
        NameBtn.onClickAddListener(OnEditName);
        CodeBtn.onClickAddListener(OnEditCode);
    }

    private static void Fill(Dropdown list, IEnumerable<string> options, Action<int> choose)
    {
        list.SetOptions([.. options]);
        // Added after the options are set, so that filling the list is not taken for a choice.
        list.Changed.Add(choose);
    }

    private void Show()
    {
        // Goes into the labels alone. EditName and EditCode stay empty, so the hint cannot be
        // mistaken for a typed text.
        var missing = Localization.Instance.GetString(Language.UnionUIGuildCreateUIInput);
        SetName(EditName == "" ? missing : EditName);
        SetCode(EditCode == "" ? missing : EditCode);
        SetLanguage(LanguageIndex);
        SetReview(ReviewIndex);
        SetCupLimit(CupLimitIndex);
    }
}
