using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using static Saltmere.Core.Files.MD5FileInfo;

namespace Saltmere.Game.Resources;

/// <summary>
/// Compares the lists of the server, the stream assets and the local folder, fetches what only the server has
/// in its newest form, and tells the update manager when that is done. It hashes nothing that is already there.
/// </summary>
public abstract class CheckAllRes_Base
{
    private const int Megabyte = 1 << 20;

    private readonly Dictionary<string, MD5FileInfo> dictSA = AssetProfile
        .Instance
        .md5_from_stream_asset;
    private readonly Dictionary<string, MD5FileInfo> dictHttp = AssetProfile.Instance.md5_from_http;
    private readonly OrderedDictionary<string, RES_LOC> dictFile2Loc = [];
    private readonly World world = World.Current;

    // Transfers end on several threads at once; this guards all counts below.
    private readonly Lock counts = new();
    private long lCountToDownload;
    private long lSizeToDownload;
    private long lTotalSizeDone;
    private long lTotoalUpdateCount;
    private int updated;

    private readonly ConcurrentBag<FileTransfer> transfers = [];
    private long lastArrival;

    private string? IDS_UPDATE_SIZE_PROMPT;

    /// <summary>The owner, told about progress and the end.</summary>
    protected IUpdateProgress Owner { get; set; } = null!;

    protected bool HasDownloads => lCountToDownload > 0;

    protected long TotalUpdates => lTotoalUpdateCount;

    /// <summary>Goes on after the player has seen how much there is to download.</summary>
    public abstract void ContinueUpdate();

    /// <summary>Tells the player the size, in a box that only confirms. A phone goes on at once.</summary>
    public void PromptUpdateSize()
    {
        if (QUILLON_MACRO.isAndroid())
        {
            OnPromptUpdateSizeClicked();
            return;
        }
        IDS_UPDATE_SIZE_PROMPT ??= LanguageUtil.GetStringByName("IDS_UPDATE_SIZE_PROMPT");
        DebugHelp.WriteLogLoginStep(
            "PromptUpdateSize IDS_UPDATE_SIZE_PROMPT:{0}",
            IDS_UPDATE_SIZE_PROMPT
        );
        OrbekCore
            .Instance.GetAppInstance()
            .ShowMsgHint(
                FormatSize(IDS_UPDATE_SIZE_PROMPT, lSizeToDownload),
                OnPromptUpdateSizeClicked
            );
    }

    public void OnPromptUpdateSizeClicked()
    {
        DebugHelp.WriteLogLoginStep("OnPromptUpdateSizeClicked");
        ContinueUpdate();
    }

    internal static string FormatSize(string prompt, long size)
    {
        var invariant = CultureInfo.InvariantCulture;
        if (size >= Megabyte)
            return string.Format(
                invariant,
                prompt,
                ((float)size / Megabyte).ToString("f1", invariant)
            );
        return string.Format(invariant, prompt.Replace("{0}MB", "{0}KB"), (int)(size / 1024f));
    }

    /// <summary>Plans the files that the server lists: from there, or from the stream assets when those are as new.</summary>
    protected void PlanServerFiles()
    {
        foreach (var (name, offered) in dictHttp)
            if (dictSA.TryGetValue(name, out var shipped) && !shipped.ShouldUpdate(offered))
                Plan(name, shipped, RES_LOC.RC_STREAM_ASSETS);
            else
                Plan(name, offered, RES_LOC.RC_HTTP);
    }

    protected void PlanShippedFiles()
    {
        foreach (var (name, shipped) in dictSA)
            if (!dictHttp.ContainsKey(name))
                Plan(name, shipped, RES_LOC.RC_STREAM_ASSETS);
    }

    /// <summary>Adds up what is to be downloaded; false when the program is ending.</summary>
    protected bool CountDownloads()
    {
        foreach (var (name, place) in dictFile2Loc)
        {
            if (OrbekCore.Instance.IsExiting())
                return false;
            if (place != RES_LOC.RC_HTTP)
                continue;
            lCountToDownload++;
            lTotoalUpdateCount++;
            lSizeToDownload += dictHttp[name].Size;
        }
        return true;
    }

    protected void LogCounts() =>
        DebugHelp.WriteLogLoginStep(
            " lTotoalUpdateCount:{0} lCountToDownload:{1}",
            lTotoalUpdateCount,
            lCountToDownload
        );

    /// <summary>Starts every download; a few run at once.</summary>
    protected void StartTransfers(string nothingText)
    {
        Owner.SetDownloading(HasDownloads);
        Owner.SetResUpdateProgress("", lTotalSizeDone, lSizeToDownload, 0, 0);
        if (lTotoalUpdateCount < 1)
        {
            DebugHelp.WriteLogLoginStep(nothingText);
            world.Post(() => Owner.ResDownloadFinish(0));
            return;
        }
        lastArrival = Stopwatch.GetTimestamp();
        foreach (var (name, place) in dictFile2Loc)
        {
            if (OrbekCore.Instance.IsExiting())
                return;
            if (place == RES_LOC.RC_HTTP)
                StartTransfer(name);
        }
    }

    private void Plan(string name, MD5FileInfo chosen, RES_LOC place)
    {
        if (!AssetProfile.Instance.HasCurrent(name, chosen))
            dictFile2Loc[name] = place;
    }

    private void StartTransfer(string name)
    {
        var strResLocal = CoreIO.GetFileLocal(name, out var shortPath);
        DebugHelp.WriteLogLoginStep("download strResLocal:{0} .", strResLocal);
        var url = $"{GameClientBase.Instance.GetResDownloadAddress()}/{shortPath}";
        var offered = dictHttp[name];
        try
        {
            if (
                SafePath.Place(GameClientBase.Instance.GetFolderCachedResource(), shortPath) == null
            )
                throw new IOException($"{shortPath} leads out of the local folder");
            var transfer = new FileTransfer(
                MD5Util.StandardlizePath(url),
                strResLocal,
                (now, _) =>
                {
                    Interlocked.Exchange(ref lastArrival, Stopwatch.GetTimestamp());
                    Report(strResLocal, now);
                },
                offered.Fits
            );
            transfers.Add(transfer);
            transfer.End.ContinueWith(
                end => Complete(shortPath, strResLocal, offered, end.Result),
                TaskScheduler.Default
            );
        }
        catch (Exception failure) when (failure is IOException or UriFormatException)
        {
            DebugHelp.LogException(failure, "failed downloading :{0}", strResLocal);
            Complete(shortPath, strResLocal, offered, false);
        }
    }

    private void Report(string file, long now) =>
        Owner.SetResUpdateProgress(
            file,
            Interlocked.Read(ref lTotalSizeDone) + now,
            lSizeToDownload,
            now,
            Interlocked.Read(ref lTotoalUpdateCount)
        );

    /// <summary>The server went silent, on all transfers: the player gets to play, and the next start fetches the rest.</summary>
    private void GiveUp()
    {
        AssetProfile.Instance.SpareServer();
        while (transfers.TryTake(out var transfer))
            transfer.Dispose();
    }

    private void Complete(string shortPath, string file, MD5FileInfo offered, bool isGood)
    {
        if (isGood)
        {
            AssetProfile.Instance.ForceAddMD5Local(shortPath, offered, "CheckAllRes", true);
            lock (counts)
            {
                lTotalSizeDone += offered.Size;
                updated++;
            }
            Report(file, 0);
        }
        else if (
            Stopwatch.GetElapsedTime(Interlocked.Read(ref lastArrival))
            > FileTransfer.StallLimit / 2
        )
            GiveUp();
        lock (counts)
        {
            lCountToDownload--;
            if (--lTotoalUpdateCount != 0)
                return;
        }
        DebugHelp.WriteLogLoginStep("lTotoalUpdateCount <= 0 download finished 1.");
        world.Post(() => Owner.ResDownloadFinish(updated));
    }
}
