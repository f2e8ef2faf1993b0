using System.Collections.Concurrent;
using System.Diagnostics;
using Saltmere.Core.Util;

namespace Saltmere.Core.Files;

/// <summary>
/// Keeps look-ups, which hold the game, from asking the server again and again for what it just failed to give.
/// </summary>
internal sealed class FetchPause
{
    private const string Everything = "";

    private static readonly TimeSpan Length = TimeSpan.FromMinutes(10);

    private readonly ConcurrentDictionary<string, long> begun = new();

    public bool Holds(string file) => IsUnderway(file) || IsUnderway(Everything);

    /// <summary>A server that went silent is spared all files: the next would only hold the game as long.</summary>
    public void Begin(string file, TimeSpan taken)
    {
        // The limit's timer may ring a little early.
        if (taken < Http.HeldStallLimit * 0.9)
            begun[file] = Stopwatch.GetTimestamp();
        else
            BeginForAll();
    }

    public void BeginForAll() => begun[Everything] = Stopwatch.GetTimestamp();

    private bool IsUnderway(string file) =>
        begun.TryGetValue(file, out var begin) && Stopwatch.GetElapsedTime(begin) < Length;
}
