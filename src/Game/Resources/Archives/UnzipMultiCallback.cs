using Saltmere.Core.Logging;
using Saltmere.Core.Util;

namespace Saltmere.Game.Resources;

/// <summary>Lets every entry of a downloaded zip archive be extracted; the scripts don't hear of it.</summary>
internal sealed class UnzipMultiCallback(string unzip_folder) : IUnzipMultiCallback
{
    public bool OnPreUnzip(string file) => true;

    public void OnPostUnzip(string file) { }

    public void OnUnzipFinishedOne(bool _result) { }

    public void OnUnzipFinishedAll() =>
        DebugHelp.LogApp("OnUnzipFinishedAll unzip_folder:{0}.", unzip_folder);

    public void OnUnzipProgress(long lenUnzipped, long lenTotal) { }

    public void OnUnzipProgressOne(string file, long lenUnzipped, long lenFileSize) { }
}
