/*
 * Fills registry tables from their text files, one for each MoveNext, in the order of the names
 * given. Each name gets the prefix "config" to find its field, so "Ship" leads to configShip and
 * the file cfg_ship.csv.
 */
using System.Collections;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Core.Data;

/// <summary>Loads the tables of the registry as a routine, one a step.</summary>
public sealed class ConfigRequest(
    object configManager,
    Action<string> callback,
    string[] properyNames
) : IEnumerator
{
    private readonly object m_configManager = configManager;
    private readonly Action<string> m_callback = callback;
    private readonly string[] m_properyNames = properyNames;
    private int m_index;

    /// <summary>The name of the table loaded last.</summary>
    public object? Current => m_index > 0 ? m_properyNames[m_index - 1] : null;

    public bool MoveNext()
    {
        if (m_index >= m_properyNames.Length)
            return false;
        // With this setting off, ConfigManager.Load hands out tables of the shared registry
        // unfilled, so they depend on a bulk load such as this one.
        DebugHelp.DebugAssertNoException(
            !ProfileSetting.Instance.bLoadConfigOneByOne,
            "!bLoadConfigOneByOne"
        );
        var name = m_properyNames[m_index];
        if (ConfigManagerBase.TableField("config" + name) is not { } field)
            return false;
        // A table that exists is filled in place, so references to it stay valid.
        var table = ConfigManagerBase.GetOrMake(m_configManager, field);
        m_callback(name);
        JsonFileProfile.Instance.Forget(name);
        table.LoadFromConfig(ConfigManagerBase.Instance.CsvFromFile(name.ToLowerInvariant()));
        // Counted last, so a step that throws leaves m_index at the same table.
        m_index++;
        return true;
    }

    public void Reset() => m_index = 0;
}
