/*
 * Builds a list of languages from the config table, tracks the marked one and stores it after a
 * confirmation. Each UILanguageItem reports a tap through SelectLanguageAction to the window's
 * OnSelect, which moves the mark. OnConfirm looks the row up again by its id, asks the player,
 * then saves the row's Key and quits the app.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>Lets the player choose his language; the game ends for it, and its next start speaks it.</summary>
public sealed class UILanguageSelectWindow : UIWindow
{
    public Button? ExitBtn;
    public Button? BackBtn;
    public Button? ConfirmBtn;
    public SceneObject? LanguageListParent;

    private UILanguageItem? SelectItem;
    /// <summary>
    /// The row's Id, not the language number: Key is what gets compared with the present language
    /// and stored. It stays 0 while no row has been selected.
    /// </summary>
    private int SelectID;

    protected override void OnStarted()
    {
        base.OnStarted();
        DebugHelp.LogDebug("language type: {0}", Localization.Instance.GetLanguageType());
        ConfirmBtn.onClickAddListener(OnConfirm);
        ExitBtn.onClickAddListener(Close, AudioType.UI_back);
        BackBtn.onClickAddListener(Close, AudioType.UI_back);
        InitLanguageList();
    }

    private static void Close() => UIManager.Instance.PopWindow();

    private void InitLanguageList()
    {
        var present = (int)Localization.Instance.GetLanguageType();
        var table = ConfigManager.GetInstance().LanguageSelect();
        for (var i = 0; i < table.GetConfig().Count; i++)
        {
            // A row that is missing, or whose item can't be loaded, is left out and the list goes
            // on.
            if (
                table.GetItemByIndex(i) is not { } row
                || AssetLoader.Instance.LoadSceneObject(
                    AssetFamilyName.UIPLAYERSYSTEM,
                    "LanguageItem"
                )
                    is not { } made
            )
                continue;
            made.SetParent(LanguageListParent, false);
            var item = made.Get<UILanguageItem>()!;
            item.SetLanguageID(row.Id);
            item.SetTitle(row.Title);
            // The mark is cleared before OnSelect may set it, so the item for the present language
            // ends up marked whatever state it was loaded in.
            item.SetSelect(false);
            item.SelectLanguageAction = OnSelect;
            if (row.Key == present)
                OnSelect(row.Id, item);
        }
    }

    private void OnSelect(int id, UILanguageItem item)
    {
        // Unmarking comes before marking, so tapping the selected item again leaves it marked.
        SelectItem?.SetSelect(false);
        (SelectID, SelectItem) = (id, item);
        item.SetSelect(true);
    }

    /// <summary>
    /// Nothing is stored until the box is confirmed; closing the window drops the selection.
    /// </summary>
    private void OnConfirm()
    {
        if (ConfigManager.GetInstance().LanguageSelect().GetItem(SelectID) is not { } row)
            return;
        var texts = Localization.Instance;
        var box = UIMessageUtil.ShowMsgBoxEx(
            texts.GetString(Language.STORE_BUFF_CHECK_TITLE),
            texts.GetString(Language.CHANGE_LANGUAGE)
        );
        if (box == null)
            return;
        box.SetBtnConfirmTitle(texts.GetString(Language.MAIN_BTN_OK));
        box.SetBtnCancelTitle(texts.GetString(Language.MAIN_BTN_CANCEL));
        // The callback keeps the row found above. The choice is saved before quitting, because
        // Localization has already loaded its texts and takes up the new language when it loads
        // them at the next start.
        box.OnConfirmCallBack = _ =>
        {
            DebugHelp.LogApp("Select Language: {0}", row.Key);
            texts.SetLanguage(row.Key);
            App.Instance!.AppQuit("language setting changed");
        };
    }
}

/// <summary>A language to choose.</summary>
public sealed class UILanguageItem : Component
{
    public Image? SelectImage;
    public Label? Title;
    public Button? LanguageBtn;

    private int LanguageID;

    [Derived]
    public Action<int, UILanguageItem>? SelectLanguageAction { get; set; }

    public void SetLanguageID(int id) => LanguageID = id;

    public void SetTitle(string title) => Title!.Text = title;

    public void SetSelect(bool isSelected) => SelectImage!.Object.SetActive(isSelected);

    /// <summary>
    /// Hands itself to the window and leaves its own mark alone, since the window must also unmark
    /// the item selected before.
    /// </summary>
    public void OnSelect() => SelectLanguageAction?.Invoke(LanguageID, this);

    protected override void OnStarted() => LanguageBtn.onClickAddListener(OnSelect);
}
