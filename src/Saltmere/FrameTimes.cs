using System.Diagnostics;

namespace Saltmere;

/// <summary>How long frames take, for the line that a run of a few frames ends with.</summary>
internal sealed class FrameTimes
{
    /// <summary>The next frames after the first still load and compile; they don't tell what one costs.</summary>
    private const int Unsteady = 10;

    private static readonly DateTime Start = Process.GetCurrentProcess().StartTime;

    private readonly List<double> steady = [];
    private double firstAfter;
    private double slowest;
    private TimeSpan workBefore;

    public int Count { get; private set; }

    /// <summary>Seconds since the process began, before any code of ours ran.</summary>
    public static double SinceStart() => (DateTime.Now - Start).TotalSeconds;

    public void Add(TimeSpan frame)
    {
        Count++;
        if (Count == 1)
            firstAfter = SinceStart();
        else
            slowest = Math.Max(slowest, frame.TotalMilliseconds);
        if (Count == Unsteady)
            workBefore = Environment.CpuUsage.TotalTime;
        if (Count > Unsteady)
            steady.Add(frame.TotalMilliseconds);
    }

    /// <summary>The processor's own time, of all threads, tells the cost on a busy machine too.</summary>
    public string Describe()
    {
        var text = $"The first frame {firstAfter:F2} s after the start";
        if (Count > 1)
            text += $", the slowest of {Count - 1} more {slowest:F1} ms";
        if (steady.Count == 0)
            return text;
        var work = (Environment.CpuUsage.TotalTime - workBefore) / steady.Count;
        steady.Sort();
        var (usual, rare) = (steady[steady.Count / 2], steady[steady.Count * 99 / 100]);
        return $"{text}; then {usual:F1} ms a frame, 1 in 100 over {rare:F1} ms, {work.TotalMilliseconds:F1} ms of processor time";
    }
}
