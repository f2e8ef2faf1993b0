/*
 * Covers the life of hot-fix scripts: which ones run, in what order, after which release, and how
 * the game calls into them. Tests write scripts with Put, turn them into a release with Release or
 * into a fetched one with Update, and load them with LoadHotFixes. Results are read as Lua globals
 * through HotFix, where nil arrives as null and integers as long. The Lua state outlives a reload,
 * so globals gather what successive loads did. App.Calls records the game's notice that loading
 * has finished, and Core.Errors what was logged.
 */
using Saltmere.Core.Files;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Crew;
using Saltmere.Game.DevTools;
using Saltmere.Game.Guild;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Lua;
using Saltmere.Game.Social;
using Saltmere.Game.Tech;
using Saltmere.HotFix;

namespace Saltmere.Game.Tests.Lua;

public sealed class HotFixTests : IDisposable
{
    private readonly ScriptGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Without_the_setting_there_is_no_state_and_no_word_of_a_load()
    {
        // Switched off before the loader is asked for anything, so no Lua state exists and the
        // requests for a table or function give null.
        GameClientConfigEx.Instance.ENABLE_HOTLUA = false;
        game.Release();
        HotLuaLoader.Instance.LoadHotLuaScripts(false, false);
        for (var i = 0; i < 5; i++)
            game.App.Step();
        Assert.False(HotLuaLoader.Instance.IsLuaEnvValid());
        Assert.Null(HotLuaLoader.Instance.HotLuaNewTable());
        Assert.Null(HotLuaLoader.Instance.GetHotLuaFunction("print"));
        Assert.Empty(game.App.Calls);
    }

    /// <summary>
    /// Given are the number of files, how many run inside the call itself, and how many frames pass
    /// before the notice. Nine files finish at once, a tenth waits for the next frames, and with
    /// none at all the notice still takes one frame.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(9, 9, 0)]
    [InlineData(10, 9, 2)]
    [InlineData(21, 9, 2)]
    public void Ten_files_run_in_a_frame(int files, int atOnce, int framesUntilHeard)
    {
        for (var i = 0; i < files; i++)
            game.Put($"hotlua_scripts/f{i:00}.lua", "count = (count or 0) + 1");
        // Has no .lua ending, so it must not run; if it did, it would spoil the count.
        game.Put("hotlua_scripts/notes.txt", "count = 100");
        game.Release();
        HotLuaLoader.Instance.LoadHotLuaScripts(false, false);
        Assert.Equal(atOnce == 0 ? null : (long)atOnce, game.HotFix("count"));
        for (var i = 0; i < framesUntilHeard; i++)
        {
            // Checked before each step, so a notice that comes too early fails as well.
            Assert.Empty(game.App.Calls);
            game.App.Step();
        }
        Assert.Equal(["AfterLuaScriptsLoaded False False"], game.App.Calls);
        Assert.Equal(files == 0 ? null : (long)files, game.HotFix("count"));
    }

    [Fact]
    public void A_reload_runs_what_changed_and_a_forced_one_everything()
    {
        game.Put("base_hotlua_scripts/a.lua", "log = (log or '') .. 'a'");
        // Adds to log without a default, so it fails unless the base script has run before it.
        game.Put("hotlua_scripts/b.lua", "log = log .. 'b'");
        game.Release();
        game.LoadHotFixes();
        Assert.Equal("ab", game.HotFix("log"));
        game.Put("hotlua_scripts/b.lua", "log = log .. 'B'");
        game.Release();
        game.LoadHotFixes(isReload: true);
        // Only b has changed, so one letter is added. The forced reload then runs both again, base
        // first, which makes abBaB.
        Assert.Equal("abB", game.HotFix("log"));
        game.LoadHotFixes(isReload: true, isForced: true);
        Assert.Equal("abBaB", game.HotFix("log"));
        Assert.Equal("AfterLuaScriptsLoaded True True", game.App.Calls[^1]);
    }

    [Fact]
    public void The_console_loads_what_was_built_since_the_start()
    {
        game.Put("hotlua_scripts/b.lua", "log = 'old'");
        game.Release();
        game.LoadHotFixes();
        game.Put("hotlua_scripts/b.lua", "log = 'new'");
        // Built while the game is running; TakeNewBuild has to come before the reload for the new
        // text to be picked up.
        game.Release(isRunning: true);
        Custom_GMCmd.TakeNewBuild();
        game.LoadHotFixes(isReload: true);
        Assert.Equal("new", game.HotFix("log"));
    }

    [Fact]
    public void A_failing_or_missing_script_does_not_stop_the_next()
    {
        game.Put("hotlua_scripts/a.lua", "\nerror('no wind')");
        game.Put("hotlua_scripts/b.lua", "gone = 1");
        game.Put("hotlua_scripts/c.lua", "ran = true");
        game.Release();
        // Deleted after the release, so the script is still listed but cannot be read.
        File.Delete(
            Path.Combine(game.Installation.Shipped, "gamedata_encrypt/hotlua_scripts/b.lua")
        );
        game.LoadHotFixes();
        Assert.Equal(true, game.HotFix("ran"));
        Assert.Contains(
            game.App.Core.Errors,
            line => line.Contains("hotlua_scripts/a.lua:2: no wind")
        );
        Assert.Contains(game.App.Core.Errors, line => line.Contains("hotlua_scripts/b.lua"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_script_that_is_not_the_releases_does_not_run(bool isListed)
    {
        const string path = "hotlua_scripts/a.lua";
        game.Put(path, "ran = 1");
        game.Release();
        game.LoadHotFixes();
        game.Put(path, "ran = 2");
        game.Release();
        // Signed last, so the list now holds either another text for this path or nothing. The
        // file with ran = 2 matches neither list, and the value from the first load stays.
        game.Sign(isListed ? [(path, "ran = 3")] : []);
        game.LoadHotFixes(isReload: true);
        Assert.Equal(1L, game.HotFix("ran"));
    }

    [Fact]
    public void An_older_release_runs_when_it_was_installed_and_not_when_it_was_fetched()
    {
        const string path = "hotlua_scripts/a.lua";
        game.Put(path, "ran = 'old'");
        game.Release();
        Run(5, "new", isFetched: true);
        Assert.Equal("new", game.HotFix("ran"));
        // Release 4 is older than the fetched 5 and is refused, so the earlier value stays.
        Run(4, "played back", isFetched: true);
        Assert.Equal("new", game.HotFix("ran"));
        // An installed release runs even with a lower number.
        Run(3, "installed", isFetched: false);
        Assert.Equal("installed", game.HotFix("ran"));
        // 4 is above the installed 3 but still below the 5 fetched before, so the highest number
        // seen must outlast the installation.
        Run(4, "played back", isFetched: true);
        Assert.Equal("installed", game.HotFix("ran"));

        void Run(int number, string text, bool isFetched)
        {
            game.Number = number;
            game.Put(path, $"ran = '{text}'");
            if (isFetched)
                game.Update();
            else
            {
                // Removes the local list of fetched files, so that the installed scripts are used
                // instead.
                File.Delete(Path.Combine(game.Installation.Local, "md5_local.txt"));
                game.Release();
            }
            game.LoadHotFixes(isReload: true);
        }
    }

    [Theory]
    [InlineData("scripts.sha256")]
    [InlineData("scripts.sha256.sig")]
    [InlineData("hotlua_scripts/a.lua")]
    public void After_a_broken_update_the_installed_scripts_run(string missing)
    {
        game.Put("hotlua_scripts/a.lua", "a = 'installed'");
        game.Put("hotlua_scripts/b.lua", "b = 'same'");
        game.Release();
        game.Number = 2;
        game.Put("hotlua_scripts/a.lua", "a = 'new'");
        game.Update();
        // Makes one file of the update count as not fetched. Whether it is the list, its signature
        // or a script, the update is given up as a whole and a falls back to its installed text.
        AssetProfile.Instance.md5_from_local.Remove("gamedata_encrypt/" + missing);
        game.LoadHotFixes();
        Assert.Equal("installed", game.HotFix("a"));
        Assert.Equal("same", game.HotFix("b"));
    }

    [Fact]
    public void The_component_loads_the_hot_fixes_and_ends_them()
    {
        game.Put(
            "hotlua_scripts/a.lua",
            "hotfix.patch(game.HotLuaAux, 'IsNoSDK', function() return true end)"
        );
        game.Release();
        // The bare name HotFix would mean the namespace Saltmere.HotFix here, hence the longer
        // one.
        var component = new SceneObject("GameRoot").Add<Game.Lua.HotFix>();
        game.App.StepUntil(() => game.App.Calls.Count > 0);
        Assert.True(HotLuaAux.IsNoSDK());
        // Destroying the component must undo the patch, so that IsNoSDK answers from its own code
        // again, and close the Lua state.
        component.DestroyNow();
        Assert.False(HotLuaAux.IsNoSDK());
        Assert.False(HotLuaLoader.Instance.IsLuaEnvValid());
    }

    [Fact]
    public void Entry_points_are_fetched_after_each_load()
    {
        // Held across both loads, so the checks show that its entries are renewed in place.
        var list = HotLua_FunctionList.Instance;
        game.Put(
            "hotlua_scripts/a.lua",
            """
            function App_OnPlayeLogin() end
            function App_Update() end
            function App_OnLuaReload(folder, isReload) reloaded = isReload end
            """
        );
        game.Release();
        game.LoadHotFixes();
        // The script spells this function App_OnPlayeLogin, and it is accepted under that name as
        // well. The second load defines the proper spelling too, and the 7 shows that this one is
        // preferred.
        Assert.NotNull(list.App_OnPlayerLogin);
        Assert.NotNull(list.App_Update);
        // App_OnLuaReload is called after the first load as well, with isReload false.
        Assert.Equal(false, game.HotFix("reloaded"));
        Assert.Null(list.GetLuaFnc("later"));

        game.Put(
            "hotlua_scripts/b.lua",
            "App_Update = nil function later() end function App_OnPlayerLogin() return 7 end"
        );
        game.Release();
        game.LoadHotFixes(isReload: true);
        // Set to nil by the second script, so a function kept from the first load would show up
        // here.
        Assert.Null(list.App_Update);
        Assert.Equal(true, game.HotFix("reloaded"));
        Assert.NotNull(list.GetLuaFnc("later"));
        Assert.Equal(7L, list.App_OnPlayerLogin!.Call());
    }

    [Fact]
    public void Errors_of_the_server_reach_the_functions_for_them()
    {
        game.Put(
            "hotlua_scripts/a.lua",
            """
            log = ''
            game.ErrorCodeHdlr.Instance:RegisterCommonErrorHdlr(701, function(opcode, id, json)
              log = log .. json:ToJson()
            end)
            function OnCommonError(opcode, id, parameters) log = log .. opcode .. tostring(parameters and parameters.n) end
            """
        );
        game.Release();
        game.LoadHotFixes();
        ErrorCodeHdlr.Instance.OnAppStart();
        CommonErrorHandler.Instance.HandleCommonError(701, 5, """{"n":3}""");
        CommonErrorHandler.Instance.HandleCommonError(702, 5, "[]");
        // For 701 the registered function adds the JSON, then OnCommonError adds 701 and n, which
        // is 3. Code 702 has no function of its own, and its empty list has no n, so it adds
        // 702nil.
        Assert.Equal("""{"n":3}7013702nil""", game.HotFix("log"));
    }

    [Fact]
    public void Scripts_hear_of_every_change_of_the_players_data()
    {
        // The names in the script below must match these managers; a new one has to be added in
        // both places.
        Action<JsonData?>[] managers =
        [
            new BuildDataManager().Init,
            new RoleDataManager().Init,
            new CaptainDataManager().Init,
            new ExpeditionDataManager().Init,
            new SailorDataManager().Init,
            new ResIslandDataManager().Init,
            new CarbonDataManager().Init,
            new PvpIslandDataManager().Init,
            new SkillDataManager().Init,
            new MailDataManager().Init,
            new DailyTaskDataManager().Init,
            new GuildDataManager().Init,
            new TechnologyDataManager().Init,
        ];
        game.Put(
            "hotlua_scripts/a.lua",
            """
            heard = {}
            for _, name in ipairs { 'Build', 'Role', 'Captain', 'Expedition', 'Sailor', 'ResIsland', 'Carbon',
              'PvpIsland', 'Skill', 'Mail', 'DailyTask', 'Guild', 'Technology' } do
              local full = 'CB_On' .. name .. 'Change'
              _G[full] = function() heard[#heard + 1] = full error('x') end
            end
            """
        );
        game.Release();
        game.LoadHotFixes();
        foreach (var init in managers)
            init(null);
        // The callbacks arrive in later frames. Each raises an error after noting its name, so
        // reaching the full number shows that one failure does not silence the others.
        game.App.StepUntil(() => Heard().Count() == managers.Length);
        Assert.Equal(
            managers
                .Select(init =>
                    $"CB_On{init.Target!.GetType().Name[..^"DataManager".Length]}Change"
                )
                .Order(),
            Heard().Order()
        );

        IEnumerable<object?> Heard() =>
            ((LuaTable)game.HotFix("heard")!).Entries().Select(entry => entry.Value);
    }

    [Fact]
    public void Scripts_run_though_their_releases_number_cannot_be_kept()
    {
        game.Put("hotlua_scripts/a.lua", "ran = true");
        game.Release();
        // A folder with the file's name makes writing the number fail.
        Directory.CreateDirectory(
            Path.Combine(GameClientBase.Instance.GetFolderResourceBase(), "script_list_number.txt")
        );
        game.LoadHotFixes();
        Assert.Equal(true, game.HotFix("ran"));
    }

    [Fact]
    public void A_failing_entry_point_does_not_hold_up_the_game()
    {
        game.Put("hotlua_scripts/a.lua", "function App_OnLuaReload() error('no wind') end");
        game.Release();
        game.LoadHotFixes();
        // The notice must still come although the entry point raised an error just before.
        Assert.Equal(["AfterLuaScriptsLoaded False False"], game.App.Calls);
        Assert.Contains(game.App.Core.Errors, line => line.Contains("a.lua:1: no wind"));
    }

    [Theory]
    [InlineData("game.JavaCalls.New(game.LuaHelper.GetType('System.IO.FileInfo'), { 'x' })")]
    [InlineData(
        "game.JavaObject(game.LuaHelper.GetType('System.Lazy`1[[System.IO.MemoryStream]]')().Value):Call('close')"
    )]
    [InlineData("game['Saltmere.Engine.Methods'].Find(game.App, 'OnFrame', {}).Name")]
    public void The_games_own_reflection_is_no_way_out(string expression)
    {
        // pcall turns an error into false and a successful call into true. A script that did not
        // run at all would leave done null and fail the check.
        game.Put("hotlua_scripts/a.lua", $"done = pcall(function() return {expression} end)");
        game.Release();
        game.LoadHotFixes();
        Assert.Equal(false, game.HotFix("done"));
    }

    [Fact]
    public void Timers_start_and_stop_each_other()
    {
        // Brings in the shipped base scripts, which define timers.
        game.PutContent("base_hotlua_scripts");
        game.Put(
            "hotlua_scripts/a.lua",
            """
            runs = 0
            local function count() runs = runs + 1 end
            for i = 1, 9 do
              timers.every('first' .. i, 1, function()
                count()
                timers.stop('first' .. i)
                for n = 1, 9 do timers.every(i .. '/' .. n, 1, count) end
              end)
            end
            for now = 0, 3000, 500 do timers.run(now) end
            """
        );
        game.Release();
        game.LoadHotFixes();
        // Nine first timers run once and stop themselves, and each starts nine more that run once
        // in the time played. Starting and stopping happen inside a callback, while timers.run is
        // still at work.
        Assert.Equal(9L + 81, game.HotFix("runs"));
    }
}
