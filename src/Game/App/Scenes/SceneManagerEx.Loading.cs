/*
 * Carries out one scene load as a routine, which LoadAll runs for one request at a time.
 * LoadSceneRoutine closes the old canvases to touches, enters a transition, loads the bundles and
 * then the scene, and lets that activate once the transition is finished. On success the
 * transition stays until the new scene's kTouchOnTransitionExit event ends it through
 * baseTransition. When the load stops early, the finally block has GiveUp end it and reopen the
 * canvases, unless the manager itself is doomed.
 */
using System.Collections;
using System.Text.RegularExpressions;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Lua;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>One load, over several frames.</summary>
public sealed partial class SceneManagerEx
{
    /// <summary>A load that waits for its activation holds here.</summary>
    private const float Ready = 0.8999f;

    /// <summary>Bundles take up to this many tenths of the bar.</summary>
    private const int MostTenths = 9;

    /// <summary>
    /// Needs lower-case "scene" and at least one more character; the underscore is optional, so
    /// "scene_main" and "scenes" match but "scene" alone doesn't.
    /// </summary>
    [GeneratedRegex("^scene_*.")]
    private static partial Regex SceneBundle { get; }

    private IEnumerator LoadSceneRoutine(Wanted wanted, string sceneName)
    {
        var begin = Clock.RealNow;
        var scenes = Object.World.Scenes;
        lastSceneName = scenes.Active.Name;
        var closed = CloseToTouches();
        SceneBundleListManager.Instance.SceneChangeEnable(wanted.Family, sceneName);
        // The scene's own bundle comes last, so the list is never empty and the division by its
        // count below never by zero.
        List<string> bundles = [.. wanted.Before, GetSceneBundleName(wanted.Family)];
        DebugHelp.LogApp("LoadSceneRoutine sceneName:{0} ", sceneName);
        PerfGuard.Instance.GuardChainAdd("LoadScene Async Begin sceneName=" + sceneName);
        Trace(
            "LoadSceneRoutine begin.sceneName:{0} assetBundlesCount:{1}.",
            sceneName,
            bundles.Count
        );
        var transition = baseTransition = GetTransition(wanted.Transition);
        var isThrough = false;
        try
        {
            Object.World.Fingers.ReachScene = false;
            transition.ChangeLoading(sceneName);
            transition.OnEnter();
            transition.DisPlayerVersion(wanted.ShowsVersion);
            PlayLoadingScenceAudio();

            // With 3 bundles the limit is 0.3 and the loop sets 0, 0.1 and 0.2; with 12 it is 0.9
            // and the last step sets 0.825.
            var maxProgress = Math.Min(MostTenths, bundles.Count) * 0.1f;
            for (var i = 0; i < bundles.Count; i++)
            {
                yield return AssetLoader.Instance.LoadAssetBundleAsync(bundles[i]);
                transition.Progress = maxProgress * i / bundles.Count;
            }
            // Looks at the names in the list alone; whether the scene can be loaded is asked next.
            if (!bundles.Exists(SceneBundle.IsMatch))
            {
                DebugHelp.LogError("did not load any scene");
                yield break;
            }
            if (!scenes.CanLoad(sceneName))
            {
                DebugHelp.LogError(
                    "failed to load  afSceneName:{0}  sceneName:{1}",
                    wanted.Family,
                    sceneName
                );
                yield break;
            }
            var load = scenes.LoadLater(sceneName);
            load.MayActivate = false;
            while (load.Progress < Ready)
            {
                // Fits the scene's progress into the rest of the bar: after 3 bundles, a load at
                // 0.5 shows 0.5 * 0.7 + 0.3 = 0.65.
                transition.Progress = load.Progress * (1 - maxProgress) + maxProgress;
                yield return Wait.FrameEnd;
            }
            transition.Progress = 1;
            while (!transition.IsFinish)
                yield return Wait.FrameEnd;
            Trace(
                "LoadSceneRoutine ok.sceneName:{0} assetBundlesCount:{1}  seconds:{2}.",
                sceneName,
                bundles.Count,
                Clock.RealNow - begin
            );
            // From here on the finally block no longer calls GiveUp. The event and the callbacks
            // run before the routine waits for the load to end, so they can't count on a complete
            // new scene.
            load.MayActivate = isThrough = true;
            PerfGuard.Instance.GuardChainAdd("LoadScene Async end. sceneName=" + sceneName);
            DebugHelp.LogApp("SceneManager OnScenceChange:{0}", scenes.Active.Name);
            EventEmitter.Instance.Emit(GuideEventType.kSceneLoadCompleted, wanted.Family);
            Finish(wanted, sceneName);
            yield return load;
        }
        finally
        {
            PerfGuard.Instance.GuardChainAdd("LoadScene Async End. sceneName=" + sceneName);
            Object.World.Fingers.ReachScene = true;
            if (!isThrough && !Object.IsDoomed)
                GiveUp(transition, closed);
        }
    }

    /// <summary>The old scene stays: it can be used again, and the player hears of it.</summary>
    private static void GiveUp(BaseTransition transition, List<Canvas> closed)
    {
        foreach (var canvas in closed)
            if (!canvas.IsGone())
                canvas.TakesTouches = true;
        transition.OnExit();
        UIMessageUtil.ShowError(Localization.Instance.GetString(Language.SCENE_LOAD_FAILED));
    }

    private static void Trace(string format, params object?[] args)
    {
        if (GameClientConfig.Instance.bTraceBundleLoadUnload)
            DebugHelp.LogApp(format, args);
    }

    private static void Finish(Wanted wanted, string sceneName)
    {
        // C# allows no yield in a try with a catch, so this can't move into the routine as it
        // stands. If the callback throws, the scripts are not told, but the load goes on.
        try
        {
            wanted.Finished?.Invoke();
            HotLua_FunctionList.Instance.App_OnSceneLoadFinished.Tell(wanted.Family, sceneName);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "LoadSceneRoutine sceneName:{0} ", sceneName);
        }
    }

    /// <summary>Keeps the player from using what is about to go; answers the canvases that it closed.</summary>
    private List<Canvas> CloseToTouches()
    {
        var canvases = Object.World.Find("Canvas")?.GetAllInChildren<Canvas>() ?? [];
        // Leaves out canvases that were closed already, so that GiveUp doesn't open them: of three
        // with one closed, two are answered.
        canvases.RemoveAll(canvas => !canvas.TakesTouches);
        canvases.ForEach(canvas => canvas.TakesTouches = false);
        return canvases;
    }
}
