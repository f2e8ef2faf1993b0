using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Tests.Road;

/// <summary>A player's finger on the screen of a whole game.</summary>
public sealed class Hand(WholeGame game)
{
    /// <summary>Taps an element of the UI, which must be seen.</summary>
    public void Tap(Component? element)
    {
        Assert.NotNull(element);
        // A second tap at the same place would be left out if something has changed there.
        game.Await(
            () => element.Object.IsActiveInTree && game.Core.World.Pointers.TakesTap(Of(element)),
            $"{element} to tap"
        );
        Tap(Of(element));
    }

    /// <summary>Taps what is still to come.</summary>
    public void Tap(Func<Component?> find, string what)
    {
        game.Await(() => find() != null, what);
        Tap(find());
    }

    /// <summary>Taps a place in the scene.</summary>
    public void Tap(Vector3 world) => Tap(Seen(world));

    /// <summary>Presses on a place in the scene for long.</summary>
    public void Hold(Vector3 world)
    {
        var input = game.Core.World.Input;
        input.Press(1, Seen(world));
        game.Run(1.5);
        input.Release(1, Seen(world));
        game.Run(0.5);
    }

    public void Drag(Vector3 from, Vector3 to) => Drag(Seen(from), Seen(to));

    /// <summary>Drags from one place of the window to another.</summary>
    public void Drag(Vector2 start, Vector2 end)
    {
        var input = game.Core.World.Input;
        input.Press(1, start);
        game.Run(0.05);
        for (var i = 1; i <= 8; i++)
        {
            input.Move(1, Vector2.Lerp(start, end, i / 8f));
            game.Run(0.05);
        }
        input.Release(1, end);
        game.Run(0.3);
    }

    /// <summary>Where an element of the UI lies in the window.</summary>
    public static Vector2 Of(Component element)
    {
        var rect = element.Object.Rect!;
        return rect.LocalToScreen(rect.Center);
    }

    public static Vector2 Seen(Vector3 world)
    {
        var screen = Camera.Main!.WorldToScreen(world);
        return new Vector2(screen.X, screen.Y);
    }

    /// <param name="apart">Seconds; beyond 0.3 of them buttons take the second click.</param>
    public void TapTwice(Component element, double apart = 0.1)
    {
        Press(Of(element));
        game.Run(apart);
        Press(Of(element));
        game.Run(0.5);
    }

    public void Tap(Vector2 at)
    {
        Press(at);
        game.Run(0.5);
    }

    private void Press(Vector2 at)
    {
        var input = game.Core.World.Input;
        input.Press(1, at);
        game.Run(0.05);
        input.Release(1, at);
    }
}
