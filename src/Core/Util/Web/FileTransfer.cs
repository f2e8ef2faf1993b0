using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>
/// A file on its way from a web server to disk. It takes its place, and that of an earlier one, only when it is
/// whole and its check found it good. A few run at once; the others wait for their turn.
/// </summary>
public sealed class FileTransfer : IPending, IDisposable
{
    private const int AtOnce = 6;

    private static readonly SemaphoreSlim Turns = new(AtOnce);

    private readonly CancellationTokenSource stop = new();
    private readonly string path;
    private readonly Action<long, long>? progress;
    private readonly Func<string, bool>? isGood;
    private long received;

    /// <param name="progress">Gets the bytes so far and in all (-1 when unknown), on worker threads.</param>
    /// <param name="isGood">Looks at the received file before it takes its place, on a worker thread.</param>
    public FileTransfer(
        string url,
        string path,
        Action<long, long>? progress = null,
        Func<string, bool>? isGood = null
    )
    {
        this.path = path;
        this.progress = progress;
        this.isGood = isGood;
        var request = new HttpRequestMessage(HttpMethod.Get, new Uri(FreshAddress.Of(url)));
        End = SideWork.Follow(Task.Run(() => Run(request)));
    }

    /// <summary>How long one may stand still before it fails.</summary>
    public static TimeSpan StallLimit => Http.StallLimit;

    /// <summary>Ends with whether the file is there; never fails.</summary>
    public Task<bool> End { get; }

    public bool IsDone => End.IsCompleted;

    public bool IsGood => End.IsCompleted && End.Result;

    public long Received => Interlocked.Read(ref received);

    /// <summary>Ends it where it stands.</summary>
    public void Dispose() => stop.Cancel();

    private async Task<bool> Run(HttpRequestMessage request)
    {
        var written = path + ".tmp";
        FileStream? file = null;
        var hasTurn = false;
        var isStored = false;
        try
        {
            await Turns.WaitAsync(stop.Token);
            hasTurn = true;
            long total = -1;
            using (request)
                await Http.Fetch(
                    request,
                    length =>
                    {
                        total = length;
                        FileUtilEx.MakeSureFileFolderExistes(path);
                        // Unbuffered: closing must not fail, even when the disk is full.
                        return file = File.Create(written, bufferSize: 0);
                    },
                    count => Note(count, total),
                    Http.StallLimit,
                    stop.Token
                );
            await file!.DisposeAsync();
            if (isGood?.Invoke(written) == false)
                return false;
            Disk.Replace(written, path);
            return isStored = true;
        }
        catch (OperationCanceledException)
        {
            return false;
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(
                failure,
                file == null ? "failed downloading 90:{0}" : "failed downloading 80:{0}",
                path
            );
            return false;
        }
        finally
        {
            if (hasTurn)
                Turns.Release();
            file?.Dispose();
            if (file != null && !isStored)
                CUtil.DeleteFile(written);
        }
    }

    private void Note(int count, long total)
    {
        if (OrbekCore.Instance.IsExiting())
            stop.Cancel();
        stop.Token.ThrowIfCancellationRequested();
        var now = Interlocked.Add(ref received, count);
        try
        {
            progress?.Invoke(now, total);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "cbOnDownloadAsyncProgress call exception:{0}", path);
        }
    }
}
