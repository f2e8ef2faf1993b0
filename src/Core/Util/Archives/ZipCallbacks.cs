namespace Saltmere.Core.Util;

/// <summary>Told about each entry while an archive is written.</summary>
public interface ZipCallback
{
    /// <summary>False leaves the entry out, a folder with all that it holds.</summary>
    bool OnPreZip(string file);

    void OnPostZip(string file);

    void OnZipFinished(bool _result);
}

/// <summary>Told about each entry while one archive is unpacked.</summary>
public interface IUnzipCallback
{
    /// <summary>False leaves the entry out.</summary>
    bool OnPreUnzip(string file);

    void OnPostUnzip(string file);

    /// <summary>False for each file that failed, while the archive goes on; the last call tells how it ended.</summary>
    void OnUnzipFinished(bool _result);

    void OnUnzipProgress(long lenUnzipped, long lenTotal);

    void OnUnzipProgressOne(string file, long lenUnzipped, long lenFileSize);
}

/// <summary>Told about each entry while several archives are unpacked one after the other.</summary>
public interface IUnzipMultiCallback
{
    bool OnPreUnzip(string file);

    void OnPostUnzip(string file);

    void OnUnzipFinishedOne(bool _result);

    void OnUnzipFinishedAll();

    void OnUnzipProgress(long lenUnzipped, long lenTotal);

    void OnUnzipProgressOne(string file, long lenUnzipped, long lenFileSize);
}
