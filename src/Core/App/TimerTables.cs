/*
 * Defines the twelve timer tables, each a single shared object that hands its interval in
 * milliseconds to TimerMgrBase. Each has its own dictionary, so the same name may stand in two
 * tables. OrbekCore.ProcessLoop steps them.
 */
namespace Saltmere.Core.App;

/// <summary>
/// The interval is a minimum, as actions run only in a frame: with frames 16.7 ms apart, one run at
/// 0 is due at 30 and runs at 33.3.
/// </summary>
public sealed class TimerMgr_30MS() : TimerMgrBase(30)
{
    public static readonly TimerMgr_30MS Instance = new();
}

public sealed class TimerMgr_50MS() : TimerMgrBase(50)
{
    public static readonly TimerMgr_50MS Instance = new();
}

public sealed class TimerMgr_100MS() : TimerMgrBase(100)
{
    public static readonly TimerMgr_100MS Instance = new();
}

public sealed class TimerMgr_1Second() : TimerMgrBase(1_000)
{
    public static readonly TimerMgr_1Second Instance = new();
}

public sealed class TimerMgr_5Second() : TimerMgrBase(5_000)
{
    public static readonly TimerMgr_5Second Instance = new();
}

public sealed class TimerMgr_10Second() : TimerMgrBase(10_000)
{
    public static readonly TimerMgr_10Second Instance = new();
}

public sealed class TimerMgr_1Minute() : TimerMgrBase(60_000)
{
    public static readonly TimerMgr_1Minute Instance = new();
}

public sealed class TimerMgr_5Minute() : TimerMgrBase(300_000)
{
    public static readonly TimerMgr_5Minute Instance = new();
}

public sealed class TimerMgr_10Minute() : TimerMgrBase(600_000)
{
    public static readonly TimerMgr_10Minute Instance = new();
}

public sealed class TimerMgr_30Minute() : TimerMgrBase(1_800_000)
{
    public static readonly TimerMgr_30Minute Instance = new();
}

public sealed class TimerMgr_60Minute() : TimerMgrBase(3_600_000)
{
    public static readonly TimerMgr_60Minute Instance = new();
}

/// <summary>
/// 86,400 seconds counted from the last run, not from midnight; an entry whose next time is 0 runs
/// at the first step.
/// </summary>
public sealed class TimerMgr_1Day() : TimerMgrBase(86_400_000)
{
    public static readonly TimerMgr_1Day Instance = new();
}
