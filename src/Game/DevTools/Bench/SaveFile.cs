/*
 * Collects lines about hits in memory until Save writes them to a new text file and starts over.
 * The AddInfo overloads all end in Note, which adds one line each.
 */
using System.Globalization;
using System.Text;
using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools;

/// <summary>Notes hits, to be read afterwards in a text file of the folder "SaveFile".</summary>
public sealed class SaveFile : SingletonMono<SaveFile>
{
    private readonly StringBuilder notes = new();

    public string info => notes.ToString();

    public static int Time() => (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    public void AddInfo(int frame, int id, int hurt) => Note($"{frame}: id: {id}, hurt: {hurt}");

    public void AddInfo(int id, int hurt) => AddInfo(id, hurt, "");

    public void AddInfo(int id, int hurt, string text) => Note($"id: {id}, hurt: {hurt}{text}");

    public void Save()
    {
        var folder = Path.Combine(Device.PersistentPath, "SaveFile");
        Directory.CreateDirectory(folder);
        // The name holds the object's name and the time in whole seconds. The notes are cleared
        // only after the write, so they survive one that throws.
        File.WriteAllText(Path.Combine(folder, $"{Object.Name} {Time()}.txt"), info);
        notes.Clear();
    }

    /// <summary>
    /// Takes a FormattableString so that numbers are written alike under any system language.
    /// </summary>
    private void Note(FormattableString line) =>
        notes.Append(line.ToString(CultureInfo.InvariantCulture)).Append('\n');
}
