using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

public sealed class RewardRoadTests
{
    private static SceneObject? Top => UIManager.Instance.GetTopWindowSceneObject();

    [Fact]
    public void What_the_server_gives_shows_over_the_port()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        new BaseRequest().Request(
            ProtocolRoute.USER_SHOP_BUY_MONTH_CARD,
            new JsonData { ["card_type"] = 1 }
        );
        new BaseRequest().Request(ProtocolRoute.MONTH_CARD_RECEIVE_DAILY_REWARD, new JsonData());
        game.Await(() => Top?.Get<UIShortRewardWindows>() != null, "the day's reward");
        game.Run(0.5);
        var window = Top!.Get<UIShortRewardWindows>()!;
        Assert.NotEmpty(window.GoodsTabview!.Object.GetAllInChildren<GoodsDisplayCell>());
        window.closeBtn!.Click();
        game.Run(0.5);
        window.ButtonSelect!.Click();
        game.AwaitPort();

        var player = GameClient.Instance.heroInfo.current_player_id;
        game.Servers.Game.Find(player)!
            .SendJson(
                (int)enumLuaOpCodeGame.M2C_REWARD_RECIVER,
                JsonData.Parse(
                    """{"result":{"reward_list":[{"reward_type":6,"reward_num":40},{"reward_type":1,"reward_num":30}]}}"""
                )
            );
        game.Await(() => Gains.Contains("+40") && Gains.Contains("+30"), "the gains");
        Assert.Null(Top?.Get<UIShortRewardWindows>());
    }

    private static IEnumerable<string> Gains =>
        UIManager
            .Instance.GetCurrentCanvas()!
            .Object.GetAllInChildren<GainRes>(inactive: true)
            .Select(gain => gain.ResNum!.Text);
}
