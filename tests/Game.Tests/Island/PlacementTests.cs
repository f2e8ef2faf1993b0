/*
 * Checks how placement values in table rows become vectors and effect lists. One test fills a
 * decoration row as text and reads it through ConfigDecorationIslandService; the other builds an
 * effect row in code and passes it to ConfigResIslandEffectService before and after its Effects
 * are set.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Game.Island;

namespace Saltmere.Game.Tests.Island;

public sealed class PlacementTests : IDisposable
{
    private readonly TestCore core = new();

    public void Dispose() => core.Dispose();

    [Fact]
    public void RowsHoldPositionScaleAndRotation()
    {
        var tables = ConfigManager.GetInstance();
        tables
            .DEIslandConfigDdata()
            .Fill(
                "Id;LocalPosition;LocalScale;LocalRotation",
                """1;[10,"0.5",-5,9];[2];[0,90,0]"""
            );
        var place = ConfigDecorationIslandService.Instance.GetIslandInfo(
            tables.DEIslandConfigDdata().GetItem(1)!
        );
        // The quoted "0.5" is read as a number and the fourth entry, 9, is dropped. A list that is
        // too short, like the scale's [2], is filled up with zeros.
        Assert.Equal(new Vector3(10, 0.5f, -5), place.IslandLocalPosition);
        Assert.Equal(new Vector3(2, 0, 0), place.IslandLocalScale);
        Assert.Equal(new Vector3(0, 90, 0), place.IslandLocalRotation);
    }

    [Fact]
    public void EffectsTakeDefaultsForWhatIsMissing()
    {
        var row = new ConfigItemResIslandEffect { Name = "isle" };
        Assert.Empty(ConfigResIslandEffectService.Instance.GetEffects(row));
        row.Effects = Core.Json.JsonData.Parse(
            """[{"effectName":"fog","posy":2,"scalex":1.5},7]"""
        );
        var effects = ConfigResIslandEffectService.Instance.GetEffects(row);
        // The bare 7 isn't an object, yet it still yields an effect, with an empty name and the
        // row's name as owner.
        Assert.Equal(["fog", ""], effects.Select(effect => effect.effectName));
        Assert.Equal(
            (new Vector3(0, 2, 0), new Vector3(1.5f, 0, 0)),
            (effects[0].pos, effects[0].scale)
        );
        Assert.Equal("isle", effects[1].ownerName);
    }
}
