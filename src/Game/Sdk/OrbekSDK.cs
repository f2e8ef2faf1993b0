using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>
/// The game's way to the maker's kit: hands settings on, answers its questions about the character, and brings its
/// answers to the main thread.
/// </summary>
public sealed partial class OrbekSDK : Component
{
    private const string Class = "com.orbek.sdk.OrbekSDK";
    private const string CentreClass = "com.orbek.sdk.OrbekSDKConstant$OrbekIDC";
    private const string FamilyClass = "com.orbek.sdk.OrbekSDKConstant$OrbekFamily";

    /// <summary>Another number than that of <see cref="QuillonPlayer.requestPermissions"/>, whose answers go elsewhere.</summary>
    private const int PermissionRequest = 10001;

    private static OrbekSDK? _instance;

    private readonly Queue<Action> m_q = [];
    private readonly JavaClass mOrbekSDKClass = new(Class);
    private readonly JavaObject mOrbekSDKObject;

    private long mCharID;
    private OrbekGameDelegate? mGameDelegate;

    public OrbekSDK()
    {
        mOrbekSDKObject = mOrbekSDKClass.CallStatic<JavaObject>("sharedInstance");
        setApplication();
    }

    /// <summary>What the service sets for all clients, as it was delivered last.</summary>
    public static OrbekAppConfig? appConfig { get; set; }

    public static OrbekSDK shareInstance()
    {
        if (_instance.IsGone())
        {
            _instance = new SceneObject("OrbekSDK").Add<OrbekSDK>();
            _instance.Object.KeepAcrossScenes();
        }
        return _instance;
    }

    /// <summary>A part of the kit that there is once, on an object of its own below this one; the first call makes it.</summary>
    internal static T FindPart<T>(ref T? only, string name)
        where T : Component, new()
    {
        if (only.IsGone())
            only = new SceneObject(name, shareInstance().Object).Add<T>();
        return only;
    }

    /// <summary>Runs an action on the main thread; each frame runs one, in the order of posting. Any thread may post.</summary>
    public void RunInMainThread(Action? action)
    {
        lock (m_q)
            m_q.Enqueue(action!);
    }

    /// <summary>The same for threads of the kit, which may still answer when the game has ended.</summary>
    internal static void Hand(Action action) => _instance?.RunInMainThread(action);

    /// <summary>Starts the kit; the callback comes once it is ready.</summary>
    public void initialize(Action? onFinish) =>
        mOrbekSDKObject.Call("initialize", new OrbekSDKinitFinishListener(onFinish));

    /// <summary>The callback hears changed values on threads of the kit.</summary>
    public void addValueObservor(Action<string, string>? onChanged) =>
        mOrbekSDKObject.Call("addValueObservor", new OrbekSDKObservior(onChanged));

    public void setApplication() =>
        mOrbekSDKObject.Call("setApplication", QuillonPlayer.getApplication());

    public void requestPermissions(
        string[] permissions,
        QuillonPlayer.Listener1? callback = null
    ) =>
        new JavaClass("android.support.v4.app.ActivityCompat").CallStatic(
            "requestPermissions",
            QuillonPlayer.currentActivity(),
            OrbekObject.ListToList(permissions),
            PermissionRequest
        );

    public void onActivityResult(int requestCode, int resultCode, OrbekObject intent) =>
        DebugHelp.LogApp(
            "onActivityResult:requestCode：{0} resultCode:{1}",
            requestCode,
            resultCode
        );

    public void onNewIntent(OrbekObject intent) =>
        OrbekPushNotification.shareInstance().onMessageUpdateState(intent);

    protected override void OnCreated()
    {
        QuillonPlayer.setActivityListener(onActivityResult, onNewIntent);
        Object.World.FocusChanged += OnFocus;
    }

    protected override void OnFrame()
    {
        Action? next;
        lock (m_q)
            m_q.TryDequeue(out next);
        next?.Invoke();
    }

    protected override void OnDestroyed() => Object.World.FocusChanged -= OnFocus;

    /// <summary>Tells the kit which notification the player came by, and takes the mark off so that it counts once.</summary>
    private static void OnFocus(bool isFocused)
    {
        if (!isFocused)
            return;
        var intent = QuillonPlayer.getIntent();
        OrbekPushNotification.shareInstance().onMessageUpdateState(new OrbekObject(intent));
        intent.Call("putExtra", "messageId", "");
        intent.Call("putExtra", "messageState", "0");
    }

    private sealed class OrbekSDKinitFinishListener(Action? callback)
        : JavaProxy("com.orbek.sdk.OrbekSDK$OrbekSDKinitFinishListener")
    {
        public void finish()
        {
            if (callback == null)
                return;
            DebugHelp.LogApp("OrbekSDK Init finish !");
            Hand(callback);
        }
    }

    private sealed class OrbekSDKObservior(Action<string, string>? callback)
        : JavaProxy("com.orbek.sdk.OrbekSDKObservior")
    {
        public void SDKValueChanged(string key, string value)
        {
            if (callback == null)
                return;
            DebugHelp.LogApp("SDKValueChanged:{0}={1}", key, value);
            callback(key, value);
        }
    }
}
