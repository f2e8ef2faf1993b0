using System.Reflection;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Game.Guild;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Tests.Game;

/// <summary>Two players of one machine lead a guild: one after the other, with the titles and rights that they give each other.</summary>
public sealed class GuildOfTwoTests : PlayedGuild
{
    private const int Anna = 70;
    private const int Ben = 71;

    private const int AcceptedMail = 17400;
    private const int EndedMail = 15005;

    public GuildOfTwoTests()
    {
        Client.Leave();
        Client.LogIn(Server, Ben);
        Client.Leave();
        Client.LogIn(Server);
        // He was in a guild before, so no present welcomes him.
        Server.Players.Get(Ben)["union"]["rewarded"] = true;
        Assert.Equal(200, Found("Anna's", "ANN"));
    }

    private Guild Guild => Server.Guilds.All.Single(guild => guild.Name == "Anna's");

    private int TitleOf(int player) => Guild.Find(player)?.Title ?? 0;

    /// <summary>Ben plays where nobody looks on.</summary>
    private int AskAsBen(string route, params (string Name, JsonData Value)[] data)
    {
        var body = new JsonData();
        foreach (var (name, value) in data)
            body[name] = value;
        lock (Server.Turn)
            return Server
                .Routes.Find(route)!(
                    new Request(Server.Players.Get(Ben), route, body, null!, Server)
                )
                .Code;
    }

    private IEnumerable<int> MailsOf(int player) =>
        Mailbox
            .Of(Server.Players.Get(player), Mailbox.Notices)
            .Select(mail => JsonUtil.GetInt32(mail, "mail_str_id", 0));

    private void TakeIn()
    {
        Assert.Equal(200, AskAsBen(ProtocolRoute.GUILD_APPLY_JOIN, ("union_id", Guild.Id)));
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_ENTRY_ACCEPT, ("apply_cid", Ben)));
    }

    [Fact]
    public void A_guild_is_joined_handed_over_given_back_and_ended()
    {
        Assert.Equal(200, AskAsBen(ProtocolRoute.GUILD_APPLY_JOIN, ("union_id", Guild.Id)));
        Assert.Equal(200, AskAsBen(ProtocolRoute.GUILD_REVOKE_JOIN, ("union_id", Guild.Id)));
        Assert.NotEqual(200, Ask(ProtocolRoute.GUILD_ENTRY_ACCEPT, ("apply_cid", Ben)));
        TakeIn();
        Assert.Contains(AcceptedMail, MailsOf(Ben));

        // Nobody gives his own title away but by handing the guild over, and only the president does that.
        Assert.Equal(200, SetTitle(Ben, GuildPosition.VicePresident));
        Assert.Equal((int)Refusal.Title, SetTitle(Ben, GuildPosition.President));
        Assert.Equal((int)Refusal.Title, AskAsBen(ProtocolRoute.GUILD_TRANSFER, ("set_uid", Ben)));
        Assert.Equal(
            (int)Refusal.NobodyThere,
            Ask(ProtocolRoute.GUILD_TRANSFER, ("set_uid", Anna))
        );
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_TRANSFER, ("set_uid", Ben)));
        Assert.Equal((2, 1), (TitleOf(Anna), TitleOf(Ben)));
        Client.StepUntil(() => DataPool.Instance.guildDataMgr.Position == 2);
        Assert.Equal((int)Refusal.Title, Ask(ProtocolRoute.GUILD_DISMISS));

        Assert.Equal(200, AskAsBen(ProtocolRoute.GUILD_RETIRE));
        Assert.Equal((1, 5), (TitleOf(Anna), TitleOf(Ben)));
        Assert.Equal((int)Refusal.NoTitle, AskAsBen(ProtocolRoute.GUILD_RETIRE));

        Assert.Equal(200, Ask(ProtocolRoute.GUILD_DISMISS));
        Assert.DoesNotContain(Server.Guilds.All, guild => guild.Name == "Anna's");
        Assert.Contains(EndedMail, MailsOf(Ben));
        Client.StepUntil(() => DataPool.Instance.roleDataMgr.GuildID == 0);
        Assert.Equal(200, AskAsBen(ProtocolRoute.CLI_SYNC_SERVER_TIME));

        int SetTitle(int player, int title) =>
            Ask(ProtocolRoute.GUILD_SET_POSITION, ("set_uid", player), ("position", title));
    }

    [Fact]
    public void The_president_says_what_each_title_may_do_and_windows_hear_of_it()
    {
        TakeIn();
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_INFO));
        var known = DataPool.Instance.guildDataMgr;
        Client.StepUntil(() => known.Position == GuildPosition.President);
        known.InitBaseInfo(Guild.DescribeToMembers());
        Assert.True(known.HasPriviledge(GuildPriviledgeType.TRANSFER));
        Assert.Empty(
            known
                .GetPriviledge(GuildPosition.OldMember)!
                .PermissionList.Except([
                    GuildPriviledgeType.START_FIGHT,
                    GuildPriviledgeType.COLLECT_RES,
                ])
        );

        Assert.Equal((int)Refusal.Title, Rename());
        Assert.Equal(200, Allow(GuildPriviledgeType.EDIT_BASIC_INFO));
        Assert.Equal(200, Rename());
        // Those above him keep what they have, and he can't pass on what isn't his.
        Assert.Equal((int)Refusal.Title, AskAsBen(ProtocolRoute.GUILD_PERMISSION_LIST, Rights(4)));
        Assert.Equal(200, Allow());
        Assert.Equal((int)Refusal.Title, Rename());
        Assert.Equal(
            (int)Refusal.Title,
            Ask(ProtocolRoute.GUILD_PERMISSION_LIST, Rights(GuildPosition.President))
        );

        int Rename() => AskAsBen(ProtocolRoute.GUILD_SET_BASIC_INFO, ("code_name", "BEN"));

        int Allow(params int[] rights) =>
            Ask(ProtocolRoute.GUILD_PERMISSION_LIST, Rights(GuildPosition.OldMember, rights));

        static (string, JsonData)[] Rights(int title, params int[] rights) =>
            [
                ("position", title),
                ("permission_list", JsonData.NewArray(rights.Select(right => (JsonData)right))),
            ];
    }

    [Fact]
    public void What_members_give_to_the_guild_hastens_its_works()
    {
        Ask(ProtocolRoute.MAIL_MAILONEKEY_RECIVE);
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_BUILD, ("build_type", Centre)));
        Assert.Equal((int)Refusal.Taken, Ask(ProtocolRoute.GUILD_BUILD, ("build_type", Fort)));
        Assert.Equal((int)Refusal.Resources, Hasten());
        var gold = Number("gold");
        Assert.Equal((int)Refusal.Resources, Donate(-100));
        Assert.Equal((int)Refusal.Resources, Donate(gold + 1));
        Assert.Equal(200, Donate(150));
        Assert.Equal(gold - 150, Number("gold"));
        var (end, coins) = (Guild.EndOf(Centre), GuildPurse.Owned(Player));
        Assert.Equal(200, Hasten());
        Assert.Equal((end - 300, coins), (Guild.EndOf(Centre), GuildPurse.Owned(Player)));
        // The second time of the day costs more than is left.
        Assert.Equal((int)Refusal.Resources, Hasten());
        var own = Client.Ask(ProtocolRoute.GUILD_GET_OWN_DETAIL_INFO).JsonObject!["union_info"];
        Assert.Equal(50, JsonUtil.GetInt32(own, "gold", 0));

        int Donate(int amount) => Ask(ProtocolRoute.GUILD_RES_DONATE, ("gold", amount));
        int Hasten() => Ask(ProtocolRoute.GUILD_BUILDING_ACCELERATE, ("build_id", Centre));
    }

    [Fact]
    public void Every_request_about_guilds_has_an_answer()
    {
        string[] last =
        [
            nameof(GuildRequest.Retire),
            nameof(GuildRequest.Quit),
            nameof(GuildRequest.Dismiss),
        ];
        var operations = typeof(GuildRequest)
            .GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly)
            .OrderBy(operation => Array.IndexOf(last, operation.Name))
            .ToList();
        Assert.Equal(95, operations.Count);
        foreach (var operation in operations)
        {
            var code = 0;
            var request = new GuildRequest
            {
                OnSuccess = reply => code = reply.Code,
                OnError = reply => code = reply.Code,
                IsShowTip = false,
            };
            operation.Invoke(
                request,
                [.. operation.GetParameters().Select(each => Something(each.ParameterType))]
            );
            Client.StepUntil(() => code != 0);
            Assert.True(code != (int)Refusal.NotOpenYet, operation.Name);
        }
        Assert.DoesNotContain(
            Client.App.Core.Lines,
            line => line.Contains("Practice server, route")
        );

        static object Something(Type type) =>
            type == typeof(string) ? "Anna"
            : type == typeof(JsonData) ? JsonData.NewArray()
            : Convert.ChangeType(1, type);
    }
}
