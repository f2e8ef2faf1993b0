using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Leaves out taps that were meant for what lay there a moment ago: whoever taps a second time, or just as something
/// comes up under the resting mouse, means what he saw before.
/// </summary>
internal sealed class TapGuard(Pointers pointers, World world)
{
    /// <summary>Seconds after a tap in which another one at its place repeats it.</summary>
    private const double Repetition = 1;

    /// <summary>By how many seconds further taps may prolong that.</summary>
    private const double Longer = 0.5;

    /// <summary>Seconds that a player needs to see what has come up.</summary>
    private const double Reaction = 0.25;

    /// <summary>Units of the reference size within which two taps on one thing are at one place.</summary>
    private const float Near = 40;

    /// <summary>The same for taps on two things that lie beside each other.</summary>
    private const float Same = 12;

    /// <summary>A hand that moves the mouse no further than this rests.</summary>
    private const float Trembling = 4;

    /// <summary>No tap can have been meant for it.</summary>
    private static readonly Thing Nothing = new(null, "", -1);

    private Vector2 tapped;
    private double firstTap = double.NegativeInfinity;
    private double lastTap = double.NegativeInfinity;
    private Thing tappedThing;

    private Vector2 rested;
    private double changed = double.NegativeInfinity;
    private Thing restedOn;

    /// <summary>Whether a press at a pixel would be taken for one that was meant for something else.</summary>
    public bool IsDoubtful(Vector2 position)
    {
        var now = Clock.RealNow;
        if (now - lastTap < Repetition && AreNear(position, tapped, Near))
            return At(tapped) != tappedThing
                && (AreNear(position, tapped, Same) || ObjectAt(position) == ObjectAt(tapped));
        return now - changed < Reaction && AreNear(position, rested, Trembling);
    }

    /// <summary>Notes a tap that is about to do something.</summary>
    /// <param name="hasChanged">Something else has come under the finger while it lay there.</param>
    public void NoteTap(Vector2 position, bool hasChanged)
    {
        (tapped, tappedThing) = (position, hasChanged ? Nothing : At(position));
        firstTap = lastTap = Clock.RealNow;
    }

    /// <summary>Whoever goes on tapping hasn't seen the change yet; but he isn't left without an answer for long.</summary>
    public void NoteRefusal() => lastTap = Math.Min(Clock.RealNow, firstTap + Longer);

    /// <summary>What was tapped last has had its effect, and would have another one now.</summary>
    public void NoteEffect()
    {
        if (ObjectAt(tapped)?.Get<Button>() is not { Repeats: true })
            tappedThing = Nothing;
    }

    /// <summary>Whether a press repeats the last tap, though it began before that had its effect.</summary>
    public bool IsRepetition(PointerEvent press) =>
        press.PressTime - lastTap < Repetition
        && AreNear(press.PressPosition, tapped, Near)
        && ObjectAt(tapped)?.Get<Button>() is not { Repeats: true };

    /// <summary>Sees whether something else comes under the mouse while it rests; runs once a frame.</summary>
    public void Follow(PointerEvent mouse)
    {
        var thing = Read(Pointers.Handler<IPointerClick>(mouse.Over));
        if (!AreNear(mouse.Position, rested, Trembling))
            (rested, restedOn, changed) = (mouse.Position, thing, double.NegativeInfinity);
        else if (thing != restedOn)
        {
            // It may also have crept on to the next button.
            if (At(rested) != restedOn)
                changed = Clock.RealNow;
            (rested, restedOn) = (mouse.Position, thing);
        }
    }

    private bool AreNear(Vector2 one, Vector2 other, float distance) =>
        Vector2.Distance(one, other) <= distance * world.Drawing.Unit;

    private SceneObject? ObjectAt(Vector2 position) =>
        Pointers.Handler<IPointerClick>(pointers.Hit(position)?.Object);

    private Thing At(Vector2 position) => Read(ObjectAt(position));

    private static Thing Read(SceneObject? taking)
    {
        if (taking == null)
            return default;
        if (taking.Get<Button>() is { Repeats: true })
            return new Thing(null, taking.Name, 0);
        var window = taking;
        while (window.Parent is { } parent && parent.Get<Canvas>() == null)
            window = parent;
        // What is typed into a field changes by the player's own hand.
        var words = taking.Get<InputField>() == null ? ReadWords(taking, 17) : 0;
        return new Thing(window, taking.Name, words);
    }

    /// <summary>
    /// Sums up the words on something, up to their first number: prices and times may change under the finger.
    /// </summary>
    private static int ReadWords(SceneObject from, int sum)
    {
        if (!from.IsActive)
            return sum;
        if (from.Get<Label>() is { IsActiveAndEnabled: true } label)
        {
            var isTag = false;
            foreach (var letter in label.Text)
                if (letter is '<' or '>')
                    isTag = letter == '<';
                else if (!isTag && char.IsDigit(letter))
                    break;
                else if (!isTag)
                    sum = unchecked(sum * 31 + letter);
        }
        foreach (var child in from.Children)
            sum = ReadWords(child, sum);
        return sum;
    }

    /// <summary>What a tap means: cells of a list that all say the same are one and the same thing.</summary>
    private readonly record struct Thing(SceneObject? Window, string? Name, int Words);
}
