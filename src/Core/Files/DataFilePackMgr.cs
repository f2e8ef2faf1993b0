namespace Saltmere.Core.Files;

/// <summary>Switches of the data pack.</summary>
public sealed class DataFilePackMgr
{
    private DataFilePackMgr() { }

    public static DataFilePackMgr Instance { get; } = new();

    /// <summary>Makes the no-pack readers use a data folder of their own.</summary>
    public static bool ENABLE_DATA_OTHER_NO_PACK { get; set; }

    public static bool ENABLE_DATA_FILE_PACK_MGR { get; set; }

    public Dictionary<string, DataFilePack> m_dictName2DataFilePack { get; } = [];

    public Dictionary<string, byte[]> m_dictName2Bytes { get; } = [];
}
