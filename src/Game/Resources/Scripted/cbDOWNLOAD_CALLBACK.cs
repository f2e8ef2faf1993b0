using Saltmere.Core.Logging;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>Hands the reports of a folder download to the functions of a script table.</summary>
public sealed class cbDOWNLOAD_CALLBACK : DownloadFolderWithMd5.DOWNLOAD_CALLBACK
{
    private readonly ScriptReports reports = new();
    private Action? actOnDownloadComplete;

    private cbDOWNLOAD_CALLBACK() { }

    public static cbDOWNLOAD_CALLBACK Instance { get; } = new();

    /// <summary>Always takes the action; without a table, the earlier table goes on hearing the reports.</summary>
    public void SetCB(LuaTable? tbl, Action? actOnDownloadCompleteNew)
    {
        actOnDownloadComplete = actOnDownloadCompleteNew;
        if (tbl == null)
            return;
        reports.Bind(tbl);
        DebugHelp.LogApp(
            "StubDownloadFolderWithMd5 cbOnAllDownloadFinished={0}",
            tbl["OnAllDownloadFinished"]
        );
    }

    public bool OnDownloadFail(string file) => reports.Call("OnDownloadFail", file);

    public bool OnDownloadStart(string file) => reports.Call("OnDownloadStart", file);

    public bool OnDownloadOK(string file) => reports.Call("OnDownloadOK", file);

    public bool onDownloadProgress(string file, long bytesDownload, long bytesTotal) =>
        reports.Call("OnDownloadProgress", file, bytesDownload, bytesTotal);

    public bool OnAllDownloadFinished()
    {
        reports.Call("OnAllDownloadFinished");
        actOnDownloadComplete?.Invoke();
        return true;
    }
}
