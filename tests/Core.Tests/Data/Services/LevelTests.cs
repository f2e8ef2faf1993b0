/*
 * Checks which table row the config services return for a level below, inside or above the range a
 * table holds. The constructor fills the shared tables of ConfigManager, and xUnit builds a new
 * instance for each case, so each case starts from the same rows. Cases holds the expected values
 * per look-up, and Find turns a look-up's name into the service call that is compared with them.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;

namespace Saltmere.Core.Tests.Data.Services;

/// <summary>Every look-up by level, below, at and above what its table has. A cost of 10 × level tells the rows apart.</summary>
public sealed class LevelTests : IDisposable
{
    private readonly TestCore core = new();

    public LevelTests()
    {
        var tables = ConfigManager.GetInstance();
        tables.BuildLevel().Fill("Id;Seq;Level;UpTime", "5;0;0;0", "5;1;1;10", "5;2;2;20");
        // Levels start at 1 while Seq starts at 0. Level 0 still yields the first row, and levels
        // past 3 yield the last.
        tables.SkillLevel().Fill("Id;Seq;Level;UpgradeTime", "5;0;1;10", "5;1;2;20", "5;2;3;30");
        tables.UnionBuildLevel().Fill("Id;Seq;Level;UpTime", "5;0;0;0", "5;1;1;10", "5;2;2;20");
        // Without a Level column the place comes from Seq: level 1 is Seq 0 here, so level 0 finds
        // nothing, while in TechnologyCA level and Seq are equal.
        tables.TechnologyUnion().Fill("Id;Seq;UpTime", "5;0;10", "5;1;20", "5;2;30");
        tables.TechnologyCA().Fill("Id;Seq;UpTime", "5;0;0", "5;1;10", "5;2;20");
        tables.RoleLevel().Fill("Id;Exp", "1;10", "2;20", "3;30");
        tables.SailorRank().Fill("Id;Icon", "0;0", "1;10", "2;20");
        // Level 1 gives 10 from the row with Seq 0, which shows that ResLevel is matched and not
        // Seq.
        tables.ResGroup().Fill("Id;Seq;ResLevel;RecommendPower", "5;0;1;10", "5;2;2;20");
    }

    public void Dispose() => core.Dispose();

    /// <summary>
    /// Null means that no row was found, while 0 is the value of a real row for level 0.
    /// </summary>
    public static TheoryData<string, int?[]> Cases { get; } =
        new()
        {
            // Level:             -1    0    1     2     3     9
            { "BuildLvInfo", [null, 0, 10, 20, null, null] },
            { "BuildLevel", [null, 0, 10, 20, 20, 20] },
            { "SkillLevel", [null, 10, 10, 20, 30, 30] },
            { "GuildBuilding", [null, 0, 10, 20, null, null] },
            { "GuildTechnology", [null, null, 10, 20, 30, null] },
            { "Technology", [null, 0, 10, 20, null, null] },
            { "RoleLevel", [10, 10, 10, 20, 30, 30] },
            { "SailorRank", [null, 0, 10, 20, 20, 20] },
            { "ResGroup", [null, null, 10, 20, null, null] },
        };

    [Theory]
    [MemberData(nameof(Cases))]
    public void RowsOfLevels(string lookup, int?[] expected) =>
        Assert.Equal(expected, new[] { -1, 0, 1, 2, 3, 9 }.Select(level => Find(lookup, level)));

    /// <summary>
    /// An Id without rows, 6 here, has a highest level of 0, so its level 0 already counts as the
    /// maximum.
    /// </summary>
    [Fact]
    public void HighestLevels()
    {
        Assert.Equal(2, ConfigBuildService.Instance.GetBuildMaxLevel(5));
        Assert.Equal(2, ConfigBuildLevelService.Instance.GetBuildMaxLv(5));
        Assert.Equal(0, ConfigBuildLevelService.Instance.GetBuildMaxLv(6));
        Assert.False(ConfigBuildService.Instance.IsMaxLevel(5, 1));
        Assert.True(ConfigBuildService.Instance.IsMaxLevel(5, 2));
        Assert.True(ConfigBuildService.Instance.IsMaxLevel(6, 0));
        Assert.Equal(3, ConfigSkillService.Instance.GetMaxSkillLv(5));
        Assert.True(ConfigGuildService.Instance.IsMaxLevelForBuilding(5, 2));
        Assert.False(ConfigGuildService.Instance.IsMaxLevelForBuilding(5, 1));
        Assert.True(ConfigSailorService.Instance.IsUp(2));
        Assert.False(ConfigSailorService.Instance.IsUp(3));
    }

    /// <summary>
    /// The last arm takes SailorRank and any name not listed above it, so a new look-up in Cases
    /// needs its own arm.
    /// </summary>
    private static int? Find(string lookup, int level) =>
        lookup switch
        {
            "BuildLvInfo" => ConfigBuildLevelService.Instance.GetBuildLvInfo(5, level)?.UpTime,
            "BuildLevel" => ConfigBuildService.Instance.GetBuildLevel(5, level)?.UpTime,
            "SkillLevel" => ConfigSkillService.Instance.GetSkillLevel(5, level)?.UpgradeTime,
            "GuildBuilding" => ConfigGuildService.Instance.GetGuildBuildLevelInfo(5, level)?.UpTime,
            "GuildTechnology" => ConfigUnionTechService.Instance.GetConfig(5, level)?.UpTime,
            "Technology" => ConfigTechnologyService.Instance.GetCruiserItem(5, level)?.UpTime,
            "RoleLevel" => ConfigRoleLevelService.Instance.GetRoleLevelInfo(level)?.Exp,
            "ResGroup" => ConfigResGroupService.Instance.GetResGroup(5, level)?.RecommendPower,
            _ => ConfigSailorService.Instance.GetSailorRankIcon(level) is { Length: > 0 } icon
                ? int.Parse(icon)
                : null,
        };
}
