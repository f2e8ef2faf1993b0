using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Core.Files;

/// <summary>Tells whether the stream assets are newer than their last full copy.</summary>
public static class AssetReader
{
    public static bool CopyAllStreamAssetOnStartup()
    {
        var isWanted = false;
        if (GameSettingAssetProfile.Instance.bCopyAllStreamAssetOnStartup)
        {
            const string New = "res_version_from_stream_assert_new.txt";
            CoreIO.CopyFileFromStreamAssetToPersist("res_version.txt", New);
            var strVersionNew = CoreIO.readCachedFileText(New);
            var strVersionLocal = CoreIO.readCachedFileText(
                "res_version_from_stream_assert_local.txt"
            );
            DebugHelp.LogApp(
                "strVersionNew={0} strVersionLocal={1}",
                strVersionNew,
                strVersionLocal
            );
            isWanted = strVersionNew != strVersionLocal;
        }
        DebugHelp.LogApp(" bCopyStreamAssetWanted={0}", isWanted);
        return isWanted;
    }
}
