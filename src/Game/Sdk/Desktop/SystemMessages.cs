/*
 * Puts toasts and message boxes into the game's own windows, opens web addresses through the
 * device and shares by way of the clipboard. Work on windows is posted to World.Current, while
 * answers to a listener go through Background.Run and call "onComplete" by name. A box returns
 * nothing to its caller; the choice comes only through the listener.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Sdk.Java;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Shows in the game's own windows what a phone's system would show, and opens the player's browser.</summary>
internal static class SystemMessages
{
    public static void ShowToast(string message) =>
        World.Current.Post(() => UITipUtil.Show(message));

    public static void ShowMsgBox(
        string message,
        string title,
        string ok,
        string cancel,
        JavaProxy listener
    ) =>
        World.Current.Post(() =>
        {
            var box = UIMessageUtil.ShowMsgBoxEx(title, message);
            if (box == null)
                return;
            box.SetBtnConfirmTitle(ok);
            box.SetBtnCancelTitle(cancel);
            box.OnConfirmCallBack = _ => Answer(listener, true);
            // Closing the box counts as cancelling, so the listener hears false in both cases.
            box.OnCancelCallBack = box.OnCloseCallBack = _ => Answer(listener, false);
        });

    public static void ShowMsgBox(string message, string title, string ok, JavaProxy listener) =>
        World.Current.Post(() =>
            UIMessageUtil
                .ShowSingleButtonBox(title, message, _ => Answer(listener, true))
                ?.SetBtnConfirmTitle(ok)
        );

    public static void OpenBrowser(string url)
    {
        // FindAddress picks the address that is really opened; new Uri throws when the text is no
        // absolute address.
        var address = LocalServers.FindAddress(new Uri(url)).AbsoluteUri;
        if (Engine.Device.OpenAddress(address))
            return;
        DebugHelp.LogWarning("No browser opens {0}", Secrets.MaskAddress(address));
        World.Current.Post(() => UITipUtil.ShowEx(Language.PAGE_NOT_REACHED));
    }

    /// <summary>A desktop shares by pasting.</summary>
    public static void ShareMore(string title, string message, string image) =>
        Engine.Device.Clipboard = string.Join(
            '\n',
            new[] { title, message, image }.Where(part => part != "")
        );

    /// <summary>
    /// Answers with a failure and an empty token, in the order of arguments that a token listener's
    /// onComplete takes.
    /// </summary>
    public static void FetchGoogleToken(JavaProxy listener) =>
        Background.Run(() => listener.Invoke("onComplete", false, ""));

    /// <summary>
    /// Invokes by name with one bool, the shape a message box listener's onComplete expects.
    /// </summary>
    private static void Answer(JavaProxy listener, bool isSure) =>
        Background.Run(() => listener.Invoke("onComplete", isSure));
}
