using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>
/// What windows need beyond their scene: it opens a window again when the player comes back to a scene, and shows risen
/// levels once the home screen is free.
/// </summary>
public sealed partial class UICommonManager : SingletonMono<UICommonManager>
{
    private readonly List<ChangeSceneData> listChangeSceneData = [];
    private Action? whenArrived;
    private readonly Queue<RoleLevlUpItData> queueLevelUpData = [];
    private readonly Dictionary<string, Animation?> dictAnimator = [];
    private readonly List<string> listDisplayTipString =
    [
        GameScenes.Home,
        GameScenes.ResourceIslands,
    ];
    private int nowLevel;

    public bool IsDontDestroy() => true;

    /// <summary>The next player's level has not risen from this one's.</summary>
    public override void OnPlayerLogout()
    {
        nowLevel = 0;
        queueLevelUpData.Clear();
        listChangeSceneData.Clear();
        whenArrived = null;
    }

    /// <summary>Listens for windows that close and scenes that stand; the home scene calls it.</summary>
    public void AddUITipNotify()
    {
        var events = EventEmitter.Instance;
        events.AddEventListener(UIEventType.UIPOP_EVENT, this, nameof(OnUIPopChange));
        events.AddEventListener(
            GuideEventType.kSceneLoadCompleted,
            this,
            nameof(OnLoadSceneCompleted)
        );
    }

    /// <summary>Leaves a note for a scene; notes are read in this order.</summary>
    public void PushChangeSceneData(ChangeSceneData data) => listChangeSceneData.Add(data);

    /// <summary>Leaves a note that is read before all others; see <see cref="WayBack"/>.</summary>
    /// <param name="note">Null forgets all of them.</param>
    internal void Remember(ChangeSceneData? note)
    {
        // Nothing leads back into the port's past, nor to what the player found behind a place where he is again.
        var isRoot = note == null || note.afCurrentScene == AssetFamilyName.SCENE_MAIN;
        listChangeSceneData.RemoveRange(
            0,
            isRoot
                ? listChangeSceneData.Count
                : listChangeSceneData.FindLastIndex(old =>
                    old.afCurrentScene == note!.afCurrentScene
                ) + 1
        );
        if (note != null)
            listChangeSceneData.Insert(0, note);
    }

    public ChangeSceneData? PopChangeSceneData(bool isRemove)
    {
        var first = listChangeSceneData.FirstOrDefault();
        if (first != null && isRemove)
            listChangeSceneData.RemoveAt(0);
        return first;
    }

    public void SetLastSceneParameter(object? parameter)
    {
        if (listChangeSceneData.Count > 1)
            DebugHelp.LogError(
                "SetLastSceneParameter listChangeSceneData.Count:{0} > 1 ",
                listChangeSceneData.Count
            );
        else
            listChangeSceneData.FirstOrDefault()?.SetParameter(parameter);
    }

    /// <summary>Takes the player's level; a risen one is shown as soon as there is room.</summary>
    public void SetNowLevel(int level)
    {
        if (nowLevel != 0 && level > nowLevel)
        {
            var rise = new RoleLevlUpItData();
            rise.RoleLevelUpInit(nowLevel, level);
            queueLevelUpData.Enqueue(rise);
            nowLevel = level;
            OpenUpWindow();
        }
        else if (nowLevel == 0)
            nowLevel = level;
    }

    /// <summary>Whether the player is told, or still to be told, of a risen level; what opens by itself waits for that.</summary>
    public bool IsTellingLevel =>
        (queueLevelUpData.Count > 0 && !IsTaught)
        || UIManager.Instance.CheckUIIsActive("uiplayerupinfo") != null;

    /// <summary>Whether a lesson leads the player by the hand, who isn't told of a new level then.</summary>
    private static bool IsTaught =>
        GuideDataManager.Instance
            is {
                CurrentData: { Type: 1, Model_type: not 0 },
                GuideDataClass.GuideType: <= GuideTypeNew.ForceGuideENdID
            };

    /// <summary>Shows the next risen level, if nothing else has the screen.</summary>
    public void OpenUpWindow()
    {
        if (IsTaught)
        {
            queueLevelUpData.TryDequeue(out _);
            return;
        }
        if (!IsHomeFree() || !queueLevelUpData.TryDequeue(out var rise))
            return;
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIMAIN, "UIPlayerUpInfo", false)
            ?.Get<UIPlayerUpInfoWindow>();
        if (window == null)
            return;
        window.NowLevel = rise.CurrentLevel;
        window.NextLevel = rise.NextLevel;
        if (queueLevelUpData.Count > 0)
            window.CloseBtnEvent += () => StartRoutine(OpenLater());

        IEnumerator OpenLater()
        {
            yield return Wait.Seconds(0.3f);
            OpenUpWindow();
        }
    }

    public void OnUIPopChange(object? name) => OpenUpWindow();

    /// <summary>Comes while the old scene still stands; what is due on the return waits for the new one.</summary>
    public void OnLoadSceneCompleted(string sceneAssetName) =>
        OrbekCore.Instance.GetAppInstance().AppStartRoutine(Arrive(sceneAssetName));

    /// <summary>For a scene's first steps: runs once the way there is over, as a new one would be lost before.</summary>
    internal void WhenArrived(Action act) => whenArrived = act;

    private IEnumerator Arrive(string sceneAssetName)
    {
        var left = World.Current.Scenes.Active;
        while (World.Current.Scenes.Active == left)
            yield return null;
        // By now the scene's first steps have pushed its main window.
        OpenUpWindow();
        OpenNoted(sceneAssetName);
        var next = whenArrived;
        whenArrived = null;
        next?.Invoke();
    }

    private void OpenNoted(string sceneAssetName)
    {
        if (PopChangeSceneData(false) is not { } note || note.afCurrentScene != sceneAssetName)
            return;
        // Whoever goes back at once wants to go further back.
        listChangeSceneData.RemoveAt(0);
        if (note.callback == null)
            OrbekCore.Instance.GetAppInstance().AppStartRoutine(OpenAgain(note));
        else
            note.callback();
    }

    private static bool IsHomeFreeIn(UIManager windows) =>
        windows.CheckUIIsActiveByAF(AssetFamilyName.UIMAIN) != null
        && windows.CurrentWindowCount() == 1;

    private bool IsHomeFree()
    {
        var scene = World.Current.Scenes.Active.Name;
        return scene == GameScenes.ResourceIslands
            || (listDisplayTipString.Contains(scene) && IsHomeFreeIn(UIManager.Instance));
    }

    private IEnumerator OpenAgain(ChangeSceneData note)
    {
        var scene = World.Current.Scenes.Active;
        yield return Wait.Seconds(1);
        yield return Wait.Until(() => !IsTellingLevel || World.Current.Scenes.Active != scene);
        // The player may have gone on to another scene, where the window has no business.
        if (
            note.nameFocusUI == ""
            || World.Current.Scenes.Active != scene
            || !note.IsAutoPushWindow()
        )
            yield break;
        var window = UIManager.Instance.PushWindow(note.afUI, note.nameFocusUI);
        var receiver = window?.Components.FirstOrDefault(component =>
            component.GetType().Name == note.nmFocusUIComponentName
        );
        if (receiver != null && note.ParameterStr != null)
            receiver.Object.Send(nameof(UIWindow.OnChangeSceneData), note.ParameterStr);
    }
}
