/*
 * Chains archives by being the callback of each unpacking. Start opens the archive at idx;
 * OnUnzipFinished reports its result, moves idx on and starts the next one, until the list ends
 * with OnUnzipFinishedAll. The remaining events go on to pCB.
 */
using Saltmere.Core.Logging;

namespace Saltmere.Core.Util;

/// <summary>Unpacks a list of archives into one folder, each when the one before has ended.</summary>
internal sealed class UnzipCallbackMuti(
    IReadOnlyList<string> src_files,
    string strOutputFolder,
    IUnzipMultiCallback? pCB
) : IUnzipCallback
{
    private int idx;
    private bool isWhole = true;

    public bool Start() => ZipX.Instance.Unzip(src_files[idx], strOutputFolder, "", this);

    /// <summary>A failed file spoils its archive's result, but only the archive's end leads to the next one.</summary>
    public void OnFileFailed() => isWhole = false;

    public bool OnPreUnzip(string file)
    {
        // A refusal is only logged here; the entry is unpacked all the same.
        if (pCB?.OnPreUnzip(file) == false)
            DebugHelp.LogApp("!OnPreUnzip idx:{0}/{1} file:{2}.", idx, src_files.Count, file);
        return true;
    }

    public void OnPostUnzip(string file) => pCB?.OnPostUnzip(file);

    public void OnUnzipFinished(bool _result)
    {
        var isGood = _result && isWhole;
        // Reset before the next Start, or one failed file would spoil the later archives' results.
        isWhole = true;
        pCB?.OnUnzipFinishedOne(isGood);
        idx++;
        DebugHelp.LogApp("OnUnzipFinished idx:{0}/{1}.", idx, src_files.Count);
        if (idx >= src_files.Count)
        {
            pCB?.OnUnzipFinishedAll();
            return;
        }
        try
        {
            Start();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            DebugHelp.LogException(failure, "An archive can't be opened:{0}", src_files[idx]);
            // Ends the unopened archive as failed and moves on: with the second of three missing,
            // the others can still succeed. An exception from the first Start goes to its caller
            // instead.
            OnUnzipFinished(false);
        }
    }

    public void OnUnzipProgress(long lenUnzipped, long lenTotal) =>
        pCB?.OnUnzipProgress(lenUnzipped, lenTotal);

    public void OnUnzipProgressOne(string file, long lenUnzipped, long lenFileSize) =>
        pCB?.OnUnzipProgressOne(file, lenUnzipped, lenFileSize);
}
