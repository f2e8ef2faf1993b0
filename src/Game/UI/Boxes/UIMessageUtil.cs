using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>What a harvest brings in; the two last are seconds.</summary>
public readonly record struct HarvestWindowContentData(
    int Gold,
    int Oil,
    int Steel,
    int Alum,
    int Gem,
    int Gov,
    int Mil
);

/// <summary>Asks the player something, or tells what needs an answer. Boxes lie over the open window and each other.</summary>
public static class UIMessageUtil
{
    private const string wait_name_uiloading = "common_UILoading";

    /// <summary>Opens a box whose buttons only close it; the caller sets more on the box that it gets.</summary>
    public static UIMessageBoxWindow? ShowMsgBoxEx(
        string messageTitle,
        string messageContent,
        Alignment alignmentType = Alignment.Center
    )
    {
        var box = UIManager
            .Instance.PushWindow(AssetFamilyName.UICOMMON, "UIMessageBox", false)
            ?.Get<UIMessageBoxWindow>();
        box?.SetInfo(messageTitle, messageContent, alignmentType);
        return box;
    }

    /// <summary>Asks a question; each button runs its action.</summary>
    public static void ShowMsgBox(
        string messageTitle,
        string messageContent,
        Action? OnConfirmCallBack = null,
        Action? OnCancelCallBack = null,
        Action? OnCloseCallBack = null,
        bool hideCancelBtn = false,
        bool hideCloseBtn = false
    )
    {
        var box = OpenMsgBox(
            messageTitle,
            messageContent,
            OnConfirmCallBack,
            OnCancelCallBack,
            OnCloseCallBack
        );
        if (hideCancelBtn)
            box?.HideCancelBtn();
        if (hideCloseBtn)
            box?.HideCloseBtn();
    }

    /// <summary>Tells something; the callback runs without an object from the button, and with the box when it is closed.</summary>
    public static UIMessageBoxWindow? ShowSingleButtonBox(
        string messageTitle,
        string messageContent,
        Action<SceneObject?>? callBack,
        Alignment alignmentType = Alignment.Center
    )
    {
        var box = ShowMsgBoxEx(messageTitle, messageContent, alignmentType);
        if (box == null)
            return null;
        box.HideCancelBtn();
        box.OnConfirmCallBack = box.OnCloseCallBack = callBack;
        return box;
    }

    public static UIMessageBoxWindow? ShowSingleButtonBox(
        string messageTitle,
        string messageContent,
        Alignment alignmentType = Alignment.Center
    ) => ShowSingleButtonBox(messageTitle, messageContent, null, alignmentType);

    public static void ShowError(string message, Action? OnConfirmCallBack = null)
    {
        DebugHelp.LogError(message);
        ShowMsgBox(
            Localization.Instance.GetString(Language.WND_TITLE_ERROR),
            message,
            OnConfirmCallBack,
            hideCancelBtn: true
        );
    }

    /// <summary>Shows an error both as a tip and in a box.</summary>
    public static void ShowErrorEx(string format, params object?[] args)
    {
        var text = Fill(format, args);
        UITipUtil.Show(text);
        ShowError(text);
    }

    /// <summary>Sums up what a harvest of all buildings brings in.</summary>
    public static UIOneKeyHarvestWindow? ShowHarvestDlg(
        string title,
        string? tipValue,
        Action? confirmAction,
        HarvestWindowContentData data,
        Action? cancelAction = null
    )
    {
        var window = UIManager
            .Instance.ShowWindow(AssetFamilyName.UIMAIN, "UIResourceHarvest")
            ?.Get<UIOneKeyHarvestWindow>();
        if (window == null)
            return null;
        window.SetTipValue(tipValue);
        window.Title = title;
        window.AddResource(
            data.Gold,
            data.Oil,
            data.Steel,
            data.Alum,
            data.Gem,
            data.Gov,
            data.Mil
        );
        window.ConfirBtnAction = confirmAction;
        window.CancelBtnAction = cancelAction;
        return window;
    }

    public static void ShowUILoading() => UIWaitLoading.ShowWaitWindow(wait_name_uiloading);

    public static void CloseUILoading() => UIWaitLoading.CancelWaitWindow(wait_name_uiloading);

    /// <summary>Puts values into the places of a text; without any, it stays as it is.</summary>
    internal static string Fill(string format, object?[]? args) =>
        args is { Length: > 0 } ? Spelling.Fill(format, args) : format;

    internal static UIMessageBoxWindow? OpenMsgBox(
        string title,
        string content,
        Action? confirm,
        Action? cancel,
        Action? close
    )
    {
        var box = ShowMsgBoxEx(title, content);
        if (box == null)
            return null;
        box.OnConfirmCallBack = _ => confirm?.Invoke();
        box.OnCancelCallBack = _ => cancel?.Invoke();
        box.OnCloseCallBack = _ => close?.Invoke();
        return box;
    }
}
