/*
 * Throws players out of the game, by kicks, logouts, silence, dead servers and refused logins, and
 * checks that they get back to their port or that the game ends where it should. Each test plays a
 * WholeGame with its own practice servers. Answer waits for a message box, clicks a button and
 * returns the text, so a box that never comes fails the test. The default settings log the player
 * in by themselves, while the column "direct" needs LogIn with a guest's name. Player() reads the
 * account's number, and comparing it before and after shows whether the same account has returned.
 */
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Net;
using Saltmere.Game.Sdk;

namespace Saltmere.Game.Tests.Road;

public sealed class WaysHomeTests
{
    /// <summary>
    /// Looked up at each use, because WholeGame sets GameClientBase.Instance to null when it begins
    /// and when it ends.
    /// </summary>
    private static GameClient Client => GameClient.Instance;

    [Fact]
    public void Whatever_throws_players_out_leads_them_back_to_their_port()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        var player = Player();
        // With 0, the comparisons in Return would also hold for a player who was never loaded.
        Assert.NotEqual(0, player);

        // Another device logs in.
        game.Servers.Game.Find(player)!.KickForOtherLogin();
        game.Answer(box => box.btnOk);
        game.Await(() => game.Scene == "LoginScene", "the login after a kick");
        Return("a kick");

        // The player's own wish, again and again.
        for (var i = 0; i < 2; i++)
        {
            LoginGame.Instance.LogoutGame(true);
            game.Await(() => game.Scene == "LoginScene", "the login after a logout");
            Return("a logout");
        }

        // The server hangs: nothing comes, but the line stands.
        GameSettingEx.Instance.PING_INTERVAL_SECONDS = 1;
        // While this thread holds Turn, the server can't take its turn to answer. WholeGame sees
        // who holds it and doesn't wait for answers, so time goes on in full pictures. The lock is
        // released once the box is answered, for the next login needs the server.
        using (game.Servers.Game.Turn.EnterScope())
            game.Answer(box => box.btnOk);
        GameSettingEx.Instance.PING_INTERVAL_SECONDS = 10;
        game.Await(() => game.Scene == "LoginScene", "the login after a silence");
        Return("a silence");

        // The servers are gone for a while.
        game.StopServers();
        game.Answer(box => box.btnOk);
        game.Await(() => game.Scene == "LoginScene", "the login without servers");
        game.Answer(box => box.btnOk);
        // This box stays unanswered until the servers run again, so that the click below starts a
        // try that can succeed.
        game.Await(() => WholeGame.Box != null, "the next failure");
        game.StartServers();
        game.Answer(box => box.btnOk);
        Return("a lost server");

        // He leaves by himself, at the second thought.
        GoBack();
        // Cancel must leave him in the port with the same account; only the second box, answered
        // with OK, ends the game.
        game.Answer(box => box.btnCancel);
        Return("a thought");
        GoBack();
        game.Answer(box => box.btnOk);
        game.Await(() => game.Core.World.IsQuitting, "the end");

        void GoBack()
        {
            game.Run(0.3);
            game.PressBack();
        }

        // The parameter only names the cause in the failure message.
        void Return(string from)
        {
            game.AwaitPort();
            Assert.True(player == Player(), from);
            // His ships have come with him, and what they carry.
            var flagship = DataPool.Instance.shipDataMgr.ListShipItem[0];
            var gun = DataPool.Instance.bagDataMgr.GetGunItemData(flagship.MainGunIdList[0]);
            // The gun's own record and BagBeenUsedManager both say which ship carries it, and both
            // must be right again after the new login.
            Assert.Equal(flagship.ShipId, gun!.InShipId);
            Assert.Equal(flagship.ShipId, BagBeenUsedManager.Instance.IsGunBeenUsed(gun.GunId));
        }
    }

    [Fact]
    public void A_login_that_runs_out_in_the_port_ends_the_game()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        // Called directly, so no real session has to run out. Unlike after a kick, OK leads out of
        // the game and not to the login.
        LoginGame.Instance.onSessionExpired(new OrbekSession());
        Assert.StartsWith("Your login has expired.", game.Answer(box => box.btnOk));
        game.Await(() => game.Core.World.IsQuitting, "the end");
    }

    [Fact]
    public void A_login_that_the_server_ends_is_told_and_waits_for_the_player()
    {
        using var game = new WholeGame();
        var logins = 0;
        var enter = Client.sendConnectorEntryRequest;
        // Refuse stands first in the chain and runs before the real request, which still goes out.
        Client.sendConnectorEntryRequest = Refuse + enter;
        game.Await(() => WholeGame.Box != null, "the reason");
        game.Run(5);
        // Five seconds with the box open must bring no second try; the game waits for the player.
        Assert.Equal(1, logins);
        // Taken out before OK is clicked, or the login that follows would be refused as well. Both
        // uses of Refuse make equal delegates, so the removal finds it.
        Client.sendConnectorEntryRequest -= Refuse;
        Assert.Equal("Your account is locked.", game.Answer(box => box.btnOk));
        game.AwaitPort();
        // The same kind of logout with another number, now in the port, must give another text
        // than 29003 did at the login.
        TesselManager.Instance.cbGameClientSocket.AllLogoutType("BE_KICK", 1);
        Assert.StartsWith("The harbour master", game.Answer(box => box.btnOk));

        void Refuse(int time)
        {
            logins++;
            // Posted for later, so that the refusal comes after the request has been made and not
            // in the middle of it.
            game.Core.World.PostLater(() =>
                TesselManager.Instance.cbGameClientSocket.AllLogoutType("BE_KICK", 29003)
            );
        }
    }

    [Fact]
    public void A_port_that_cant_be_loaded_is_told_and_tried_again()
    {
        // The file must be gone before the game starts to load its port. Being declared first, it
        // is also disposed of last, after the game.
        using var port = new MissingFile("data/scene_main");
        using var game = new WholeGame();
        Assert.Contains("This place", game.Answer(box => box.btnOk));
        // The first OK tries again while the file is still missing, so a second box comes; the
        // file returns before that one is answered.
        game.Await(() => WholeGame.Box != null, "the next try");
        port.BringBack();
        game.Answer(box => box.btnOk);
        game.AwaitPort();
    }

    [Fact]
    public void Logins_that_end_while_the_next_one_is_coming_up_lose_no_account()
    {
        using var game = new WholeGame();
        game.Await(() => game.Scene == "LoginScene", "the login");
        for (var i = 0; i < 8; i++)
        {
            LoginGame.Instance.LogoutGame(true);
            // The pauses grow from 0 to 0.28 seconds, so each logout meets the coming login at
            // another point. The port must then be reached with no name given and no box answered.
            game.Run(0.04 * i);
        }
        game.AwaitPort();
    }

    [Fact]
    public void Help_opened_at_the_login_stays_until_it_is_read()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        LoginGame.Instance.LogoutGame(true);
        Button? help = null;
        // The condition also keeps the button it finds. A missing or hidden one doesn't equal
        // true, so the wait goes on.
        game.Await(
            () =>
                game.Scene == "LoginScene"
                && (help = game.Core.World.FindFirst<UILoginWindow>()?.sub_tickets)
                    ?.Object
                    .IsActiveInTree == true,
            "the help button"
        );
        help!.Click();
        game.AwaitPort();
        // AwaitPort wants uimain as the top window, so the help is looked for in the world
        // instead.
        Assert.NotNull(game.Core.World.FindFirst<UIWebViewWindow>());
    }

    [Fact]
    public void Without_the_kit_a_guest_gives_a_name_and_can_try_again()
    {
        using var game = new WholeGame("direct");
        var login = game.AwaitLogin();
        game.StopServers();
        game.LogIn("Drake");
        game.Answer(box => box.btnOk);
        Assert.True(login.m_BtnPanel!.Object.IsActiveInTree);
        Assert.True(login.m_BtnLoginGuest!.Object.IsActiveInTree);
        game.StartServers();

        // The account server lets him in, but there is no game behind it.
        game.Servers.Game.Dispose();
        game.LogIn("Drake");
        Assert.NotEqual("", game.Answer(box => box.btnOk));
        // The game server was disposed of alone, so the whole set is made anew. It uses the same
        // folder as before.
        game.StopServers();
        game.StartServers();

        // The game server doesn't know his key.
        var enter = Client.sendConnectorEntryRequest;
        // Spoil runs before the real request, which therefore carries the wrong key.
        Client.sendConnectorEntryRequest = Spoil + enter;
        game.LogIn("Drake");
        Assert.NotEqual("", game.Answer(box => box.btnOk));
        Client.sendConnectorEntryRequest -= Spoil;
        game.LogIn("Drake");
        game.AwaitPort();
        var drake = Player();

        // Nobody is logged in against his will.
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login after a logout");
        // A name with a colon, a space and a slash must work too, and must lead to another account
        // than Drake's.
        game.LogIn("Hawkins: 2/3");
        game.AwaitPort();
        Assert.NotEqual(drake, Player());

        // Whatever else ends the game leads back to the same buttons.
        foreach (
            var end in (Action[])
                [
                    () => App.Instance!.OnPlayerKickByGM(Language.ACCOUNTER_SEALED_IDS),
                    App.Instance!.OnPlayerKickMultiLogin,
                    App.Instance!.OnPingEchoExpired,
                    () =>
                    {
                        game.StopServers();
                        game.StartServers();
                    },
                ]
        )
        {
            // The first round throws out Hawkins, the later ones Drake. Each time the name Drake
            // must lead to his old number, even after the servers were replaced.
            end();
            Assert.NotEqual("", game.Answer(box => box.btnOk));
            game.LogIn("Drake");
            game.AwaitPort();
            Assert.Equal(drake, Player());
        }

        void Spoil(int time) => Client.heroInfo.signed_key = "wrong";
    }

    private static int Player() => (int)DataPool.Instance.roleDataMgr.Cid;
}
