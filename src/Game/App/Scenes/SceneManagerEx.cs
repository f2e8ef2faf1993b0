using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using Saltmere.HotFix;

namespace Saltmere.Game;

/// <summary>
/// Changes scenes by the names of their asset families, behind a transition. One load runs at a time; one asked for
/// in the meantime follows it.
/// </summary>
public sealed partial class SceneManagerEx : SingletonMono<SceneManagerEx>
{
    private readonly Dictionary<string, BaseTransition> m_Transitions = [];
    private readonly Queue<Wanted> waiting = [];
    private Dictionary<string, string> m_dictAssetFamily2BundleName = [];
    private BaseTransition? baseTransition;
    private string? lastSceneName;
    private bool isLoginComing;

    public bool IsLoading { get; private set; }

    /// <summary>The player has pressed the back key while the game was covered; it counts once that is over.</summary>
    internal bool IsBackDue { get; set; }

    public bool IsDontDestroy() => true;

    /// <summary>The scene that was left last.</summary>
    public string? GetLastSceneName() => lastSceneName;

    public override void OnAwake()
    {
        var names = new ProfileIni();
        names.LoadProfileIniFromEncryptedFile("setting/asset_family2bundle_name.ini");
        m_dictAssetFamily2BundleName = names.GetGameSettingDict();
    }

    /// <summary>The name of a family's scene; null for an unknown one.</summary>
    public string? GetSceneName(string iAssetFamily) =>
        m_dictAssetFamily2BundleName.GetValueOrDefault(iAssetFamily);

    public string GetSceneBundleName(string assetFamily) => AssetFamilyName.GetName(assetFamily);

    public string GetAssetFamilyBySceneName(string sceneName) =>
        m_dictAssetFamily2BundleName.FirstOrDefault(pair => pair.Value == sceneName).Key
        ?? "<EmptyAssetFamily>";

    /// <param name="displayerVersion">Whether the loading screen tells the client's version.</param>
    public void LoadScene(string iAssetFamily, bool displayerVersion) =>
        Load(
            new Wanted(iAssetFamily, TransitionOf(iAssetFamily)) { ShowsVersion = displayerVersion }
        );

    public void LoadSceneWithAction(string iAssetFamily, Action? actionOnSceneLoadFinish) =>
        Load(
            new Wanted(iAssetFamily, typeof(LoadingTransition))
            {
                Finished = actionOnSceneLoadFinish,
            }
        );

    /// <summary>Loads more bundles first, such as those of the ships in a fight.</summary>
    public void LoadSceneBundles(string iAssetFamily, IReadOnlyCollection<string> bundle_list) =>
        Load(new Wanted(iAssetFamily, typeof(LoadingTransition)) { Before = bundle_list });

    public void LoadSceneWithLuaCB(
        string asset_family,
        LuaFunction? fnc,
        params object?[] param_list
    )
    {
        var transition = TransitionOf(asset_family);
        if (transition == typeof(EmptyLoadingTransition))
            transition = typeof(LoadingTransition);
        Load(new Wanted(asset_family, transition) { Finished = () => fnc?.Call(param_list) });
    }

    public void PreloadSceneAssetBundle(string SceneName, List<string>? assetBundles) =>
        DebugHelp.LogApp("{0}", Engine.Resources.LoadText(SceneName));

    public void PlayLoadingScenceAudio() { }

    /// <summary>The new scene stands: what hid its coming goes.</summary>
    public void OnTransitionExit() => baseTransition?.OnExit();

    protected override void OnStarted() =>
        EventEmitter.Instance.AddEventListener(
            GuideEventType.kTouchOnTransitionExit,
            this,
            nameof(OnTransitionExit)
        );

    private static Type TransitionOf(string family) =>
        family switch
        {
            AssetFamilyName.SCENE_MAIN or AssetFamilyName.SCENE_RESISLAND => typeof(FogTransition),
            AssetFamilyName.SCENE_LOGIN => typeof(EmptyLoadingTransition),
            _ => typeof(LoadingTransition),
        };

    private BaseTransition GetTransition(Type kind)
    {
        if (!m_Transitions.TryGetValue(kind.Name, out var transition))
            m_Transitions[kind.Name] = transition = (BaseTransition)Object.Add(kind);
        return transition;
    }

    private void Load(Wanted wanted)
    {
        if (GetSceneName(wanted.Family) == null)
            UIMessageUtil.ShowErrorEx(
                "failed! loading scene.sceneName is null.afSceneName:{0}.",
                wanted.Family
            );
        // What would follow the login was begun for a player who is out, such as the way home from his fight.
        else if (!isLoginComing || Object.World.Scenes.Active.Name == GameScenes.Login)
        {
            isLoginComing = wanted.Family == AssetFamilyName.SCENE_LOGIN;
            if (IsLoading)
                waiting.Enqueue(wanted);
            else
                StartRoutine(LoadAll(wanted));
        }
    }

    private IEnumerator LoadAll(Wanted? wanted)
    {
        IsLoading = true;
        while (wanted != null)
        {
            yield return LoadSceneRoutine(wanted, GetSceneName(wanted.Family)!);
            waiting.TryDequeue(out wanted);
        }
        IsLoading = isLoginComing = false;
    }

    /// <summary>A scene that someone wants, and how.</summary>
    private sealed record Wanted(string Family, Type Transition)
    {
        public IReadOnlyCollection<string> Before { get; init; } = [];

        public Action? Finished { get; init; }

        public bool ShowsVersion { get; init; }
    }
}
