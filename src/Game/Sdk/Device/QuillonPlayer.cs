/*
 * Reaches the phone's running activity through a static Java field and asks it for its intent,
 * application, results and permissions. Answers come back to a QuillonPlayerActivityListener, made
 * in setActivityListener, which passes them on through Hand. Results and new intents go to
 * callbacks kept in that listener object, but the permission callback is static and set by
 * requestPermissions, so a later request replaces it.
 */
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>The phone's running activity: its intent, its application, its permissions and what it reports.</summary>
public static class QuillonPlayer
{
    public delegate void Listener1(int requestCode, string[] permissions, int[] grantResults);

    public delegate void Listener2(int requestCode, int resultCode, OrbekObject intent);

    public delegate void Listener3(OrbekObject intent);

    /// <summary>
    /// One code serves all permission requests made here, so it tells them from others but not from
    /// one another.
    /// </summary>
    public const int REQUEST_PERMISSION_CODE = 100001;

    private static readonly JavaClass mQuillonPlayerClass = new(
        "com.quillon3d.player.QuillonPlayer"
    );

    /// <summary>
    /// Reads the Java field at each call rather than keeping the object, so a changed activity is
    /// picked up.
    /// </summary>
    public static JavaObject currentActivity() =>
        mQuillonPlayerClass.GetStatic<JavaObject>("currentActivity");

    public static JavaObject getIntent() => currentActivity().Call<JavaObject>("getIntent");

    public static JavaObject getApplication() =>
        currentActivity().Call<JavaObject>("getApplication");

    /// <summary>The result comes to the activity listener.</summary>
    public static void startActivityForResult(JavaObject intent, int requestCode) =>
        currentActivity().Call("startActivityForResult", intent, requestCode);

    /// <summary>
    /// Both callbacks go into one new listener; a null one means that this listener ignores that
    /// kind of event.
    /// </summary>
    public static void setActivityListener(Listener2? onResult, Listener3? onNewIntent) =>
        currentActivity()
            .Call(
                "setActivityListener",
                new QuillonPlayerActivityListener
                {
                    m_callback2 = onResult,
                    m_callback3 = onNewIntent,
                }
            );

    /// <summary>Asks the player; a request that comes before the answer of another gets both answers.</summary>
    public static void requestPermissions(string[] permissions, Listener1? listener)
    {
        // Set before the request goes out, so that an answer finds its listener in place.
        QuillonPlayerActivityListener.m_callback1 = listener;
        new JavaClass("android.support.v4.app.ActivityCompat").CallStatic(
            "requestPermissions",
            currentActivity(),
            permissions,
            REQUEST_PERMISSION_CODE
        );
    }

    /// <summary>Whether all was granted; an answer without results means that the player gave none.</summary>
    public static bool IsPermissionsGranted(
        int requestCode,
        string[] permissions,
        int[] grantResults
    ) =>
        requestCode == REQUEST_PERMISSION_CODE
        && grantResults.Length > 0
        && grantResults.All(result => result == 0);

    public sealed class QuillonPlayerActivityListener()
        : JavaProxy("com.quillon.androidplugin.QuillonPlayerActivityListener")
    {
        /// <summary>
        /// Shared by all listener objects, which lets requestPermissions set it without knowing
        /// which one is registered.
        /// </summary>
        public static Listener1? m_callback1;
        public Listener2? m_callback2;
        public Listener3? m_callback3;

        public void onRequestPermissionsResult(
            int requestCode,
            string[] permissions,
            int[] grantResults
        )
        {
            // The field is read again when the handed work runs, hence the second null check; if
            // another request has replaced the listener by then, the newer one is called.
            if (m_callback1 != null)
                Hand(() => m_callback1?.Invoke(requestCode, permissions, grantResults));
        }

        public void onActivityResult(int requestCode, int resultCode, JavaObject? intent)
        {
            // Here the callback is captured at once, so handed work keeps the one that was set
            // when the result came. The intent may be null and is wrapped all the same.
            if (m_callback2 is { } callback)
                Hand(() => callback(requestCode, resultCode, new OrbekObject(intent)));
        }

        public void onNewIntent(JavaObject? intent)
        {
            if (m_callback3 is { } callback)
                Hand(() => callback(new OrbekObject(intent)));
        }
    }
}
