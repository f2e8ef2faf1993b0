using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.HomePort;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class ProfileTests : PlayedServer
{
    [Fact]
    public void A_change_is_on_disk_before_its_reply_and_comes_back_as_a_push()
    {
        Client.LogIn(Server);
        var request = new UserRoleRequest { IsShowTip = false };
        string? onDisk = null;
        request.OnSuccess = _ => onDisk = File.ReadAllText(Path.Combine(Folder, "70.json"));
        request.ChangeName("Anna");
        Client.StepUntil(() => onDisk != null);
        Assert.Contains("\"nick\":\"Anna\"", onDisk);
        var role = DataPool.Instance.roleDataMgr;
        Client.StepUntil(() => role.Name == "Anna");
        Assert.False(role.IsFreeChangeName);
        Assert.Equal((int)Refusal.UnfitName, Change("Ann"));
        Assert.Equal((int)Refusal.UnfitName, Change("Löwenherzé!!!"));
        Assert.Equal((int)Refusal.UnfitName, Change("<b>Bea"));
        Assert.Equal(200, Change("Beate"));
        Client.StepUntil(() => role.Diamond == 400);

        int Change(string name) =>
            Client.Ask(ProtocolRoute.USER_NAME_CHANGE, new JsonData { ["name"] = name }).Code;
    }

    [Fact]
    public void What_the_player_can_t_pay_changes_nothing()
    {
        Client.LogIn(Server);
        var buy = new JsonData { ["buy_type"] = 1 };
        Assert.Equal(200, Client.Ask(ProtocolRoute.USER_BUY_PROTECT_TIME, buy).Code);
        Assert.Equal(
            (int)Refusal.Diamonds,
            Client.Ask(ProtocolRoute.USER_BUY_PROTECT_TIME, buy).Code
        );
        var role = Client.Ask(ProtocolRoute.USER_ROLE_INFO).JsonObject!["role"]!;
        Assert.Equal("100", $"{role["diamond"]}");
    }
}
