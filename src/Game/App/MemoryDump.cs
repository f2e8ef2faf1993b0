/*
 * Reads the native heap's figures from an Android utility class and keeps them as texts for the
 * getters. ProcessLoop is meant to be called repeatedly with the current time and writes a note
 * when one is due; DumpMemoryInfoNow does so at once.
 */
using Saltmere.Core.Logging;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game;

/// <summary>Notes in the log every five minutes how much memory the process takes.</summary>
public sealed class MemoryDump
{
    private const float Interval = 300;

    private static JavaClass? quillon_androidUtils;

    private string m_strMemoryTotal = "";
    private string m_strMemoryUsed = "";
    private string m_strMemoryFree = "";
    /// <summary>
    /// Starts at 0, so the first ProcessLoop with a time of 0 or more notes at once. A call at 12
    /// sets the next note for 312.
    /// </summary>
    private float m_tNextDumpMemory;

    private MemoryDump() { }

    public static MemoryDump Instance { get; } = new();

    /// <summary>Megabytes as of the last note, such as "120M"; empty before the first.</summary>
    public string GetMemoryTotal() => m_strMemoryTotal;

    public string GetMemoryUsed() => m_strMemoryUsed;

    public string GetMemoryFree() => m_strMemoryFree;

    public void ProcessLoop(float tNow)
    {
        if (tNow < m_tNextDumpMemory)
            return;
        m_tNextDumpMemory = tNow + Interval;
        DumpMemoryInfoNow();
    }

    public void DumpMemoryInfoNow()
    {
        UpdateMemoryInfo();
        DebugHelp.LogApp("PROC_INFO: MemoryTotal:{0}", m_strMemoryTotal);
        DebugHelp.LogApp("PROC_INFO: MemoryUsed:{0}", m_strMemoryUsed);
        DebugHelp.LogApp("PROC_INFO: MemoryFree:{0}", m_strMemoryFree);
    }

    /// <summary>
    /// Refreshes the texts without logging or moving the next due time.
    /// </summary>
    public void UpdateMemoryInfo()
    {
        quillon_androidUtils ??= new JavaClass("com.quillon.androidplugin.AndroidUtils");
        m_strMemoryTotal = Ask("GetCurrentNativeHeapSizeTotal");
        m_strMemoryUsed = Ask("GetCurrentNativeAllocatedHeapSize");
        m_strMemoryFree = Ask("GetCurrentNativeAllocatedFree");
    }

    /// <summary>
    /// Cuts the fraction off without rounding: "120.9" becomes "120M". UpdateMemoryInfo must have
    /// created the class first.
    /// </summary>
    private static string Ask(string method) =>
        quillon_androidUtils!.CallStatic<string>(method).Split('.')[0] + "M";
}
