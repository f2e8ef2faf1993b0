using System.Diagnostics;
using ICSharpCode.SharpZipLib.Checksum;
using Saltmere.Core.Files;
using Saltmere.Engine;
using SharpCompress.Archives.SevenZip;
using SharpCompress.Common;
using SharpCompress.Readers;
using SharpCompress.Writers.SevenZip;

namespace Saltmere.Game.Resources;

/// <summary>One 7z archive to write or to extract: set the fields, then call.</summary>
public sealed class SeptaGo
{
    private static readonly TimeSpan BetweenReports = TimeSpan.FromMilliseconds(101);

    private ISeptaCallback? pSeptaCB;
    private long timer;

    public string archiveFileName { get; set; } = "";

    /// <summary>Where to extract to; the current folder when empty.</summary>
    public string outputPath { get; set; } = "";

    /// <summary>Files, folders and patterns to compress, or the names to extract; all when empty.</summary>
    public List<string> fileNames { get; set; } = [];

    public string? password { get; set; }

    /// <summary>Accepted from the scripts; existing files are overwritten either way.</summary>
    public bool overwrite { get; set; }

    public void SetCallBack(ISeptaCallback? pSeptaCB) => this.pSeptaCB = pSeptaCB;

    /// <summary>Writes the archive; true when nothing failed.</summary>
    public bool CompressFiles()
    {
        if (fileNames.Count == 0)
            fileNames.Add(Directory.GetCurrentDirectory());
        var begin = Stopwatch.GetTimestamp();
        var isWhole = true;
        var files = new List<(string Path, string Name)>();
        foreach (var item in fileNames)
            try
            {
                files.AddRange(Find(item));
            }
            catch (Exception failure)
            {
                Log.Error($"There was an error while building file list. error[{failure}]");
                isWhole = false;
            }
        try
        {
            using var writer = SevenZipWriter.OpenWriter(
                archiveFileName,
                new SevenZipWriterOptions { CompressHeader = true }
            );
            foreach (var folder in files.Where(IsFolder))
                writer.WriteDirectory(folder.Name, Directory.GetLastWriteTime(folder.Path));
            files.RemoveAll(IsFolder);
            var total = files.Sum(file => new FileInfo(file.Path).Length);
            long done = 0;
            for (var i = 0; i < files.Count; i++)
            {
                using var file = File.OpenRead(files[i].Path);
                writer.Write(files[i].Name, file, File.GetLastWriteTime(files[i].Path));
                done += file.Length;
                ProgressEvent(files.Count, total, i, done);
            }
        }
        catch (Exception failure)
        {
            Log.Error($"There was an error while compressing files. error[{failure}]");
            isWhole = false;
        }
        Log.Info($"Compression took {Stopwatch.GetElapsedTime(begin).TotalMilliseconds}ms.");
        return isWhole;
    }

    /// <summary>Extracts over existing files; failures reach the callback's error report only.</summary>
    public void ExtractFiles(bool preserveDirectoryStructure)
    {
        var folder = string.IsNullOrWhiteSpace(outputPath)
            ? Directory.GetCurrentDirectory()
            : outputPath;
        var isOpen = false;
        try
        {
            using var archive = SevenZipArchive.OpenArchive(
                archiveFileName,
                new ReaderOptions { Password = password }
            );
            Log.Info($"Extracting {string.Join(", ", fileNames)} to {folder}");
            var entries = archive.Entries.Where(entry => !entry.IsDirectory).ToArray();
            var total = entries.Sum(entry => entry.Size);
            long done = 0;
            var index = 0;
            using var reader = archive.ExtractAllEntries();
            isOpen = true;
            while (reader.MoveToNextEntry())
            {
                var name = reader.Entry.Key ?? "";
                var isWanted = fileNames.Count == 0 || fileNames.Contains(name);
                var path = SafePath.Place(
                    folder,
                    preserveDirectoryStructure ? name : Path.GetFileName(name)
                );
                if (reader.Entry.IsDirectory)
                {
                    if (preserveDirectoryStructure && isWanted && path != null)
                        Directory.CreateDirectory(path);
                    continue;
                }
                if (isWanted)
                    Extract(
                        reader,
                        path ?? throw new IOException($"{name} leads out of {folder}"),
                        size => ProgressEvent(entries.Length, total, index, done + size)
                    );
                done += reader.Entry.Size;
                index++;
            }
        }
        catch (Exception failure)
        {
            const string Text = "There was an error attempting to extract file.";
            var text =
                failure is CryptographicException ? failure.Message
                : !isOpen ? failure.ToString()
                : fileNames.Count == 0 ? $"{Text} [{failure}]"
                : $"{Text} error:[{failure}]";
            pSeptaCB?.OnError(text);
            Log.Error(isOpen ? text : $"[7zUnpack] {Text} error:[{failure}]");
        }
    }

    /// <summary>Reports the share of all raw bytes that is done, at most about ten times a second.</summary>
    public bool ProgressEvent(int fileCount, long totalSize, int currentFileIndex, long rawSize)
    {
        var isEarly = timer != 0 && Stopwatch.GetElapsedTime(timer) < BetweenReports;
        if (currentFileIndex >= fileCount || isEarly)
            return true;
        timer = Stopwatch.GetTimestamp();
        pSeptaCB?.OnPercent(totalSize > 0 ? (float)rawSize / totalSize : 1);
        return true;
    }

    private static void Extract(IReader reader, string path, Action<long> progress)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        using var entry = reader.OpenEntryStream();
        var block = new byte[65536];
        var sum = new Crc32();
        while (entry.Read(block, 0, block.Length) is var count and > 0)
        {
            file.Write(block, 0, count);
            sum.Update(new ArraySegment<byte>(block, 0, count));
            progress(file.Position);
        }
        // The library doesn't hold it against what came out.
        if (reader.Entry.Crc != 0 && reader.Entry.Crc != sum.Value)
            throw new InvalidDataException($"{reader.Entry.Key} is damaged");
    }

    private static bool IsFolder((string Path, string Name) item) => Directory.Exists(item.Path);

    /// <summary>Files, and folders without any: the others come with what is in them.</summary>
    private static IEnumerable<(string Path, string Name)> Find(string item)
    {
        var pattern = Path.GetFileName(item);
        if (pattern.Contains('*') || pattern.Contains('?'))
        {
            var folder = Path.Combine(
                Directory.GetCurrentDirectory(),
                Path.GetDirectoryName(item) ?? ""
            );
            return Directory.GetFiles(folder, pattern).Select(Alone).ToArray();
        }
        if (File.Exists(item))
            return [Alone(item)];
        if (!Directory.Exists(item))
            return [];
        Log.Info($"Compressing contents of {Path.GetFileName(item)}...");
        return Directory
            .GetFileSystemEntries(item, "*", SearchOption.AllDirectories)
            .Where(entry =>
                !Directory.Exists(entry) || !Directory.EnumerateFileSystemEntries(entry).Any()
            )
            .Select(entry => (entry, Path.GetRelativePath(item, entry).Replace('\\', '/')));
    }

    private static (string Path, string Name) Alone(string file)
    {
        var name = Path.GetFileName(file);
        Log.Info($"Compressing {name}...");
        return (file, name);
    }
}
