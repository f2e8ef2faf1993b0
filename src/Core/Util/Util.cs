using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>Runs functions of scripts later, and logs for them.</summary>
public sealed class Util : Component
{
    private static Util? _instance;

    public static void Init(SceneObject go)
    {
        if (!_instance.IsGone())
            DebugHelp.LogError("_instance not null.util.");
        _instance = go.Add<Util>();
    }

    public static Routine StartCo(IEnumerator ie) => _instance!.StartRoutine(ie);

    public static void DeferOneFrame(IScriptFunction func) => StartCo(After(null, func));

    /// <summary>Calls a function after seconds of game time.</summary>
    public static void Delay(IScriptFunction func, float seconds) =>
        StartCo(After(Wait.Seconds(seconds), func));

    public static void Log(string str) => DebugHelp.LogDebug(str);

    public static void LogWarning(string str) => DebugHelp.LogWarning(str);

    public static void LogError(string str) => DebugHelp.LogError(str);

    public static void LogColor(string color, string str) =>
        DebugHelp.LogDebug("<color={0}>{1}</color> ", color, str);

    private static IEnumerator After(Wait? wait, IScriptFunction func)
    {
        yield return wait;
        func.Call();
    }
}
