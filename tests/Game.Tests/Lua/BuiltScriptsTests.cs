/*
 * Loads the scripts that were built and signed with the game, using the key file from its
 * resources, and checks that the entry points exist afterwards. The singletons are torn down first
 * so that nothing from an earlier Lua state can pass for a result.
 */
using Saltmere.Core.Files;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Lua;

namespace Saltmere.Game.Tests.Lua;

public sealed class BuiltScriptsTests
{
    [Fact]
    public void The_game_runs_the_scripts_that_its_build_has_signed()
    {
        using var app = new TestApp();
        var key = Path.Combine(Device.DataPath, "resources", SignedScripts.KeyResource + ".pem");
        // The loader's check reads its key as a text resource, so the file is registered under
        // that name before loading.
        app.Core.Texts[SignedScripts.KeyResource] = File.ReadAllText(key);
        GameClientBase.Instance = null!;
        AssetProfile.Instance = new AssetProfile();
        AssetProfile.Instance.InitAssetProfile();
        HotLuaLoader.Destroy();
        HotLuaInterface.Destroy();
        LuaMgr.Reset();
        GameClientConfigEx.Instance.ENABLE_HOTLUA = true;

        HotLuaLoader.Instance.LoadHotLuaScripts(false, false);
        // Scripts may take several frames; the first recorded call tells that loading is over, and
        // only then is LuaMgr set up.
        app.StepUntil(() => app.Calls.Count > 0);
        LuaMgr.Instance.InitLuaMgr();
        Assert.NotNull(HotLua_FunctionList.Instance.App_Update);
        Assert.NotNull(LuaMgr.Instance.GetLuaFunction("cb_on_recv_msg"));
        Assert.Empty(app.Core.Errors);

        HotLuaLoader.Destroy();
        LuaMgr.Reset();
    }
}
