using ICSharpCode.SharpZipLib.Zip;

namespace Saltmere.Game.Resources;

/// <summary>Goes on from a decompressed LZMA file to the zip archive that it held.</summary>
public sealed class LzmaDecompressCB : LzmaGo.ICallback
{
    private UnzipCallback? pUnzipCallback;
    private string strZipFileName = "";
    private string strOutFolderPath = "";

    public void SetUnzipCallback(UnzipCallback? callback) => pUnzipCallback = callback;

    public void SetZipFileName(string path) => strZipFileName = path;

    public void SetOutFolderPath(string path) => strOutFolderPath = path;

    public void OnBegin(long lFileLength) { }

    public void OnPercent(long lProcessSize, long lTotalSize, string strPrecent) { }

    public void OnFinished(bool bSuccess, string? strErrorInfo)
    {
        var result = new UnzipAsyncResult();
        result.SetCallback(pUnzipCallback);
        result.SetDeleteFileWhenFinished(strZipFileName);
        if (bSuccess)
            ZipGo.Instance.UnzipAsync(strZipFileName, strOutFolderPath, null, result);
        else
            result.OnFinished(false, strErrorInfo);
    }
}

/// <summary>Passes the reports of an unzip on, without percentages, and deletes a file before the last one.</summary>
public sealed class UnzipAsyncResult : UnzipCallback
{
    private UnzipCallback? pCB;
    private string strDeleteFileWhenFinished = "";

    public void SetCallback(UnzipCallback? callback) => pCB = callback;

    public void SetDeleteFileWhenFinished(string path) => strDeleteFileWhenFinished = path;

    public void OnBeginUnzip(long lTotalLength) => pCB?.OnBeginUnzip(lTotalLength);

    public bool OnPreUnzip(ZipEntry entry) => pCB?.OnPreUnzip(entry) ?? true;

    public void OnFilePercent(ZipEntry entry, long iFileProcessSize, long iTotalProcessSize) { }

    public void OnPostUnzip(ZipEntry entry) => pCB?.OnPostUnzip(entry);

    public void OnFinished(bool _result, string? strErrorLog)
    {
        if (File.Exists(strDeleteFileWhenFinished))
            File.Delete(strDeleteFileWhenFinished);
        pCB?.OnFinished(_result, strErrorLog);
    }
}

/// <summary>Adds up what an unzip has done.</summary>
public sealed class UnzipTestResult : UnzipCallback
{
    public long iNowUnzipLength { get; private set; }

    public long iTotalLength { get; private set; }

    public void OnBeginUnzip(long lTotalLength) => iTotalLength = lTotalLength;

    public bool OnPreUnzip(ZipEntry entry) => true;

    public void OnFilePercent(ZipEntry entry, long iFileProcessSize, long iTotalProcessSize) { }

    public void OnPostUnzip(ZipEntry entry) => iNowUnzipLength += entry.CompressedSize;

    public void OnFinished(bool _result, string? strErrorLog) { }
}
