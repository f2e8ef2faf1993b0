using Saltmere.Core.Logging;

namespace Saltmere.Game.Resources;

/// <summary>Joins and extracts pushed packages on a worker thread.</summary>
public sealed class UnpackLzmas : IUnpackLzmas
{
    private const string None = "0.00";
    private const string All = "100.00";

    private readonly ThreadCBParam pThreadCBParam = new();
    private readonly FileSplitAndCombin fileSplitAndCombin = new();

    /// <summary>What the worker and the owner share: flags and texts are swapped whole, lists are locked.</summary>
    public sealed class ThreadCBParam
    {
        public volatile bool bStart;
        public volatile bool bErrorStop = true;
        public volatile bool bFinished;
        public volatile bool bErrorOccured;
        public volatile string strNowPackageName = "";
        public volatile string strNowSubFileName = "";
        public volatile string strNowTotalPercent = None;
        public volatile string strNowSubPackagePercent = None;
        public volatile string strNowSubFilePercent = None;

        public List<string> listErrorInfo { get; } = [];

        public OrderedDictionary<string, string> mapLzmaFile { get; } = [];

        public void AddError(string text)
        {
            lock (listErrorInfo)
                listErrorInfo.Add(text);
            bErrorOccured = true;
        }

        internal void SetPercents(string text) =>
            strNowTotalPercent = strNowSubPackagePercent = strNowSubFilePercent = text;
    }

    public bool Push(string strLzmaFilePath, string strOutFolderPath)
    {
        if (pThreadCBParam.bStart)
        {
            DebugHelp.LogError(
                "[UnpackLzmas] unpack already start. try to call Reset before unpack."
            );
            return false;
        }
        if (!File.Exists(strLzmaFilePath))
        {
            DebugHelp.LogError(
                "[UnpackLzmas] can not find push filename [{0}] !!",
                strLzmaFilePath
            );
            return false;
        }
        lock (pThreadCBParam.mapLzmaFile)
            if (pThreadCBParam.mapLzmaFile.TryAdd(strLzmaFilePath, strOutFolderPath))
                return true;
        DebugHelp.LogError(
            "[UnpackLzmas] filename [{0}] already in unpack list !!",
            strLzmaFilePath
        );
        return false;
    }

    public bool Start() => StartAsync(null);

    public bool StartAsync(IUnpackLzmasCB? unpackCB)
    {
        if (pThreadCBParam.bStart)
        {
            DebugHelp.LogError("[UnpackLzmas] already start unpack.");
            return false;
        }
        if (pThreadCBParam.mapLzmaFile.Count == 0)
        {
            DebugHelp.LogError("[UnpackLzmas] can not start when lzma list is empty.");
            return false;
        }
        Clear();
        pThreadCBParam.bStart = true;
        Worker.Start(
            "Unpack packages",
            () =>
            {
                try
                {
                    Run(unpackCB);
                }
                catch (Exception failure)
                {
                    // Somebody waits for the end.
                    pThreadCBParam.AddError(failure.Message);
                    End();
                    unpackCB?.OnFinishedAll(false);
                    throw;
                }
            }
        );
        return true;
    }

    public bool Reset()
    {
        if (pThreadCBParam.bStart)
            return false;
        Clear();
        pThreadCBParam.bErrorStop = true;
        lock (pThreadCBParam.mapLzmaFile)
            pThreadCBParam.mapLzmaFile.Clear();
        return true;
    }

    public bool IsFinished() => pThreadCBParam.bFinished;

    public bool IsError() => pThreadCBParam.bErrorOccured;

    public List<string>? TakeNowErrorInfo()
    {
        lock (pThreadCBParam.listErrorInfo)
        {
            if (pThreadCBParam.listErrorInfo.Count == 0)
                return null;
            List<string> taken = [.. pThreadCBParam.listErrorInfo];
            pThreadCBParam.listErrorInfo.Clear();
            return taken;
        }
    }

    public void SetErrorStop(bool bErrorStop) => pThreadCBParam.bErrorStop = bErrorStop;

    public FileSplitAndCombin GetFileSplitAndCombin() => fileSplitAndCombin;

    public string GetNowPackageName() => pThreadCBParam.strNowPackageName;

    public string GetNowSubFileName() => pThreadCBParam.strNowSubFileName;

    public string GetNowTotalPercent() => pThreadCBParam.strNowTotalPercent;

    public string GetNowSubPackagePercent() => pThreadCBParam.strNowSubPackagePercent;

    public string GetNowSubFilePercent() => pThreadCBParam.strNowSubFilePercent;

    private void Clear()
    {
        pThreadCBParam.SetPercents(None);
        pThreadCBParam.strNowPackageName = pThreadCBParam.strNowSubFileName = "";
        pThreadCBParam.bFinished = pThreadCBParam.bErrorOccured = false;
        lock (pThreadCBParam.listErrorInfo)
            pThreadCBParam.listErrorInfo.Clear();
    }

    private void Run(IUnpackLzmasCB? callback)
    {
        callback?.OnBegin();
        var packages = pThreadCBParam
            .mapLzmaFile.Select(pushed =>
                (
                    Pushed: pushed.Key,
                    File: fileSplitAndCombin.CombinFile(pushed.Key),
                    Folder: pushed.Value
                )
            )
            .ToArray();
        foreach (var package in packages)
        {
            pThreadCBParam.strNowPackageName = package.File;
            var septa = new SeptaGo { archiveFileName = package.File, outputPath = package.Folder };
            var reports = new CSeptaCallback();
            reports.SetCBParam(pThreadCBParam);
            reports.SetAsyncCB(callback);
            septa.SetCallBack(reports);
            septa.ExtractFiles(true);
            if (!pThreadCBParam.bErrorOccured)
                callback?.OnFinishedOne(package.Pushed, true);
            else if (pThreadCBParam.bErrorStop)
            {
                End();
                callback?.OnFinishedOne(package.Pushed, false);
                callback?.OnFinishedAll(false);
                return;
            }
        }
        pThreadCBParam.SetPercents(All);
        End();
        callback?.OnFinishedAll(!pThreadCBParam.bErrorOccured);
    }

    private void End()
    {
        pThreadCBParam.bFinished = true;
        pThreadCBParam.bStart = false;
    }
}
