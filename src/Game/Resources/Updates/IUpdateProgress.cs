namespace Saltmere.Game.Resources;

/// <summary>Hears how the resource check gets on; the first two from any thread.</summary>
public interface IUpdateProgress
{
    /// <summary>Whether bytes are being downloaded, for the choice of the text.</summary>
    void SetDownloading(bool bDownloading);

    void SetResUpdateProgress(
        string strResLocal,
        long progress,
        long total,
        long delta,
        long lDownloadingCount
    );

    /// <summary>The end, once and on the main thread, with the number of files that were updated.</summary>
    void ResDownloadFinish(long lTotoalUpdateCount);
}
