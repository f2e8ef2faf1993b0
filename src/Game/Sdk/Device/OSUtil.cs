using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>What the game asks of the phone's system.</summary>
public sealed class OSUtil : IOSUtil
{
    private const string Class = "com.quillon.androidplugin.OSUtils";

    private JavaClass? quillon_OSUtils;

    private OSUtil() { }

    public static OSUtil Instance { get; } = new();

    /// <summary>Whether the store's services can be used, as far as it is known.</summary>
    public bool isGooglePlayEnabled { get; private set; }

    /// <summary>A switch of the scripts.</summary>
    public bool isEnableShowInfo { get; set; }

    /// <summary>Asking for a fact must not pass for the start, which asks for the store.</summary>
    private JavaClass Java => quillon_OSUtils ?? new JavaClass(Class);

    /// <summary>Asks once whether the store's services can be used.</summary>
    public void OnInitOSUtil()
    {
        if (QUILLON_MACRO.isEditor())
            return;
        DebugHelp.LogApp("OnInitOSUtil   OSUtils");
        if (quillon_OSUtils != null)
            return;
        quillon_OSUtils = new JavaClass(Class);
        FetchGoogleApiEnableListener(installed =>
        {
            isGooglePlayEnabled = installed;
            DebugHelp.LogApp(
                "GoogleApiAvailabilityEnable  isGooglePlayEnabled:{0}",
                isGooglePlayEnabled
            );
        });
    }

    /// <summary>The callback comes on a thread of the plug-in.</summary>
    public void FetchGoogleApiEnableListener(Action<bool>? callback)
    {
        Java.CallStatic("SetGoogleApiEnableListener", new GoogleApiEnableListener(callback));
        Java.CallStatic("GoogleApiAvailabilityEnable");
    }

    /// <summary>As the plug-in has told last; false before that.</summary>
    public bool IsGooglePlayEnabled() => isGooglePlayEnabled;

    public bool IsNotch() => Java.CallStatic<bool>("IsNotch");

    public int GetDisplayWidth() => Java.CallStatic<int>("GetDisplayWidth");

    public int GetDisplayHeight() => Java.CallStatic<int>("GetDisplayHeight");

    public string GetAndroidOperationVersion() => Java.CallStatic<string>("GetOperationVersion");

    /// <summary>Copies a file of the installed package; the answer is the plug-in's, 0 when it went well.</summary>
    public int CopyFileFromAsset(string src, string dest)
    {
        FileUtilEx.MakeSureFileFolderExistes(dest);
        return Java.CallStatic<int>("CopyFileFromAsset", src, dest);
    }

    public long GetAssetFileLen(string file) => Java.CallStatic<long>("GetAssetFileLen", file);

    public string GetAndroidCPUABI() => Java.CallStatic<string>("GetCPUABI");

    public void QueryAppStoreStarRating(string store, bool bConfirm) =>
        Java.CallStatic("QueryAppStoreStarRating", store, bConfirm);

    private sealed class GoogleApiEnableListener : JavaProxy
    {
        private readonly Action<bool>? callback;

        public GoogleApiEnableListener(Action<bool>? callback)
            : base("com.quillon.androidplugin.OSUtils$GoogleApiEnableListener")
        {
            this.callback = callback;
            DebugHelp.LogApp("GoogleApiEnableListener()");
        }

        public void OnGoogleApiEnableInitFinish(bool installed) => callback?.Invoke(installed);
    }
}
