using Saltmere.Core.Net;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.DevTools;
using Saltmere.Game.Guide;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

public sealed class ConsoleRoadTests
{
    private const int LastStage = 21006;

    [Fact]
    public void A_developer_opens_all_stages_sails_to_the_last_and_gives_up_his_port()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        var console = game
            .Core.World.Find("GameRoot/UIConsoleCanvas(Clone)")!
            .Get<UIConsoleWindow>()!;
        Assert.False(console.m_ConsoleBtn!.Object.IsActive);
        ControlGmCmd.SendRequestGmCmd("/show_console_btn 1");
        Assert.True(console.m_ConsoleBtn.Object.IsActive);
        Click(game, console.m_ConsoleBtn);
        Assert.Contains(
            $"\n player_id={GameClient.Instance.heroInfo.current_player_id}\n",
            console.m_LogMessageAll!.Text
        );

        Click(game, console.unlockallcarbon);
        game.Await(() => Told(game, "You may not command"), "the refusal");
        var stages = DataPool.Instance.carbonDataMgr;
        Assert.False(stages.IsComplete(LastStage));

        var player = game.ChangePlayer(player => player["role"]["is_gm"] = 1);
        Click(game, console.unlockallcarbon);
        game.Await(() => stages.IsComplete(LastStage), "all stages");
        Assert.True(stages.IsLevelEnough(LastStage));
        Click(game, console.m_CloseBtn);
        CampaignAttack.Begin(LastStage, 1);
        game.Await(() => game.Scene == "FightScene", "the last stage");
        game.Run(2);
        Click(game, console.m_ConsoleBtn);
        ControlGmCmd.SendRequestGmCmd("/show_console_btn");
        Assert.False(console.m_ConsoleBtn.Object.IsActive);

        var isOver = false;
        game.Core.World.Quitting += () => isOver = true;
        Click(game, console.delAccountBtn);
        game.Await(() => WholeGame.Box != null, "the question");
        Assert.NotNull(game.Servers.Game.Find(player.Id));
        game.Answer(box => box.btnOk);
        game.Await(() => isOver, "the end", 3.5);
        Assert.Null(game.Servers.Game.Players.Find(player.Id));
    }

    private static bool Told(WholeGame game, string text) =>
        game.Core.Lines.Any(line => line.Contains($"server: {text}"));

    private static void Click(WholeGame game, Button? button)
    {
        game.Run(0.4);
        button!.Click();
    }
}
