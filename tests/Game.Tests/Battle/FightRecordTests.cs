/*
 * Checks three separate helpers by their output alone, without running a fight: the damage log,
 * the JSON ship lists of a result, and the barrier positions.
 */
using Saltmere.Core.Fights;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Screen;

namespace Saltmere.Game.Tests.Battle;

public sealed class FightRecordTests
{
    [Fact]
    public void Damage_is_written_down_while_somebody_records()
    {
        using var core = new TestCore();
        // The instance is static and can outlive a test, so it is dropped first; amounts left from
        // before would spoil the totals.
        FightSaveManager.Destroy();
        var record = FightSaveManager.Instance;
        record.AddHurt(5);
        Assert.Equal("total: 0", record.DataToString());
        record.IsRecording = true;
        foreach (var hurt in (int[])[10, 20, 30])
            record.AddHurt(hurt);
        // The 5 from before recording is neither listed nor added later: 10 + 20 + 30 = 60.
        Assert.Equal(
            ["10", "20", "30", "total: 60"],
            record.DataToString().ReplaceLineEndings("\n").Split('\n')
        );
    }

    [Fact]
    public void Lost_ships_stand_behind_the_others_and_by_their_owners()
    {
        Assert.Equal(
            """[{"ship_id":3,"hp":0},{"ship_id":9,"hp":0}]""",
            CombatResults.GetShipData([], [3, 9]).ToJson()
        );
        Assert.Equal(
            """[{"uid":70,"ship_list":[{"ship_id":4,"hp":0}]}]""",
            CombatResults.GetGuildShipData([], new() { [70] = [4] }).ToJson()
        );
    }

    [Theory]
    [InlineData(0, 50)]
    [InlineData(1, 100)]
    [InlineData(2, 50)]
    [InlineData(3, 0)]
    public void Each_edge_of_the_sea_has_its_barrier(int index, float z) =>
        Assert.Equal(z, FightBarriers.GetZ(index, 100));
}
