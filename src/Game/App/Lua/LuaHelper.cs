using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.DevTools;

namespace Saltmere.Game.Lua;

/// <summary>What the game scripts are offered besides the game's own classes.</summary>
public static partial class LuaHelper
{
    public static void RegisterOpCode(int opcode, string nm) =>
        LuaMgr.Instance.AddOpcode(opcode, nm);

    /// <summary>Claims a console command for the scripts.</summary>
    public static void RegistertClientCmdToLua(string cmd) =>
        ClientGMCmdHdlrSimple.RegistertClientCmdToLua(cmd);

    public static void LogDebug(string format, params object?[] args) =>
        DebugHelp.LogDebug(format, args);

    public static void LogWarning(string format, params object?[] args) =>
        DebugHelp.LogWarning(format, args);

    public static void LogError(string format, params object?[] args) =>
        DebugHelp.LogError(format, args);

    public static void LogColor(string color, string str) =>
        DebugHelp.LogDebug("<color={0}>{1}</color> ", color, str);

    /// <summary>From 0 for Sunday, of the local date.</summary>
    public static int GetDayOfWeek() => (int)DateTime.Now.DayOfWeek;

    public static int GetDayOfYear() => DateTime.Now.DayOfYear;

    /// <summary>The date as ticks; the last argument makes no difference.</summary>
    public static long makeDateTime(
        int year,
        int month,
        int day,
        int hour,
        int minute,
        int second,
        int bUtc
    ) => new DateTime(year, month, day, hour, minute, second).Ticks;

    /// <summary>A class by its full name, in whatever module it is.</summary>
    public static Type? GetType(string typeName) =>
        Type.GetType(typeName)
        ?? typeof(SceneObject).Assembly.GetType(typeName)
        ?? AppDomain
            .CurrentDomain.GetAssemblies()
            .Select(module => module.GetType(typeName))
            .FirstOrDefault(type => type != null);
}
