using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.UI;

/// <summary>The pictures that stand for qualities, kinds and ranks.</summary>
public sealed class QualityIconTests : IDisposable
{
    private readonly WindowGame game = new();

    private static UIQualityIconManage Marks => UIQualityIconManage.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_quality_has_its_frames_and_no_other_number_has()
    {
        var frames = new (Func<int, Sprite?> Of, string Name, int First, int Last)[]
        {
            (Marks.GetShipFleetQuality, "formationlistquality0", 0, 5),
            (Marks.GetUnionStoreQuality, "unionstorequality0", 0, 5),
            (Marks.GetUnionStoreListQuality, "unionstorelistquality0", 1, 4),
            (Marks.GetFormationCaptainQuality, "formationcaptainquality0", 0, 5),
            (Marks.GetMilitaryPortQuality10to14, "militaryportquality1", 0, 4),
            (Marks.GetRecruityQuality, "recruitquality1", 0, 5),
            (Marks.GetRecruityBackQuality, "recruitbackquality0", 0, 5),
            (Marks.GetRecruityCaptainQuality, "recruitcaptainquality0", 0, 5),
            (Marks.GetRecruitySailorQuality, "recruitsailorquality0", 0, 5),
            (Marks.GetAssembleListStaffQualityIcon, "shiplistquality10", 0, 5),
            (Marks.GetAssembleListEquipQualityIcon, "formationlistquality0", 0, 4),
            (Marks.GetCaptainQualityIcon, "formationcaptainquality0", 0, 4),
            (Marks.GetFactoryQuality, "factoryquality", 1, 5),
            (Marks.GetShipDispositionQuality, "shipdispositionquality0", 0, 5),
            (Marks.GetCaptainInfoQuality, "captaininfoquality0", 0, 5),
            (Marks.GetWarehouseEquipQualityIcon, "equipwarehouselistquality0", 0, 5),
        };
        foreach (var (of, name, first, last) in frames)
            for (var quality = -1; quality <= 6; quality++)
                Assert.Equal(
                    quality >= first && quality <= last ? $"{name}{quality}" : null,
                    NameOf(of(quality))
                );
        // Frames of gifts begin with the one for money.
        Assert.Equal("shopgiftquality01", NameOf(Marks.GetShopGiftQualityIcon(0)));
        Assert.Equal("shopgiftquality05", NameOf(Marks.GetShopGiftListQuality(4)));
        Assert.Null(Marks.GetShopGiftListQuality(5));
    }

    [Fact]
    public void Every_kind_has_its_mark_in_both_looks()
    {
        for (var look = 0; look <= 1; look++)
        {
            var marks = new[]
            {
                Enumerable.Range(1, 4).Select(kind => Marks.GetGunTypeIcon(kind, look)),
                Enumerable.Range(1, 4).Select(kind => Marks.GetPlaneType(kind, look)),
                Enumerable.Range(1, 4).Select(kind => Marks.GetSailorType(kind, look)),
                Enumerable.Range(1, 5).Select(kind => Marks.GetShipType(kind, look)),
                Enumerable.Range(1, 7).Select(kind => Marks.GetEquipType(kind, look)),
            };
            Assert.All(marks.SelectMany(kinds => kinds), Assert.NotNull);
        }
        Assert.Equal("forticon2gunair", NameOf(Marks.GetAllType(4, 2)));
        Assert.Null(Marks.GetAllType(5, 1));
        Assert.Equal("number_4", NameOf(Marks.GetRankNumberBg(9)));
        Assert.Equal("number_2", NameOf(Marks.GetRankNumberBg(2)));
    }

    [Fact]
    public void The_frames_of_gifts_are_for_one_record_only()
    {
        Marks.SetReadFunctionQuality(1);
        Assert.Equal("shopgiftquality01", NameOf(Marks.GetGoodQualitySprite(0)));
        Assert.Equal("formationlistquality00", NameOf(Marks.GetGoodQualitySprite(0)));
        Marks.SetReadFunctionQuality(1);
        Assert.Equal("shopgiftquality00", NameOf(Marks.GetGoodQuanlityNormalSprite(3)));
        Assert.Equal("currencyqualitybg", NameOf(Marks.GetGoodQuanlityNormalSprite(3)));
    }

    private static string? NameOf(Sprite? sprite) => sprite?.Name.ToLowerInvariant();
}
