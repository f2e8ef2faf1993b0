using Saltmere.Core.Json;

namespace Saltmere.Practice;

/// <summary>One JSON object on disk. A crash while it is saved leaves the old file or the new one, never half of one.</summary>
internal sealed class JsonFile
{
    private readonly string path;

    public JsonFile(string path)
    {
        this.path = path;
        Content = Read(path);
    }

    public JsonData Content { get; }

    public void Save()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path + ".new", Content.ToJson());
        File.Move(path + ".new", path, overwrite: true);
    }

    private static JsonData Read(string path)
    {
        if (!File.Exists(path))
            return new JsonData();
        if (JsonData.TryParse(File.ReadAllText(path), out var read) && read.IsObject)
            return read;
        // Kept for whoever wants to mend it.
        File.Move(path, path + ".damaged", overwrite: true);
        return new JsonData();
    }
}
