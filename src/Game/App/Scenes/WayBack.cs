using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game;

/// <summary>
/// The one way between scenes, there and back. Who leads the player on says where he comes from, with a note that
/// <see cref="Here"/> makes; the way out of the other scene is <see cref="Back"/>, which also opens what the note names.
/// </summary>
public static class WayBack
{
    private static DockSceneParams Dock => DockSceneParams.Instance;

    private static string Scene =>
        SceneManagerEx.Instance.GetAssetFamilyBySceneName(World.Current.Scenes.Active.Name);

    /// <summary>A note for the present scene.</summary>
    /// <param name="window">
    /// Or any part of it: it opens again, unless its scene brings it along anyway. Null opens nothing.
    /// </param>
    /// <param name="parameter">What the window's component gets then, in <see cref="UIWindow.OnChangeSceneData"/>.</param>
    public static ChangeSceneData Here(Component? window = null, object? parameter = null)
    {
        var opened = window?.Object.GetInParents<UIWindow>();
        if (opened != null && UIManager.Instance.IsSceneWindow(opened))
            opened = null;
        return Here(
            opened?.asset_family ?? "",
            opened?.asset_name ?? "",
            opened?.GetType().Name ?? "",
            parameter
        );
    }

    /// <summary>The same with another window than the one that leads on, such as the list behind it.</summary>
    /// <param name="component">The type of the window's component that gets the parameter.</param>
    public static ChangeSceneData Here(
        string family,
        string window,
        string component = "",
        object? parameter = null
    )
    {
        var note = new ChangeSceneData();
        note.InitChangeSceneData(Scene, family, "", window, component);
        note.SetParameter(parameter);
        return note;
    }

    /// <summary>The same for what more than one window, or a request, has to bring back.</summary>
    public static ChangeSceneData Here(Action open)
    {
        var note = Here();
        note.callback = open;
        return note;
    }

    /// <param name="from">Null for a way without return, as from the map to the port.</param>
    public static void Go(string scene, ChangeSceneData? from)
    {
        Remember(from);
        var state = SceneState.Instance;
        var left = scene == AssetFamilyName.SCENE_DOCK ? from?.afCurrentScene : null;
        state.RES_IsPVE = left == AssetFamilyName.SCENE_FLEET;
        state.RES_IsComplete = left == AssetFamilyName.SCENE_ARENAFLEET;
        state.RES_IsExpedition = left == AssetFamilyName.SCENE_EXPEDITION;
        if (scene == AssetFamilyName.SCENE_FLEET)
        {
            Dock.IsBackToDock = from?.afCurrentScene == AssetFamilyName.SCENE_DOCK;
            UIShipFleetManager.Instance.PreviousWindowsType = from?.afCurrentScene switch
            {
                AssetFamilyName.SCENE_MAIN => PreviousWindowsType.MainScene,
                AssetFamilyName.SCENE_RESISLAND => PreviousWindowsType.CarbonScene,
                AssetFamilyName.SCENE_PLAYERMAIN => PreviousWindowsType.PlayerMainScene,
                _ => PreviousWindowsType.Unknown,
            };
        }
        SceneManagerEx.Instance.LoadScene(scene, false);
    }

    /// <summary>Only leaves the note, for fights and replays, which load their scene by themselves.</summary>
    public static void Remember(ChangeSceneData? from) => UICommonManager.Instance.Remember(from);

    /// <param name="otherwise">Where to go when nobody has left a note.</param>
    public static void Back(string otherwise = AssetFamilyName.SCENE_MAIN)
    {
        var scene =
            TakeFlag()
            ?? UICommonManager.Instance.PopChangeSceneData(false)?.afCurrentScene
            ?? otherwise;
        // The map shows again where the player was.
        if (scene == AssetFamilyName.SCENE_RESISLAND)
            SceneState.Instance.RES_Reset = true;
        SceneManagerEx.Instance.LoadScene(scene, false);
    }

    /// <summary>Scripts that open the dock or the fleets say by these flags alone where they come from.</summary>
    private static string? TakeFlag()
    {
        var (scene, state) = (Scene, SceneState.Instance);
        var flagged = scene switch
        {
            AssetFamilyName.SCENE_FLEET when Dock.IsBackToDock => AssetFamilyName.SCENE_DOCK,
            AssetFamilyName.SCENE_DOCK when state.RES_IsPVE => AssetFamilyName.SCENE_FLEET,
            AssetFamilyName.SCENE_DOCK when state.RES_IsComplete =>
                AssetFamilyName.SCENE_ARENAFLEET,
            AssetFamilyName.SCENE_DOCK when state.RES_IsExpedition =>
                AssetFamilyName.SCENE_EXPEDITION,
            _ => null,
        };
        if (scene == AssetFamilyName.SCENE_FLEET)
            Dock.IsBackToDock = false;
        state.RES_IsPVE = state.RES_IsComplete = state.RES_IsExpedition = false;
        return flagged;
    }
}
