/*
 * Loads the hot-fix Lua scripts in a coroutine that collects files from three folders, reads each
 * script and hands its bytes to the caller's delegate. A digest per path, kept between loads,
 * decides whether a script runs again, unless the load is forced. When the last file is through,
 * the second delegate is called, so functions that the scripts define should be looked up from
 * there.
 */
using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Game.Lua;

public delegate object?[]? PFN_HotLua_DoString(byte[] chunk, string chunkName);

public delegate void PFN_AfterHotLuaLoadFinished(bool bReload, bool bForceReloadAll);

/// <summary>Runs the hot-fix script files, a few in a frame, and on a reload only those that changed.</summary>
[KeptAtLogout]
public sealed class HotLuaInterface : Singleton<HotLuaInterface>
{
    private const int FilesPerFrame = 10;

    private static readonly string[] Folders =
    [
        "base_hotlua_scripts",
        "hotlua_scripts",
        "hotlua_scripts_game_logic",
    ];

    /// <summary>What was last run of each file.</summary>
    private readonly Dictionary<string, string> m_path2md5 = [];

    public void LoadHotLuaScripts(
        PFN_HotLua_DoString doString,
        PFN_AfterHotLuaLoadFinished afterLoad,
        bool bReload,
        bool bForceReloadAll
    ) =>
        OrbekCore
            .Instance.GetAppInstance()
            .AppStartRoutine(
                LoadHotLuaScripts_AsyncInternal(doString, afterLoad, bReload, bForceReloadAll)
            );

    private IEnumerator LoadHotLuaScripts_AsyncInternal(
        PFN_HotLua_DoString doString,
        PFN_AfterHotLuaLoadFinished afterLoad,
        bool bReload,
        bool bForceReloadAll
    )
    {
        DebugHelp.WriteLogLoginStep("LoadHotLuaScripts async begin.");
        SignedScripts.ReadList();
        var files = new List<string>();
        foreach (var folder in Folders)
            LuaMgr.getGameDataFilesInDir(folder, files);
        DebugHelp.LogApp("LoadHotLuaScripts_Async count:{0}.", files.Count);
        var met = 0;
        foreach (var file in files)
        {
            if (!file.EndsWith(".lua", StringComparison.Ordinal))
                continue;
            // Pausing before each tenth script spreads a load over frames: 25 scripts pause before
            // the 10th and the 20th. Unchanged scripts count too, since they are still read and
            // hashed.
            if (++met % FilesPerFrame == 0)
                yield return null;
            RunWhenChanged(file, doString, bForceReloadAll);
        }
        DebugHelp.LogApp("LoadHotLuaScripts_Async end------:{0}.", files.LastOrDefault(""));
        // Also true for 0, so a load that finds no scripts still waits here once before the
        // callback.
        if (met % FilesPerFrame == 0)
            yield return null;
        DebugHelp.WriteLogLoginStep("LoadHotLuaScripts async end.");
        afterLoad(bReload, bForceReloadAll);
        yield return null;
    }

    private void RunWhenChanged(string file, PFN_HotLua_DoString doString, bool isForced)
    {
        var chunk = CoreIO.encrypdata_readFileAll(file);
        if (chunk == null)
        {
            DebugHelp.LogError("hotlua script without content skipped:{0}.", file);
            return;
        }
        var digest = MD5Util.GetBytesMD5(chunk);
        if (!isForced && m_path2md5.GetValueOrDefault(file) == digest)
            return;
        if (GameSettingEx.Instance.bTraceLuaDoFile)
            DebugHelp.LogApp("LoadHotLuaScripts_Async  loading file:{0}.", file);
        // Stored before the run, so a script that fails isn't tried again on the next plain load;
        // it takes new content or a forced load.
        m_path2md5[file] = digest;
        doString(chunk, file);
    }
}
