/*
 * Lists the gallery's scenes in a window and opens the one that is clicked. The window clones its
 * entry once per scene, so the entry must have children named "Name" and "Summary" with labels.
 */
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

public sealed class MenuGallery : WindowGallery
{
    public override string Summary => "The list of all scenes.";
}

/// <summary>The window of the scene "menu": an entry for each scene.</summary>
public sealed class MenuWindow : Component
{
    public SceneObject? List;
    public SceneObject? Entry;

    protected override void OnStarted()
    {
        var content = List!.GetInChildren<ScrollArea>()!.Content!.Object;
        // The menu leaves itself out. Each button keeps the scene of its own round.
        foreach (var scene in GalleryScene.All.Where(scene => scene is not MenuGallery))
        {
            var entry = Entry!.Clone(content);
            entry.SetActive(true);
            entry.Find("Name")!.Get<Label>()!.Text = scene.Name;
            entry.Find("Summary")!.Get<Label>()!.Text = scene.Summary;
            entry.Get<Button>()!.Clicked.Add(() => Object.World.Scenes.LoadLater(scene.Name));
        }
    }
}
