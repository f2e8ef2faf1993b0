using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Practice.Accounts;

/// <summary>Keeps the newest events that clients report, one a line.</summary>
internal sealed class EventLog(string file)
{
    private const long LargestFile = 1048576;

    private readonly Lock turn = new();

    public JsonData Add(JsonData told)
    {
        told["time"] = ServerTime.Now;
        lock (turn)
        {
            if (new FileInfo(file) is { Exists: true, Length: > LargestFile })
                Disk.Replace(file, file + ".old");
            Disk.WhenFree(() => File.AppendAllText(file, told.ToJson() + "\n"));
        }
        return new JsonData();
    }
}
