/*
 * Steps the timer tables, the logger, the performance guard and the game client once a frame, in
 * that order, and logs the figures of the process at a set interval. ProcessLoop drives all of it
 * from the time that its caller passes in. The dump is also called while the core object is being
 * made, so it must not need a registered application. On an Android device it adds the raw texts
 * of the system's /proc files.
 */
using System.Diagnostics;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Info = Saltmere.Core.Logging.DebugHelp;

namespace Saltmere.Core.App;

/// <summary>The core's part of a frame, and what the process looks like.</summary>
public sealed partial class OrbekCore
{
    /// <summary>
    /// Stepped from the longest interval to the shortest, so when several tables are due in one
    /// frame the daily actions run first. A table that isn't listed here is not stepped by
    /// ProcessLoop.
    /// </summary>
    private static readonly TimerMgrBase[] Timers =
    [
        TimerMgr_1Day.Instance,
        TimerMgr_60Minute.Instance,
        TimerMgr_30Minute.Instance,
        TimerMgr_10Minute.Instance,
        TimerMgr_5Minute.Instance,
        TimerMgr_1Minute.Instance,
        TimerMgr_10Second.Instance,
        TimerMgr_5Second.Instance,
        TimerMgr_1Second.Instance,
        TimerMgr_100MS.Instance,
        TimerMgr_50MS.Instance,
        TimerMgr_30MS.Instance,
    ];

    /// <summary>
    /// Time after which the next dump is due; 0 means that no frame has set it yet.
    /// </summary>
    private double m_fNextDumpProcessInfo;

    /// <summary>The core step; the caller reads the real time once a frame.</summary>
    public void ProcessLoop(double tNow)
    {
        // Each table reads the clock itself instead of taking tNow, and logs what its actions
        // throw, so a failing timer doesn't stop the rest of the frame.
        foreach (var table in Timers)
            table.ProcessTimer();
        XLogger.Instance.ProcessLoop(tNow);
        PerfGuard.Instance.ProcessLoop(tNow);
        // The first frame only sets the deadline. With an interval of 60, a first frame at 5 sets
        // 65, and the first frame later than 65 dumps.
        if (m_fNextDumpProcessInfo == 0)
            m_fNextDumpProcessInfo = tNow + GameSettingEx.Instance.DUMP_PROCESS_INFO_INTERVAL;
        else if (tNow > m_fNextDumpProcessInfo)
        {
            // Counted from now and not from the old deadline, so a long stall gives one dump, not
            // a burst: due at 65 but reached at 200, the next is due after 260.
            m_fNextDumpProcessInfo = tNow + GameSettingEx.Instance.DUMP_PROCESS_INFO_INTERVAL;
            DumpProcessInfo("ProcessLoop");
        }
        GameClient.Instance.ProcessLoop((float)tNow);
    }

    /// <summary>Logs what the process uses; the tag names the occasion for the reader of the code.</summary>
    public void DumpProcessInfo(string tag)
    {
        // Taken anew for each dump, because a Process object keeps the figures it has read until
        // it is refreshed.
        using var process = Process.GetCurrentProcess();
        Info.LogApp_ProcessInfo(
            "DumpProcessInfo DUMP_PROCESS_INFO_INTERVAL:{0} seconds.",
            GameSettingEx.Instance.DUMP_PROCESS_INFO_INTERVAL
        );
        Info.LogApp_ProcessInfo(" ProcessId:{0}", process.Id);
        Info.LogApp_ProcessInfo(" PeakVirtualMemorySize64:{0}", process.PeakVirtualMemorySize64);
        Info.LogApp_ProcessInfo(" PeakWorkingSet64:{0}", process.PeakWorkingSet64);
        Info.LogApp_ProcessInfo(" PrivateMemorySize64:{0}", process.PrivateMemorySize64);
        Info.LogApp_ProcessInfo(" PeakPagedMemorySize:{0}", process.PeakPagedMemorySize64);
        Info.LogApp_ProcessInfo(" PagedSystemMemorySize64:{0}", process.PagedSystemMemorySize64);
        Info.LogApp_ProcessInfo(" PagedMemorySize64:{0}", process.PagedMemorySize64);
        Info.LogApp_ProcessInfo(
            " NonpagedSystemMemorySize64:{0}",
            process.NonpagedSystemMemorySize64
        );
        Info.LogApp_ProcessInfo(" WorkingSet64:{0}", process.WorkingSet64);
        Info.LogApp_ProcessInfo(" VirtualMemorySize64:{0}", process.VirtualMemorySize64);
        Info.LogApp_ProcessInfo(" ThreadCount:{0}", process.Threads.Count);
        Info.LogApp_ProcessInfo(" HandleCount:{0}", process.HandleCount);
        if (QUILLON_MACRO.isAndroidAndNotEditor())
            DumpSystemFiles(process.Id);
        Info.LogApp_ProcessInfo(" DumpProcessInfo end .");
    }

    private static void DumpSystemFiles(int id)
    {
        Info.LogApp_ProcessInfo(" ProcessId:{0} stat:{1}", id, Read($"/proc/{id}/stat"));
        Info.LogApp_ProcessInfo(" ProcessId:{0} mem:{1}", id, Read($"/proc/{id}/statm"));
        Info.LogApp_ProcessInfo(" ProcessId:{0} status:{1}", id, Read($"/proc/{id}/status"));
        Info.LogApp_ProcessInfo(" cpu:{0}", Read("/proc/cpuinfo"));
        Info.LogApp_ProcessInfo(" loadavg:{0}", Read("/proc/loadavg"));
        Info.LogApp_ProcessInfo(" meminfo:{0}", Read("/proc/meminfo"));
    }

    /// <summary>
    /// A missing file gives a marker text, so the dump goes on with its next line; an error while
    /// reading an existing file goes up to the caller.
    /// </summary>
    private static string Read(string file) =>
        File.Exists(file) ? File.ReadAllText(file) : "[NOT FOUND]";
}
