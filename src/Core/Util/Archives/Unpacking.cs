/*
 * Extracts a zip stream into a folder, writing one file per call of Next, which has to be repeated
 * until it returns false; IsWhole then tells the result. Next skips refused entries and creates
 * folders on the way, and Write copies a file's data through the shared block. Damage to the
 * archive ends the run, while a file that can't be written is reported to the callback and the run
 * goes on.
 */
using ICSharpCode.SharpZipLib;
using ICSharpCode.SharpZipLib.Zip;
using Saltmere.Core.Files;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>One archive on its way into a folder, a file at a time.</summary>
internal sealed class Unpacking : IDisposable
{
    private readonly Stream archive;
    private readonly string folder;
    private readonly IUnzipCallback? callback;
    private readonly ZipInputStream reader;
    private readonly long total;
    private readonly byte[] block = new byte[2048];
    private long unpacked;
    /// <summary>
    /// Entries that were counted but not yet reached by the reader; -1 until the first Next counts
    /// them.
    /// </summary>
    private long missing = -1;

    public Unpacking(Stream archive, string folder, string? password, IUnzipCallback? callback)
    {
        (this.archive, this.folder) = (archive, folder);
        this.callback = callback;
        total = archive.Length;
        reader = new ZipInputStream(archive);
        if (!string.IsNullOrEmpty(password))
            reader.Password = password;
    }

    /// <summary>False once the archive turned out to be damaged; a file that can't be written doesn't count.</summary>
    public bool IsWhole { get; private set; } = true;

    /// <summary>Goes on to the next file and writes it; false when there is none.</summary>
    public bool Next()
    {
        try
        {
            Directory.CreateDirectory(folder);
            if (missing < 0)
                missing = ZipContents.Count(archive);
            while (reader.GetNextEntry() is { } entry)
            {
                // Lowered before any skip, so refused entries and folders don't pass for lost
                // ones: 3 entries with 1 refused still end at 0.
                missing--;
                if (entry.Name == "" || callback?.OnPreUnzip(entry.Name) == false)
                    continue;
                var target = SafePath.Place(folder, entry.Name);
                if (target != null && entry.IsDirectory)
                {
                    Directory.CreateDirectory(target);
                    continue;
                }
                // A null target goes to Write too, whose catch makes it one failed file instead of
                // a damaged archive.
                Write(entry, target);
                // Compressed sizes fit total, the archive's length; an unknown size is -1 and adds
                // 0.
                unpacked += Math.Max(0, entry.CompressedSize);
                callback?.OnUnzipProgress(unpacked, total);
                return true;
            }
            if (missing > 0)
                throw new ZipException($"{missing} entries are damaged");
        }
        catch (Exception failure)
        {
            Log.Error("[UnzipFile]: " + failure);
            IsWhole = false;
        }
        return false;
    }

    public void Dispose() => reader.Dispose();

    private void Write(ZipEntry entry, string? target)
    {
        try
        {
            if (target == null)
                throw new IOException($"{entry.Name} leads out of {folder}");
            FileUtilEx.MakeSureFileFolderExistes(target);
            using (var file = File.Create(target))
            {
                long written = 0;
                while (reader.Read(block, 0, block.Length) is var count and > 0)
                {
                    file.Write(block, 0, count);
                    written += count;
                    callback?.OnUnzipProgressOne(target, written, entry.Size);
                }
            }
            callback?.OnPostUnzip(entry.Name);
        }
        catch (Exception failure)
            when (failure is not (SharpZipBaseException or EndOfStreamException))
        {
            // Errors in the zip data pass the filter and reach Next, which ends the archive.
            Log.Error("[UnzipFile]: " + failure);
            // For a chain, OnUnzipFinished would start the next archive while this one is still
            // being read.
            if (callback is UnzipCallbackMuti chain)
                chain.OnFileFailed();
            else
                callback?.OnUnzipFinished(false);
        }
    }
}
