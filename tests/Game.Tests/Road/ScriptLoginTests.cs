using System.Text;
using Saltmere.Core.Files;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Lua;
using Saltmere.HotFix;

namespace Saltmere.Game.Tests.Road;

/// <summary>What scripts and settings change about the login, and what scripts learn there.</summary>
public sealed class ScriptLoginTests
{
    [Fact]
    public void Scripts_fetch_more_at_the_login_and_tables_that_came_since()
    {
        using var lua = new LuaState(GameClasses.All, canPatch: true);
        using var game = new WholeGame();
        lua.Run(
            """
            hotfix.patch(game.LoginData, "InitRequestMore", function(self)
              hotfix.own(game.LoginData, "InitRequestMore", self)
              self:AddRequestItem(game.UserRoleRequest, function(reply) whole = reply:ToJson() end, "", "user.roleHandler.getInfo")
            end)
            hotfix.patch(game.UILoginWindow, "OnLoginDataSuccessDes", function(self, text) told = told or text end)
            hotfix.patch(game.UserRoleRequest, "Info", function(self)
              asked = true
              hotfix.own(game.UserRoleRequest, "Info", self)
            end)
            """,
            "script"
        );
        game.AwaitPort();
        Assert.Equal(true, lua["asked"]);
        Assert.StartsWith("{\"role\":{", (string?)lua["whole"]);
        Assert.StartsWith("role\n    {\"role\":{", (string?)lua["told"]);

        ControlGmCmd.SendRequestGmCmd("/getservertime");
        game.Await(() => LuaMgr.Instance.GetGlobal("server_data.timezone") != null, "the time");

        Fetch("data_other/config_csv/cfg_talk.csv", "h\nh");
        lua.Run(
            """
            local tables = game.ConfigManager.GetInstance()
            before = tables:Talk():GetConfig().Count > 0
            tables:Talk():LoadFromConfig(game.ConfigManagerBase.Instance:CsvFromFile("Talk"))
            after = tables:Talk():GetConfig().Count
            """,
            "script"
        );
        Assert.Equal((true, 0L), (lua["before"], lua["after"]));
    }

    [Fact]
    public void Players_log_in_where_all_tables_load_at_the_login()
    {
        using var game = new WholeGame();
        ProfileSetting.Instance.bLoadConfigOneByOne = false;
        game.AwaitPort();
        Assert.False(ProfileSetting.Instance.bLoadConfigOneByOne);
    }

    private static void Fetch(string name, string text)
    {
        name = "gamedata_encrypt/" + name;
        var bytes = Encoding.UTF8.GetBytes(text);
        var path = Path.Combine(GameClientBase.Instance.GetFolderCachedResource(), name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
        AssetProfile.Instance.ForceAddMD5Local(
            name,
            new MD5FileInfo(name, MD5Util.GetBytesMD5(bytes), bytes.Length, long.MaxValue),
            "",
            false
        );
    }
}
