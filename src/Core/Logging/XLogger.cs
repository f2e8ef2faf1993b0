/*
 * Keeps a text file of the log. OnAppInit hooks OnWritten to the engine's log; each line then
 * passes WriteLogToFileEx, which opens the file on first need, and Add, which formats it and holds
 * it in a list. FlushLog writes the list out when it grows past its limit, when the timer in
 * ProcessLoop says so and when the game ends. The list, the writer and the file's path change
 * under one lock, which a thread may take again while holding it, as Add does through FlushLog and
 * Rotate.
 */
using System.Text;
using Saltmere.Core.App;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Core.Logging;

public enum LogTypeEx
{
    Error,
    Assert,
    Warning,
    Log,
    Exception,
    App,
}

/// <summary>Writes all that is logged to GameLog.txt, many lines at a time, and moves the file aside when it is full.</summary>
public sealed class XLogger
{
    public const int MAX_LOG_FILE_LENGTH_MB = 128;
    /// <summary>
    /// Widened to long before the shift: 128 &lt;&lt; 20 is 134,217,728 bytes, and 2048 megabytes
    /// or more would overflow an int.
    /// </summary>
    public const long MAX_LOG_FILE_LENGTH = (long)MAX_LOG_FILE_LENGTH_MB << 20;

    private const int LinesHeld = 100;

    /// <summary>Set while this thread writes: what the logger logs itself must not come back to it.</summary>
    [ThreadStatic]
    private static bool isWriting;

    private readonly Lock lock_ = new();
    private readonly List<string> m_listLog = [];
    private readonly BaseTimer m_timerFlushLog = new(60);
    private StreamWriter? writer_;
    private string strGameLogFilePath = "./GameLog.txt";
    private string? m_logDir;

    internal XLogger() { }

    public static XLogger Instance
    {
        get => field ??= new XLogger();
        internal set;
    }

    /// <summary>Bytes; a longer file is moved aside.</summary>
    internal long MaximumLength { get; set; } = MAX_LOG_FILE_LENGTH;

    /// <summary>
    /// Call it once, since each call adds the handlers again. Log.Written is hooked before the
    /// build line so that this line can reach the file too.
    /// </summary>
    public void OnAppInit()
    {
        World.Current.LowMemory += LowMemoryCallback;
        World.Current.Quitting += FlushLog;
        // What the game logs while it is taken down comes after the quit event.
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Guarded.Run(FlushLog, "The log's end");
        if (GameSettingCommon.Instance.bEnableLogEx)
            Log.Written += OnWritten;
        DebugHelp.LogApp("build {0}", Device.Build);
        DebugHelp.LogApp(
            "logger OnAppInit.client_version_type:{0}",
            DebugFlag.Instance.client_version_type
        );
    }

    public void LogMultiThreadCallback(string condition, string? stackTrace, LogTypeEx type) =>
        WriteLogToFileEx(condition, type, stackTrace, true);

    /// <summary>Writes one line; the last argument has no effect.</summary>
    public void WriteLogToFileEx(
        string txtRaw,
        LogTypeEx type,
        string? stackTrace,
        bool bLogMultiThreadCallback
    )
    {
        if (isWriting)
            return;
        isWriting = true;
        try
        {
            if (InitLogger())
                Add("---InitLogger---end .", LogTypeEx.Log, null);
            if (writer_ != null)
                Add(txtRaw, type, stackTrace);
        }
        finally
        {
            // Reset even after a failure, or this thread would write nothing to the file any more.
            isWriting = false;
        }
    }

    public void FlushLog()
    {
        lock (lock_)
        {
            // Without a writer the lines stay in the list and wait for the next one.
            if (writer_ == null)
                return;
            try
            {
                foreach (var line in m_listLog)
                    writer_.WriteLine(line);
                writer_.Flush();
            }
            finally
            {
                // Lines that a full disk refuses are lost; kept, they would grow without end.
                m_listLog.Clear();
            }
        }
    }

    /// <summary>Begins an empty file; lines that wait go to the new one.</summary>
    public void ClearLog()
    {
        lock (lock_)
        {
            Close();
            File.Delete(strGameLogFilePath);
        }
        InitLogger();
    }

    public string GetGameLogFilePath() => strGameLogFilePath;

    /// <summary>
    /// Worked out once and kept. With the folder "/data" and process index "2" the answer is
    /// "/data/log_2/"; with an empty index it is "/data".
    /// </summary>
    public string getLogDir()
    {
        if (m_logDir != null)
            return m_logDir;
        var folder = Device.PersistentPath;
        var index = OrbekCore.GetProcessIdx();
        if (index != "")
            folder = Path.Combine(folder, "log_" + index) + "/";
        folder = folder.Replace('\\', '/');
        Directory.CreateDirectory(folder);
        return m_logDir = folder;
    }

    public void ProcessLoop(double tNow)
    {
        if (m_timerFlushLog.ToNext(true))
            FlushLog();
    }

    public void LowMemoryCallback()
    {
        DebugHelp.LogError("Low Memory");
        OrbekCore.Instance.DumpProcessInfo("LowMemory");
    }

    public bool IsLogWanted(LogTypeEx type) => true;

    public bool IsLogStackTraceWanted(LogTypeEx type) => true;

    internal void Close()
    {
        lock (lock_)
        {
            // The field is emptied before Dispose, which flushes and can fail, so that a failure
            // still leaves the logger closed.
            var closed = writer_;
            writer_ = null;
            try
            {
                closed?.Dispose();
            }
            catch (IOException)
            {
                // What a full disk refused doesn't fit now either.
            }
        }
    }

    internal static string FormatLine(
        string text,
        LogTypeEx type,
        string? stack,
        int thread,
        DateTime at
    )
    {
        // The parts aren't padded: 40 milliseconds past 9:05:02 reads "9:5:2.40".
        var time =
            $"[{thread}] {at.Year}-{at.Month}-{at.Day} {at.Hour}:{at.Minute}:{at.Second}.{at.Millisecond} ";
        return string.IsNullOrEmpty(stack)
            ? $"{type} \t[{text}]\t{time}."
            : $"[{type}]\t{text}\tStack:{stack} \t{time}.";
    }

    private void OnWritten(LogLevel level, string text, string? stack)
    {
        var type = level switch
        {
            LogLevel.Exception => LogTypeEx.Exception,
            LogLevel.Error => LogTypeEx.Error,
            LogLevel.Warning => LogTypeEx.Warning,
            _ => LogTypeEx.Log,
        };
        try
        {
            LogMultiThreadCallback(text, stack, type);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // A full disk or a locked file must not stop whoever logs.
        }
    }

    /// <summary>Opens the file unless it is open or switched off; answers whether it did.</summary>
    private bool InitLogger()
    {
        if (writer_ != null || !GameSettingCommon.Instance.bEnableLogEx)
            return false;
        Log.Info("---InitLogger---");
        var path =
            QUILLON_MACRO.isEditor() || QUILLON_MACRO.isWin()
                ? "./GameLog.txt"
                : Path.Combine(getLogDir(), "GameLog.txt");
        lock (lock_)
        {
            // Another thread may have opened the file meanwhile, or the line logged above came
            // back through OnWritten and did; opening again would displace a writer that is still
            // open.
            if (writer_ != null)
                return false;
            strGameLogFilePath = path;
            Open();
            return true;
        }
    }

    /// <summary>
    /// Call it with lock_ held. Append keeps what earlier runs wrote, and the sharing flags let
    /// others read, move or delete the file while it is open.
    /// </summary>
    private void Open() =>
        writer_ = new StreamWriter(
            new FileStream(
                strGameLogFilePath,
                FileMode.Append,
                FileAccess.Write,
                FileShare.ReadWrite | FileShare.Delete
            ),
            new UTF8Encoding(false)
        );

    private void Add(string text, LogTypeEx type, string? stack)
    {
        // Stamped before the lock, so lines of several threads can stand slightly out of time
        // order.
        var line = FormatLine(text, type, stack, Environment.CurrentManagedThreadId, DateTime.Now);
        lock (lock_)
        {
            // Lines still held don't count in the length, so the file can pass the limit by about
            // a batch. Without a writer the comparison is false and the line just waits.
            if (writer_?.BaseStream.Length > MaximumLength)
                Rotate();
            m_listLog.Add(line);
            // The 101st line triggers the flush.
            if (m_listLog.Count > LinesHeld)
                FlushLog();
        }
    }

    private void Rotate()
    {
        // Closing writes out the buffer before the move. If the move or the opening fails, writer_
        // stays null and the next line tries again through InitLogger.
        Close();
        Disk.Replace(strGameLogFilePath, strGameLogFilePath + ".1");
        Open();
    }
}
