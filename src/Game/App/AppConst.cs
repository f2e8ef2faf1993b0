using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game;

/// <summary>The revisions of the build, and how long the scripts' assets stay without a user.</summary>
[NoHotFix]
public sealed class AppConst
{
    private AppConst()
    {
        Log.Info("AppConst().");
        svn_version_client = CUtil.GetSvnVersion("svn_version_client", true);
        svn_version_orbek_core = CUtil.GetSvnVersion("svn_version_orbek_core", true);
        svn_version_saltmere_scripts = CUtil.GetSvnVersion("svn_version_saltmere_scripts", true);
        client_build_datetime = CUtil.LoadResourceFileNotEmpty("client_build_datetime");
    }

    public static AppConst Instance { get; } = new();

    /// <summary>Seconds of frame time between two looks for unused assets.</summary>
    public float Res_Check_Time => 5;

    /// <summary>Real seconds that an asset stays without a user.</summary>
    public float Res_Clear_Time => 30;

    public string svn_version_client { get; }

    public string svn_version_orbek_core { get; }

    public string svn_version_saltmere_scripts { get; }

    public string? client_build_datetime { get; }
}
