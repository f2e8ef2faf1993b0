using System.Collections.Concurrent;
using Saltmere.Core.App;
using Saltmere.Core.Logging;

namespace Saltmere.Core.Data;

/// <summary>
/// Reads the files of tables that are needed soon, so that their first use doesn't wait for the disk. Once a table has
/// loaded, only its file says what it holds.
/// </summary>
[KeptAtLogout]
public sealed class JsonFileProfile : Singleton<JsonFileProfile>
{
    private readonly List<string> m_listToPreload = [];
    private readonly ConcurrentDictionary<string, string?> cache_csv = [];

    /// <summary>Starts reading the files of tables away from the main thread.</summary>
    public void AddPreload(string[] fileList)
    {
        DebugHelp.LogApp("AddPreload fileList len:{0}.", fileList.Length);
        foreach (var name in fileList)
            cache_csv.TryRemove(name, out _);
        lock (m_listToPreload)
            m_listToPreload.AddRange(fileList);
        Read(fileList, Keep);
    }

    /// <summary>Names a table whose text a script will ask for.</summary>
    public void AddPreload(string jsonFileName)
    {
        lock (m_listToPreload)
            m_listToPreload.Add(jsonFileName);
    }

    /// <summary>The text of a table that was read ahead; null until it has arrived and for a file that can't be read.</summary>
    public string? GetCsvObject(string fileName) => cache_csv.GetValueOrDefault(fileName);

    /// <summary>Drops the text of a table that has loaded, or will load anew; one that is still on its way, too.</summary>
    internal void Forget(string fileName) => cache_csv[fileName] = null;

    /// <summary>Drops all texts.</summary>
    internal void Forget()
    {
        lock (m_listToPreload)
            foreach (var name in m_listToPreload)
                Forget(name);
    }

    /// <summary>Reads all tables that were named so far and hands their texts over on the main thread.</summary>
    public void JsonFromFileAsync(Action<Dictionary<string, string?>> callback)
    {
        lock (m_listToPreload)
            Read([.. m_listToPreload], callback);
    }

    private static void Read(string[] names, Action<Dictionary<string, string?>> callback)
    {
        var texts = new Dictionary<string, string?>();
        Threading.RunAsync(_ => ReadFiles(names, texts), null, _ => callback(texts), null);
    }

    private static void ReadFiles(string[] names, Dictionary<string, string?> texts)
    {
        foreach (var name in names)
            if (texts.ContainsKey(name))
                DebugHelp.LogApp(
                    "[ERROR] JsonFromFileAsync config duplicatedd key file_item:{0}",
                    name
                );
            else
                texts.Add(name, ReadFile(name));
    }

    private static string? ReadFile(string name)
    {
        try
        {
            return ConfigManagerBase.ReadFile(name);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "JsonFromFileAsync exception.filepath :{0}", name);
            return null;
        }
    }

    private void Keep(Dictionary<string, string?> texts)
    {
        foreach (var (name, text) in texts)
            if (cache_csv.TryAdd(name, text))
                DebugHelp.LogDebugHint(
                    "______________________________Jsonsync Data FileName:{0}",
                    name
                );
    }
}
