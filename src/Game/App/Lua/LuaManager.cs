/*
 * Brings up the game scripts once resources are downloaded: On_Res_DownLoad_Finish starts a
 * routine that runs the app start, initialises LuaMgr and then announces Framework_Init_Done. The
 * other public methods pass calls on to LuaMgr's Lua state, so they yield null or do nothing while
 * there is no state.
 */
using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>The facade's manager that starts the game scripts when the resource check is through.</summary>
[NoHotFix]
public sealed class LuaManager : BaseManager
{
    private LuaFunction? lua_reload_lua;

    public void On_Res_DownLoad_Finish()
    {
        DebugHelp.WriteLogLoginStep("LuaManager On_Res_DownLoad_Finish.");
        StartRoutine(Co_InitLuaFunction());
    }

    public LuaTable? CreatLuaTable() => LuaMgr.Instance.NewTable();

    public void ShowUI(string dlgName) =>
        LuaMgr.Instance.GetLuaFunction("g_UIManager.show_dialog")?.Call(dlgName);

    public void GetLuaDataFromServer() => LuaMgr.Instance.GetLuaFunction("get_server_data")?.Call();

    protected override void OnCreated() => DebugHelp.WriteLogLoginStep("LuaManager awake.");

    private IEnumerator Co_InitLuaFunction()
    {
        DebugHelp.LogApp("[lua]--InitLuaFunction Begin 1.");
        OrbekCore.Instance.OnAppStart();
        DebugHelp.LogDebug("[lua]frame_rate_normal:{0}", GlobalConst.Instance.frame_rate_normal);
        DebugHelp.LogApp("[lua]--InitLuaFunction Begin 2.");
        // Loads scripts and schemas before it returns, so reload_lua can be looked up afterwards,
        // and the message goes out only when the scripts have run.
        LuaMgr.Instance.InitLuaMgr();
        DebugHelp.LogApp("[lua]--InitLuaFunction Begin 3.");
        DebugHelp.LogApp("[lua]--InitLuaFunction Begin 4.");
        lua_reload_lua = LuaMgr.Instance.GetLuaFunction("reload_lua");
        Object.Get<MsgManager>()?.DispatchMsg(Msg.Framework_Init_Done);
        DebugHelp.LogApp("[lua]--InitLuaFunction END");
        // The only pause comes last, so all the steps above run in one go.
        yield return null;
    }
}
