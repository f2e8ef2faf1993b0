using System.Diagnostics;
using Saltmere.ContentBuilder;
using Saltmere.ContentBuilder.Building;

if (args.Length < 2)
{
    Console.Error.WriteLine(
        """
        Packs the content for the game.

          ContentBuilder SOURCE OUTPUT [--lint]

        Only what has changed is made anew. With --lint it also fails when content and code don't fit each other.
        """
    );
    return 2;
}
var begin = Stopwatch.GetTimestamp();
var build = new Build(args[0], args[1]);
build.Run(Steps.All);
foreach (var complaint in build.Complaints)
    Console.Error.WriteLine(complaint);
if (build.Made > 0)
    Console.WriteLine(
        $"Content: {build.Made} files in {Stopwatch.GetElapsedTime(begin).TotalSeconds:0.0} s"
    );
var isStrict = args.Contains("--lint");
return build.Complaints.Any(complaint => isStrict || !complaint.IsMisfit) ? 1 : 0;
