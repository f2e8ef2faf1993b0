using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Ships;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Battle;

public sealed class GunneryTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly FightRange range = new(7);

    public void Dispose()
    {
        range.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Battleships_sink_each_other()
    {
        var mine = range.Add(FightRange.Type(ShipType.BattleShip), false, Vector3.Zero);
        var foe = range.Add(FightRange.Type(ShipType.BattleShip), true, new Vector3(1000, 0, 0));
        range.Play(300);
        Assert.True(mine.IsSink || foe.IsSink, $"{mine.ShipData.Hp} {foe.ShipData.Hp}");
    }
}
