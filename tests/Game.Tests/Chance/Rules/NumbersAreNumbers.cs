using System.Text.RegularExpressions;
using Saltmere.Engine;
using Saltmere.Game.Tests.Road;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Nothing that the player sees or owns is infinite, no number, or beyond what numbers can hold.</summary>
internal sealed partial class NumbersAreNumbers : PlayRule
{
    public override IEnumerable<string> AfterAct(WholeGame game) =>
        from label in game.Core.World.FindAll<Label>()
        where IsBroken(label.Text)
        select $"{label.Object.Path} says {label.Text}";

    public override IEnumerable<string> InPort(WholeGame game) =>
        from value in Knowledge.Read()
        where IsBroken(value.Value)
        select $"{value.Key} is {value.Value}";

    private static bool IsBroken(string text) => Broken().IsMatch(text);

    [GeneratedRegex(@"NaN|∞|Infinity|-?214748364[78]|-?922337203685477580|\{\d|NOT FOUND")]
    private static partial Regex Broken();
}
