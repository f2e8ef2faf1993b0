using Saltmere.Core.Data;
using Saltmere.Game.Crew;

namespace Saltmere.Game.Tests.Crew;

public sealed class CaptainServiceTests : IDisposable
{
    private readonly TestCore core = new();

    public CaptainServiceTests()
    {
        var tables = ConfigManager.GetInstance();
        tables.Captain().Fill("Id;Quality;StarSkill1;StarSkill2", "5;3;[];[1,2,77,3]");
        tables.CaptainLevel().Fill("Id;Seq;Level;FightCapacity;Load", "5;0;1;10;50", "5;1;2;20;60");
        tables
            .CaptainBuff()
            .Fill(
                "Id;Type;LaunchMode;Value;Value2",
                """1;14;4;{"type":1,"value":7};{}""",
                """2;14;4;{"type":2,"value":0};{"value":0.1}""",
                """3;13;5;{"type":1,"value":9};{}"""
            );
        tables.CaptainRank().Fill("Id;Icon", "0;a", "1;b");
        tables.Ship().Fill("Id;Kind;Weight", "100;3;2000", "101;4;2000");
    }

    private static ConfigCaptainService Service => ConfigCaptainService.Instance;

    public void Dispose() => core.Dispose();

    [Theory]
    [InlineData(100, "load", 2, 250)]
    [InlineData(100, "load", 1, 0)]
    [InlineData(100, "hp", 2, 0)]
    [InlineData(100, null, 2, 0)]
    [InlineData(101, "load", 2, 0)]
    [InlineData(102, "load", 2, 0)]
    public void TheLastFittingBuffCounts(int ship, string? attribute, int stars, float expected)
    {
        var captain = new CaptainItemData
        {
            CaptainType = 5,
            CaptainLv = 1,
            StarNum = stars,
        };
        Assert.Equal(expected, Service.GetCaptainBuff(captain, ship, attribute));
    }

    [Fact]
    public void LevelsRanksAndFrames()
    {
        Assert.Equal(
            [10, 20, 20, 0],
            new[] { 1, 2, 9, 0 }.Select(lv => Service.GetFightCapacity(5, lv))
        );
        Assert.Equal(2, Service.GetMaxCaptainLv(5));
        Assert.Equal(["a", "b", "b", ""], new[] { 0, 1, 9, -1 }.Select(Service.GetCaptainRankIcon));
        Assert.Equal(
            "UICommandCentre_FormationListQuality03_s",
            Service.GetCaptainQualityIconName(3, "_s")
        );
        Assert.Equal("", Service.GetCaptainQualityIconName(6, "_s"));
        Assert.Equal(
            ["", "UICommandCentre_QulityBG02", "UICommandCentre_QulityBG04"],
            new[] { 2, 3, 5 }.Select(Service.GetCaptainBgQualityName)
        );
    }
}
