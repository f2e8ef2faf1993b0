/*
 * Lays the developer console over another gallery scene: Build builds that scene first, then Begin
 * creates the console and keeps it across scene changes.
 */
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class ConsoleGallery : GameGallery
{
    public override string Summary =>
        "The developer's console over another scene: console/port, console/map or console/fight/10102.";

    public override void Build(World world)
    {
        // No choice takes the port; an unknown name throws.
        var below = Choice == "" ? "port" : Choice;
        (Find(below) ?? throw new ArgumentException($"No scene {below}")).Build(world);
        Begin(world);
    }

    protected override void Begin(World world)
    {
        var console = Template.Load("UIConsoleCanvas")!.Create();
        console.KeepAcrossScenes();
        console.Add<Opener>();
    }

    /// <summary>
    /// UIConsoleWindow closes its panel in OnCreated, so the opening waits for OnStarted.
    /// </summary>
    private sealed class Opener : Component
    {
        protected override void OnStarted() => Object.Get<UIConsoleWindow>()!.PopupConsoleWindow();
    }
}
