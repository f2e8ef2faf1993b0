using System.Diagnostics;
using System.Reflection;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;

namespace Saltmere.Core.Data;

/// <summary>Finds the tables' files and loads all tables of the registry, at once or one a frame.</summary>
public sealed partial class ConfigManagerBase
{
    private static ConfigManagerBase? s_Instance;

    public static ConfigManagerBase Instance => s_Instance ??= new ConfigManagerBase();

    /// <summary>Free for scripts.</summary>
    public string? configClassObject;

    /// <summary>The text of a table's file, or null when there is none.</summary>
    public string? CsvFromFile(string filepath)
    {
        if (JsonFileProfile.Instance.GetCsvObject(filepath) is { } text)
            return text;
        var begin = Stopwatch.GetTimestamp();
        text = ReadFile(filepath);
        WarnOfSlowRead("JsonFromFile", begin, filepath);
        return text;
    }

    /// <summary>Reads a table whose cells are parted by semicolons and whose second line describes the columns.</summary>
    public CSVFileData? CSVFromFile(string filepath)
    {
        var begin = Stopwatch.GetTimestamp();
        var data = CSVFileData.Parse(ReadFile(filepath));
        if (data != null)
            WarnOfSlowRead("CSVFromFile", begin, filepath);
        return data;
    }

    /// <summary>A routine that loads one table a frame; the callback hears each name before its table loads.</summary>
    public ConfigRequest LoadAsync(object configManager, Action<string> callback) =>
        new(
            configManager,
            callback,
            [.. TableFields().Select(field => field.Name["config".Length..])]
        );

    /// <summary>Loads every table now, those too that are loaded already.</summary>
    public void LoadAllConfigJson()
    {
        DebugHelp.LogDebug("config Load begin");
        foreach (var field in TableFields())
        {
            DebugHelp.LogDebug("config loading :{0}.", field.Name);
            var name = field.Name["config".Length..];
            JsonFileProfile.Instance.Forget(name);
            GetOrMake(ConfigManager.GetInstance(), field).LoadFromConfig(CsvFromFile(name));
        }
        DebugHelp.LogDebug("config Load end.");
    }

    internal static string? ReadFile(string table) =>
        CoreIO.encrypdata_readTextFileAll(
            $"data_other/config_csv/cfg_{table.ToLowerInvariant()}.csv"
        );

    internal static FieldInfo? TableField(string name) =>
        typeof(ConfigManager).GetField(name, BindingFlags.Instance | BindingFlags.NonPublic);

    /// <summary>The table in a field of the registry; an empty one is made and stored when there is none.</summary>
    internal static ICsvTable GetOrMake(object configManager, FieldInfo field)
    {
        if (field.GetValue(configManager) is not ICsvTable table)
        {
            table = (ICsvTable)Activator.CreateInstance(field.FieldType)!;
            field.SetValue(configManager, table);
        }
        return table;
    }

    private static FieldInfo[] TableFields() =>
        typeof(ConfigManager).GetFields(BindingFlags.Instance | BindingFlags.NonPublic);

    private static void WarnOfSlowRead(string reader, long begin, string filepath)
    {
        var milliseconds = Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        if (milliseconds > 20)
            DebugHelp.LogApp(
                $"warning !!!!config {reader} time:{{0}}>10ms filepath:{{1}}",
                milliseconds,
                filepath
            );
    }
}
