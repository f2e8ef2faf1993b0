using ICSharpCode.SharpZipLib.Zip;

namespace Saltmere.Game.Resources;

/// <summary>Told about an archive that is being unzipped, on the thread that does it.</summary>
public interface UnzipCallback
{
    void OnBeginUnzip(long lTotalLength);

    /// <summary>False leaves the entry out.</summary>
    bool OnPreUnzip(ZipEntry entry);

    /// <summary>Both sizes count compressed bytes, of this entry and of all so far.</summary>
    void OnFilePercent(ZipEntry entry, long iFileProcessSize, long iTotalProcessSize);

    void OnPostUnzip(ZipEntry entry);

    void OnFinished(bool _result, string? strErrorLog);
}

/// <summary>Told about an archive that is being zipped.</summary>
public interface ZipCallback
{
    /// <summary>False leaves the entry out, a folder with all that it holds.</summary>
    bool OnPreZip(ZipEntry entry);

    void OnPostZip(ZipEntry entry);

    void OnFinished(bool _result);
}

/// <summary>Told about a 7z archive, on the thread that works on it.</summary>
public interface ISeptaCallback
{
    void OnBegin();

    void OnPercent(float fNowFilePercent);

    void OnFinished(bool bSuccess, string strErrorInfo);

    void OnError(string strErrorInfo);
}
