using Saltmere.Core.Data;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Crew;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.Tests.Road;

/// <summary>Somebody who taps again before the server has answered.</summary>
public sealed class SlowServerTests : IDisposable
{
    private const int Diamonds = 3000;

    private readonly WholeGame game = new();
    private readonly Hand hand;

    public SlowServerTests()
    {
        hand = new Hand(game);
        game.AwaitPort();
        game.ChangePlayer(player =>
        {
            (player["role"]["diamond"], player["role"]["medal"]) = (Diamonds, 10_000);
            player["captain"]["captain_list"]![0]!["chip"] = 1000;
        });
        LogInAgain();
    }

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    private static CaptainItemData Captain =>
        DataPool.Instance.captainDataMgr.ListOrderCaptainItem[0];

    public void Dispose() => game.Dispose();

    /// <summary>It would be a dearer level, a month that isn't offered, or diamonds for what was free.</summary>
    [Fact]
    public void The_second_tap_pays_nothing()
    {
        UIManager.Instance.PushWindow(AssetFamilyName.UIMAIN, "UIPlayerNameChanage");
        var naming = game.AwaitSeen<UIPlayerNameChanageWindow>();
        naming.inputField!.Text = "Cormorant";
        TapTwice(naming.btnChange);
        Assert.Equal(
            ("Cormorant", false, Diamonds),
            (Role.Name, Role.IsFreeChangeName, Role.Diamond)
        );

        UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.BuyMonthCard);
        var card = game.AwaitSeen<UIShopBuyMonthCardCell>();
        TapTwice(card.BtnBuy);
        var price = ConfigManager.GetInstance().MonthlyCard().GetItem(card.CellId)!.Cost;
        Assert.Equal(Diamonds - price, Role.Diamond);
        UIManager.Instance.PopWindow();

        var info = OpenCaptain();
        TapTwice(info.starLeveUpBtn);
        Assert.Equal(2, Captain.StarNum);
        UIManager.Instance.PopWindow();
        info = OpenCaptain();
        hand.Tap(info.BtnLevelUpPanel);
        TapTwice(info.levelUpBtn);
        Assert.Equal(2, Captain.CaptainLv);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lost_answer_keeps_nobody_from_the_next_payment(bool isLoggedOut)
    {
        var info = OpenCaptain();
        hand.Tap(info.BtnLevelUpPanel);
        using (game.Servers.Game.Turn.EnterScope())
        {
            hand.Tap(info.levelUpBtn);
            if (!isLoggedOut)
            {
                var patience = GameSettingEx.Instance.RPC_WAIT_RESPONSE_TIMEOUT_SECONDS;
                GameSettingEx.Instance.RPC_WAIT_RESPONSE_TIMEOUT_SECONDS = -1;
                TesselClient.Instance.eventManager.ProcessTimeOut();
                GameSettingEx.Instance.RPC_WAIT_RESPONSE_TIMEOUT_SECONDS = patience;
                game.Run(0.1);
            }
            else
                LoginGame.Instance.LogoutGame(true);
        }
        if (isLoggedOut)
        {
            game.Await(() => game.Scene == "LoginScene", "the login");
            game.AwaitPort();
            info = OpenCaptain();
            hand.Tap(info.BtnLevelUpPanel);
        }
        game.Run(1);
        var level = Captain.CaptainLv;
        hand.Tap(info.levelUpBtn);
        game.Await(() => Captain.CaptainLv == level + 1, "the next level");
    }

    private UICommandPostCaptainInfo OpenCaptain()
    {
        UICommandPostDataCtrl.OpenOwnCaptain()!.SetCaptainData(Captain, false, null, null);
        return game.AwaitSeen<UICommandPostCaptainInfo>();
    }

    private void TapTwice(Button? button)
    {
        game.Run(1);
        using (game.Servers.Game.Turn.EnterScope())
            hand.TapTwice(button!, 0.5);
        game.Run(1);
    }

    private void LogInAgain()
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.AwaitPort();
        game.Run(1);
    }
}
