using System.Diagnostics;

namespace Saltmere;

/// <summary>How long frames take, for the line that a run of a few frames ends with.</summary>
internal sealed class FrameTimes
{
    /// <summary>The first frames load and compile.</summary>
    private const int Unsteady = 10;

    private readonly List<double> frames = [];
    private double firstAfter;
    private TimeSpan workBefore;

    public int Count => frames.Count;

    public void Add(TimeSpan frame)
    {
        frames.Add(frame.TotalMilliseconds);
        if (Count == 1)
            firstAfter = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
        if (Count == Unsteady)
            workBefore = Environment.CpuUsage.TotalTime;
    }

    /// <summary>The processor's own time tells the cost on a busy machine too.</summary>
    public string Describe()
    {
        var middle = frames.Order().ElementAt(Count / 2);
        var text =
            $"{Count} frames, {middle:F1} ms each, the first {firstAfter:F2} s after the start";
        if (Count <= Unsteady)
            return text;
        var work = (Environment.CpuUsage.TotalTime - workBefore) / (Count - Unsteady);
        return $"{text}, {work.TotalMilliseconds:F1} ms of processor time each";
    }
}
