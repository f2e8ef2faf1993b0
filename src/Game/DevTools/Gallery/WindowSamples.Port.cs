/*
 * Opens the building panel and the island pickers with the port data they need. SelectBuildPanel
 * is loaded as an object and put on the current canvas, whereas both pickers are pushed as windows
 * by ChooseIsland and then adjusted by their callers.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Windows that need a piece of the home port.</summary>
internal static partial class WindowSamples
{
    private static void SelectBuildPanel(string choice)
    {
        // The id and type match those given to the panel below, so that it has a dock to refer to.
        DataPool.Instance.buildDataMgr.ListBuildItem.Add(
            new BuildItemData
            {
                BuildId = 1,
                Type = BUILD_TYPE.DOCK,
                Lv = 7,
            }
        );
        var panel = AssetLoader
            .Instance.LoadSceneObject(AssetFamilyName.UIMAIN, nameof(SelectBuildPanel))!
            .Get<SelectBuildPanel>()!;
        // Without the world placement kept, the panel takes its place from the canvas.
        panel.Object.SetParent(UIManager.Instance.GetCurrentCanvas()!.Object, keepWorld: false);
        (panel.BuildId, panel.BuildType) = (1, BUILD_TYPE.DOCK);
        panel.ShowSelectMoveBtn(choice == "moving");
        panel.SetTarget(new SceneObject("Dock") { Position = new Vector3(0, 0, 60) });
        if (choice == "moving")
            panel.OnEditMode();
    }

    private static void UISelectCreateIsland()
    {
        var picker = ChooseIsland(nameof(UISelectCreateIsland));
        picker.OrigialIslandName = "Gull Rock";
        picker.BuildRequireGridCount = 17;
    }

    private static void UISelectUnlockIsland() =>
        ChooseIsland(nameof(UISelectUnlockIsland)).HideCostPanel();

    private static UISelectIslandWindow ChooseIsland(string window)
    {
        // The projector is created and named before the window is pushed.
        ContentFolder.Shipped.Create("scenery/projector").Name = "IslandProjector";
        var picker = UIManager
            .Instance.PushWindow(AssetFamilyName.UIEDITISLAND, window)!
            .Get<UISelectIslandWindow>()!;
        // SetIslanType takes no argument, so the type has to be set first.
        picker.IslandType = 2001;
        picker.SetIslanType();
        return picker;
    }
}
