/*
 * Runs the game scripts in one Lua state and feeds the message schemas to XProto. InitLuaMgr
 * creates the state, then loads scripts and schemas; reload_scripts loads both again into the same
 * state. Script files reach it through DoFile, which reads a file and runs it through
 * SignedScripts, while a digest per path lets a reload skip unchanged files. Before InitLuaMgr has
 * made the state, and after Destory, function lookups answer null and DoFile answers false.
 */
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>Owns the Lua state of the game scripts, and loads their packages and message schemas.</summary>
public sealed partial class LuaMgr
{
    private const string Scripts = "scripts";

    private readonly Dictionary<string, string> s_dictPath2MD5 = [];
    private LuaState? lua;
    private bool m_bLuaMgrInitCalled;

    private LuaMgr() { }

    public static LuaMgr Instance { get; private set; } = new();

    public void InitLuaMgr()
    {
        DebugHelp.LogApp("InitLuaMgr m_bLuaMgrInitCalled:{0}", m_bLuaMgrInitCalled);
        // A second call must not replace the state, since functions fetched from it are held
        // elsewhere.
        if (m_bLuaMgrInitCalled)
            return;
        lua = new LuaState(GameClasses.All, line => DebugHelp.LogDebug(line));
        afterLuaEngineInit();
        // Set last, so an exception during loading leaves a later call free to start over with a
        // new state.
        m_bLuaMgrInitCalled = true;
    }

    /// <summary>Runs the loader, the packages that it names, and the interface script.</summary>
    public void load_scripts(bool bReload)
    {
        DebugHelp.LogDebug("load_scripts begin.strDir:{0}.", Scripts);
        SignedScripts.ReadList();
        DoFile("zz_last/game_loader");
        // The loader script must leave a table of folder names in one of two globals, depending on
        // bReload. Without it the load ends here: the interface script doesn't run, and the
        // message callbacks stay as they were.
        if (lua?[bReload ? "reLoadLuaDirs" : "loadLuaDirs"] is not LuaTable loadLuaDirs)
            return;
        DebugHelp.LogDebug("load_scripts begin.loadLuaDirs cnt:{0}.", loadLuaDirs.Length);
        // Lua arrays start at 1, and the folders run in the table's order.
        for (long i = 1; i <= loadLuaDirs.Length; i++)
            load_scripts_in_dir(Scripts, $"{loadLuaDirs[i]}", bReload);
        DoFile("zz_last/game_interface");
        DebugHelp.LogDebug("load_scripts end.");
        // The callbacks may be defined by any script above, so they are fetched after the last
        // one.
        after_load_scripts();
    }

    /// <summary>Runs the scripts of a folder but those whose listed digest is that of the last run.</summary>
    public void load_scripts_in_dir(string strDirBase, string strDir, bool bReload)
    {
        var files = new List<string>();
        getGameDataFilesInDir($"{strDirBase}/{strDir}", files);
        DebugHelp.LogApp("load_scripts_in_dir strDir:{0} file count:{1}.", strDir, files.Count);
        foreach (var file in files)
        {
            var key = file.ToLowerInvariant();
            var digest = CoreIO.GetMD5($"{CoreIO.encryptdata_dir}/{key}");
            if (s_dictPath2MD5.TryGetValue(key, out var last) && last == digest)
                continue;
            if (bReload)
                DebugHelp.LogDebug("reload_script:" + file);
            // DoFile puts the scripts folder in front again, so the base is cut off here:
            // "scripts/ui/a.lua" loses 8 characters and becomes "ui/a.lua".
            DoFile(file[(strDirBase.Length + 1)..]);
            // Stored whatever DoFile answered, so a failed script is skipped until its digest
            // changes.
            s_dictPath2MD5[key] = digest;
        }
    }

    public void load_proto_files() => load_xproto_in_dir("xproto");

    public void load_xproto_in_dir(string strDir)
    {
        DebugHelp.WriteLogLoginStep("load_xproto_in_dir");
        var files = new List<string>();
        getGameDataFilesInDir(strDir, files);
        DebugHelp.WriteLogLoginStep("load_xproto_in_dir file count:{0}.", files.Count);
        // The schemas go in between LoadBegin and LoadEnd; one that can't be read or loaded is
        // logged in LoadSchema, and the loop goes on.
        XProto.XProto_LoadBegin();
        foreach (var file in files)
            if (file.EndsWith(".pb", StringComparison.Ordinal))
                LoadSchema(file);
            else
                DebugHelp.LogDebug("XProto_Load neglect not pb file:{0}", file);
        var result = XProto.XProto_LoadEnd();
        DebugHelp.LogApp("XProto_LoadEnd ret:{0} ", result);
        // Here a negative result counts as failure, whereas LoadSchema takes 0 as one.
        if (result < 0)
            DebugHelp.LogError("XProto_LoadEnd failed.ret:{0}", result);
        DebugHelp.LogDebug("XProto_LoadEnd:{0}", strDir);
    }

    public void reload_scripts()
    {
        // Schemas come first here, unlike in afterLuaEngineInit, so changed scripts run after the
        // schemas have been read again.
        load_proto_files();
        load_scripts(true);
    }

    /// <summary>Adds the data files below a folder, sorted.</summary>
    public static void getGameDataFilesInDir(string strDir, List<string> files) =>
        CoreIO.getGameDataFilesInDir(strDir, ref files);

    /// <summary>Runs one script file; the answer tells whether it loaded and ran.</summary>
    public object DoFile(string file)
    {
        var name = MD5Util.StandardlizePath(file);
        if (!name.EndsWith(".lua", StringComparison.Ordinal))
            name += ".lua";
        if (GameSettingEx.Instance.bTraceLuaDoFile)
            DebugHelp.LogDebug("[lua]lua file loading:{0} ", name);
        var path = $"{Scripts}/{name}";
        var chunk = CoreIO.encrypdata_readFileAll(path);
        if (chunk == null || lua == null)
        {
            DebugHelp.LogError("[lua] failed to load script raw:{0}.", name);
            return false;
        }
        // Only Lua errors end as false; other exceptions go on to the caller and stop the load.
        try
        {
            SignedScripts.Run(lua, chunk, path);
            return true;
        }
        catch (LuaException failure)
        {
            DebugHelp.LogException(failure, "[lua] failed to run script:{0}.", name);
            return false;
        }
    }

    /// <summary>Runs a text that the signed list holds under the tag.</summary>
    public object? DoString(string text, string tag) =>
        lua == null ? null : SignedScripts.Run(lua, System.Text.Encoding.UTF8.GetBytes(text), tag);

    /// <summary>A function by its name; dots lead into tables.</summary>
    public LuaFunction? getLuaFunction(string key) => lua?.GetFunction(key);

    public LuaFunction? GetLuaFunction(string key) => getLuaFunction(key);

    public LuaTable? NewTable() => lua?.NewTable();

    public LuaTable? CreateTable() => NewTable();

    public void Destory()
    {
        lua?.Dispose();
        // The init flag stays set, so InitLuaMgr won't give this instance a new state; Reset
        // replaces the instance instead.
        lua = null;
    }

    internal object? GetGlobal(string name) => lua?[name];

    /// <summary>Ends the state and begins anew, for tests.</summary>
    internal static void Reset()
    {
        Instance.Destory();
        // A fresh instance also drops the digests, which would otherwise make the next load skip
        // scripts that the new state has never run.
        Instance = new LuaMgr();
        SignedScripts.Forget();
        // The scripts answer it.
        ControlGmCmd.OnGmCmdResult = null;
    }

    public void ProcessLoop(float tNow) { }

    public void OnApplicationPause(bool pauseStatus) { }

    public void OnAppInit() { }

    public void OnAppExit() { }

    private void afterLuaEngineInit()
    {
        DebugHelp.LogApp("afterLuaEngineInit");
        load_scripts(false);
        load_proto_files();
    }

    private static void LoadSchema(string file)
    {
        var isTraced = GameSettingEx.Instance.bTraceXProtoLoad;
        if (isTraced)
            DebugHelp.LogApp("XProto_Load:{0}", file);
        var text = CoreIO.encrypdata_readTextFileAll(file);
        if (text == null)
        {
            DebugHelp.LogError("failed to load proto raw:{0}.", file);
            return;
        }
        var result = XProto.XProto_LoadBuffer(text, file);
        if (isTraced)
            DebugHelp.LogDebug("XProto_LoadBuffer:{0} ret:{1} ", file, result);
        if (result == 0)
            DebugHelp.LogError("failed to load proto x:{0}.", file);
    }
}
