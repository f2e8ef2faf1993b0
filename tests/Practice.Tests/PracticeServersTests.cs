namespace Saltmere.Practice.Tests;

public sealed class PracticeServersTests
{
    [Fact]
    public void Two_games_never_keep_the_same_players()
    {
        using var app = new TestApp();
        var folder = Path.Combine(app.Core.Folder, "practice");
        using (new PracticeServers(folder))
            Assert.Throws<FolderInUseException>(() => new PracticeServers(folder));
        new PracticeServers(folder).Dispose();
    }
}
