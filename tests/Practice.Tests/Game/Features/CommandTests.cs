using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Battle;
using Saltmere.Game.Net.Messages;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class CommandTests : PlayedServer, IDisposable
{
    private const int Own = 70;
    private const int Other = 71;

    private string? said;

    public CommandTests()
    {
        Tables.Gun().Fill("Id;Power;Weight", "401;30;1200");
        Tables.Carbon().Fill("Id;NeedRoleLv;NeedPass", "10101;1;[]", "10102;99;[10101]");
        Tables.CarbonStage().Fill("Id;Seq;StageId;FinishMission", "10102;1;1;1");
        Tables.CarbonShip().Fill("Id;Seq;CarbonStage;ShipType", "10102;1;1;301");
        ControlGmCmd.OnGmCmdResult = (_, data) => said = data;
        Client.LogIn(Server, Other);
        Client.Leave();
        Client.LogIn(Server, Own);
    }

    void IDisposable.Dispose()
    {
        ControlGmCmd.OnGmCmdResult = null;
        Dispose();
    }

    [Theory]
    [InlineData(true, Own)]
    [InlineData(true, Other)]
    [InlineData(false, Own)]
    [InlineData(false, Other)]
    public void Only_who_has_the_right_commands_and_only_for_himself(bool hasRight, int named)
    {
        var (own, other) = (Server.Players.Get(Own), Server.Players.Get(Other));
        foreach (var player in new[] { own, other })
            player.Change(() =>
            {
                player["role"]["is_gm"] = player == own && hasRight ? 1 : 0;
                Inventory.Add(player, Inventory.Gun, 401);
                Inventory.Add(player, Inventory.Gun, 401)["lock_status"] = true;
                return Reply.Ok();
            });
        var before = (own.State.ToJson(), other.State.ToJson());

        foreach (
            var line in (string[])["unlockallcarbon", "delallnouse", "superMan 1", "atkDmg 1000"]
        )
            Assert.Equal(hasRight, !Command(line, named).StartsWith("You may not"));

        Assert.Equal(before.Item2, other.State.ToJson());
        Assert.Equal(!hasRight, before.Item1 == own.State.ToJson());
        Assert.Equal(hasRight ? 2 : 0, own["carbon"]["carbon_list"]!.Count);
        // One is locked, and the new player's ship and fort have theirs.
        Assert.Equal(hasRight ? 4 : 5, own["bag"]["gun_list"]!.Count);
        Assert.Equal(!hasRight, own.Aid.IsNone);
        Assert.True(other.Aid.IsNone);

        Command("del_account", named);
        Assert.NotSame(hasRight ? own : null, Server.Players.Get(Own));
        Assert.Same(other, Server.Players.Get(Other));
    }

    [Fact]
    public void Help_lasts_until_the_logout_and_makes_no_record()
    {
        var player = Server.Players.Get(Own);
        player["role"]["is_gm"] = 1;
        Command("unlockallcarbon");
        Command("superMan 1");
        Command("atkDmg 1000");
        Assert.Equal((true, 1030), Win());
        Assert.False(player["carbon_records"].Has("10102"));

        Client.Leave();
        Client.LogIn(Server, Own);
        Assert.Equal((false, 30), Win());
        Assert.True(player["carbon_records"].Has("10102"));
    }

    [Fact]
    public void Nothing_brings_a_deleted_port_back()
    {
        var player = Server.Players.Get(Own);
        player["role"]["is_gm"] = 1;
        player["role"]["gold"] = 123456;
        Assert.StartsWith("Your port is gone", Command("del_account"));
        Client.StepUntil(() => Server.Find(Own) == null);
        Assert.Empty(Directory.GetFiles(Folder, $"{Own}.*"));
        Assert.NotEmpty(Directory.GetFiles(Folder, $"{Other}.*"));
        Restart();

        Client.Leave();
        Client.LogIn(Server, Own);
        var founded = Server.Players.Get(Own)["role"];
        Assert.NotEqual(123456, JsonUtil.GetInt32(founded, "gold", 0));
        Assert.Equal(0, JsonUtil.GetInt32(founded, "is_gm", -1));
    }

    /// <summary>As any program could send it, whomever it names.</summary>
    private string Command(string line, int named = Own)
    {
        said = null;
        var words = line.Split(' ', 2);
        Client.Game.session!.SendPkgLuaCode(
            (int)luaOpCodes.C2B_COMMON_GM,
            new protoC2B_COMMON_GM
            {
                method = words[0],
                rsp_pid = named,
                cid = named,
                param_list = words.ElementAtOrDefault(1) ?? "",
            }
        );
        Client.StepUntil(() => said != null);
        return said!;
    }

    /// <summary>Wins the stage; answers what the first ship and her first gun had for it.</summary>
    private (bool IsUnsinkable, int Power) Win()
    {
        var reply = Client.Ask(
            ProtocolRoute.CARBON_ATTACK,
            new JsonData { ["carbon_id"] = 10102, ["attack_index"] = 1 }
        );
        Assert.Equal(200, reply.Code);
        var fight = FightSceneParams.Instance;
        var ship = fight.JsonAttacker!["ship_list"]![0]!["ships"]![0]!;
        new FightRequest().TargetDeath(
            0,
            JsonUtil.GetInt32(fight.JsonDefener!["ship_list"]![0]!["ships"]![0], "ship_uid", 0),
            1
        );
        Client.Ask(ProtocolRoute.USER_ROLE_INFO);
        return (
            JsonUtil.GetBool(ship, "unsinkable", false),
            JsonUtil.GetInt32(ship["main_gun_id_list"]![0], "power", 0)
        );
    }
}
