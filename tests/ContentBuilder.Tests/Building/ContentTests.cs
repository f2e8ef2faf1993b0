using System.Runtime.CompilerServices;
using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Tests.Building;

public class ContentTests
{
    /// <summary>The build has packed everything already, so this only looks at what it complained of.</summary>
    [Fact]
    public void The_games_content_fits_its_code()
    {
        var build = new Build(Path.Combine(Root(), "content"), Device.DataPath);
        build.Run(Steps.All);
        Assert.Empty(build.Complaints);
    }

    private static string Root([CallerFilePath] string file = "") =>
        Path.GetFullPath(Path.Combine(file, "../../../.."));
}
