namespace Saltmere.Core.Logging;

public static partial class DebugHelp
{
    /// <summary>Wall-clock ticks of the last and the first milestone; 0 before there was one.</summary>
    public static long lastWriteLoginStep;

    public static long firstWriteLoginStep;

    /// <summary>Logs a milestone of start-up or login with the time since the one before and since the first.</summary>
    public static void WriteLogLoginStep(string? format, params object?[] args) =>
        WriteLoginStep(DateTime.Now.Ticks, Expand(format, args));

    internal static void WriteLoginStep(long now, string text)
    {
        if (firstWriteLoginStep == 0)
            firstWriteLoginStep = now;
        var gap = lastWriteLoginStep == 0 ? 0 : now - lastWriteLoginStep;
        lastWriteLoginStep = now;
        var gapMs = gap / TimeSpan.TicksPerMillisecond;
        var totalS = (now - firstWriteLoginStep) / TimeSpan.TicksPerSecond;
        if (gapMs < 11)
            LogApp("[LoginStep]/{0}s  {1}.", totalS, text);
        else
            LogApp("[LoginStep]+{0}ms/{1}s {2}.", gapMs, totalS, text);
    }
}
