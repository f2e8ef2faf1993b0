/*
 * Does the application's work of a frame and passes scene changes on to the scripts. ProcessLoop
 * gives the login, the asset cache, the windows and the packages their turn, while TellTime keeps
 * slower rates of its own for the frame rate's log line and the scripts' App_Update.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.DevTools;
using Saltmere.Game.Lua;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>The application's part of each frame, and what it tells the scripts.</summary>
public sealed partial class App
{
    private readonly BaseTimer m_timerFPSRecord = new(10);

    private float m_fAppUpdateInterval = 0.1f;
    private float m_fNextAppUpdate;

    /// <summary>Takes effect from the next due time.</summary>
    public void SetAppUpdateInterval(float fInterval) => m_fAppUpdateInterval = fInterval;

    public void ProcessLoop(float tNow)
    {
        if (StartsGame)
        {
            LoginGame.Instance.ProcessLoop(tNow);
            MemoryDump.Instance.ProcessLoop(tNow);
        }
        AssetCache.Instance.ProcessLoop(tNow);
        UIManager.Instance.ProcessLoop();
        SuperPackage.Instance.ProcessLoop();
    }

    public void OnSceneLoaded(Scene scene, bool isAdditive) =>
        HotLua_FunctionList.Instance.App_OnSceneLoaded.Tell(scene, isAdditive ? 1 : 0);

    public void OnSceneUnloaded(Scene scene) =>
        HotLua_FunctionList.Instance.App_OnSceneUnloaded.Tell(scene);

    public void OnActiveSceneChanged(Scene former, Scene active) =>
        HotLua_FunctionList.Instance.App_OnActiveSceneChanged.Tell(former, active);

    private void TellTime(float tNow)
    {
        if (m_timerFPSRecord.ToNext(true))
            DebugHelp.LogApp("fps:{0} scene:{1}", ShowFps.GetFPS(), GetCurrentSceneName());
        if (tNow < m_fNextAppUpdate)
            return;
        // Counted from now and not from the former due time, so a long frame brings one late call
        // and no burst: due at 5.0 but reached at 5.3, the next call is due at 5.4.
        m_fNextAppUpdate = tNow + m_fAppUpdateInterval;
        if (HotLua_FunctionList.Instance.App_Update is not { } update)
            return;
        // Read once, so that all the values below belong to the same moment.
        var now = DateTime.Now;
        // Ticks count from the year 1, here in local time, so the first two values are not Unix
        // time.
        update.Tell(
            now.Ticks / TimeSpan.TicksPerMillisecond,
            now.Ticks / TimeSpan.TicksPerSecond,
            now.Year,
            now.Month,
            now.Day,
            now.Hour,
            now.Minute,
            now.Second,
            now.Millisecond
        );
    }
}
