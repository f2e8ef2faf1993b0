using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game;
using Saltmere.Practice.Game;
using Saltmere.Practice.Game.Guilds;
using Saltmere.Practice.Game.GuildWar;

namespace Saltmere.Practice.Tests.Game;

/// <summary>A player founds a guild or joins one, among captains whom nobody plays.</summary>
public sealed class GuildTests : PlayedGuild
{
    [Fact]
    public void The_ranking_begins_with_the_strongest()
    {
        var ranking = Client.Ask(ProtocolRoute.GUILD_RANK_LIST).JsonObject;
        var powers = JsonUtil
            .GetValues(ranking, "union_list")
            .Select(guild => JsonUtil.GetInt64(guild, "fight_power", 0))
            .ToList();
        Assert.True(powers.Distinct().Count() > 1);
        Assert.Equal(powers.OrderDescending(), powers);
    }

    [Fact]
    public void Founding_costs_diamonds_brings_coins_and_then_applicants()
    {
        var diamonds = Number("diamond");
        Assert.Equal((int)Refusal.UnfitName, Found("An", "ANN"));
        Assert.Equal((int)Refusal.UnfitName, Found("Anna's", "A_N"));
        Assert.Equal((int)Refusal.NameTaken, Found("nordlicht", "ANN"));
        Assert.Equal((int)Refusal.NameTaken, Found("Anna's", "nol"));
        Assert.Equal(diamonds, Number("diamond"));
        Assert.Equal(200, Found("Anna's", "ANN"));
        Assert.Equal(diamonds - 100, Number("diamond"));
        Assert.Equal((1, Own.Id), (Own.FortLevel, Number("union_id")));
        Client.StepUntil(() => DataPool.Instance.roleDataMgr.GuildID == Own.Id);
        Assert.Equal(200, Ask(ProtocolRoute.MAIL_MAILONEKEY_RECIVE));
        Client.StepUntil(() => DataPool.Instance.guildDataMgr.UnionCoin == 50);

        Pass(600);
        Assert.Equal(3, Own.Applicants.Count);
        var applicant = Own.Applicants[0].Id;
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_ENTRY_ACCEPT, ("apply_cid", applicant)));
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_REFUSE, ("apply_cid", Own.Applicants[0].Id)));
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_ENTRY_ACCEPT_ALL));
        Assert.Equal((3, 0), (Own.Count, Own.Applicants.Count));

        // Titles: only those below one's own, and not above the next one's number.
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_UP_PROFESSIONAL_TITLE, ("cid", applicant)));
        Assert.Equal(4, Own.Find(applicant)!.Title);
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_DOWN_PROFESSIONAL_TITLE, ("cid", applicant)));
        Assert.Equal(
            (int)Refusal.Title,
            Ask(ProtocolRoute.GUILD_DOWN_PROFESSIONAL_TITLE, ("cid", applicant))
        );
        Assert.Equal((int)Refusal.Title, Ask(ProtocolRoute.GUILD_KICK_MEMBER, ("kick_cid", 70)));
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_KICK_MEMBER, ("kick_cid", applicant)));
        Assert.Equal(2, Own.Count);

        // The next one follows when the president leaves, and the guild goes on after a restart.
        var guild = Own.Id;
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_QUIT));
        Client.StepUntil(() => DataPool.Instance.roleDataMgr.GuildID == 0);
        Assert.Equal(
            (int)Refusal.JustLeft,
            Ask(ProtocolRoute.GUILD_APPLY_JOIN, ("union_id", guild))
        );
        Client.Leave();
        Restart();
        Assert.Equal(1, Server.Guilds.Find(guild)!.President!.Title);
        Assert.False(Server.Guilds.Find(guild)!.IsPlayed);
    }

    [Fact]
    public void A_guild_that_ends_takes_the_reports_of_its_fights_along()
    {
        Found("Anna's", "ANN");
        var guild = Own.Id;
        foreach (var each in (int[])[guild, guild * 10])
            WarReports.Keep(Server, each, 1, new JsonData());
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_QUIT));
        Assert.Null(Server.Guilds.Find(guild));
        Assert.Null(WarReports.Find(Server, guild, 1));
        Assert.NotNull(WarReports.Find(Server, guild * 10, 1));
    }

    [Fact]
    public void The_log_stands_in_the_order_of_time_whatever_is_noted_first()
    {
        Found("Anna's", "ANN");
        var request = new Request(Player, "", new JsonData(), Server.Find(70)!, Server);
        var now = ServerTime.Now;
        foreach (var later in new[] { 50, 10, 30 })
            GuildNews.Note(request, Own, GuildEvent.Joined, now + later, $"{later}");
        var lines = Own.State["log"]!.Items.TakeLast(3).ToList();
        Assert.Equal(["10", "30", "50"], lines.Select(line => $"{line["param_list"]![0]}"));
        var first = lines[0]["id"]!.ToInt32();
        Assert.Equal([first, first + 1, first + 2], lines.Select(line => line["id"]!.ToInt32()));
    }

    [Fact]
    public void Guilds_that_would_take_a_player_are_offered_before_those_nearest_to_him()
    {
        var strict = Server.Guilds.All.First(guild => guild.CupsNeeded > 0 && !guild.IsFull);
        Player["role"]["fight_power"] = strict.Power / strict.Count;
        var first = Client.Ask(ProtocolRoute.GUILD_JOINLIST, new JsonData { ["page"] = 0 });
        var offered = JsonUtil.GetValues(first.JsonObject, "union_list")[0];
        Assert.Equal(0, Server.Guilds.Find(JsonUtil.GetInt32(offered, "union_id", 0))!.CupsNeeded);
    }

    [Fact]
    public void Who_joins_waits_for_review_and_takes_nothing_along_from_the_guild_before()
    {
        var open = Server.Guilds.All.First(guild => !guild.IsReviewed && guild.CupsNeeded == 0);
        var reviewed = Server.Guilds.All.First(guild => guild.IsReviewed && !guild.IsFull);
        var strict = Server.Guilds.All.First(guild => guild.CupsNeeded > 0);
        Assert.Equal(
            (int)Refusal.FewTrophies,
            Ask(ProtocolRoute.GUILD_APPLY_JOIN, ("union_id", strict.Id))
        );
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_APPLY_JOIN, ("union_id", reviewed.Id)));
        Assert.Equal(0, Number("union_id"));
        Pass(601);
        Assert.Equal(reviewed.Id, Number("union_id"));
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_INFO));
        Client.StepUntil(() => DataPool.Instance.guildDataMgr.Position == 5);

        Assert.Equal(200, Ask(ProtocolRoute.GUILD_QUIT));
        Client.StepUntil(() => DataPool.Instance.guildDataMgr.Position == 0);
        Pass(1801);
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_APPLY_JOIN, ("union_id", open.Id)));
        Assert.Equal(open.Id, Number("union_id"));
        // A member of the lowest title decides on nobody and builds nothing.
        Assert.Equal((int)Refusal.Title, Ask(ProtocolRoute.GUILD_ENTRY_ACCEPT_ALL));
        Assert.Equal((int)Refusal.Title, Ask(ProtocolRoute.GUILD_UPGRADE, ("build_id", Fort)));
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_APPLY_LIST, ("union_id", open.Id)));
    }

    [Fact]
    public void Works_are_paid_in_coins_hastened_by_members_and_end_by_themselves()
    {
        Found("Anna's", "ANN");
        Assert.Equal(
            (int)Refusal.GuildCoins,
            Ask(ProtocolRoute.GUILD_UPGRADE, ("build_id", Centre))
        );
        Ask(ProtocolRoute.MAIL_MAILONEKEY_RECIVE);
        // A first building costs what the row of its first level says, and takes the time of the row before.
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_UPGRADE, ("build_id", Centre)));
        Assert.Equal(0, GuildPurse.Owned(Player));
        Assert.InRange(Own.EndOf(Centre) - ServerTime.Now, 995, 1000);
        Assert.Equal((int)Refusal.Busy, Ask(ProtocolRoute.GUILD_UPGRADE, ("build_id", Fort)));

        var gold = Number("gold");
        Assert.Equal(200, Hasten());
        Assert.Equal(gold - 100, Number("gold"));
        Assert.Equal((10, 10), (GuildPurse.Owned(Player), Number("union_point")));
        Assert.Equal(1, Own.PiecesOf(Shells));
        Assert.InRange(Own.EndOf(Centre) - ServerTime.Now, 695, 700);
        // Each further time costs more, up to the last row. The work ends with it.
        Assert.Equal(200, Hasten());
        Assert.Equal(200, Hasten());
        Assert.Equal(gold - 500, Number("gold"));
        Assert.Equal((1, 0), (Own.LevelOf(Centre), Own.Site));
        Assert.Equal((int)Refusal.WorkDone, Hasten());

        Assert.Equal(200, Ask(ProtocolRoute.GUILD_TECHNOLOGY_RESEARCH, ("technology_id", Shells)));
        Assert.Equal(1, Own.LevelOfTechnology(Shells));
        Pass(501);
        Assert.Equal(2, Own.LevelOfTechnology(Shells));
        Assert.Equal(
            (int)Refusal.ResearchCentre,
            Ask(ProtocolRoute.GUILD_TECHNOLOGY_RESEARCH, ("technology_id", Shells))
        );

        // Who has spent his coins isn't stuck: where nothing was under way for a day, a member begins the cheapest.
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_SET_BASIC_INFO, ("is_check", 0)));
        Pass(3 * Day);
        Assert.True(Own.Count > 3);
        Assert.True(Own.Site != 0 || Own.FortLevel + Own.LevelOf(Centre) > 2);

        int Hasten() =>
            Ask(ProtocolRoute.GUILD_BUILDING_ACCELERATE, ("build_id", Centre), ("res_type", 1));
    }

    [Fact]
    public void The_shop_sells_each_offer_once_and_has_others_the_next_day()
    {
        Found("Anna's", "ANN");
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_INFO));
        var shop = DataPool.Instance.unionShopDataMgr;
        Client.StepUntil(() => !shop.IsUnionShopInit);
        Assert.Equal([7], shop.ListUnionShopItemData.Select(item => item.Id));
        Assert.Equal((int)Refusal.GuildCoins, Buy(7));
        Ask(ProtocolRoute.MAIL_MAILONEKEY_RECIVE);
        var guns = Player["bag"]["gun_list"]!.Count;
        Assert.Equal((int)Refusal.OfferGone, Buy(8));
        Assert.Equal(200, Buy(7));
        Assert.Equal((guns + 1, 20), (Player["bag"]["gun_list"]!.Count, GuildPurse.Owned(Player)));
        Client.StepUntil(() => shop.GetUnionShopItemData(7)!.RemainNum == 0);
        Assert.Equal((int)Refusal.Taken, Buy(7));
        Pass(Day);
        Client.StepUntil(() => shop.GetUnionShopItemData(7)!.RemainNum == 1);
        var diamonds = Number("diamond");
        Assert.Equal(200, Ask(ProtocolRoute.UNION_SHOP_REFRESH));
        Assert.Equal(diamonds - 100, Number("diamond"));

        // Who has better ships finds better goods, whatever the guild's fort is.
        Tables.Ship().Fill("Id;Hp;MainGunNum;Level", "301;900;2;5");
        Assert.Equal(200, Ask(ProtocolRoute.UNION_SHOP_REFRESH));
        Client.StepUntil(() => shop.GetUnionShopItemData(8) != null);
        Assert.Equal([8], shop.ListUnionShopItemData.Select(item => item.Id));

        int Buy(int id) => Ask(ProtocolRoute.UNION_SHOP_BUY, ("buy_id", id));
    }

    [Fact]
    public void A_message_reaches_all_and_is_answered()
    {
        var guild = Server.Guilds.All.First(each => !each.IsReviewed && each.CupsNeeded == 0);
        Ask(ProtocolRoute.GUILD_APPLY_JOIN, ("union_id", guild.Id));
        Assert.Equal(200, Say("Ahoy!"));
        Assert.Equal((int)Refusal.TooFast, Say("Ahoy!"));
        Assert.NotEqual(200, Say(new string('x', 154)));
        Pass(41);
        var lines = Own.State["chat"]!.Items;
        Assert.Equal(
            ["Ahoy!"],
            lines.Where(line => line["cid"]!.ToInt32() == 70).Select(line => $"{line["msg"]}")
        );
        Assert.NotEqual(70, lines[^1]["cid"]!.ToInt32());
        Client.StepUntil(() => DataPool.Instance.ChatData.ChatDataList.Count >= 2);

        // After a new login the last lines are there again.
        Client.Leave();
        Client.StepUntil(() => Server.Find(70) == null);
        DataPool.Instance.OnInit();
        Client.LogIn(Server);
        Ask(ProtocolRoute.USER_ROLE_INFO);
        Client.StepUntil(() => DataPool.Instance.ChatData.ChatDataList.Count >= 2);

        int Say(string text) => Ask(ProtocolRoute.UNION_CHAT_SEND_MSG, ("chat_msg", text));
    }

    [Fact]
    public void A_member_whose_file_is_gone_is_none_any_more_and_holds_up_nobody()
    {
        Found("Anna's", "ANN");
        foreach (var id in (int[])[71, 72])
            Server
                .Players.Get(id)
                .Change(() =>
                {
                    Server.Players.Get(id)["role"]["uid"] = id;
                    return Reply.Ok();
                });
        Own.Add(71, 1);
        Own.Find(70)!.Title = 2;
        Own.Apply(72, ServerTime.Now);
        var war = new Practice.Game.GuildWar.WarState(Own);
        var fleet = war.AddFleet(71, 1, Practice.Game.GuildWar.WarSide.Own);
        fleet.Corps = war.AddCorps(71, "Bo", Practice.Game.GuildWar.WarSide.Own, 1).Id;
        // Keeps all that.
        Assert.Equal(200, Ask(ProtocolRoute.UNION_FLEET_INFO));
        Client.Leave();
        Restart();
        foreach (var id in (int[])[71, 72])
        foreach (var file in Directory.GetFiles(Folder, $"{id}.*"))
            File.Delete(file);
        Client.LogIn(Server);
        Assert.Equal((1, 1, 0), (Own.Count, Own.President!.Title, Own.Applicants.Count));
        Assert.Empty(new Practice.Game.GuildWar.WarState(Own).Corps);
        Pass(8 * Day);
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_INFO));
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_JOINLIST, ("page", 0)));
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_QUIT));
    }

    [Theory]
    [InlineData("members")]
    [InlineData("war")]
    public void A_guild_that_can_t_be_read_holds_up_no_other(string part)
    {
        Assert.Equal(200, Found("Anna's", "ANN"));
        var (own, other) = (Own.Id, Server.Guilds.All.First(guild => guild.Id != Own.Id));
        other.State[part] = "torn";
        Server.Guilds.File.Save();
        Client.Leave();
        Restart();
        Client.LogIn(Server);
        Assert.Equal((own, null), (Own.Id, Server.Guilds.Find(other.Id)));
        Pass(8 * Day);
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_INFO));
        Assert.Equal(200, Ask(ProtocolRoute.GUILD_JOINLIST, ("page", 0)));
        Assert.Equal("torn", $"{Server.Guilds.File.Content["guilds"]![$"{other.Id}"]![part]}");
    }

    /// <summary>The guild and its founder's diamonds are written together, or neither.</summary>
    [Theory]
    [InlineData("guilds")]
    [InlineData("70")]
    public void A_guild_that_cant_be_written_is_none(string file)
    {
        var count = Server.Guilds.All.Count();
        var diamonds = Number("diamond");
        var block = Directory.CreateDirectory(Server.Players.PathOf(file) + ".new");
        Assert.Equal((int)Refusal.Failed, Found("Anna's", "ANN"));
        Assert.Equal((count, diamonds), (Server.Guilds.All.Count(), Number("diamond")));
        Assert.Null(Server.Guilds.Of(Player));
        block.Delete();
        Assert.Equal(200, Found("Anna's", "ANN"));
        Restart();
        Assert.Equal(("Anna's", count + 1), (Own.Name, Server.Guilds.All.Count()));
    }
}
