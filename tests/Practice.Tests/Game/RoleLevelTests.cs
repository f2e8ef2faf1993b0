using Saltmere.Core.Data;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game;

public sealed class RoleLevelTests : PlayedServer
{
    [Fact]
    public void Each_level_is_told_with_its_rewards_and_the_last_one_stays_full()
    {
        Tables
            .RoleLevel()
            .Fill(
                "Id;Exp;Rewards",
                "1;100;[]",
                """2;200;[{"reward_type":1,"reward_num":7}]""",
                """3;300;[{"reward_type":5,"reward_num":9}]"""
            );
        Client.LogIn(Server);
        List<string> heard = [];
        Client.Requests.On(
            ProtocolEvent.ON_ROLE_CHANGE,
            role => heard.Add($"{role!["level"]} {role["exp"]} {role["gold"]} {role["diamond"]}")
        );
        Gain(310);
        Client.StepUntil(() => heard.Count == 3);
        var (before, after) = (FirstDiamonds, FirstDiamonds + 9);
        Assert.Equal([$"2 210 6007 {before}", $"3 10 6007 {after}", $"3 10 6007 {after}"], heard);
        Gain(1000);
        Client.StepUntil(() => heard.Count == 4);
        Assert.Equal($"3 300 6007 {after}", heard[3]);
    }

    private void Gain(int experience)
    {
        var route = $"test.gain{experience}";
        Server.Routes.AddChange(
            route,
            request =>
            {
                Rewards.Give(request, RewardType.EXP, 0, experience);
                return Reply.Ok();
            }
        );
        Assert.Equal(200, Client.Ask(route).Code);
    }
}
