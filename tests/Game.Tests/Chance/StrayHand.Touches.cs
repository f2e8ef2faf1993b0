using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Tests.Chance;

/// <summary>What it does with its finger and the keys, and notes of it.</summary>
internal sealed partial class StrayHand
{
    /// <summary>Does something with a thing, and will see what comes of that.</summary>
    /// <param name="isSure">Whether he taps once, and not sometimes again.</param>
    private void Make(string deed, Component thing, bool isSure = false)
    {
        lately[NameOf(thing)] = Acts;
        var at = PlaceOf(thing);
        if (!deed.EndsWith(Chart.Dragged))
        {
            Note(deed, thing);
            if (deed.EndsWith(Chart.Held))
                Hold(at, thing.Object.Path);
            else
                Tap(at, thing.Object.Path, isSure);
            return;
        }
        var to = Vector2.Lerp(at, AnyPoint, MathF.Pow(random.NextSingle(), 2));
        // Whoever lifts the finger from the same button has only tapped it.
        Note(thing is not Collider && FindUnder(to) == thing ? Chart.ThingOf(deed) : deed, thing);
        Drag(at, to);
    }

    private void TapAnywhere()
    {
        var at = AnyPoint;
        var thing = FindUnder(at);
        if (thing == null)
            Rest();
        else
            Note(NameOf(thing), thing);
        Tap(at, thing?.Object.Path ?? "a place");
    }

    private void Note(string deed, Component thing)
    {
        Note(deed);
        if (thing is Collider)
            (touched, choice) = (thing, (NameOf(thing), Acts));
    }

    private void Hold(Vector2 at, string what)
    {
        Tell($"hold {what}");
        Input.Press(1, at);
        game.Run(1.5);
        Input.Release(1, at);
    }

    /// <summary>Drags what it touched last in the scene, or anything.</summary>
    private void Pull()
    {
        if (random.Next(3) == 0 || touched.IsGone())
        {
            Rest();
            Drag(AnyPoint, AnyPoint);
        }
        else
            Make(NameOf(touched) + Chart.Dragged, touched);
    }

    private void Note(string deed)
    {
        if (IsBound)
            recent.Clear();
        else if (!deed.StartsWith(BackFrom))
            recent.Add((deed, Acts));
        if (recent.Count > Remembrance)
            recent.RemoveAt(0);
        // What comes then was brought by an earlier deed, and who is at the login gets in by himself.
        if (IsAwaiting)
            return;
        Chart.Do(deed);
        (last, lastAct) = (IsBound ? null : deed, Acts);
        hasCome = hasMoved = isBack = false;
    }

    private void Tap(Vector2 at, string what, bool isSure = false)
    {
        Tell($"tap {what}");
        TapOnce(at);
        if (isSure || random.Next(6) > 0)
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
        if (key == Key.Back)
            Note(Back);
        else
            Rest();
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
