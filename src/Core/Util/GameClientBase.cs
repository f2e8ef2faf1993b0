/*
 * Builds the local folders and download addresses of this installation and remembers each result
 * after the first request. The folders lie under one base, named by device type and process index,
 * and are created on disk when first asked for. The addresses combine values of GameSettingCommon
 * and DebugFlag with the device type, so those must be settled before the first request. Only
 * UpdateResDownloadAddress renews an address, and only the one that carries the sub-folder.
 */
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Core.Util;

/// <summary>Where this installation keeps its files, and where on the download server it finds newer ones.</summary>
[NoHotFix]
public sealed class GameClientBase
{
    private static GameClientBase? instance;

    private readonly string m_strTargetDeviceType;
    private string? m_strResourceFolderBase;
    private string? temp_folder;
    private string? m_strCachedResouceFolder;
    private string m_subFolder = "";
    private string? Res_Download_Address;
    private string? Res_Download_AddressBase;
    /// <summary>
    /// Null means not looked up yet, empty means looked up without finding a package, so the
    /// version file is read only until either answer is known.
    /// </summary>
    private string? tail_package_url;

    private GameClientBase(string deviceType)
    {
        m_strTargetDeviceType = deviceType;
        Log.Info($"TargetDeviceType:{deviceType}");
    }

    /// <summary>
    /// Built on first read. As the constructor is private, the setter can only take null or an
    /// object made here; after null the next read starts with nothing remembered.
    /// </summary>
    public static GameClientBase Instance
    {
        get => instance ??= new GameClientBase(GetDeviceType());
        internal set => instance = value;
    }

    public string AppName => "saltmere";

    /// <summary>
    /// Whatever is neither Android nor iOS counts as windows.
    /// </summary>
    public static string GetDeviceType() =>
        QUILLON_MACRO.isAndroid() ? "android"
        : QUILLON_MACRO.isIos() ? "ios"
        : "windows";

    public string GetTargetDeviceType() => m_strTargetDeviceType;

    /// <summary>The folder of this installation and process; parallel processes keep apart by their index.</summary>
    public string GetFolderResourceBase() =>
        m_strResourceFolderBase ??= MakeFolder(
            "ResourceFolderBase:",
            $"{Device.PersistentPath}/{m_strTargetDeviceType}/{AppName}_{OrbekCore.GetProcessIdx()}"
        );

    public string GetFolderGameTemp() =>
        temp_folder ??= MakeFolder("temp_folder=", GetFolderResourceBase() + "/temp_data");

    /// <summary>Where everything that is downloaded, merged or copied lies under its short path.</summary>
    public string GetFolderCachedResource() =>
        m_strCachedResouceFolder ??= MakeFolder(
            "CachedResouceFolder=",
            GetFolderResourceBase() + "/game_resource"
        );

    /// <summary>
    /// Leaves the sub-folder out, so a switch to another resource version doesn't change this
    /// address.
    /// </summary>
    public string GetResDownloadAddressBase()
    {
        if (Res_Download_AddressBase == null)
        {
            DebugHelp.LogApp(
                "GetResDownloadAddressBase res_download_server_base:{0}",
                GameSettingCommon.Instance.res_download_server_base
            );
            Res_Download_AddressBase = Address("");
            DebugHelp.LogApp("Res_Download_AddressBase:{0}", Res_Download_AddressBase);
        }
        return Res_Download_AddressBase;
    }

    public string GetResDownloadAddress()
    {
        if (Res_Download_Address == null)
        {
            DebugHelp.LogApp(
                "res_download_server_base:{0}",
                GameSettingCommon.Instance.res_download_server_base
            );
            Res_Download_Address = Address(m_subFolder);
            DebugHelp.LogApp("ResDownloadAddress_1:{0}.", Res_Download_Address);
        }
        return Res_Download_Address;
    }

    /// <summary>Switches to another resource version, which the server names by a sub-folder.</summary>
    public void UpdateResDownloadAddress(string subFolder)
    {
        m_subFolder = subFolder;
        DebugHelp.LogApp("UpdateResDownloadAddress:{0}.", subFolder);
        // The getter hands back a remembered address as it is; without this reset the new
        // sub-folder would have no effect.
        Res_Download_Address = null;
        GetResDownloadAddress();
    }

    /// <summary>The address of the update's tail package; empty when there is none.</summary>
    public string GetUpdateTailPackageURL()
    {
        if (tail_package_url != null)
            return tail_package_url;
        var server = GameSettingCommon.Instance.res_download_server_base;
        var version = CoreIO.encrypdata_readTextFileAll(
            "data_other/versions/version_tail_package.txt"
        );
        DebugHelp.LogApp(
            "GetUpdateTailPackageURL res_download_server_base:{0} version_tail_package:{1}",
            server,
            version
        );
        // A missing text counts as an empty one. The name ends the address, so a line feed behind
        // it has to go.
        var name = version?.TrimEnd('\n') ?? "";
        if (name == "")
            return tail_package_url = "";
        var type = DebugFlag.Instance.client_version_type;
        tail_package_url = $"{server}/{type}/{m_strTargetDeviceType}/tail_package/{name}";
        DebugHelp.LogApp("tail_package_url:{0}", tail_package_url);
        return tail_package_url;
    }

    /// <summary>
    /// Puts nothing between version and sub-folder, so the sub-folder must bring its own slash:
    /// version 1.2 with "/7" ends in 1.2/7, with "7" in 1.27.
    /// </summary>
    private static string Address(string subFolder)
    {
        var flag = DebugFlag.Instance;
        var server = GameSettingCommon.Instance.res_download_server_base;
        return $"{server}/{flag.client_version_type}/{GetDeviceType()}/{flag.client_version}{subFolder}";
    }

    /// <summary>
    /// Returns the path so that callers can store it with ??=; a folder deleted later is therefore
    /// not made again by the same object.
    /// </summary>
    private static string MakeFolder(string label, string path)
    {
        FileUtilEx.MakeSureFileFolderExistes(path, true);
        Log.Info(label + path);
        return path;
    }
}
