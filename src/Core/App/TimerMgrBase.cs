using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Core.App;

/// <summary>One entry of a timer table.</summary>
public sealed class TIMER_INFO
{
    /// <summary>Real seconds since the start at which it runs next; 0 runs it at once.</summary>
    public double tNextRunTime;

    public required Action act;
}

/// <summary>Named actions that run again and again at one interval, stepped by the core's frame.</summary>
public abstract class TimerMgrBase(float intervalMS = 100)
{
    public readonly Dictionary<string, TIMER_INFO> dictName2Act = [];

    public float m_fIntervalMS = intervalMS;

    public void ProcessTimer()
    {
        if (dictName2Act.Count == 0)
            return;
        var now = Clock.RealNow;
        // An action may change the table.
        foreach (var (name, timer) in dictName2Act.ToArray())
        {
            if (now < timer.tNextRunTime)
                continue;
            timer.tNextRunTime = Clock.RealNow + m_fIntervalMS / 1000;
            try
            {
                timer.act();
            }
            catch (Exception failure)
            {
                DebugHelp.LogException(failure, "failed process timer:{0}", name);
            }
        }
    }
}
