using System.Globalization;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Tests.Road;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Wherever one of his ships is listed, her power is the one that the server keeps.</summary>
internal sealed class ShipsReadAlike : PlayRule
{
    public override IEnumerable<string> AfterAct(WholeGame game) =>
        from tile in game.Core.World.FindAll<ShipTile>()
        where tile.cellData != null
        from label in tile.Object.GetAllInChildren<Label>()
        where label.Object.Name.EndsWith("PowerValue")
        where !Write(tile.cellData!.FightPower).Contains(label.Text)
        select $"{label.Object.Path} says {label.Text}, and she has {tile.cellData!.FightPower}";

    /// <summary>All ways in which lists write a number.</summary>
    private static IEnumerable<string> Write(int power) =>
        [
            power.ToString(CultureInfo.InvariantCulture),
            power.ToCurrencyFormat(),
            ShortNumber.Short(power),
            Spelling.Fill("{0:0.#}K", power / 100 / 10f),
        ];
}
