/*
 * Lists the events of several sound banks as buttons that play them. When SoundsWindow starts, it
 * loads each bank, clones Entry into the scroll area for every event found there, and has the
 * clone's button post that event.
 */
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

public sealed class SoundsGallery : WindowGallery
{
    public override string Summary => "All sound events, a button each; music changes by itself.";
}

/// <summary>The window of the scene "sounds".</summary>
public sealed class SoundsWindow : Component
{
    private static readonly string[] Banks = ["Common", "Fight", "BGM"];

    public SceneObject? List;
    public SceneObject? Entry;

    protected override void OnStarted()
    {
        var sounds = Object.World.Sounds;
        var content = List!.GetInChildren<ScrollArea>()!.Content!.Object;
        foreach (var name in Banks)
        {
            // A bank that doesn't load is left out, and the others still get their buttons.
            if (!sounds.LoadBank(name))
                continue;
            foreach (var found in sounds.FindBank(name)?.Events ?? [])
            {
                var entry = Entry!.Clone(content);
                entry.SetActive(true);
                entry.Find("Text")!.Get<Label>()!.Text = found.Name;
                entry.Get<Button>()!.Clicked.Add(() => sounds.Post(found.Id));
            }
        }
    }
}
