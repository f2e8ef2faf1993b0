using System.Numerics;
using System.Text.RegularExpressions;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Chance;

/// <summary>Taps, drags, types and waits at random; of what it sees it prefers what it hasn't tried yet.</summary>
internal sealed partial class StrayHand(WholeGame game, Random random)
{
    private const int Remembered = 15;

    /// <summary>Of so many things it takes the one that it knows least.</summary>
    private const int Choices = 6;

    /// <summary>Whoever agrees to these has left the game.</summary>
    private static readonly int[] Refused = [Language.CONFIRM_EXIT_GAME, Language.CHANGE_LANGUAGE];

    private readonly Dictionary<string, int> tried = [];
    private readonly Queue<string> trail = [];

    public int Acts { get; private set; }

    /// <summary>What it did last, a line each.</summary>
    public string Trail => string.Join("\n    ", trail);

    /// <summary>One number for all that it has done.</summary>
    public int Sum { get; private set; }

    /// <summary>Where it has been, and how often it did something there.</summary>
    public SortedDictionary<string, int> Places { get; } = [];

    private string Place => $"{game.Scene} {UIManager.Instance.GetTopWndName()}";

    private Input Input => game.Core.World.Input;

    private Vector2 AnyPoint =>
        new(random.NextSingle() * Screen.Size.X, random.NextSingle() * Screen.Size.Y);

    public void Act()
    {
        Acts++;
        // The wheel has left it on the screen.
        game.Core.World.Pointers.Cancel(Pointers.Mouse);
        Places[Place] = Places.GetValueOrDefault(Place) + 1;
        if (WholeGame.Box is { } box && Refused.Any(text => IsAsked(box, text)))
            box.btnCancel!.Click();
        else
            Do(random.Next(20));
        game.Run(random.Next(40) == 0 ? 30 * random.NextDouble() : 0.1 + random.NextDouble());
    }

    /// <summary>The ways that a player takes who wants to get back to his port.</summary>
    public void GoBack()
    {
        if (WholeGame.Box == null && random.Next(3) > 0)
        {
            Press(Key.Back);
            game.Run(0.5);
        }
        else
            Act();
    }

    /// <summary>All that a tap at its middle is for.</summary>
    public static List<Component> FindFree(World world) =>
        FindAll(world).FindAll(each => IsFree(world, each));

    private static List<Component> FindAll(World world) =>
        [.. world.FindAll<IPointerClick>().Cast<Component>()];

    private void Do(int what)
    {
        switch (what)
        {
            case < 10:
                TapSomething();
                break;
            case < 13:
                TapThing();
                break;
            case 13:
                Tap(AnyPoint, "a place");
                break;
            case < 17:
                Drag(AnyPoint, AnyPoint);
                break;
            case 17:
                Tell("the wheel");
                Input.Scroll(AnyPoint, new Vector2(0, random.Next(-5, 6)));
                break;
            case 18:
                Press(Key.Back);
                break;
            default:
                Press((Key)random.Next((int)Key.Enter, (int)Key.F1));
                Input.Type("Ä9 ");
                break;
        }
    }

    private void TapSomething()
    {
        var there = FindAll(game.Core.World);
        var free = new List<Component>();
        while (free.Count < Choices && there.Count > 0)
        {
            var at = random.Next(there.Count);
            if (IsFree(game.Core.World, there[at]))
                free.Add(there[at]);
            there.RemoveAt(at);
        }
        if (free.MinBy(each => tried.GetValueOrDefault(NameOf(each))) is not { } chosen)
            return;
        var name = NameOf(chosen);
        tried[name] = tried.GetValueOrDefault(name) + 1;
        Tap(Hand.Of(chosen), chosen.Object.Path);
    }

    /// <summary>A building, ship or island in the scene.</summary>
    private void TapThing()
    {
        var things = game.Core.World.FindAll<Collider>().FindAll(IsInView);
        if (things.Count == 0)
            return;
        var chosen = things[random.Next(things.Count)].Object;
        Tap(Hand.Seen(chosen.Position), chosen.Path);
    }

    private bool IsInView(Collider thing) =>
        Camera.Main?.WorldToScreen(thing.Object.Position) is { Z: > 0 } at
        && IsOnScreen(new Vector2(at.X, at.Y))
        && game.Core.World.Pointers.Hit(new Vector2(at.X, at.Y)) == null;

    private static bool IsOnScreen(Vector2 at) =>
        at is { X: > 0, Y: > 0 } && at.X < Screen.Size.X && at.Y < Screen.Size.Y;

    private static bool IsAsked(UIMessageBoxWindow box, int text) =>
        box.MessageContent == Localization.Instance.GetString(text);

    /// <summary>Whether a tap at its middle is for it.</summary>
    public static bool IsFree(World world, Component element) =>
        element.Object.Rect != null
        && element is not Selectable { Answers: false }
        && Hand.Of(element) is var at
        && IsOnScreen(at)
        && Pointers.Handler<IPointerClick>(world.Pointers.Hit(at)?.Object) == element.Object;

    /// <summary>Cells of a list are one and the same thing.</summary>
    private static string NameOf(Component element) => Digits().Replace(element.Object.Path, "");

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();

    private void Tap(Vector2 at, string what)
    {
        Tell($"tap {what}");
        TapOnce(at);
        if (random.Next(3) > 0)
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
