using System.Reflection;
using System.Runtime.InteropServices;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>Logs once what runs and on what.</summary>
public static partial class CUtil
{
    private static readonly string[] DeviceProperties =
    [
        "batteryStatus",
        "batteryLevel",
        "deviceModel",
        "deviceName",
        "deviceType",
        "processorType",
        "processorFrequency",
        "processorCount",
        "graphicsDeviceVendor",
        "graphicsDeviceName",
        "graphicsDeviceVendorID",
        "graphicsDeviceID",
        "graphicsDeviceType",
        "graphicsDeviceVersion",
        "graphicsShaderLevel",
        "graphicsMultiThreaded",
        "supportsShadows",
        "supportedRenderTargetCount",
        "supportsGPUFence",
        "npotSupport",
        "supports3DTextures",
        "supportsAccelerometer",
        "supportsComputeShaders",
        "supportsImageEffects",
        "supportsGyroscope",
        "supportsInstancing",
        "supportsLocationService",
        "supportsRenderToCubemap",
        "supportsSparseTextures",
        "maxTextureSize",
        "maxCubemapSize",
    ];

    public static string GetAppVersion() => VersionOf(Assembly.GetEntryAssembly());

    /// <summary>The version of the engine that the game runs on.</summary>
    public static string GetQuillonVersion() => VersionOf(typeof(World).Assembly);

    public static void DumpAppInfo()
    {
        DumpAppInfoBasic();
        DumpDeviceInfo();
    }

    public static void DumpAppInfoBasic()
    {
        DebugHelp.LogApp("[AppInfo] persistentDataPath:{0}", Device.PersistentPath);
        DebugHelp.LogApp("[AppInfo] temporaryCachePath:{0}", Device.CachePath);
        DebugHelp.LogApp("[AppInfo] streamingAssetsPath:{0}", GetStreamingAssetsPath());
        DebugHelp.LogApp("[AppInfo] dataPath:{0}", CoreIO.ApplicationDataPath);
        DebugHelp.LogApp("[AppInfo] version:{0}", GetAppVersion());
        DebugHelp.LogApp("[AppInfo] buildGUID:{0}", BuildId);
        DebugHelp.LogApp("[AppInfo] quillonVersion:{0}", GetQuillonVersion());
        DebugHelp.LogApp("[AppInfo] installerName:{0}", "");
        DebugHelp.LogApp("[AppInfo] isConsolePlatform:{0}", false);
        DebugHelp.LogApp("[AppInfo] isMobilePlatform:{0}", QUILLON_MACRO.isMobile());
        DebugHelp.LogApp("[AppInfo] platform:{0}", RuntimeInformation.RuntimeIdentifier);
        DebugHelp.LogApp("[AppInfo] isEditor:{0}", QUILLON_MACRO.isEditor());
        DebugHelp.LogApp("[AppInfo] Application version:{0} .", GetAppVersion());
        DebugHelp.LogApp("[AppInfo] systemMemorySize:{0} MB", SysInfo.GetTotalMem());
        DebugHelp.LogApp("[AppInfo] graphicsMemorySize:{0}", Device.Describe("graphicsMemorySize"));
        DebugHelp.LogApp(
            "[AppInfo] deviceUniqueIdentifier:{0}",
            Device.Describe("deviceUniqueIdentifier")
        );
        DebugHelp.LogApp("[AppInfo] operatingSystem:{0}", RuntimeInformation.OSDescription);
        DebugHelp.LogApp("[AppInfo] operatingSystemFamily:{0}", Environment.OSVersion.Platform);
    }

    public static void DumpDeviceInfo()
    {
        foreach (var property in DeviceProperties)
            DebugHelp.LogApp($"[DeviceInfo] {property}:{{0}}", Device.Describe(property));
    }

    private static Guid BuildId =>
        (Assembly.GetEntryAssembly() ?? typeof(CUtil).Assembly).ManifestModule.ModuleVersionId;

    private static string VersionOf(Assembly? assembly) =>
        assembly?.GetName().Version?.ToString(3) ?? "0.0.0";
}
