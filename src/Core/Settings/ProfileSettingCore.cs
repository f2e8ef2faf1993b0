namespace Saltmere.Core.Settings;

/// <summary>Switches of the file handling that no file sets.</summary>
public static class ProfileSettingCore
{
    /// <summary>Files may be copied from the packed ones to the local resource folder.</summary>
    public static bool ENABLE_COPY_FROM_SA_TO_LOCAL = true;

    /// <summary>Files are looked up and bundles loaded as on a phone.</summary>
    public static bool bSimulateAndroid;

    /// <summary>The packed data are unpacked to the local folder when their version differs.</summary>
    public static bool bEnableUnpackFromSA;

    /// <summary>The packed data are read into memory instead of being unpacked.</summary>
    public static bool bEnableUnpackInMemory;

    /// <summary>The packed data are read on a worker thread.</summary>
    public static bool bMultiThreadUnpack;
}
