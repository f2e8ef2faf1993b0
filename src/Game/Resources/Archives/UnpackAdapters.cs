using ICSharpCode.SharpZipLib.Zip;

namespace Saltmere.Game.Resources;

/// <summary>Turns the reports of an archive driver into those of a run over several packages.</summary>
public abstract class UnpackAdapter
{
    private const float SmallestStep = 0.01f;

    private float fLastTotalPercent;

    /// <summary>The share of the whole that this package, or this stage of it, covers.</summary>
    public float fPercentBegin { get; private set; }

    public float fPercentEnd { get; private set; } = 1;

    /// <summary>What the run has told so far.</summary>
    protected UnpackLzmas.ThreadCBParam cbParam { get; private set; } = new();

    protected IUnpackLzmasCB? unpackCB { get; private set; }

    public void SetCBParam(UnpackLzmas.ThreadCBParam cbParam) => this.cbParam = cbParam;

    public void SetAsyncCB(IUnpackLzmasCB? unpackCB) => this.unpackCB = unpackCB;

    public void SetPercentBeginEnd(float fPercentBegin, float fPercentEnd) =>
        (this.fPercentBegin, this.fPercentEnd) = (fPercentBegin, fPercentEnd);

    public static float CountPackagePercentBegin(float done) => Math.Min(done, 1);

    /// <summary>The LZMA stage takes four fifths of a package, the unzip the rest.</summary>
    public static float CountPackagePercentHalfEnd(float begin, long size, long total) =>
        Math.Min(begin + (float)size / total * 0.8f, 1);

    public static float CountPackagePercentEnd(float begin, long size, long total) =>
        Math.Min(begin + (float)size / total, 1);

    protected void Report(float percent) => unpackCB?.OnPercent(percent);

    /// <summary>Reports only steps that can be seen.</summary>
    protected void ReportThinned(float percent)
    {
        if (percent - fLastTotalPercent <= SmallestStep)
            return;
        fLastTotalPercent = percent;
        Report(percent);
    }

    protected float Share(long done, long total) =>
        Math.Min(
            fPercentEnd,
            fPercentBegin + (total > 0 ? (float)done / total : 1) * (fPercentEnd - fPercentBegin)
        );
}

/// <summary>For a 7z archive; its own share counts from 0 to 1 for each package.</summary>
public sealed class CSeptaCallback : UnpackAdapter, ISeptaCallback
{
    public void OnBegin() => Report(0);

    public void OnPercent(float fNowFilePercent) => ReportThinned(Math.Min(fNowFilePercent, 1));

    public void OnFinished(bool bSuccess, string strErrorInfo)
    {
        if (!bSuccess)
            cbParam.AddError(strErrorInfo);
        Report(1);
        unpackCB?.OnFinishedAll(bSuccess);
    }

    public void OnError(string strErrorInfo)
    {
        cbParam.AddError(strErrorInfo);
        unpackCB?.OnError(strErrorInfo);
    }
}

/// <summary>For the LZMA stage of a package.</summary>
public sealed class CLzmaUnpackCB : UnpackAdapter, LzmaGo.ICallback
{
    public void OnBegin(long lFileLength) => Report(fPercentBegin);

    public void OnPercent(long lProcessSize, long lTotalSize, string strPrecent) =>
        ReportThinned(Share(lProcessSize, lTotalSize));

    public void OnFinished(bool bSuccess, string? strErrorInfo)
    {
        if (!bSuccess)
            cbParam.AddError(strErrorInfo ?? "");
        Report(fPercentEnd);
    }
}

/// <summary>For the unzip stage of a package.</summary>
public sealed class CUnzipUnpackCB : UnpackAdapter, UnzipCallback
{
    private long iZipTotalLength;

    public void OnBeginUnzip(long lTotalLength)
    {
        iZipTotalLength = lTotalLength;
        Report(fPercentBegin);
    }

    public bool OnPreUnzip(ZipEntry entry)
    {
        cbParam.strNowSubFileName = entry.Name;
        return true;
    }

    public void OnFilePercent(ZipEntry entry, long iFileProcessSize, long iTotalProcessSize) =>
        Report(Share(iTotalProcessSize, iZipTotalLength));

    public void OnPostUnzip(ZipEntry entry) { }

    public void OnFinished(bool _result, string? strErrorLog)
    {
        if (!_result && strErrorLog != null)
            cbParam.AddError(strErrorLog);
        cbParam.bErrorOccured |= !_result;
        Report(fPercentEnd);
    }
}
