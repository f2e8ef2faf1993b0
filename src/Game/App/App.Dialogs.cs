/*
 * Lets the core and the scripts raise message boxes, tips and the waiting window through the
 * application, mostly by handing over to UIMessageUtil, UITipUtil and UIWaitLoading. ShowAppMsg
 * goes a longer way: it posts to the world, and ShowAbove then moves the box to a higher canvas.
 * Waiting windows are opened and cancelled by tag.
 */
using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>What the core and the scripts tell the player through the application.</summary>
public sealed partial class App
{
    public void ShowMsgBox(string messageTitle, string messageContent, Action? OnConfirmCallBack) =>
        UIMessageUtil.ShowMsgBox(messageTitle, messageContent, OnConfirmCallBack);

    /// <summary>
    /// Cancel and close are both hidden, which leaves the player only the confirmation.
    /// </summary>
    public void ShowMsgHint(string messageContent, Action? OnConfirmCallBack) =>
        UIMessageUtil.ShowMsgBox(
            Text(Language.IDS_MSG_HINT),
            messageContent,
            OnConfirmCallBack,
            hideCancelBtn: true,
            hideCloseBtn: true
        );

    /// <summary>
    /// With a callBack the box gets an AskAgain that calls this method with the same arguments, so
    /// the new box can be asked for again in its turn. Without one nobody waits for the answer, and
    /// the box may go.
    /// </summary>
    public void ShowSingleButtonBox(
        string messageTitle,
        string messageContent,
        Action<SceneObject>? callBack,
        Alignment alignmentType
    )
    {
        var box = UIMessageUtil.ShowSingleButtonBox(
            messageTitle,
            messageContent,
            answered => callBack?.Invoke(answered!),
            alignmentType
        );
        // The way out of a lost connection must not get lost with a scene.
        if (callBack != null)
            box?.AskAgain = () =>
                ShowSingleButtonBox(messageTitle, messageContent, callBack, alignmentType);
    }

    public void ShowError(string format, params object?[] args) =>
        UIMessageUtil.ShowSingleButtonBox(
            Text(Language.IDS_MSG_ERROR),
            UIMessageUtil.Fill(format, args)
        );

    /// <summary>Any thread may call it.</summary>
    public void ShowAppMsg(string format, params object?[] args)
    {
        // The text is filled and logged on the caller's thread, so it holds the values of this
        // moment; only the box waits for the world to run the posted action.
        var text = UIMessageUtil.Fill(format, args);
        DebugHelp.LogApp(text);
        Object.World.Post(() => ShowAbove(text));
    }

    public void ShowTipTxt(string text) => UITipUtil.Show(text);

    public void ShowTip(int idMsg) => UITipUtil.ShowEx(idMsg);

    public void ShowTipEx(int key, params object?[] args) =>
        UITipUtil.Show(Localization.Instance.GetStringFormat(key, args));

    /// <summary>The same with a text's name; a text that doesn't take the values is logged and not shown.</summary>
    public void ShowTipExWithMsgName(string msg_name, params object?[] args)
    {
        // Only a FormatException is caught, so any other failure still reaches the caller.
        try
        {
            UITipUtil.Show(UIMessageUtil.Fill(LanguageUtil.GetStringByName(msg_name), args));
        }
        catch (FormatException failure)
        {
            DebugHelp.LogException(failure, "ShowTipExWithMsgName msg_name:{0}.", msg_name);
        }
    }

    public void ShowWaitWindow(string tag)
    {
        DebugHelp.LogApp("ShowWaitWindow:{0}", tag);
        UIWaitLoading.ShowWaitWindow(tag);
    }

    public void CancelWaitWindow(string tag)
    {
        DebugHelp.LogApp("CancelWaitWindow:{0}", tag);
        UIWaitLoading.CancelWaitWindow(tag);
    }

    private static string Text(int id) => Localization.Instance.GetString(id);

    /// <summary>Shows a box above everything, the tutorial included.</summary>
    private static void ShowAbove(string text)
    {
        var box = UIMessageUtil.ShowSingleButtonBox(Text(Language.IDS_MSG_HINT), text);
        // In a scene without this canvas the box stays where it was first shown.
        if (box == null || World.Current.Find("Canvas_new/CanvasParent") is not { } above)
            return;
        box.Object.SetParent(above, keepWorld: false);
        // The new parent has another origin, so the box is set back onto its anchor.
        box.Object.Rect!.AnchoredPosition = Vector2.Zero;
    }
}
