using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Guild;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Social;
using Saltmere.Game.UI;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Road;

/// <summary>A player joins a guild, leaves it, founds his own, and brings it on its way.</summary>
public sealed class GuildRoadTests : IDisposable
{
    private readonly WholeGame game = new("direct");

    public void Dispose()
    {
        ServerTime.Ahead = 0;
        game.Dispose();
    }

    private static GuildDataManager Guild => DataPool.Instance.guildDataMgr;

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    [Fact]
    public void A_guild_is_joined_left_founded_built_and_still_there_after_a_restart()
    {
        game.LogIn("Anna");
        game.AwaitPort();
        game.Run(1);
        Promote();
        JoinAndLeave();
        Found();
        TakeMembers();
        Build();
        Research();
        Shop();
        Manage();
        Talk();
        Restart();
    }

    /// <summary>Far enough to be let into guilds, with something to give.</summary>
    private void Promote()
    {
        var player = game.ChangePlayer(known =>
        {
            var role = known["role"];
            (role["level"], role["diamond"], role["gold"]) = (12, 900, 50_000);
        });
        Role.Init(player["role"]);
        game.Run(0.5);
    }

    private void JoinAndLeave()
    {
        World.Current.FindFirst<UIMainWindow>()!.btnGuild!.Click();
        var search = game.AwaitSeen<UIGuildSearchWindow>();
        game.Await(() => search.TableView!.GetVisiableCells().Count > 2, "guilds");
        var open = search
            .TableView!.GetVisiableCells()
            .Values.Cast<UIGuildSearchCell>()
            .First(cell => cell.ApplyText!.Text == "Join");
        open.InfoBtn!.Click();
        var detail = game.AwaitSeen<UIGuildMemeberWindow>();
        Assert.NotEqual("", detail.DeclarationText!.Text);
        detail.JoinBtn!.Click();
        game.Await(() => Role.GuildID != 0 && Guild.IsGetInfo, "the guild");
        AwaitHome();
        Enter();
        World.Current.FindFirst<UIGuildMainWindow>()!.MemberBtn!.Click();
        game.AwaitSeen<UIUnionMemberWindow>().self_cell!.button_quit!.Click();
        game.AwaitSeen<UIUnionMemberQuitWindow>().btn_sure!.Click();
        game.Await(() => Role.GuildID == 0, "the way out");
        game.AwaitPort();
        game.Run(1);
    }

    private void Found()
    {
        World.Current.FindFirst<UIMainWindow>()!.btnGuild!.Click();
        game.AwaitSeen<UIGuildSearchWindow>().CreateBtn!.Click();
        var create = game.AwaitSeen<UIGuildCreateWindow>();
        var form = World.Current.FindFirst<UIGuildInfo>()!;
        form.NameBtn!.Click();
        Type<UIGuildEditNameWindow>("Anna's");
        form.CodeBtn!.Click();
        Type<UIGuildEditCodeWindow>("ANN");
        form.ReviewDrop!.Value = 1;
        form.CupLimitDrop!.Value = 1;
        create.CreateBtn!.Click();
        game.Await(() => Guild is { Name: "Anna's", DicBuilds.Count: > 0 }, "the new guild");
        var limits = Core.Data.ConfigManager.GetInstance().UnionCupLimit();
        Assert.Equal(limits.GetItemByIndex(1)!.Id, Guild.CupLimit);
        AwaitHome();
        Enter();
    }

    private void Type<TWindow>(string text)
        where TWindow : UIGuildEditWindow
    {
        var window = game.AwaitSeen<TWindow>();
        // Nobody has to click the field first, nor the button twice.
        Assert.Equal(window.m_inputField!.Object, World.Current.Pointers.Selected);
        window.m_inputField.Type(text);
        World.Current.Pointers.Select(null);
        window.m_confirmBtn!.Click();
        game.Await(() => window.IsGone(), "the server's word");
        game.Run(0.6);
    }

    private void TakeMembers()
    {
        Pass(600);
        World.Current.FindFirst<UIGuildMainWindow>()!.MemberBtn!.Click();
        var window = game.AwaitSeen<UIUnionMemberWindow>();
        game.Await(() => window.text_apply!.Text == "Applications (3)", "applicants");
        window.toggle_apply!.IsOn = true;
        game.Run(0.3);
        window.applyList!.Object.GetInChildren<UIUnionMemberCell>()!.button_pass!.Click();
        game.Await(() => window.text_apply!.Text == "Applications (2)", "the first one's welcome");
        game.Run(0.5);
        window.btn_all_pass!.Click();
        game.Await(() => window.noapply_deal!.IsActive, "the others' welcome");
        game.Run(0.5);
        window.button_back!.Click();
        game.Run(0.5);
        Assert.Equal(4, Guild.CurrentMemberNumber);
    }

    private void Build()
    {
        new MailRequest().GetOneKeyRecive();
        game.Await(() => Guild.UnionCoin == 50, "the first coins");
        game.Run(1);
        var plot = World
            .Current.FindAll<GuildBuilding>()
            .First(place => place.BuildType == Core.Data.GuildBuildType.RESEARCH_CENTER);
        new Hand(game).Tap(plot.Object.Position);
        game.AwaitSeen<UIGuildUnlockWindow>().UnlockBtn!.Click();
        game.Await(() => plot.Building is { UpEndTime: > 0 }, "the work");
        game.Run(0.6);

        new Hand(game).Tap(plot.Object.Position);
        World.Current.FindFirst<GuildSelectBuildPanel>()!.btnBuildAccelerate!.Click();
        var haste = game.AwaitSeen<UIGuildAccelerateWindow>();
        game.Await(() => haste.RewardValue!.Text != "", "the ways to help");
        Assert.False(haste.RewardValue!.Object.IsActiveInTree);
        haste.SelectCell(0);
        Assert.True(haste.RewardValue.Object.IsActiveInTree);
        var end = plot.Building!.UpEndTime;
        haste.AccelerateBtn!.Click();
        game.Await(() => plot.Building!.UpEndTime < end && Guild.UnionCoin > 0, "the help");
        game.Run(0.5);
        haste.closeBtn!.Click();
        game.Run(0.5);
        Pass(12 * 3600);
        game.Await(() => plot.Building is { Lv: 1, UpEndTime: 0 }, "the building");
    }

    private void Research()
    {
        lock (game.Servers.Game.Turn)
        {
            var player = game.Servers.Game.Players.All.Single();
            game.Servers.Game.Guilds.Of(player)!.AddPieces(20100, 50);
            player["role"]["union_coin"] = 500;
        }
        World.Current.FindFirst<UIGuildMainWindow>()!.UnionTechButton!.Click();
        game.AwaitSeen<UIUnionTechCenterWindow>();
        game.Run(0.3);
        World
            .Current.FindAll<UnionTechType>()
            .First(tree => tree.text_techtype!.Text == "Fleets")
            .button_choose!.Click();
        var tree = game.AwaitSeen<UIUnionTechWindow>();
        tree.techDetai!.button_uplevel!.Click();
        game.Await(() => DataPool.Instance.unionTechMgr.IsItemInResearch(20100), "the research");
        Assert.True(tree.techDetai.button_speedup!.Object.IsActive);
        UIManager.Instance.PopWindow();
        UIManager.Instance.PopWindow();
        game.Run(0.6);
    }

    private void Shop()
    {
        var coins = Guild.UnionCoin;
        World.Current.FindFirst<UIGuildMainWindow>()!.ShopBtn!.Click();
        var shop = game.AwaitSeen<UIShopBuyUnionShopWindow>();
        shop.OnTypeChangeClick(UIShopBuyUnionShopWindow.PageType.BuyEquip);
        game.Run(0.5);
        shop.scroll!.Object.GetInChildren<UIShopBuyUnionShopCell>()!.btnBuy!.Click();
        game.Await(() => Guild.UnionCoin < coins, "the bill");
        game.Run(1);
        UIManager.Instance.PopWindow();
        game.Run(0.6);
    }

    private void Manage()
    {
        World.Current.FindFirst<UIGuildMainWindow>()!.MemberBtn!.Click();
        var window = game.AwaitSeen<UIUnionMemberWindow>();
        Choose(0).btn_upper!.Click();
        game.Answer(box => box.btnOk);
        game.Await(() => Guild.NeedUpdate, "the promotion");
        game.Run(0.5);
        World.Current.FindFirst<UIUnionMemberInfoWindow>()!.btn_close!.Click();
        game.Run(0.8);
        Choose(1).btn_kick!.Click();
        game.Answer(box => box.btnOk);
        game.Await(() => Guild.CurrentMemberNumber == 3, "the farewell");
        game.Run(0.5);
        World.Current.FindFirst<UIUnionMemberInfoWindow>()!.btn_close!.Click();
        game.Await(() => window.text_member!.Text == "Members 3/20", "the new list");
        game.Run(0.5);
        window.button_back!.Click();
        game.Run(0.5);

        UIUnionMemberInfoWindow Choose(int other)
        {
            window
                .memberList!.Object.GetAllInChildren<UIUnionMemberCell>()
                .Where(cell => !cell.text_name!.Text.Contains("(you)"))
                .ElementAt(other)
                .OnSellect();
            return game.AwaitSeen<UIUnionMemberInfoWindow>();
        }
    }

    private void Talk()
    {
        World.Current.FindFirst<UIGuildMainWindow>()!.GuildIcon!.Object.Get<Button>()!.Click();
        game.Await(
            () =>
                World.Current.FindFirst<UITipWindow>()?.TipText
                == Localization.Instance.GetString(Language.GUILD_NO_NOTICE),
            "the word that there is no notice"
        );
        game.Run(0.5);
        World.Current.FindFirst<UIGuildMainWindow>()!.ChatBtn!.Click();
        var window = game.AwaitSeen<UIChatWindow>();
        // Harmless here, though not in German.
        window.ChatContent!.Text = "Thick mist ahead";
        window.SendBtn!.Click();
        game.Await(() => Last is { ChatType: ChatShowType.MyContent }, "the own line");
        Assert.Contains("mist", Last!.Content);
        Pass(41);
        game.Await(() => Last is { ChatType: ChatShowType.OtherContent }, "an answer");
        game.Run(0.5);
        window.PopBtn!.Click();
        game.Run(0.5);
    }

    private static ChatItemData? Last => DataPool.Instance.ChatData.GetLastChatData();

    private void Restart()
    {
        LoginGame.Instance.LogoutGame(true);
        game.Await(() => game.Scene == "LoginScene", "the login");
        game.StopServers();
        game.StartServers();
        game.LogIn("Anna");
        game.AwaitPort();
        game.Run(1);
        Assert.Contains(
            DataPool.Instance.ChatData.ChatDataList,
            line => line.ChatType == ChatShowType.MyContent
        );
        Enter();
        Assert.Equal(("Anna's", 3), (Guild.Name, Guild.CurrentMemberNumber));
        Assert.Equal(1, Guild.GetGuildBuildByType(Core.Data.GuildBuildType.RESEARCH_CENTER)!.Lv);
    }

    private void Enter()
    {
        game.Run(1);
        World.Current.FindFirst<UIMainWindow>()!.btnGuild!.Click();
        game.Await(() => game.Scene == "SociatyScene", "the guild's port");
        game.AwaitSeen<UIGuildMainWindow>();
    }

    /// <summary>A new member stays in his port, with all windows closed.</summary>
    private void AwaitHome()
    {
        game.Await(() => UIManager.Instance.GetTopWndName() == "uimain", "the end of the windows");
        game.AwaitPort();
    }

    /// <summary>The next ping brings what has become of it.</summary>
    private void Pass(int seconds)
    {
        ServerTime.Ahead += seconds;
        game.Run(11);
    }
}
