/*
 * Expands a text with its arguments and hands the result to the engine's log, with a method for
 * each kind of message. Debug, warning and error texts first pass IsWritten, which compares their
 * rank with the level in the settings; LogApp and LogApp_ProcessInfo skip that check and mark
 * lines from worker threads. LogAppToFileOnly goes straight to XLogger instead. Outside
 * LogException and the two dated methods, a format that doesn't fit its arguments throws at the
 * caller.
 */
using System.Diagnostics;
using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Core.Logging;

/// <summary>
/// The numbers are ranks that IsWritten compares, so a new level must take the place its severity
/// calls for.
/// </summary>
public enum LOG_LEVEL
{
    LOG_DEBUG = 1,
    LOG_INFO = 2,
    LOG_WARNING = 3,
    LOG_ERROR = 4,
}

/// <summary>
/// What the client's features log through, from any thread; it ends in the engine's log. A text is expanded only when it
/// comes with arguments.
/// </summary>
public static partial class DebugHelp
{
    /// <summary>Always written.</summary>
    public static void LogApp(string? formatRaw, params object?[] args)
    {
        _ = XLogger.Instance;
        Log.Info(Expand(WithThread(formatRaw), args));
    }

    /// <summary>Tells that taking the server's data over took long.</summary>
    /// <param name="begin">A timestamp of the stopwatch.</param>
    public static void LogSlowRead(long begin, string name)
    {
        var milliseconds = Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        if (milliseconds > 20)
            LogApp(
                "warning !!!!config JsonFromFile time:{0}>10ms filepath:{1}",
                milliseconds,
                name
            );
    }

    public static void LogDebug(string? format, params object?[] args)
    {
        // The check comes before Expand, so a message below the level costs no formatting.
        if (IsWritten(LOG_LEVEL.LOG_DEBUG))
            Log.Info(Expand(format, args));
    }

    public static void LogWarning(string? format, params object?[] args)
    {
        if (IsWritten(LOG_LEVEL.LOG_WARNING))
            Log.Warning(Expand(format, args));
    }

    public static void LogError(string? format, params object?[] args)
    {
        if (IsWritten(LOG_LEVEL.LOG_ERROR))
            Log.Error(Expand(format, args));
    }

    public static void LogErrorNoStack(string? format, params object?[] args)
    {
        // Gated as an error but sent through Log.Info under its own prefix, so it reaches the
        // engine's log as information.
        if (IsWritten(LOG_LEVEL.LOG_ERROR))
            Log.Info($"[ERROR]: {Expand(format, args)}");
    }

    public static void LogErrorWithDT(string? format, params object?[] args)
    {
        // The finished text goes on without arguments, so Expand leaves it as it is and braces in
        // it are kept.
        if (TryDate(format, args, out var text))
            LogError(text);
    }

    public static void LogDebugWithDT(string? format, params object?[] args)
    {
        // Goes on through LogApp, so the level in the settings doesn't hold it back.
        if (TryDate(format, args, out var text))
            LogApp(text);
    }

    public static void LogApp_ProcessInfo(string? formatRaw, params object?[] args) =>
        Log.Info($"[PROC_INFO] {Expand(WithThread(formatRaw), args)}");

    /// <summary>
    /// Calls the file logger directly, not by way of its OnWritten, so a disk failure reaches the
    /// caller here.
    /// </summary>
    public static void LogAppToFileOnly(string? format, params object?[] args) =>
        XLogger.Instance.WriteLogToFileEx(Expand(format, args), LogTypeEx.App, null, false);

    /// <summary>Ends every caught failure: the text, the failure itself and what the process looks like. Never fails.</summary>
    public static void LogException(Exception? ex, string? formatRaw, params object?[] args)
    {
        try
        {
            var context = Expand(WithThread(formatRaw) ?? "", args);
            // Context, message and stack go in as arguments, because braces in them would break
            // the format. LogError obeys the level; Log.Exception below is called whatever the
            // level.
            LogError(
                "Exception encounterd tag:{0} message:{1} stack:{2}",
                context,
                ex?.Message ?? "null",
                ex?.StackTrace ?? "null"
            );
            if (ex != null)
                Log.Exception(ex, context);
        }
        catch (Exception failure)
        {
            Log.Error(failure.ToString());
        }
        // A block of its own, so the process state is still dumped when logging the failure went
        // wrong.
        try
        {
            OrbekCore.Instance.DumpProcessInfo("LogException");
        }
        catch (Exception failure)
        {
            // The system refuses to tell, as when too many files are open.
            Log.Error(failure.ToString());
        }
    }

    /// <summary>For the developer's eyes, in the editor only.</summary>
    public static void LogDebugTemp(string? format, params object?[] args)
    {
        if (AreHintsOn)
            Log.Error("[Debug]" + Expand(format, args));
    }

    public static void LogErrorEditorOnly(string? format, params object?[] args)
    {
        if (QUILLON_MACRO.isEditor())
            Log.Error("[Debug]" + Expand(format, args));
        else
            Log.Info(Expand(format, args));
    }

    public static void LogDebugHint(string? format, params object?[] args)
    {
        if (AreHintsOn)
            Log.Info($"<color=red>{Expand(format, args)}</color>");
    }

    public static void LogDebugHint(object? obj)
    {
        if (AreHintsOn)
            Log.Info($"<color=red>{obj ?? "null== obj"}</color>");
    }

    /// <summary>Logs a broken promise and gives the caller's work up.</summary>
    public static void DebugAssert(bool b, string? format, params object?[] args)
    {
        if (b)
            return;
        var text = Expand(format, args);
        LogError("DebugAssert:{0}", text);
        throw new InvalidOperationException(text);
    }

    public static void DebugAssertNoException(bool b, string? format, params object?[] args)
    {
        // Logs like DebugAssert but returns, so the caller goes on with the condition unmet.
        if (!b)
            LogError("DebugAssert:{0}", Expand(format, args));
    }

    public static bool IsNull(object? obj) => obj == null;

    public static bool IsNotNull(object? obj, bool bErrorIfNull, bool bExceptionIfNull)
    {
        if (obj != null)
            return true;
        // The flags are independent: with both set, the error is logged before the exception
        // leaves the method.
        if (bErrorIfNull)
            LogError("obj is null");
        if (bExceptionIfNull)
            throw new InvalidOperationException("obj is null");
        return false;
    }

    public static bool EnableShowLog() => true;

    /// <summary>Marks a worker's lines; empty on the main thread.</summary>
    public static string GetThreadid() =>
        OrbekCore.IsCurrentMainThread() ? "" : $"[tid:{Environment.CurrentManagedThreadId}]";

    internal static bool AreHintsOn =>
        QUILLON_MACRO.isEditor() && GameSettingCommon.Instance.bEnableDebugHint;

    /// <summary>
    /// With LOG_WARNING (3) set, debug gives 3 &lt;= 1 and is dropped, while warnings (3 &lt;= 3)
    /// and errors (3 &lt;= 4) pass.
    /// </summary>
    private static bool IsWritten(LOG_LEVEL level) => GameSettingCommon.Instance.LogLevel <= level;

    /// <summary>
    /// The mark joins the format before Expand runs. On worker thread 7 "load {0}" becomes
    /// "[[tid:7]] load {0}"; on the main thread, or for null, the format comes back unchanged.
    /// </summary>
    private static string? WithThread(string? format)
    {
        var thread = GetThreadid();
        return thread == "" || format == null ? format : $"[{thread}] {format}";
    }

    /// <summary>
    /// Without arguments the text is taken literally, so a brace in it can stay; with arguments it
    /// is a format, and numbers come out the same under any system language.
    /// </summary>
    private static string Expand(string? format, object?[] args) =>
        args.Length == 0
            ? format ?? ""
            : string.Format(CultureInfo.InvariantCulture, format ?? "", args);

    /// <summary>
    /// Catches a format that doesn't fit and logs that failure instead; false tells the caller to
    /// write nothing.
    /// </summary>
    private static bool TryDate(string? format, object?[] args, out string text)
    {
        text = "";
        try
        {
            text = $"[{CUtil.GetDTText()}]{Expand(format, args)}";
            return true;
        }
        catch (Exception failure)
        {
            Log.Error(failure.ToString());
            return false;
        }
    }
}
