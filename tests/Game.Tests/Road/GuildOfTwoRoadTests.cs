using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Guild;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>Two players take turns at one machine: one founds a guild, the other joins it, is sent away, comes back, leads and ends it.</summary>
public sealed class GuildOfTwoRoadTests : IDisposable
{
    private const string Name = "Anna's";

    private readonly WholeGame game = new("direct");

    public void Dispose() => game.Dispose();

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    private GameServer Server => game.Servers.Game;

    [Fact]
    public void A_guild_passes_from_one_player_to_the_other_and_ends()
    {
        Come("Anna");
        var anna = Server.Players.Get((int)Role.Cid);
        Found();
        Change("Ben");
        var ben = (int)Role.Cid;
        Apply();
        Change("Anna");
        Accept();
        Change("Ben");
        Enter();

        // Anna decides it elsewhere, while Ben stands in the guild's port.
        AskAsAnna(ProtocolRoute.GUILD_KICK_MEMBER, "kick_cid");
        Assert.Contains("no longer", game.Answer(box => box.btnOk));
        game.AwaitPort();
        Assert.Equal(0, Role.GuildID);
        game.Run(1);
        Apply();
        AskAsAnna(ProtocolRoute.GUILD_ENTRY_ACCEPT, "apply_cid");
        game.Await(() => Role.GuildID != 0, "the second welcome");

        Change("Anna");
        Enter();
        Leave("Leave");
        Change("Ben");
        Enter();
        Assert.Equal(1, DataPool.Instance.guildDataMgr.Position);
        Leave("End the guild");
        Assert.DoesNotContain(Server.Guilds.All, guild => guild.Name == Name);

        void AskAsAnna(string route, string member)
        {
            lock (Server.Turn)
                Assert.True(
                    Server
                        .Routes.Find(route)!(
                            new Request(anna, route, new JsonData { [member] = ben }, null!, Server)
                        )
                        .IsOk
                );
        }
    }

    private void Come(string player)
    {
        game.LogIn(player);
        game.AwaitPort();
        game.Run(1);
        var known = Server.Players.Get((int)Role.Cid);
        lock (Server.Turn)
            known.Change(() =>
            {
                (known["role"]["level"], known["role"]["diamond"]) = (12, 900);
                return Reply.Ok();
            });
        Role.Init(known["role"]);
        game.Run(0.5);
    }

    private void Change(string player)
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        Come(player);
    }

    private void Found()
    {
        World.Current.FindFirst<UIMainWindow>()!.btnGuild!.Click();
        game.AwaitSeen<UIGuildSearchWindow>().CreateBtn!.Click();
        var create = game.AwaitSeen<UIGuildCreateWindow>();
        create.OnNameAction(Name);
        create.OnCodeAction("ANN");
        create.OnReviewAction(1);
        create.CreateBtn!.Click();
        game.Await(() => UIManager.Instance.GetTopWndName() == "uimain", "the end of the windows");
    }

    private void Apply()
    {
        World.Current.FindFirst<UIMainWindow>()!.btnGuild!.Click();
        var search = game.AwaitSeen<UIGuildSearchWindow>();
        search.TextField!.Text = Name;
        search.SearchBtn!.Click();
        UIGuildSearchCell? found = null;
        game.Await(
            () =>
                (
                    found = search
                        .TableView!.GetVisiableCells()
                        .Values.Cast<UIGuildSearchCell>()
                        .FirstOrDefault(cell => cell.NameText!.Text == Name)
                ) != null,
            "the guild"
        );
        game.Run(0.6);
        found!.ApplyBtn!.Click();
        game.Await(
            () =>
                Server
                    .Guilds.All.Single(guild => guild.Name == Name)
                    .Applicants.Any(each => each.Id == (int)Role.Cid),
            "the application"
        );
        UIManager.Instance.PopToTopWindow();
        game.Run(1);
    }

    private void Accept()
    {
        Enter();
        World.Current.FindFirst<UIGuildMainWindow>()!.MemberBtn!.Click();
        var window = game.AwaitSeen<UIUnionMemberWindow>();
        window.toggle_apply!.IsOn = true;
        UIUnionMemberCell? waiting = null;
        game.Await(
            () =>
                (
                    waiting = window
                        .applyList!.Object.GetAllInChildren<UIUnionMemberCell>()
                        .Find(cell => cell.text_name!.Text == "Ben")
                ) != null,
            "the applicant"
        );
        waiting!.button_pass!.Click();
        game.Await(() => waiting.IsGone(), "his welcome");
    }

    private void Enter()
    {
        game.Run(1);
        World.Current.FindFirst<UIMainWindow>()!.btnGuild!.Click();
        game.Await(() => game.Scene == "SociatyScene", "the guild's port");
        game.AwaitSeen<UIGuildMainWindow>();
    }

    private void Leave(string title)
    {
        World.Current.FindFirst<UIGuildMainWindow>()!.MemberBtn!.Click();
        game.AwaitSeen<UIUnionMemberWindow>().self_cell!.button_quit!.Click();
        var question = game.AwaitSeen<UIUnionMemberQuitWindow>();
        Assert.Equal(title, question.Text_title!.Text);
        question.btn_sure!.Click();
        game.AwaitPort();
        Assert.Equal(0, Role.GuildID);
        game.Run(1);
        // He knows it, and nobody tells him.
        Assert.Null(WholeGame.Box);
    }
}
