using ICSharpCode.SharpZipLib;
using ICSharpCode.SharpZipLib.Zip;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>Writes files and folder trees into a zip archive, each under its own name.</summary>
/// <param name="isWanted">False leaves an entry out, a folder with all that it holds.</param>
public sealed class ZipPacker(
    Func<ZipEntry, bool>? isWanted = null,
    Action<ZipEntry>? packed = null
)
{
    /// <summary>Writes an archive; false when a path is missing or can't be packed, with no archive left.</summary>
    public bool Pack(string archive, IEnumerable<string> paths, string? password, int level)
    {
        var isWhole = false;
        var file = File.Create(archive);
        try
        {
            // Its end writes the directory, which needs every entry to be whole.
            using var writer = new ZipOutputStream(file);
            writer.SetLevel(level);
            if (!string.IsNullOrEmpty(password))
                writer.Password = password;
            isWhole = paths.All(path =>
                Directory.Exists(path)
                    ? PackFolder(writer, path, "")
                    : File.Exists(path) && PackFile(writer, path, "")
            );
        }
        catch (Exception failure) when (failure is IOException or SharpZipBaseException)
        {
            Log.Error("[ZipUtility.ZipFile]: " + failure);
            isWhole = false;
        }
        if (!isWhole)
            File.Delete(archive);
        return isWhole;
    }

    private bool PackFolder(ZipOutputStream writer, string folder, string parent)
    {
        ZipEntry entry;
        try
        {
            entry = new ZipEntry(parent + NameOf(folder) + "/")
            {
                Size = 0,
                DateTime = DateTime.Now,
            };
            if (isWanted?.Invoke(entry) == false)
                return true;
            writer.PutNextEntry(entry);
            writer.CloseEntry();
            foreach (var file in Directory.GetFiles(folder))
                PackFile(writer, file, entry.Name);
        }
        catch (Exception failure)
        {
            Log.Error("[ZipDirectory]: " + failure);
            return false;
        }
        foreach (var below in Directory.GetDirectories(folder))
            if (!PackFolder(writer, below, entry.Name))
                return false;
        packed?.Invoke(entry);
        return true;
    }

    private bool PackFile(ZipOutputStream writer, string file, string parent)
    {
        ZipEntry entry;
        try
        {
            entry = new ZipEntry(parent + Path.GetFileName(file)) { DateTime = DateTime.Now };
            if (isWanted?.Invoke(entry) == false)
                return true;
            var bytes = File.ReadAllBytes(file);
            entry.Size = bytes.Length;
            writer.PutNextEntry(entry);
            writer.Write(bytes);
            writer.CloseEntry();
        }
        catch (Exception failure)
        {
            Log.Error("[ZipUtility.ZipFile]: " + failure);
            return false;
        }
        packed?.Invoke(entry);
        return true;
    }

    private static string NameOf(string folder) =>
        Path.GetFileName(CUtil.StandardlizePath(folder).TrimEnd('/'));
}
