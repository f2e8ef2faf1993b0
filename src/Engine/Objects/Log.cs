using System.Diagnostics;

namespace Saltmere.Engine;

/// <summary>How bad it is; from Error on, the program ends with 1.</summary>
public enum LogLevel
{
    Info,
    Warning,
    Error,
    Exception,
}

/// <summary>The engine's own log: one line an event, handed to whoever listens.</summary>
public static class Log
{
    private static int errorCount;

    /// <summary>Raised with the text and, for an exception, its stack; on the calling thread, which may be any.</summary>
    public static event Action<LogLevel, string, string?>? Written;

    /// <summary>Errors since the start; the program ends with 1 when there was one.</summary>
    public static int ErrorCount => errorCount;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Exception(Exception failure, string context) =>
        Write(LogLevel.Exception, $"{context}: {Describe(failure)}", failure.ToString());

    /// <summary>What went wrong, and the first place in our own sources that it came through.</summary>
    public static string Describe(Exception failure)
    {
        var place = new StackTrace(failure, fNeedFileInfo: true)
            .GetFrames()
            .FirstOrDefault(frame => frame.GetFileName() != null);
        return place == null
            ? $"{failure.GetType().Name}: {failure.Message}"
            : $"{failure.GetType().Name}: {failure.Message} ({Path.GetFileName(place.GetFileName())}:{place.GetFileLineNumber()})";
    }

    private static void Write(LogLevel level, string text, string? stack = null)
    {
        if (level >= LogLevel.Error)
            Interlocked.Increment(ref errorCount);
        foreach (var listener in Delegate.EnumerateInvocationList(Written))
        {
            try
            {
                listener(level, text, stack);
            }
            catch (Exception failure)
            {
                // What fails to write the log can't be logged.
                Console.Error.WriteLine($"{text} ({Describe(failure)})");
            }
        }
    }
}
