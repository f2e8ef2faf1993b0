using System.Collections;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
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

    /// <summary>Adds a component by the name of its class; a name space in front of it doesn't matter.</summary>
    public static Component? AddComponent(SceneObject go, string classname)
    {
        if (ComponentTypes.Find(classname[(classname.LastIndexOf('.') + 1)..]) is { } type)
            return go.Add(type);
        DebugHelp.LogError("AddComponent: no component is named {0}", classname);
        return null;
    }

    public static void Log(string str) => DebugHelp.LogDebug(str);

    public static void LogWarning(string str) => DebugHelp.LogWarning(str);

    public static void LogError(string str) => DebugHelp.LogError(str);

    public static void LogColor(string color, string str) =>
        DebugHelp.LogDebug("<color={0}>{1}</color> ", color, str);

    /// <summary>Has the packets of an opcode dumped to the log.</summary>
    public static void AddOpCodeToDumpBin(int opCode) =>
        GameClient.Instance.AddOpCodeToDumpBin(opCode);

    private static IEnumerator After(Wait? wait, IScriptFunction func)
    {
        yield return wait;
        func.Call();
    }
}
