using Saltmere.Core.Json;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Ships;

public sealed class BonusRecordTests : IDisposable
{
    private readonly TestCore core = new();

    public void Dispose() => core.Dispose();

    [Fact]
    public void Gains_of_all_equipment_add_up()
    {
        var gains = new EquipGainData();
        gains.AddGain(null);
        gains.AddGain(new JsonData { ["hits"] = 0.5 });
        gains.AddGain(new JsonData { ["hits"] = 0.25, ["critical_strike"] = 3 });
        Assert.Equal((0.75f, 3, 0f), (gains.Hits, gains.CriticalStrike, gains.Speed));
    }

    [Fact]
    public void A_bonus_that_cant_be_read_raises_nothing()
    {
        var bonus = new BuffObjectData
        {
            buffData = JsonData.Parse("""{"buff":{"id":7,"value":{"type":1,"value":"much"}}}"""),
        };
        bonus.InitBuffDataInfo();
        Assert.Equal(
            (0, 0),
            (bonus.attributeAdditionBufData!.ID, bonus.attributeAdditionBufData.AddValue)
        );

        bonus.buffData = JsonData.Parse("""{"buff":{"id":7,"value":{"type":1,"value":5}}}""");
        bonus.InitBuffDataInfo();
        Assert.Equal(
            (7, 5),
            (bonus.attributeAdditionBufData!.ID, bonus.attributeAdditionBufData.AddValue)
        );
    }
}
