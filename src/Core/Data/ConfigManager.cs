using Saltmere.Core.Settings;

namespace Saltmere.Core.Data;

/// <summary>
/// The registry of the game's data: one operation for each table, named like it, which makes and loads the table
/// when it is first asked for. Its instance fields are the tables and nothing else; the loaders walk them in order.
/// The shared registry belongs to the main thread; whoever runs on another one makes a registry of its own. A setting has
/// the login load the shared one's tables, all of them; until then they are empty.
/// </summary>
public sealed partial class ConfigManager
{
    private static ConfigManager? s_ConfigManager;

    public static ConfigManager GetInstance() => s_ConfigManager ??= new ConfigManager();

    /// <summary>The next who asks gets the tables anew.</summary>
    public static void Destroy()
    {
        s_ConfigManager = null;
        JsonFileProfile.Instance.Forget();
    }

    /// <summary>Loads a table that is registered already, so that loading it never comes back here.</summary>
    private T Load<T>(T table, string name)
        where T : ICsvTable
    {
        var isShared = this == s_ConfigManager;
        if (isShared && !ProfileSetting.Instance.bLoadConfigOneByOne)
            return table;
        table.LoadFromConfig(ConfigManagerBase.Instance.CsvFromFile(name));
        if (isShared)
            JsonFileProfile.Instance.Forget(name);
        return table;
    }
}
