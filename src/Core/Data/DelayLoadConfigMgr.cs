namespace Saltmere.Core.Data;

/// <summary>Knows the tables whose rows are read one by one when they are first looked up.</summary>
public sealed class DelayLoadConfigMgr
{
    public static readonly DelayLoadConfigMgr Instance = new();

    private readonly HashSet<string> m_DelayLoadConfigList = new(StringComparer.OrdinalIgnoreCase)
    {
        "configcaptain",
        "configchesttype",
        "configequip",
        "configgun",
        "configplane",
        "configsailor",
        "configship",
        "configshipskin",
    };

    /// <param name="cfg">The container's class name, such as ConfigShip.</param>
    public bool IsDelayloadConfig(string cfg) => m_DelayLoadConfigList.Contains(cfg);
}
