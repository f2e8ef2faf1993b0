/*
 * Reads the words of each goal in English and then in German and compares the two lists pair by
 * pair, so that a translation which asks for something else, or another number, fails with both
 * texts in the message.
 */
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Tests.UI;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>Each goal says in both languages the same, and the number that it counts to.</summary>
public sealed class GoalWordsTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose()
    {
        WindowGame.Speak(SystemLanguage.English);
        game.Dispose();
    }

    [Fact]
    public void Goals_ask_for_the_same_in_both_languages()
    {
        var (english, german) = (Read(SystemLanguage.English), Read(SystemLanguage.German));
        Assert.NotEmpty(english);
        // A goal that can't be read in English counts as wrong by itself, since two nulls would
        // pass as equal.
        var wrong = english
            .Zip(german)
            .Where(each =>
                each.First.Wish == null
                || each.First.Wish != each.Second.Wish
                || each.First.Wish?.Number != each.First.Goal.Number
            )
            .Select(each =>
                $"{each.First.Goal}: {each.First.Wish} / {each.Second.Goal.Words}: {each.Second.Wish}"
            );
        Assert.True(!wrong.Any(), string.Join("\n", wrong));
    }

    private static List<(Goal Goal, Wish? Wish)> Read(SystemLanguage language)
    {
        WindowGame.Speak(language);
        // The list is filled here, before the next call sets another language.
        return [.. Goal.All().Select(goal => (goal, Wish.Read(goal.Words, language)))];
    }
}
