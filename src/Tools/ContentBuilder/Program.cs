using System.Diagnostics;
using Saltmere.ContentBuilder;
using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Releases;

if (args.Length < 2)
{
    Console.Error.WriteLine(
        """
        Packs the content for the game.

          ContentBuilder SOURCE OUTPUT [--lint] [--pack] [--release SERVER] [--tail NAME PATH...]

        Only what has changed is made anew. With --lint it also fails when content and code don't fit each other.

          --pack     puts the data files into one pack as well
          --release  lays the build out in the folder SERVER of the download server
          --tail     with --release: offers the shipped files below PATH as a package that games fetch later
        """
    );
    return 2;
}
var begin = Stopwatch.GetTimestamp();
var build = new Build(args[0], args[1]);
build.Run(args.Contains("--pack") ? Steps.AllWithPack : Steps.All);
foreach (var complaint in build.Complaints)
    Console.Error.WriteLine(complaint);
if (build.Made > 0)
    Console.WriteLine(
        $"Content: {build.Made} files in {Stopwatch.GetElapsedTime(begin).TotalSeconds:0.0} s"
    );
var isStrict = args.Contains("--lint");
if (build.Complaints.Any(complaint => isStrict || !complaint.IsMisfit))
    return 1;
if (After("--release") is [var server, ..])
{
    var release = new Release(build.Output, server);
    release.Publish();
    if (After("--tail") is [var name, .. var paths])
        release.PublishTail(name, paths);
}
return 0;

string[] After(string option) =>
    [
        .. args.SkipWhile(argument => argument != option)
            .Skip(1)
            .TakeWhile(argument => !argument.StartsWith("--")),
    ];
