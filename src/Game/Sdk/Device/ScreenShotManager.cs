/*
 * Listens for screenshots through a Java manager object and passes the picture's path to a
 * callback. The component fetches that object in OnCreated, and the other methods rely on it being
 * there. startListen begins only after the read permission is granted, setListener says who hears
 * of a picture, and stopListen ends it.
 */
using Saltmere.Engine;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Hears of pictures that the player takes of the game; scripts offer to share them.</summary>
public sealed class ScreenShotManager : Component
{
    private static ScreenShotManager? _instance;

    private readonly JavaClass mClass = new("com.quillon.androidplugin.ScreenShotListenManager");
    private JavaObject mObject = null!;
    /// <summary>
    /// True only between a granted start and the next stop.
    /// </summary>
    private bool mHasListener;

    public static ScreenShotManager shareInstance() =>
        OrbekSDK.FindPart(ref _instance, nameof(ScreenShotManager));

    /// <summary>Begins once the player allows it.</summary>
    public void startListen() =>
        QuillonPlayer.requestPermissions(
            ["android.permission.READ_EXTERNAL_STORAGE"],
            (code, permissions, results) =>
            {
                // On a refusal nothing starts and the flag stays as it was; a later call of
                // startListen asks again.
                if (!QuillonPlayer.IsPermissionsGranted(code, permissions, results))
                    return;
                mObject.Call("startListen");
                mHasListener = true;
            }
        );

    public void stopListen()
    {
        // Without this check a stop before the player has granted the permission would reach the
        // Java object, which had never been started.
        if (mHasListener)
            mObject.Call("stopListen");
        mHasListener = false;
    }

    /// <summary>The listener gets the picture's file.</summary>
    public void setListener(Action<string>? listener) =>
        mObject.Call("setListener", new OnScreenShotListener(listener));

    protected override void OnCreated() => mObject = mClass.CallStatic<JavaObject>("getInstance");

    public sealed class OnScreenShotListener(Action<string>? m_callback)
        : JavaProxy("com.quillon.androidplugin.ScreenShotListenManager$OnScreenShotListener")
    {
        public void onShot(string path)
        {
            // Hand passes the call on instead of running it here; without a callback nothing is
            // handed over.
            if (m_callback != null)
                Hand(() => m_callback(path));
        }
    }
}
