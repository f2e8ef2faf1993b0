using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Tests.Chance;

/// <summary>What it does with its finger and the keys, and notes of it.</summary>
internal sealed partial class StrayHand
{
    /// <param name="isSure">Whether he taps once, and not sometimes again.</param>
    private void Make(Gesture gesture, Component? thing = null, bool isSure = false)
    {
        Feats.Take(new Step(Place, thing == null ? "" : NameOf(thing), gesture));
        if (thing != null)
            Note(thing);
        switch (gesture)
        {
            case Gesture.Tap:
                Tap(PlaceOf(thing!), thing!.Object.Path, isSure);
                break;
            case Gesture.Hold:
                Hold(thing!);
                break;
            case Gesture.Throw:
                Drag(PlaceOf(thing!), AnyPoint);
                break;
            case Gesture.Pull:
                Pull();
                break;
            case Gesture.TapAnywhere:
                Tap(AnyPoint, "a place");
                break;
            case Gesture.Scroll:
                Tell("the wheel");
                Input.Scroll(AnyPoint, new Vector2(0, random.Next(-5, 6)));
                break;
            case Gesture.GoBack:
                Press(Key.Back);
                break;
            case Gesture.Type:
                Press((Key)random.Next((int)Key.Enter, (int)Key.F1));
                Input.Type("Ä9 ");
                break;
        }
    }

    private void Hold(Component thing)
    {
        Tell($"hold {thing.Object.Path}");
        var at = PlaceOf(thing);
        Input.Press(1, at);
        game.Run(1.5);
        Input.Release(1, at);
    }

    /// <summary>Drags anything anywhere, or else what it touched last in the scene a little way.</summary>
    private void Pull()
    {
        if (random.Next(3) == 0 || touched.IsGone())
            Drag(AnyPoint, AnyPoint);
        else
            Drag(
                PlaceOf(touched),
                Vector2.Lerp(PlaceOf(touched), AnyPoint, random.NextSingle() / 2)
            );
    }

    /// <summary>Has done something with it, and will see where that leads.</summary>
    private void Note(Component thing)
    {
        Chart.See(Place, NameOf(thing));
        Chart.Do(NameOf(thing));
        last ??= (Place, NameOf(thing), Saved);
        if (thing is Collider)
            (touched, choice) = (thing, (NameOf(thing), Acts));
    }

    private void Tap(Vector2 at, string what, bool isSure = false)
    {
        Tell($"tap {what}");
        TapOnce(at);
        if (isSure || random.Next(3) > 0)
            return;
        game.Run(random.NextDouble() * 0.6);
        Tell("and again");
        TapOnce(at);
    }

    private void TapOnce(Vector2 at)
    {
        Input.Press(1, at);
        game.Run(0.05);
        Input.Release(1, at);
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        Tell($"drag {from:0} to {to:0}");
        Input.Press(1, from);
        for (var i = 1; i <= 5; i++)
        {
            game.Run(0.05);
            Input.Move(1, Vector2.Lerp(from, to, i / 5f));
        }
        Input.Release(1, to);
    }

    private void Press(Key key)
    {
        Tell($"key {key}");
        last = key == Key.Back ? (Place, Back, Saved) : null;
        if (key == Key.Back)
            Chart.Do(Back);
        Input.Press(key);
        game.Run(0.05);
        Input.Release(key);
    }

    private void Tell(string act)
    {
        if (trail.Count == Remembered)
            trail.Dequeue();
        trail.Enqueue($"{act} ({Place})");
        foreach (var letter in act)
            Sum = unchecked(Sum * 31 + letter);
    }
}
