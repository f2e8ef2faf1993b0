namespace Saltmere.Game.Resources;

/// <summary>Told about a run over several packages, on its worker thread.</summary>
public interface IUnpackLzmasCB
{
    void OnBegin();

    /// <summary>The share of the current package.</summary>
    void OnPercent(float fNowTotalPercent);

    void OnFinishedOne(string path, bool bSuccess);

    void OnFinishedAll(bool bSuccess);

    void OnError(string strError);
}

/// <summary>Unpacks pushed packages one after the other on a worker thread; one owner calls it.</summary>
public interface IUnpackLzmas
{
    /// <summary>Forgets packages and errors; refused while a run is under way.</summary>
    bool Reset();

    bool Push(string strLzmaFilePath, string strOutFolderPath);

    bool Start();

    bool IsFinished();

    bool IsError();

    /// <summary>The errors since the last call, or null when there are none.</summary>
    List<string>? TakeNowErrorInfo();

    /// <summary>Whether the first failing package ends the run.</summary>
    void SetErrorStop(bool bErrorStop);

    FileSplitAndCombin GetFileSplitAndCombin();

    string GetNowPackageName();

    string GetNowSubFileName();

    string GetNowTotalPercent();

    string GetNowSubPackagePercent();

    string GetNowSubFilePercent();
}
