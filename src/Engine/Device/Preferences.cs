using System.Globalization;
using System.Text.Json;

namespace Saltmere.Engine;

/// <summary>Small values that stay on the device: whole numbers, fractions and texts by key.</summary>
public static class Preferences
{
    private const string Copy = ".copy";

    private static Dictionary<string, string>? values;
    private static string loadedFrom = "";

    private static string File => Path.Combine(Device.PersistentPath, "preferences.json");

    /// <summary>The values of the file; another folder brings others.</summary>
    private static Dictionary<string, string> Values
    {
        get
        {
            if (values == null || loadedFrom != File)
            {
                loadedFrom = File;
                values = Load(File);
            }
            return values;
        }
    }

    public static bool Has(string key) => Values.ContainsKey(key);

    public static int GetInt(string key, int otherwise = 0) =>
        Values.TryGetValue(key, out var text)
        && int.TryParse(text, CultureInfo.InvariantCulture, out var value)
            ? value
            : otherwise;

    public static float GetFloat(string key, float otherwise = 0) =>
        Values.TryGetValue(key, out var text)
        && float.TryParse(text, CultureInfo.InvariantCulture, out var value)
            ? value
            : otherwise;

    public static string GetText(string key, string otherwise = "") =>
        Values.GetValueOrDefault(key, otherwise);

    public static void SetInt(string key, int value) =>
        Values[key] = value.ToString(CultureInfo.InvariantCulture);

    public static void SetFloat(string key, float value) =>
        Values[key] = value.ToString(CultureInfo.InvariantCulture);

    public static void SetText(string key, string value) => Values[key] = value;

    public static void Delete(string key) => Values.Remove(key);

    public static void Clear() => Values.Clear();

    /// <summary>
    /// Writes all values; the old file goes only when the new one is complete. Where there is no room for it, they last
    /// until the program ends.
    /// </summary>
    public static void Save()
    {
        try
        {
            Directory.CreateDirectory(Device.PersistentPath);
            System.IO.File.WriteAllText(File + ".new", JsonSerializer.Serialize(Values));
            Disk.Replace(File + ".new", File);
            // Among them is the device's id, by which players may be known.
            Disk.WhenFree(() => System.IO.File.Copy(File, File + Copy, overwrite: true));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences can't be saved: {failure.Message}");
        }
    }

    private static Dictionary<string, string> Load(string file) =>
        Read(file) ?? Read(file + Copy) ?? [];

    private static Dictionary<string, string>? Read(string file)
    {
        if (!System.IO.File.Exists(file))
            return null;
        try
        {
            var text = System.IO.File.ReadAllText(file);
            return JsonSerializer.Deserialize<Dictionary<string, string>>(text);
        }
        catch (Exception failure)
            when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} can't be read: {failure.Message}");
            return null;
        }
    }
}
