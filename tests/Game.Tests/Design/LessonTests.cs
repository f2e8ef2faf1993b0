using Saltmere.Core.Data;
using Saltmere.Game.Tests.UI;
using Xunit.Abstractions;

namespace Saltmere.Game.Tests.Design;

/// <summary>
/// When each lesson about something new comes. They begin as soon as they open, so what they wait for has to lie apart.
/// </summary>
public sealed class LessonTests : IDisposable
{
    /// <summary>Those with lower ids tell how to use what was just built.</summary>
    private const int FirstNews = 200000;

    private readonly WindowGame game = new();
    private readonly ITestOutputHelper output;

    public LessonTests(ITestOutputHelper output)
    {
        this.output = output;
        WindowGame.LoadTables();
    }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public void Dispose() => game.Dispose();

    /// <summary>The output shows the times: <c>dotnet test --logger "console;verbosity=detailed"</c>.</summary>
    [Fact]
    public void The_first_hour_is_no_chain_of_lessons()
    {
        var player = new Playthrough();
        for (var level = 2; player.Hours < 4; level++)
            Assert.True(player.PlayUntil(level));
        var lessons = Tables
            .Achievement()
            .GetConfig()
            .Values.Where(row =>
                row.Sub_type
                    is >= ACHIEVEMENT_SUBTYPE.GUIDE_ROLE_LEVEL
                        and <= ACHIEVEMENT_SUBTYPE.ACHIEVEMENT_SUBTYPE_GUIDE_BATTLE_FINISH
            )
            .Where(row => player.Achieved.ContainsKey(row.Id) && !IsAskedInVain(player, row))
            .Select(row => (Id: row.Guideid, Minutes: player.Achieved[row.Id] * 60))
            .OrderBy(lesson => lesson.Minutes)
            .ToList();
        foreach (var (id, minutes) in lessons)
            output.WriteLine($"{minutes, 5:F0} min  {id}");
        var news = lessons.FindAll(lesson => lesson.Id > FirstNews);
        Assert.InRange(news.Count(lesson => lesson.Minutes < 60), 5, 9);
        foreach (var (one, next) in news.Zip(news.Skip(1)))
            Assert.True(next.Minutes - one.Minutes > 5, $"{next.Id} follows {one.Id} at once");
    }

    /// <summary>Whether he has the building already that a lesson asks for.</summary>
    private static bool IsAskedInVain(Playthrough player, ConfigItemAchievement opens) =>
        Tables.Guide().GetListItem(opens.Guideid)!.Values.First().ObjValue is var building
        && player.Raised.TryGetValue(building, out var raised)
        && raised <= player.Achieved[opens.Id];
}
