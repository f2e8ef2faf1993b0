using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Guild;
using Saltmere.Game.Social;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Guild;

/// <summary>What the client keeps of the player's guild, and how its windows follow it.</summary>
public sealed class GuildDataTests : IDisposable
{
    private const int Armour = 20100;
    private const int Shells = 20200;

    private readonly WindowGame game = new();

    public GuildDataTests() => WindowGame.LoadTables();

    private static DataPool Pool => DataPool.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Who_changes_guilds_keeps_nothing_of_the_former_one()
    {
        Pool.roleDataMgr.Init(JsonData.Parse("""{"uid":70,"union_id":3}"""));
        Pool.guildDataMgr.InitBaseInfo(JsonData.Parse("""{"name":"Harbour Lights"}"""));
        Pool.guildDataMgr.UpdateBuild(
            JsonData.Parse("""{"build_list":{"10001":{"lv":3},"0":{"lv":9}}}""")
        );
        Pool.unionTechMgr.Init();
        Pool.unionTechMgr.InitServerData(Levels(Armour, 2, 0));
        Pool.ChatData.AddChatData(JsonData.Parse("""{"msg":"Ahoy"}"""));
        Assert.Equal(3, Pool.guildDataMgr.GetGuildMainFortLevel());
        Assert.Single(Pool.guildDataMgr.DicBuilds);

        // News of the same role change nothing.
        Pool.roleDataMgr.Init(JsonData.Parse("""{"gold":5}"""));
        Assert.Equal("Harbour Lights", Pool.guildDataMgr.Name);
        Pool.roleDataMgr.Init(JsonData.Parse("""{"union_id":4}"""));
        Assert.Equal(
            ("", 0, false),
            (
                Pool.guildDataMgr.Name,
                Pool.guildDataMgr.GetGuildMainFortLevel(),
                Pool.guildDataMgr.IsGetInfo
            )
        );
        Assert.Null(Pool.unionTechMgr.GetUnionTechItem(Armour));
        Assert.Empty(Pool.ChatData.ChatDataList);
    }

    [Fact]
    public void Rights_go_by_title()
    {
        var guild = Pool.guildDataMgr;
        guild.Init(JsonData.Parse("""{"position":2}"""));
        guild.InitPriviledge(
            JsonData.Parse(
                """{"permission":[{"permission_list":[1,2]},{"permission_list":{"a":"6"}}]}"""
            )
        );
        Assert.True(guild.HasPriviledge(GuildPriviledgeType.MEMBER_MANAGE));
        Assert.False(guild.HasPriviledge(GuildPriviledgeType.TRANSFER));
        guild.InitPriviledge(new JsonData());
        Assert.True(guild.HasPriviledge(GuildPriviledgeType.MEMBER_MANAGE));
        guild.InitPriviledge(JsonData.Parse("""{"permission":[]}"""));
        Assert.False(guild.HasPriviledge(GuildPriviledgeType.MEMBER_MANAGE));
    }

    [Fact]
    public void A_research_ends_only_by_its_own_news_and_no_level_is_below_the_first()
    {
        var known = Pool.unionTechMgr;
        known.InitServerData(Levels(Armour, 3, 0));
        known.Init();
        Assert.True(known.GetUnionTechItem(Armour)!.Islock);
        Assert.Equal("0/4", known.GetUnlockedTechDes(UnionSkillTreeType.ArmsKind));
        var soon = (TimeSync.Instance.GetServerTime() + 100) * 1000L;
        known.InitServerData(Levels(Armour, 0, soon));
        known.InitServerData(Levels(Shells, 2, 0));
        Assert.True(known.IsItemInResearch(Armour));
        Assert.Equal(1, known.GetUnionTechItem(Armour)!.GetLev);
        Assert.Equal("2/4", known.GetUnlockedTechDes(UnionSkillTreeType.ArmsKind));
        known.InitServerData(Levels(Armour, 5, 0));
        Assert.False(known.IsItemInResearch(Armour));
        var highest = known.GetUnionTechItem(Armour)!;
        Assert.Equal(
            (true, false, "", 1f),
            (
                highest.IsMaxLevel,
                highest.CanUpgrade,
                highest.NextLevelSkillDes,
                highest.PiecePercentFloat
            )
        );
    }

    [Fact]
    public void An_offer_of_the_shop_is_replaced_as_a_whole()
    {
        var shop = Pool.unionShopDataMgr;
        shop.Init(
            JsonData.Parse(
                """{"unionshop_refresh_time":9,"unionshop_commodity_list":{"a":{"id":4,"remain_num":1},"b":{"id":2}}}"""
            )
        );
        Assert.Equal([4, 2], shop.ListUnionShopItemData.Select(item => item.Id));
        shop.Init(JsonData.Parse("""{"unionshop_refresh_time":10}"""));
        Assert.Equal((10, 1), (shop.RefreshTime, shop.GetUnionShopItemData(4)!.RemainNum));
        shop.Init(JsonData.Parse("""{"unionshop_commodity_list":[]}"""));
        Assert.True(shop.IsUnionShopInit);
    }

    [Theory]
    [InlineData(1, "Ann", "10001", "2", "Ann began to build the Main Fort, level 2.")]
    [InlineData(7, "20100", "3", "", "The research of Armour Belts has reached level 3.")]
    [InlineData(15, "Ann", "Ben", "3", "Ann promoted Ben to Officer.")]
    [InlineData(8, "Ann", "spare", "", "Ann founded the guild.")]
    [InlineData(3, "7", "2", "", "")]
    [InlineData(99, "Ann", "", "", "")]
    public void Lines_of_the_log_name_what_they_tell_of(
        int kind,
        string one,
        string two,
        string three,
        string text
    )
    {
        var line = new GuildLogItemData();
        line.InitGuidLogItemData(
            kind,
            [one, two, three],
            ConfigManager.GetInstance().UnionLog().GetConfig(),
            "now"
        );
        Assert.Equal((text, "now"), (line.LogInfo, line.LogTime));
        game.Core.Lines.Clear();
    }

    [Fact]
    public void The_chat_keeps_a_hundred_lines_with_the_time_where_nobody_spoke()
    {
        var chat = Pool.ChatData;
        Pool.roleDataMgr.Init(JsonData.Parse("""{"uid":70}"""));
        foreach (var time in (int[])[1000, 1299, 1599])
            chat.AddChatData(Line(time, 70));
        Assert.Equal(
            [
                ChatShowType.Time,
                ChatShowType.MyContent,
                ChatShowType.MyContent,
                ChatShowType.Time,
                ChatShowType.MyContent,
            ],
            chat.ChatDataList.Select(line => line.ChatType)
        );
        for (var i = 0; i < 100; i++)
            chat.AddChatData(Line(1600 + i, 5));
        chat.AddChatData(Line(9000, 5));
        Assert.Equal(100, chat.ChatDataList.Count);
        Assert.Equal(
            [ChatShowType.Time, ChatShowType.OtherContent],
            chat.ChatDataList.TakeLast(2).Select(line => line.ChatType)
        );

        static JsonData Line(int time, int from) =>
            new()
            {
                ["time"] = time,
                ["cid"] = from,
                ["msg"] = "Ahoy",
            };
    }

    [Fact]
    public void Phrases_are_masked_whatever_blank_stands_in_them()
    {
        var filter = new TrieFilter();
        filter.AddKey("sea dog");
        Assert.Equal("Old *******!", filter.Replace("Old SEA\u00a0dog!", '*'));
        Assert.True(filter.HasBadWord("a sea\u00a0dog"));
    }

    [Fact]
    public void Counters_and_names_follow_the_guild()
    {
        ((WindowScene)GalleryScene.Find("UIGuildMain")!).Open();
        game.Run(0.5);
        var coins = game.World.FindFirst<GuildCoinInfoControl>()!;
        GuildPush.OnGuildChanged(JsonData.Parse("""{"union_coin":77}"""));
        Assert.Equal("77", coins.value!.Text);
        GuildPush.OnGuildGroupChanged(JsonData.Parse("""{"name":"New Name"}"""));
        Assert.Equal("New Name", game.World.FindFirst<UIGuildMainWindow>()!.GuildName!.Text);
    }

    [Fact]
    public void A_refused_setting_leaves_what_the_player_has_chosen_until_the_guild_has_news()
    {
        ((WindowScene)GalleryScene.Find("UIGuildBaseInfoWindow")!).Open();
        game.Run(0.5);
        var form = game.World.FindFirst<UIGuildInfo>()!;
        Assert.Equal(1, form.ReviewDrop!.Value);
        form.ReviewDrop.Value = 0;
        game.Run(0.5);
        Assert.Equal(0, form.ReviewDrop.Value);
        GuildPush.OnGuildGroupChanged(JsonData.Parse("""{"slogan":"Ahoy"}"""));
        Assert.Equal(1, form.ReviewDrop.Value);
        Assert.All(game.Core.Errors, error => Assert.True(NoServer.IsMeant(error)));
        game.Core.Lines.Clear();
    }

    [Fact]
    public void Each_page_of_the_log_keeps_its_own_lines()
    {
        ((WindowScene)GalleryScene.Find("UIUnionLogWindow")!).Open();
        game.Run(0.3);
        var window = game.World.FindFirst<UIUnionLogWindow>()!;
        window.Show(
            UnionLogType.LogType.MembersLog,
            JsonData.Parse(
                """{"log_list":[{"log_event_id":9,"param_list":["Ann"]}],"is_last_page":true}"""
            )
        );
        Assert.Equal(7, window.GetNumberOfRowsForTableView(window.m_DomainTableView!));
        // What is new is marked on the open page, too, until the player has changed pages.
        Pool.guildDataMgr.NewLogType = UnionLogType.LogType.TerritoryLog;
        window.ShowTip();
        Assert.True(window.tip_TerritoryLog!.IsActive);
        window.ToggleTab(UIUnionLogWindow.TabType.MemberLog);
        Assert.Equal(1, window.GetNumberOfRowsForTableView(window.m_MemberTableView!));
        game.Run(0.3);
        Assert.All(game.Core.Errors, error => Assert.True(NoServer.IsMeant(error)));
        game.Core.Lines.Clear();
    }

    private static JsonData Levels(int technology, int level, long end) =>
        new()
        {
            ["technology_industrial_revolution"] = new JsonData
            {
                [$"{technology}"] = new JsonData { ["lv"] = level, ["up_end_time_ms"] = end },
            },
        };
}
