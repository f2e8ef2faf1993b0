/*
 * Unpacks and packs zip archives and starts the 7z and LZMA jobs, reporting through callback
 * objects as well as return values. The unzip overloads for a path and for a byte array both end
 * in the stream overload, which walks the entries and leaves the writing of each file to Extract.
 * Methods that start background work return before it is done, so their callers learn the outcome
 * from the callback alone. The single instance keeps no state between calls; everything a job
 * needs travels in its arguments.
 */
using ICSharpCode.SharpZipLib.Zip;
using Saltmere.Core.Files;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>Zips and unzips in one go, on the caller's thread or on one of its own.</summary>
public sealed class ZipGo
{
    private ZipGo() { }

    public static ZipGo Instance { get; } = new();

    /// <summary>
    /// A path that is empty or can't be opened leaves the stream null, and the stream overload
    /// turns that into OnFinished(false, null). The callback thus hears of this failure too, though
    /// the reason stands only in the log.
    /// </summary>
    public bool Unzip(string? pZipFilePath, string? pOutPath, string? pPassword, UnzipCallback? pCB)
    {
        FileStream? archive = null;
        try
        {
            if (!string.IsNullOrEmpty(pZipFilePath) && !string.IsNullOrEmpty(pOutPath))
                archive = File.OpenRead(pZipFilePath);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"No archive to unzip: {failure.Message}");
        }
        return Unzip(archive, pOutPath, pPassword, pCB);
    }

    public bool Unzip(
        byte[]? pFileBytes,
        string? pOutPath,
        string? pPassword,
        UnzipCallback? pCB
    ) => Unzip(pFileBytes == null ? null : new MemoryStream(pFileBytes), pOutPath, pPassword, pCB);

    /// <summary>Extracts into folders that the archive itself makes; the first failure ends it.</summary>
    public bool Unzip(Stream? pInputStream, string? pOutPath, string? pPassword, UnzipCallback? pCB)
    {
        if (pInputStream == null || string.IsNullOrEmpty(pOutPath))
        {
            pCB?.OnFinished(false, null);
            return false;
        }
        // Names the culprit in the error text: the output folder at first, then the entry being
        // worked on. It is set before the path check, so that a refused entry is named as well.
        var target = pOutPath;
        try
        {
            // Counted up front and lowered for each entry the reader yields, since the reader may
            // simply stop early at damage. With 5 counted and 3 read, 2 are left and the unzip
            // fails. A stream that can't seek starts at 0 and goes negative, which skips the
            // check.
            var missing = pInputStream.CanSeek ? ZipContents.Count(pInputStream) : 0;
            using var reader = new ZipInputStream(pInputStream);
            pCB?.OnBeginUnzip(pInputStream.Length);
            Directory.CreateDirectory(pOutPath);
            if (!string.IsNullOrEmpty(pPassword))
                reader.Password = pPassword;
            long done = 0;
            while (reader.GetNextEntry() is { } entry)
            {
                // Lowered before the skip below, so an entry that the callback declines isn't
                // taken for a damaged one.
                missing--;
                if (entry.Name == "" || pCB?.OnPreUnzip(entry) == false)
                    continue;
                target = Path.Combine(pOutPath, entry.Name);
                var path =
                    SafePath.Place(pOutPath, entry.Name)
                    ?? throw new IOException($"{entry.Name} leads out of {pOutPath}");
                if (entry.IsDirectory)
                {
                    Directory.CreateDirectory(path);
                    continue;
                }
                Extract(reader, entry, path, done, pCB);
                // The compressed size is -1 when the entry's header doesn't give it; the floor of
                // 0 keeps the running total from shrinking.
                done += Math.Max(0, entry.CompressedSize);
                pCB?.OnPostUnzip(entry);
            }
            if (missing > 0)
                throw new ZipException($"{missing} entries are damaged");
        }
        catch (Exception failure)
        {
            // Files extracted before the failure stay on disk. An exception from a callback inside
            // the loop ends up here as well.
            var text = $"[UnzipFile] error zip file [{target}], err:[{failure}]";
            Log.Error(text);
            pCB?.OnFinished(false, text);
            return false;
        }
        // Stands outside the try, so that an exception thrown by this call isn't answered with a
        // second OnFinished that reports failure.
        pCB?.OnFinished(true, null);
        return true;
    }

    /// <summary>
    /// The callback's methods run on the worker thread, and the returned bool is dropped.
    /// </summary>
    public void UnzipAsync(
        string pZipFilePath,
        string pOutPath,
        string? pPassword,
        UnzipCallback? pCB
    ) => Worker.Start("Unzip", () => Unzip(pZipFilePath, pOutPath, pPassword, pCB));

    public bool Zip(
        string[]? pFileOrDirArray,
        string? pZipFilePath,
        string? pPassword,
        ZipCallback? pCB,
        int pZipLevel
    )
    {
        var isWhole = false;
        try
        {
            // Stays false on null or empty input, which is still reported through OnFinished.
            // Without a callback the comparison with false lets every entry in, as null differs
            // from false.
            isWhole =
                pFileOrDirArray != null
                && !string.IsNullOrEmpty(pZipFilePath)
                && new ZipPacker(
                    entry => pCB?.OnPreZip(entry) != false,
                    entry => pCB?.OnPostZip(entry)
                ).Pack(pZipFilePath, pFileOrDirArray, pPassword, pZipLevel);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"No archive to zip into: {failure.Message}");
        }
        pCB?.OnFinished(isWhole);
        return isWhole;
    }

    /// <summary>Writes a folder as a 7z archive on a thread of its own.</summary>
    public bool LzmaFolderCompress(
        string? pFolderPath,
        string? pOutLZMAFilePath,
        ISeptaCallback septaCB
    )
    {
        // False means that nothing was started and septaCB won't be called; true says only that
        // the thread is running, not that the archive was written.
        if (string.IsNullOrEmpty(pFolderPath) || string.IsNullOrEmpty(pOutLZMAFilePath))
            return false;
        Worker.Start(
            "Compress 7z",
            () =>
            {
                var septa = new SeptaGo { archiveFileName = pOutLZMAFilePath };
                septaCB.OnBegin();
                septa.SetCallBack(septaCB);
                septa.fileNames.Add(pFolderPath);
                septaCB.OnFinished(septa.CompressFiles(), "");
            }
        );
        return true;
    }

    /// <summary>Unpacks a zip archive that was compressed once more as a single LZMA file.</summary>
    public bool LzmaFolderDecompressAsync(
        string? strLzmaFilePath,
        string? pOutFolder,
        UnzipCallback? pCB
    )
    {
        if (string.IsNullOrEmpty(pOutFolder) || !File.Exists(strLzmaFilePath))
            return false;
        // The intermediate archive lies beside the source: "a.lzma" gives "a.lzma.zip". The
        // callback object gets this name, the folder and pCB before decompression starts, because
        // the work may go on while this method returns.
        var zip = strLzmaFilePath + ".zip";
        var next = new LzmaDecompressCB();
        next.SetUnzipCallback(pCB);
        next.SetZipFileName(zip);
        next.SetOutFolderPath(pOutFolder);
        LzmaGo.Instance.DecompressAsync(strLzmaFilePath, zip, next);
        return true;
    }

    /// <summary>Adds a folder's own files and those of its direct sub-folders.</summary>
    public void GetDirAndFiles(string strFolderPath, List<string> listNow)
    {
        listNow.AddRange(Directory.GetFiles(strFolderPath));
        foreach (var folder in Directory.GetDirectories(strFolderPath))
            listNow.AddRange(Directory.GetFiles(folder));
    }

    private static void Extract(
        ZipInputStream reader,
        ZipEntry entry,
        string path,
        long done,
        UnzipCallback? callback
    )
    {
        using var file = File.Create(path);
        var block = new byte[2048];
        long progress = 0;
        while (reader.Read(block, 0, block.Length) is var count and > 0)
        {
            file.Write(block, 0, count);
            // An estimate: each read adds a full block of 2048, however few bytes came, capped at
            // the compressed size. For an entry of 3000 compressed bytes the first read reports
            // 2048 and later ones 3000; with 10000 done before, the total goes from 12048 to
            // 13000.
            progress = Math.Min(entry.CompressedSize, progress + block.Length);
            callback?.OnFilePercent(entry, progress, progress + done);
        }
    }
}
