using System.Text;
using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Practice;

/// <summary>One JSON object on disk.</summary>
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

    /// <summary>Returns when all of it is on the disk. When that fails, the content is again what was saved last.</summary>
    public void Save()
    {
        var text = Content.ToJson();
        if (text == saved)
            return;
        try
        {
            Write(Encoding.UTF8.GetBytes(text));
            saved = text;
        }
        catch
        {
            Undo();
            throw;
        }
    }

    /// <summary>The same for two files, of which one must not change without the other.</summary>
    public static void Save(JsonFile first, JsonFile second)
    {
        var before = first.saved;
        first.Save();
        try
        {
            second.Save();
        }
        catch
        {
            first.Content = JsonData.Parse(before);
            first.Save();
            throw;
        }
    }

    /// <summary>Takes back what was changed since it was saved.</summary>
    public void Undo() => Content = JsonData.Parse(saved);

    /// <summary>Until the new file is complete, the old one stays.</summary>
    private void Write(byte[] content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var fresh = path + ".new";
        using (var stream = File.Create(fresh))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }
        File.Move(fresh, path, overwrite: true);
        // A file's new name reaches the disk with the next flush of the file.
        using var named = File.OpenHandle(path, FileMode.Open, FileAccess.ReadWrite);
        RandomAccess.FlushToDisk(named);
    }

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
