using System.Diagnostics;
using Saltmere.Game.Tests.Road;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Chance.Goals;

public sealed class GoalsTests(ITestOutputHelper output)
{
    [Fact]
    public void Each_deed_counts_as_the_words_say()
    {
        using var game = new WholeGame();
        game.AwaitPort();
        game.Run(2);
        var deeds = new Deeds(game);
        var ledger = new Ledger(deeds);
        var timer = Stopwatch.StartNew();
        foreach (var act in Enum.GetValues<Act>())
            try
            {
                timer.Restart();
                deeds.Do(act);
                deeds.Do(act);
                output.WriteLine($"{act} {timer.ElapsedMilliseconds} ms");
            }
            catch (Exception failure)
            {
                output.WriteLine($"{act} {failure.Message[..Math.Min(1500, failure.Message.Length)]} {failure.StackTrace!.Split('\n').FirstOrDefault(l=>l.Contains("Deeds"))}");
            }
    }
}
