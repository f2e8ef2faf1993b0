namespace Saltmere_Scripts;

/// <summary>When and from what the game's own library was built; the application logs it at its start.</summary>
public static class DLL_BUILD_INFO
{
    public const string build_dt = "20200610_20:14:01";
    public const string build_svn_version = "4346.";
}
