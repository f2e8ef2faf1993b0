using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Core.Logging;

/// <summary>Which build this is and which set of settings it uses.</summary>
public sealed class DebugFlag
{
    private static DebugFlag? instance;

    private string strGameSettingType = "";

    private DebugFlag() { }

    /// <summary>The record; it stands before it reads, because reading may log and logging may ask for it.</summary>
    public static DebugFlag Instance
    {
        get
        {
            if (instance == null)
            {
                instance = new DebugFlag();
                instance.Read();
            }
            return instance;
        }
        internal set => instance = value;
    }

    public string? client_version_type { get; private set; }

    public string? client_version { get; private set; }

    /// <summary>The name of the settings in use; the file GameSettingType.txt can choose others.</summary>
    public string GetProfileType()
    {
        if (strGameSettingType != "")
            return strGameSettingType;
        Log.Info("init GameSettingType");
        string[] places = [Device.PersistentPath + "/GameSettingType.txt", "./GameSettingType.txt"];
        if (places.FirstOrDefault(File.Exists) is { } file)
            strGameSettingType =
                CUtil
                    .ParseIniTxt(FileUtilEx.ReadIfThere(file).Split('\n'))
                    .GetValueOrDefault("GameSettingType")
                ?? "";
        if (strGameSettingType == "")
            strGameSettingType = QUILLON_MACRO.isEditor() ? "editor" : "release";
        return strGameSettingType;
    }

    public bool isReleaseVersion() => GetProfileType() == "release";

    private void Read()
    {
        client_version_type = CUtil.LoadResourceFileNotEmpty("client_version_type");
        client_version = CUtil.LoadResourceFileNotEmpty("client_version");
        Directory.CreateDirectory(Device.PersistentPath);
        Directory.CreateDirectory(Device.CachePath);
        Log.Info($"DebugFlag client_version_type:{client_version_type}.");
    }
}
