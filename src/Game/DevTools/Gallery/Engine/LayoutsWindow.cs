/*
 * Fills a chat with lines of different lengths to try the layout. OnStarted says five lines and
 * each click on BtnMore one more; Say clones Line into the scroll area and fills in the texts.
 */
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>The window of the scene "layouts", with a chat that grows.</summary>
public sealed class LayoutsWindow : Component
{
    private static readonly (string Name, string Text)[] Talk =
    [
        ("Lookout", "Sail ho!"),
        ("Captain", "Where away? Tell me what she is, how she heads, and whether she has seen us."),
        (
            "Lookout",
            "Two points off the larboard bow, sir. A <color=#D9A441>three-decker</color> under topsails, hull down, and there is a second behind her that could be a frigate."
        ),
        ("Captain", "Beat to quarters."),
    ];

    public SceneObject? Chat;
    public SceneObject? Line;
    public Button? BtnMore;

    /// <summary>
    /// Lines said so far; the remainder by the length of Talk picks the next, so the fifth line is
    /// the first again.
    /// </summary>
    private int said;

    protected override void OnStarted()
    {
        for (var i = 0; i < 5; i++)
            Say();
        BtnMore!.Clicked.Add(Say);
    }

    private void Say()
    {
        var area = Chat!.GetInChildren<ScrollArea>()!;
        var entry = Line!.Clone(area.Content!.Object);
        entry.SetActive(true);
        var (name, text) = Talk[said++ % Talk.Length];
        entry.Find("Name")!.Get<Label>()!.Text = name;
        entry.Find("Text")!.Get<Label>()!.Text = text;
        // Laid out at once, so that the scroll position below is set with the new entry's height
        // counted in.
        Object.World.LayOut();
        area.VerticalPosition = 0;
    }
}
