using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.DevTools;
using Saltmere.Game.Lua;
using Saltmere.Game.Sdk;

namespace Saltmere.Game;

/// <summary>What the scripts' side of the application does at fixed moments, and the services that it lends out.</summary>
public sealed class ScriptLogicBase
{
    /// <summary>Seconds between two clicks that count, of one button.</summary>
    public static float ONE_BUTTON_CLICK_INTERVAL_SECOND = 0.3f;

    /// <summary>The same for any buttons.</summary>
    public static float MULTI_BUTTON_CLICK_INTERVAL_SECOND = 0.3f;

    public static bool bDebugButtonClick;

    private const int Widest = 1136;
    private const int Least = 640;

    private static readonly ScriptLogicBase Only = new();

    private IAssetLoader? s_AssetLoader;
    private Action<SceneObject, float, Vector3>? scaleTween;

    private ScriptLogicBase() => OrbekCore.Instance.SetAndroidHelper(AndroidHelper.Instance);

    /// <summary>The one object; what scripts assign to it is not taken.</summary>
    public static ScriptLogicBase Instance
    {
        get => Only;
        set { }
    }

    public void SetAssetLoader(IAssetLoader assetLoader) => s_AssetLoader = assetLoader;

    public IAssetLoader? GetAssetLoader() => s_AssetLoader;

    /// <summary>Takes what scales an object over a time to a size.</summary>
    public void SetScaleTween(Action<SceneObject, float, Vector3> tween) => scaleTween = tween;

    public void ScaleTween(SceneObject transform, float time, float x, float y, float z) =>
        scaleTween?.Invoke(transform, time, new Vector3(x, y, z));

    public void OnAppInit(Component app, IAssetLoader assetLoader)
    {
        SetFrameRate(GlobalConst.Instance.frame_rate_normal);
        ListenToMessages();
    }

    public void OnAppStart(Component app, IAssetLoader assetLoader) =>
        ConsoleCanvas.InitConsoleCanvas(app);

    public void ProcessLoop(float tNow)
    {
        AppFacade.CheckDeviceOrientation();
        LuaMgr.Instance.ProcessLoop(tNow);
    }

    public void OnApplicationPause(bool pauseStatus) =>
        DebugHelp.LogApp("ScriptLogicBase OnApplicationPause pauseStatus:{0}", pauseStatus);

    public void OnAppExit()
    {
        DebugHelp.LogApp("ScriptLogicBase OnAppExit");
        GameClient.Instance.OnAppExit();
    }

    public void SetFrameRate(int frame_rate)
    {
        DebugHelp.LogApp("SetFrameRate frame_rate:{0}", frame_rate);
        Clock.TargetFrameRate = frame_rate;
    }

    /// <summary>Takes fewer lines than the screen has, down to 640, and keeps its shape; a window has its one size.</summary>
    public void SetResolution(int resolution)
    {
        if (QUILLON_MACRO.QUILLON_STANDALONE_WIN)
        {
            Screen.Resize(Widest, Least, false);
            return;
        }
        var (width, height) = ((int)Screen.Size.X, (int)Screen.Size.Y);
        if (resolution is >= Least and <= Widest && resolution < height)
            Screen.Resize(resolution * width / height, resolution, true);
    }

    public void AdjustResolution() { }

    public static void SetLoginStep(LOGIN_STEP_TAG tag) =>
        DebugHelp.WriteLogLoginStep(" {0}/{1}.", tag, (int)tag);

    public static void WriteLogLoginStep(string tag) => DebugHelp.WriteLogLoginStep(tag);

    private static void ListenToMessages()
    {
        var callbacks = LUA_CB_MGR.Instance;
        callbacks.cb_OnMsgReceived = LuaMgr.Instance.OnMsgReceived;
        callbacks.cb_JsonstringDecompress = LuaMgr.Instance.cbJsonstringDecompress;
        callbacks.cb_Protobuf2Json = LuaMgr.Instance.cb_Protobuf2Json;
        callbacks.cb_bin2table = LuaMgr.Instance.bin2table;
    }
}
