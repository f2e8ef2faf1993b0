/*
 * Keeps the Lua functions that hot-fix scripts define as globals, so that the game can call them
 * through fields. After a load, AfterLuaScriptsLoaded looks them all up again through HotLuaLoader
 * and hooks OnMsgReceived into HOTLUA_CB_MGR. Names without a field go through GetLuaFnc, which
 * remembers its finds until the next load. Forget replaces the whole list when the Lua state ends,
 * so callers should go through Instance and not hold on to a list.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Util;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>The functions of the hot-fix scripts that the game calls; one that the scripts don't define is null.</summary>
public sealed class HotLua_FunctionList
{
    private static HotLua_FunctionList only = new();

    private readonly Dictionary<string, LuaFunction> dictName2Fnc = [];

    private HotLua_FunctionList() { }

    /// <summary>The one list; what scripts assign to it is not taken.</summary>
    public static HotLua_FunctionList Instance
    {
        get => only;
        set { }
    }

    public LuaFunction? hotlua_OnMsgReceived;
    /// <summary>
    /// The names of the CB_ fields are also the global names that scripts must define, since nameof
    /// passes them to Fetch; renaming a field changes what is looked up.
    /// </summary>
    public LuaFunction? CB_OnBuildChange;
    public LuaFunction? CB_OnRoleChange;
    public LuaFunction? CB_OnShipChange;
    public LuaFunction? CB_OnBagChange;
    public LuaFunction? CB_OnCaptainChange;
    public LuaFunction? CB_OnFleeltChange;
    public LuaFunction? CB_OnExpeditionChange;
    public LuaFunction? CB_OnSailorChange;
    public LuaFunction? CB_OnResIslandChange;
    public LuaFunction? CB_OnCarbonChange;
    public LuaFunction? CB_OnPvpIslandChange;
    public LuaFunction? CB_OnSkillChange;
    public LuaFunction? CB_OnMailChange;
    public LuaFunction? CB_OnDailyTaskChange;
    public LuaFunction? CB_OnGuildChange;
    public LuaFunction? CB_OnTechnologyChange;
    public LuaFunction? App_OnDestroy;
    public LuaFunction? App_OnLuaReload;
    public LuaFunction? App_OnPlayerLogin;
    public LuaFunction? App_OnPlayerLogout;
    public LuaFunction? App_OnInitGoodsData;
    public LuaFunction? App_UpdateFinished;
    public LuaFunction? App_IsNotch;
    public LuaFunction? App_IsLowQualityDevice;
    public LuaFunction? App_Update;
    public LuaFunction? hotlua_ProcessGMCmd;
    public LuaFunction? App_OnSceneLoadFinished;
    public LuaFunction? App_OnSceneStart;
    public LuaFunction? App_OnSceneDestroy;
    public LuaFunction? App_OnSceneLoaded;
    public LuaFunction? App_OnSceneUnloaded;
    public LuaFunction? App_OnActiveSceneChanged;

    /// <summary>Fetches all functions afresh; "App_OnLuaReload" runs before the scene functions are there.</summary>
    public void AfterLuaScriptsLoaded(bool bReload, bool bForceReloadAll)
    {
        // Entries may point to functions that the load has replaced, so the next GetLuaFnc must
        // look them up anew.
        dictName2Fnc.Clear();
        hotlua_OnMsgReceived = Fetch(nameof(hotlua_OnMsgReceived));
        FetchFeatureChanges();
        App_OnDestroy = Fetch(nameof(App_OnDestroy));
        App_OnLuaReload = Fetch(nameof(App_OnLuaReload));
        // The second spelling is tried only when the first yields no function, so a script that
        // defines both is called through the first.
        App_OnPlayerLogin = Fetch(nameof(App_OnPlayerLogin)) ?? Fetch("App_OnPlayeLogin");
        App_OnPlayerLogout = Fetch(nameof(App_OnPlayerLogout)) ?? Fetch("App_OnPlayeLogout");
        // The script's global has no App_ prefix here, and the two device questions below end in
        // Ex, so nameof can't supply the name.
        App_OnInitGoodsData = Fetch("OnInitGoodsData");
        App_UpdateFinished = Fetch(nameof(App_UpdateFinished));
        App_IsNotch = Fetch("IsNotchEx");
        App_IsLowQualityDevice = Fetch("IsLowQualityDeviceEx");
        App_Update = Fetch(nameof(App_Update));
        hotlua_ProcessGMCmd = Fetch(nameof(hotlua_ProcessGMCmd));
        // The delegate is bound to this list and reads hotlua_OnMsgReceived at each call, so it
        // can be set even when the scripts define no handler; it then answers false.
        HOTLUA_CB_MGR.Instance.cb_HotLuaOnMsgReceived = OnMsgReceived;
        App_OnSceneLoadFinished = Fetch(nameof(App_OnSceneLoadFinished));
        App_OnSceneStart = Fetch(nameof(App_OnSceneStart));
        App_OnSceneDestroy = Fetch(nameof(App_OnSceneDestroy));
        App_OnLuaReload.Tell(GameClientBase.Instance.GetFolderResourceBase(), bReload);
        // Looked up only after the call of App_OnLuaReload, so globals that it defines or replaces
        // are picked up. During that call these last three fields still hold what the previous
        // load left, or null.
        App_OnSceneLoaded = Fetch(nameof(App_OnSceneLoaded));
        App_OnSceneUnloaded = Fetch(nameof(App_OnSceneUnloaded));
        App_OnActiveSceneChanged = Fetch(nameof(App_OnActiveSceneChanged));
        DebugHelp.LogApp("hotlua cb App_Update:{0}", App_Update);
        DebugHelp.LogApp("hotlua cb App_UpdateFinished:{0}", App_UpdateFinished);
        DebugHelp.LogApp("hotlua cb App_OnLuaReload:{0}", App_OnLuaReload);
        DebugHelp.LogApp("hotlua cb App_OnSceneStart:{0}", App_OnSceneStart);
    }

    internal static void Forget()
    {
        // Dropping the list drops all its functions at once; the callback must go too, as its
        // delegate would keep the old list reachable.
        only = new HotLua_FunctionList();
        HOTLUA_CB_MGR.Instance.cb_HotLuaOnMsgReceived = null;
    }

    /// <summary>Any global function by its name; only what was found is remembered, since a later load may bring more.</summary>
    public LuaFunction? GetLuaFnc(string nm)
    {
        if (!dictName2Fnc.TryGetValue(nm, out var found) && Fetch(nm) is { } fetched)
            dictName2Fnc[nm] = found = fetched;
        return found;
    }

    /// <summary>Hands a script message to the hot fixes; false when they don't listen.</summary>
    public bool OnMsgReceived(int byEncodeMethod, int luaOpCode, OctetsStream os, string txt)
    {
        if (hotlua_OnMsgReceived == null)
            return false;
        // The handler's own answer is ignored: true means only that it was called, and an error in
        // it goes on to the caller.
        hotlua_OnMsgReceived.Call(byEncodeMethod, luaOpCode, os, txt);
        return true;
    }

    /// <summary>
    /// Null when there is no Lua state, or when the global is missing or isn't a function.
    /// </summary>
    private static LuaFunction? Fetch(string name) => HotLuaLoader.Instance.GetHotLuaFunction(name);

    private void FetchFeatureChanges()
    {
        CB_OnBuildChange = Fetch(nameof(CB_OnBuildChange));
        CB_OnRoleChange = Fetch(nameof(CB_OnRoleChange));
        CB_OnShipChange = Fetch(nameof(CB_OnShipChange));
        CB_OnBagChange = Fetch(nameof(CB_OnBagChange));
        CB_OnCaptainChange = Fetch(nameof(CB_OnCaptainChange));
        CB_OnFleeltChange = Fetch(nameof(CB_OnFleeltChange));
        CB_OnExpeditionChange = Fetch(nameof(CB_OnExpeditionChange));
        CB_OnSailorChange = Fetch(nameof(CB_OnSailorChange));
        CB_OnResIslandChange = Fetch(nameof(CB_OnResIslandChange));
        CB_OnCarbonChange = Fetch(nameof(CB_OnCarbonChange));
        CB_OnPvpIslandChange = Fetch(nameof(CB_OnPvpIslandChange));
        CB_OnSkillChange = Fetch(nameof(CB_OnSkillChange));
        CB_OnMailChange = Fetch(nameof(CB_OnMailChange));
        CB_OnDailyTaskChange = Fetch(nameof(CB_OnDailyTaskChange));
        CB_OnGuildChange = Fetch(nameof(CB_OnGuildChange));
        CB_OnTechnologyChange = Fetch(nameof(CB_OnTechnologyChange));
    }
}
