using System.Text;
using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Practice;

/// <summary>One JSON object on disk. A crash while it is saved leaves the old file or the new one, never half of one.</summary>
internal sealed class JsonFile
{
    private readonly string path;
    private string saved;

    public JsonFile(string path)
    {
        this.path = path;
        Content = Read(path);
        saved = Content.ToJson();
    }

    public JsonData Content { get; private set; }

    /// <summary>Returns when the system has written all of it through to the disk.</summary>
    public void Save()
    {
        var text = Content.ToJson();
        if (text == saved)
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var fresh = path + ".new";
        using (var stream = File.Create(fresh))
        {
            stream.Write(Encoding.UTF8.GetBytes(text));
            stream.Flush(flushToDisk: true);
        }
        File.Move(fresh, path, overwrite: true);
        saved = text;
    }

    /// <summary>Takes back what was changed since it was saved.</summary>
    public void Undo() => Content = JsonData.Parse(saved);

    private static JsonData Read(string path)
    {
        if (!File.Exists(path))
            return new JsonData();
        if (JsonData.TryParse(File.ReadAllText(path), out var read) && read.IsObject)
            return read;
        Log.Warning($"{path} can't be read and starts afresh; what it held is kept as .damaged");
        File.Move(path, path + ".damaged", overwrite: true);
        return new JsonData();
    }
}
