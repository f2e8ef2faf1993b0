using System.Runtime.CompilerServices;
using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Tests.Building;

public class ContentTests
{
    /// <summary>
    /// The build has packed everything already, so this only looks at what it complained of. Code that is ahead of
    /// its content is the lint's business.
    /// </summary>
    [Fact]
    public void The_games_content_is_sound()
    {
        var build = new Build(Path.Combine(Root(), "content"), Device.DataPath);
        build.Run(Steps.All);
        Assert.DoesNotContain(build.Complaints, complaint => !complaint.IsMisfit);
    }

    private static string Root([CallerFilePath] string file = "") =>
        Path.GetFullPath(Path.Combine(file, "../../../.."));
}
