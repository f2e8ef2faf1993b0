/*
 * Checks the look-ups of the config services that do more than fetch a row by its key: they
 * filter, sort, group, sum or fall back to a default. Each test first fills the tables it needs
 * through Tables, then asks the service and compares Ids or numbers. The tables belong to the one
 * ConfigManager instance, so a fill has to come before the service call that reads it. Rows are
 * made so that a wrong choice, such as the last match instead of the first, gives another result.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;

namespace Saltmere.Core.Tests.Data.Services;

public sealed class LookupServiceTests : IDisposable
{
    private readonly TestCore core = new();

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public void Dispose() => core.Dispose();

    [Fact]
    public void AchievementsStandInTheirLines()
    {
        const string Columns = "Id;Sub_type;Recommend;Title";
        // As 7 and 20 share no factor, i * 7 % 20 takes each value from 0 to 19 once, and halving
        // gives each Recommend from 1 to 10 to two rows. Ids 1 and 4 both get 1, for example, so
        // the order among equals is tested too.
        var mainLine = Enumerable.Range(0, 20).Select(i => $"{i + 1};5;{(i * 7 % 20 / 2) + 1};t");
        Tables
            .Achievement()
            .Fill(
                Columns,
                [
                    .. mainLine,
                    "34;6;0;t",
                    "33;6;0;t",
                    "41;1004;0;t",
                    "42;1005;0;t",
                    "43;7;0;",
                    "44;7;0;t",
                    "45;25000;0;t",
                    "46;30000;0;t",
                    "47;30001;9;t",
                ]
            );
        var service = new ConfigAchievementService();
        var main = service.s_MainAchievementList.Select(row => (row.Recommend, row.Id)).ToList();
        Assert.Equal(20, main.Count);
        // Tuples compare by Recommend first and by Id second, so this demands both the sorting and
        // the rule for ties.
        Assert.Equal(main.Order(), main);
        Assert.Equal(main[1].Id, service.GetMainAchievementID([main[0].Id])!.Id);
        // Lines keep the order in which their Sub_type first appears in the table. Sub_type 1004
        // gets no line, and those from 25000 up stay out as well.
        Assert.Equal([6, 1005, 7], service.s_OtherAchievementList.Keys);
        // With nothing finished, each line offers its first open row by Id: 33 although 34 stands
        // before it in the table, and 44 because 43 has no title.
        Assert.Equal([33, 42, 44], Ids(service.GetOtherAchievementIdList([])));
        Assert.Equal([34, 44], Ids(service.GetOtherAchievementIdList([33, 42])));
        Assert.Equal([45], service.s_SdkEventAchievementList.Keys);
        Assert.Equal([33], Ids(service.GetAchievementList([33, 41, 43, 46, 47])));
        // The same three arguments find row 46 in the activity list but nothing through
        // GetAchievement.
        Assert.Equal([46], Ids(service.GetAchievementActivityList(30000, 0, 0)));
        Assert.Null(service.GetAchievement(30000, 0, 0));

        static IEnumerable<int> Ids(List<ConfigItemAchievement> rows) => rows.Select(row => row.Id);
    }

    /// <summary>
    /// Missions with an empty NeedPass are open from the start. Each passed mission then adds those
    /// of its NextOpenList whose needs are met, without removing duplicates: 1 adds 2 and 3, and 2
    /// adds 3 again. Ids without a row, 77 and 88, are skipped.
    /// </summary>
    [Fact]
    public void MissionsOpenAfterOthers()
    {
        Tables
            .Carbon()
            .Fill(
                "Id;NeedPass;NextOpenList",
                "1;[];[2,3]",
                "2;[1];[3,77]",
                "3;[1,2];[]",
                "4;[];[]"
            );
        var service = ConfigCarbonService.Instance;
        Assert.Equal([1, 4], Open());
        Assert.Equal([1, 4, 2, 3, 3], Open(1, 2, 88));
        service.SaveData(new ConfigItemCarbon { Id = 4, Size = 9 });
        Assert.Equal(9, service.GetCarbonItemByID(4)!.Size);
        Assert.Empty(service.GetCarbonBuildData(1, 1));

        IEnumerable<int> Open(params List<int> passed) =>
            service.GetOpenCarbonList(passed).Select(row => row.Id);
    }

    [Fact]
    public void ADefaultIsNotStoredUntilItIsSaved()
    {
        Tables.CarbonIsland().Fill("Id");
        Tables.CarbonFixedReward().Fill("Id");
        var islands = ConfigCarbonIslandService.Instance;
        // The tuple is evaluated from left to right, so the count is read after the look-up and
        // proves that the default row for Id 7 was not added.
        Assert.Equal((7, 0), (islands.GetCarbonIslandInfo(7).Id, islands.GetConfig().Count));
        Assert.True(islands.GetCarbonIslandInfo(7).Islands!.IsArray);
        var rewards = ConfigCarbonFixRewardServer.Instance;
        // Saving the default set creates the entry for Id 7, which is then present but empty.
        rewards.SaveData(rewards.GetFixRewards(7));
        Assert.Empty(Tables.CarbonFixedReward().GetListItem(7)!);
    }

    [Fact]
    public void ALevelAllowsBuildingsAndIslands()
    {
        Tables
            .RoleLevel()
            .Fill(
                "Id;BuildNum;IslandGroup",
                """1;[{"build_type":3,"num":2},{"build_type":3,"num":5}];[{"island_group":1,"num":2},{"island_group":2,"num":3}]"""
            );
        Tables.Island().Fill("Id;UnlockLevel", "1001;1", "2001;10", "3001;5");
        Tables.BuildLevel().Fill("Id;Seq;BuildNum", """10012;0;[{"build_type":3,"num":4}]""");
        Tables
            .Build()
            .Fill("Id;UnLockDesc;IsBuy", """3;[{"position":2,"open_lv":6}];1""", "4;[];0");
        // Level 9 is past the table and uses the row of level 1. Building type 3 is listed there
        // twice, and the first entry, 2, counts.
        Assert.Equal(2, ConfigRoleLevelService.Instance.GetMayCreateBuildNum(9, 3));
        Assert.Equal(0, ConfigRoleLevelService.Instance.GetMayCreateBuildNum(9, 4));
        var islands = ConfigIslandService.Instance;
        Assert.Equal(
            (3, 0, 5),
            (
                islands.GetMayCreateIslandNum(1, 2),
                islands.GetMayCreateIslandNum(1, 4),
                islands.GetMayCreateIslandSumNum(1)
            )
        );
        // At level 7 island 3001 with its level 5 is within reach, but 2001 needs 10, so the
        // answer stays at group 1. At level 10 nothing is locked and it becomes 3.
        Assert.Equal([0, 1, 3], new[] { 0, 7, 10 }.Select(islands.GetEnableIslandGroupID));
        Assert.Equal(
            [4, 0, 0],
            new[] { 0, 1, -1 }.Select(lv => ConfigBuildLevelService.Instance.GetBuildNumber(3, lv))
        );
        var buildings = ConfigBuildService.Instance;
        // A position that is not listed and a building without a row both give 0, the same as no
        // required level.
        Assert.Equal(
            (6, 0, 0),
            (
                buildings.GetPostOpenLv(3, 2),
                buildings.GetPostOpenLv(3, 1),
                buildings.GetPostOpenLv(9, 1)
            )
        );
        Assert.Equal([3], buildings.GetListBuildNumber());
    }

    /// <summary>
    /// The cases fit this rule: the answer is the row just before the first one already reached,
    /// where lower numbers are better. Section 1, number 20 misses rows 1 and 2 but reaches row 3,
    /// which gives 2. Number 5 reaches row 1 at once, so nothing is left, and who reaches no row
    /// gets the last one.
    /// </summary>
    [Theory]
    [InlineData(1, 5, null)]
    [InlineData(1, 20, 2)]
    [InlineData(2, 20, 3)]
    [InlineData(3, 1, 3)]
    public void TheNextArenaRewardIsTheFirstThatIsNotReached(int section, int number, int? expected)
    {
        Tables.RankReward().Fill("Id;RankLevel;RankNum", "1;1;10", "2;1;1", "3;2;10");
        Assert.Equal(
            expected,
            ConfigRankRewardService.Instance.GetFirstAvailableRankReward(section, number)?.Id
        );
    }

    [Fact]
    public void TheCameraStaysInsideAndMayReturn()
    {
        const string Corners =
            """{"left_up":{"x":0,"z":50},"left_down":{"x":0,"z":0},"right_up":{"x":RIGHT,"z":50},"right_down":{"x":100,"z":0}}""";
        // Both rows are named port, and the checks below only hold with the corners of the second:
        // in the first, right_up has an x of 10, which would put (100, 50) outside.
        Tables
            .Sceneborder()
            .Fill(
                "Id;Name;Corners;Corners_IslandEditor",
                $"1;port;{Corners.Replace("RIGHT", "10")};{Corners}",
                $"2;port;{Corners.Replace("RIGHT", "100")};{Corners.Replace("RIGHT", "90")}"
            );
        var service = ConfigSceneborderService.Instance;
        Assert.True(IsInside(0, 0) && IsInside(100, 50));
        Assert.False(IsInside(100.5f, 10) || IsInside(50, -0.1f));
        // The limit is the x of right_up, 90. The slanted edge from (100, 0) to (90, 50) would lie
        // at 98 for a z of 10 and let 95 pass.
        Assert.False(service.CheckBorderEditor("port", new Vector3(95, 0, 10)));
        // A scene without a row has no border, so any point is inside and no move counts as a
        // return.
        Assert.True(service.CheckBorder("sea", new Vector3(1e9f, 0, 0)));
        Assert.False(service.CheckDelata("sea", default, default));
        // The start at x 120 is outside on the right. A step to the left counts with a z of 0 or 1
        // but not with -1, so the two z directions are not alike.
        Assert.True(Returns(-1, 0) && Returns(-1, 1));
        Assert.False(Returns(-1, -1) || Returns(1, 1));

        bool IsInside(float x, float z) => service.CheckBorder("port", new Vector3(x, 7, z));
        bool Returns(float x, float z) =>
            service.CheckDelata("port", new Vector3(120, 0, 25), new Vector3(x, 0, z));
    }

    /// <summary>
    /// Six sets take turns: the season's remainder by 6 picks the Id, and a remainder of 0 means 6.
    /// Season 13 therefore gets set 1 although a row 13 exists, and -1 finds nothing.
    /// </summary>
    [Fact]
    public void SeasonsRepeatTheirRewards()
    {
        Tables.SeasonReward().Fill("Id;Seq", "1;0", "6;0", "13;0");
        var sets = new[] { 7, 12, 0, 13, -1 }.Select(season =>
            ConfigSeasonRewardService.Instance.GetSeasonRewarList(season)?[0].Id
        );
        Assert.Equal([1, 6, 6, 1, null], sets);
    }

    /// <summary>
    /// Buffs are tried in the order of the card's list. 102 has no row and is passed over, and 103
    /// wins over 104, which has the same BuffType.
    /// </summary>
    [Fact]
    public void ACardGivesTheFirstBonusOfAKind()
    {
        Tables.MonthlyCard().Fill("Id;ServiceBuff", "1;[101,102,103,104]");
        Tables.MonthlyCardBuff().Fill("Id;BuffType", "101;1", "103;5", "104;5");
        var kinds = new[] { 5, 1, 3 }.Select(kind =>
            ConfigMonthCardService.Instance.GetByTypeMonthCardBuffInfo(1, kind)?.Id
        );
        Assert.Equal([103, 101, null], kinds);
        Assert.Null(ConfigMonthCardService.Instance.GetByTypeMonthCardBuffInfo(2, 5));
    }

    [Fact]
    public void GuildChoicesAreFoundByTheirPlace()
    {
        Tables.UnionLanguage().Fill("Id", "3", "1", "2");
        Tables.UnionBuildLevel().Fill("Id;Seq;Level;UpTime", "5;0;1;7");
        Tables.TechnologyUnion().Fill("Id;Seq;Type", "501;0;2", "601;0;1", "502;0;2");
        var service = ConfigGuildService.Instance;
        // The index is the zero-based place in the table, not the Id. An unknown language gives 3,
        // the number of rows.
        Assert.Equal((1, 3), (service.GetLanguageIndex(1), service.GetLanguageIndex(9)));
        // The result is two more than the row's UpTime of 7.
        Assert.Equal(9, service.GetBuildChangeRequireTime(5, 1));
        // Trees are grouped by Type in order of first appearance, so 2 comes before 1, and 502
        // joins 501 although 601 stands between them.
        var trees = ConfigUnionTechService.Instance.GetTechDic();
        Assert.Equal(
            ["2: 501 502", "1: 601"],
            trees.Select(tree => $"{tree.Key}: {string.Join(' ', tree.Value)}")
        );
    }

    [Fact]
    public void AQueueHasNamedPlaces()
    {
        Tables.Queue().Fill("Id;Seq;Icon", "2;0;a", "2;1;b");
        Assert.Equal("b", ConfigQueueService.Instance.GetInfo(2, 1)!.Icon);
        Assert.Null(ConfigQueueService.Instance.GetInfo(3, 0));
        // An unknown Id is silent, while a place past the end of a known queue is logged. This
        // check must therefore come before the last look-up.
        Assert.Empty(core.Errors);
        Assert.Null(ConfigQueueService.Instance.GetInfo(2, 2));
        Assert.Equal(["Error: current queue is invaild index:2,dataTatoalCount:2"], core.Errors);
    }
}
