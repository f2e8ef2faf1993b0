/*
 * Shows toasts and message boxes, opens and shares pages, fetches a token and checks passwords,
 * mostly by static calls to a Java class. Toasts and both kinds of box can be diverted: when a
 * replacement listener is set it gets the call, otherwise the plug-in does. Callbacks given to the
 * plug-in are wrapped in a JavaProxy whose onComplete passes the answer on. The object is shared
 * and comes from shareInstance.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Game.Sdk.Java;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>Short messages, the network's state, the browser and sharing, through the phone's own means.</summary>
public sealed class OrbekSDKUtils
{
    public delegate void ShowToastListener(string message);

    /// <summary>
    /// Gets true when the player confirmed the box and false when not.
    /// </summary>
    public delegate void MsgBoxCallback(bool sure);

    public delegate void ShowMsgBoxListener1(
        string message,
        string title,
        string ok,
        string cancel,
        MsgBoxCallback? callback
    );

    public delegate void ShowMsgBoxListener2(
        string message,
        string title,
        string ok,
        MsgBoxCallback? callback
    );

    public delegate void TokenCallback(bool succeed, string token);

    private const int ShortestPassword = 8;
    private const int LongestPassword = 16;

    private static readonly JavaClass DeviceUtil = new("com.orbek.util.DeviceUtil");
    private static OrbekSDKUtils? _instance;
    /// <summary>
    /// Static, unlike the two box listeners, so it can be set before the shared object exists; null
    /// means the plug-in shows the toast.
    /// </summary>
    private static ShowToastListener? showToastListener;

    private readonly JavaClass mOrbekSDKUtilsClass = new("com.quillon.androidplugin.OrbekSDKUtils");
    private ShowMsgBoxListener1? showMsgBoxListener1;
    private ShowMsgBoxListener2? showMsgBoxListener2;

    private OrbekSDKUtils() { }

    /// <summary>
    /// Creates the object at the first call and hands out the same one afterwards; there is no lock
    /// around this.
    /// </summary>
    public static OrbekSDKUtils shareInstance() => _instance ??= new OrbekSDKUtils();

    /// <summary>Has the game show short messages itself.</summary>
    public static void ReplaceShowToast(ShowToastListener? listener) =>
        showToastListener = listener;

    /// <summary>
    /// Takes over boxes with two buttons; null gives them back to the plug-in.
    /// </summary>
    public void ReplaceShowMsgBox1(ShowMsgBoxListener1? listener) => showMsgBoxListener1 = listener;

    /// <summary>
    /// Takes over boxes with a single button, independently of the two-button ones.
    /// </summary>
    public void ReplaceShowMsgBox2(ShowMsgBoxListener2? listener) => showMsgBoxListener2 = listener;

    /// <summary>
    /// Asks with the application object, which is reached through the running activity, so an
    /// activity must exist.
    /// </summary>
    public static bool isNetworkConnected() =>
        DeviceUtil.CallStatic<bool>("isNetworkConnected", QuillonPlayer.getApplication());

    public string getCountryCode() =>
        DeviceUtil.CallStatic<string>("getCountryCode", QuillonPlayer.getApplication());

    public void ShowToast(string message)
    {
        if (showToastListener != null)
            showToastListener(message);
        else
            mOrbekSDKUtilsClass.CallStatic("ShowToast", message);
    }

    public void ShowMsgBox(
        string message,
        string title,
        string ok,
        string cancel,
        MsgBoxCallback? callback
    )
    {
        // A replacement gets the callback itself, not a proxy, and has to call it with the
        // player's choice.
        if (showMsgBoxListener1 != null)
            showMsgBoxListener1(message, title, ok, cancel, callback);
        else
            mOrbekSDKUtilsClass.CallStatic(
                "ShowMsgBox",
                message,
                title,
                ok,
                cancel,
                new MsgBoxReturnListener(callback)
            );
    }

    public void ShowMsgBox(string message, string title, string ok, MsgBoxCallback? callback)
    {
        // Chosen by the listener for single-button boxes; the plug-in's method has the same name
        // as above and differs in having no cancel text.
        if (showMsgBoxListener2 != null)
            showMsgBoxListener2(message, title, ok, callback);
        else
            mOrbekSDKUtilsClass.CallStatic(
                "ShowMsgBox",
                message,
                title,
                ok,
                new MsgBoxReturnListener(callback)
            );
    }

    /// <summary>Opens a page in the player's browser, nothing but web pages, or says that there is none.</summary>
    public void OpenBrowser(string url)
    {
        // Checked before the plug-in is called, so an address that fails the test never leaves the
        // game.
        if (WebAddress.CanBeOpened(url))
        {
            mOrbekSDKUtilsClass.CallStatic("OpenBrowser", url);
            return;
        }
        // The address is masked before it goes into the log, and the player sees a tip instead of
        // a page.
        DebugHelp.LogError("OpenBrowser: {0} is no web address", Secrets.MaskAddress(url));
        UITipUtil.ShowEx(Language.PAGE_NOT_REACHED);
    }

    /// <summary>Reports success at once, whatever the player does with it.</summary>
    public void ShareMore(string title, string message, string image, Action<bool>? callback)
    {
        mOrbekSDKUtilsClass.CallStatic("ShareMore", title, message, image);
        callback?.Invoke(true);
    }

    /// <summary>The callback comes on a thread of the kit.</summary>
    public void FetchGooglePlayToken(TokenCallback? callback) =>
        mOrbekSDKUtilsClass.CallStatic("FetchGoogleToken", new TokenListener(callback));

    public void GetIDFA() { }

    /// <summary>Judges a new password and its repetition, and tells the player what is wrong.</summary>
    public bool checkPassword(string first, string repeated)
    {
        // Complaint gives the id of a text, or null when both entries are fine; only then is the
        // answer true.
        if (Complaint(first, repeated) is not { } text)
            return true;
        ShowToast(Localization.Instance.GetString(text));
        return false;
    }

    /// <summary>
    /// The order decides which single complaint the player sees. "" gives text 1, "abc" gives 2,
    /// "abcd1234" with an empty repetition gives 3, with "abcd1235" gives 4, and with itself gives
    /// null. The repetition is looked at only once the first entry is strong enough.
    /// </summary>
    private static int? Complaint(string first, string repeated) =>
        first == "" ? Language.ORBEKSDKUtilscheckPassword1
        : !IsStrong(first) ? Language.ORBEKSDKUtilscheckPassword2
        : repeated == "" ? Language.ORBEKSDKUtilscheckPassword3
        : repeated != first ? Language.ORBEKSDKUtilscheckPassword4
        : null;

    /// <summary>
    /// Both lengths are allowed themselves, and at least one ASCII digit and one ASCII letter are
    /// needed. "abcd1234" passes with 8 characters, "abcdefgh" fails for want of a digit. Other
    /// characters are allowed but count for neither.
    /// </summary>
    private static bool IsStrong(string password) =>
        password.Length is >= ShortestPassword and <= LongestPassword
        && password.Any(char.IsAsciiDigit)
        && password.Any(char.IsAsciiLetter);

    private sealed class MsgBoxReturnListener(MsgBoxCallback? callback)
        : JavaProxy("com.quillon.androidplugin.OrbekSDKUtils$MsgBoxReturnListener")
    {
        /// <summary>
        /// Runs the callback directly on the calling thread, without Hand, so a callback that
        /// touches the UI must switch threads itself.
        /// </summary>
        public void onComplete(bool sure) => callback?.Invoke(sure);
    }

    private sealed class TokenListener(TokenCallback? callback)
        : JavaProxy("com.quillon.androidplugin.OrbekSDKUtils$TokenListener")
    {
        /// <summary>
        /// The method's name and arguments have to stay as they are, since listeners are invoked by
        /// name.
        /// </summary>
        public void onComplete(bool succeed, string token) => callback?.Invoke(succeed, token);
    }
}
