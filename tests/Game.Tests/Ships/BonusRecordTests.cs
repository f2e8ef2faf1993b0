/*
 * Checks how bonuses from equipment and ornaments are read out of tables and JSON and added up.
 * The port test goes the whole way: table rows, a build list and an OnBuild event lead to the
 * FleetCost that BuffDataManager answers. DataPool is shared, so that test destroys it before and
 * after its work.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Island;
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
        // A null gain adds nothing, and a missing key counts as zero: Hits is 0.5 + 0.25 = 0.75,
        // while Speed stays 0.
        gains.AddGain(null);
        gains.AddGain(new JsonData { ["hits"] = 0.5 });
        gains.AddGain(new JsonData { ["hits"] = 0.25, ["critical_strike"] = 3 });
        Assert.Equal((0.75f, 3, 0f), (gains.Hits, gains.CriticalStrike, gains.Speed));
    }

    [Fact]
    public void A_building_gets_what_the_ornaments_of_the_moment_give()
    {
        DataPool.Destroy();
        var tables = ConfigManager.GetInstance();
        tables.BuildLevel().Fill("Id;Seq;Level;FleetCost", "10001;1;1;500");
        tables.Buff().Fill("Id;BuffType;ActionObjectType;ActionObjectSubType", "9;5006;2;[10001]");
        tables
            .OrnamentBuild()
            .Fill("Id;Buff", """901;[{"buff":{"id":9,"value":{"type":1,"value":60}}}]""");
        var port = DataPool.Instance.buildDataMgr;
        port.InitBuildList([JsonData.Parse("""{"build_id":5,"type":10001,"lv":1}""")]);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnBuild);
        Assert.Equal(500, Load());

        // The ornament is put straight into the list, so OnBuild is fired again before the sum is
        // read. Ornament 901 leads to buff 9, which names building type 10001: 500 + 60 = 560.
        port.GetBuffBuildList().Add(new BuildItemData { BuildId = 901 });
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnBuild);
        Assert.Equal(560, Load());

        DataPool.Destroy();

        static int Load() => BuffDataManager.Instance.GetBuildLevelBuffData(5, 1)!.FleetCost;
    }

    [Fact]
    public void A_bonus_that_cant_be_read_raises_nothing()
    {
        var bonus = new BuffObjectData
        {
            buffData = JsonData.Parse("""{"buff":{"id":7,"value":{"type":1,"value":"much"}}}"""),
        };
        // The value "much" is no number, so the id is dropped along with it. A second reading
        // replaces the zeros that this one leaves.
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
