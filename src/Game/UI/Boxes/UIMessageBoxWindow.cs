using System.Collections;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>
/// The box that asks and tells. Each button closes it and then runs its callback, which may open the next box at once.
/// </summary>
public sealed class UIMessageBoxWindow : Component
{
    private const float BelowTitle = 70;
    private const float WithoutTitle = 24;

    public Label? messageTitle;

    /// <summary>Below the title; without one it goes, and the content takes its room.</summary>
    public SceneObject? TitleLine;

    public Label? messageContent;
    public Button? btnOk;
    public Button? btnCancel;
    public Button? PopBtn;

    /// <summary>A line below the content, such as a price.</summary>
    public SceneObject? otherTip;

    public Label? text_othertip;
    public SceneObject? ResPanel;

    [Derived]
    public Action<SceneObject?>? OnConfirmCallBack { get; set; }

    [Derived]
    public Action<SceneObject?>? OnCancelCallBack { get; set; }

    /// <summary>Comes with the box.</summary>
    [Derived]
    public Action<SceneObject?>? OnCloseCallBack { get; set; }

    /// <summary>Asks again in the next scene, should this one go before the player has answered.</summary>
    [Derived]
    public Action? AskAgain { get; set; }

    [Derived]
    public Alignment Anchor
    {
        get => messageContent!.Align;
        set => messageContent!.Align = value;
    }

    [Derived]
    public string MessageTitle
    {
        get => messageTitle!.Text;
        set
        {
            messageTitle!.Text = value;
            TitleLine!.SetActive(value != "");
            var body = messageContent!.Object.Parent!.Rect!;
            body.OffsetMax = body.OffsetMax with { Y = value == "" ? -WithoutTitle : -BelowTitle };
        }
    }

    [Derived]
    public string MessageContent
    {
        get => messageContent!.Text;
        set => messageContent!.Text = value;
    }

    public void SetInfo(string title, string content, Alignment alignment)
    {
        MessageTitle = title;
        MessageContent = content;
        Anchor = alignment;
    }

    public void SetContent(string content) => MessageContent = content;

    public void SetBtnConfirmTitle(string title) => SetTitle(btnOk, title);

    public void SetBtnCancelTitle(string title) => SetTitle(btnCancel, title);

    public void HideCancelBtn() => btnCancel!.Object.SetActive(false);

    public void HideCloseBtn() => PopBtn!.Object.SetActive(false);

    public void ShowOtherTip(string tip)
    {
        otherTip!.SetActive(true);
        text_othertip!.Text = tip;
    }

    /// <summary>Shows what it costs; amounts of 0 are left out.</summary>
    public void ShowRes(long gold, long steel, long oil, long aluminium)
    {
        ResPanel!.SetActive(true);
        Show("Gold", gold);
        Show("Steel", steel);
        Show("Oil", oil);
        Show("Aluminum", aluminium);

        void Show(string name, long amount)
        {
            var entry = ResPanel.Find(name)!;
            entry.SetActive(amount > 0);
            entry.GetChildComponent<Label>("Value")!.Text = ShortNumber.Short(amount);
        }
    }

    /// <summary>The question has settled itself.</summary>
    public void Drop()
    {
        AskAgain = null;
        UIManager.Instance.PopWindowIfTop(Object);
    }

    public void OnBtnOkClick() => Close(OnConfirmCallBack, null);

    public void OnBtnCancelClick() => Close(OnCancelCallBack, null);

    public void OnBtnPopClick() => Close(OnCloseCallBack, Object);

    protected override void OnCreated()
    {
        SetBtnConfirmTitle(Localization.Instance.GetString(Language.SHARE_BTN_CONFIRM));
        SetBtnCancelTitle(Localization.Instance.GetString(Language.SHARE_BTN_CANCEL));
        btnOk.onClickAddListener(OnBtnOkClick);
        btnCancel.onClickAddListener(OnBtnCancelClick);
        PopBtn.onClickAddListener(OnBtnPopClick);
        otherTip!.SetActive(false);
    }

    private static void SetTitle(Button? button, string title) =>
        button!.Object.GetChildComponent<Label>("Title")!.Text = title;

    protected override void OnDestroyed()
    {
        if (AskAgain is { } ask)
            App.Instance?.StartRoutine(Steps());

        IEnumerator Steps()
        {
            // The new scene puts up its own windows first.
            yield return null;
            ask();
        }
    }

    private void Close(Action<SceneObject?>? then, SceneObject? box)
    {
        AskAgain = null;
        UIManager.Instance.PopWindow();
        then?.Invoke(box);
    }
}
