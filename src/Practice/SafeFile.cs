namespace Saltmere.Practice;

/// <summary>Writes files whole: whatever happens meanwhile, the old one stays until the new one is complete.</summary>
internal static class SafeFile
{
    /// <summary>Returns when the system has written the file and its name through to the disk.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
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
}
