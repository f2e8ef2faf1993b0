using System.Numerics;
using System.Text.RegularExpressions;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Chance;

/// <summary>
/// Taps, drags, types and waits at random; of what it sees it prefers what it hasn't tried yet, and now and then it goes
/// where it has been least.
/// </summary>
internal sealed partial class StrayHand(WholeGame game, Random random)
{
    private const int Remembered = 15;

    /// <summary>Of so many things it takes the one that it knows least.</summary>
    private const int Choices = 6;

    /// <summary>Who isn't there after so many acts has lost his way.</summary>
    private const int MostSteps = 15;

    /// <summary>Whoever agrees to these has left the game.</summary>
    private static readonly int[] Refused = [Language.CONFIRM_EXIT_GAME, Language.CHANGE_LANGUAGE];

    /// <summary>Asked before somebody leaves a fight.</summary>
    private static readonly int[] Farewells = [Language.CONFIRM_EXIT_FIGHT, Language.RAID_END_NOW];

    private readonly Dictionary<string, int> tried = [];
    private readonly Queue<string> trail = [];
    private string goal = "";
    private int patience;
    private bool isGoingBack;
    private (string From, string Tap)? last;

    public int Acts { get; private set; }

    /// <summary>What it did last, a line each.</summary>
    public string Trail => string.Join("\n    ", trail);

    /// <summary>One number for all that it has done.</summary>
    public int Sum { get; private set; }

    /// <summary>Where it has been.</summary>
    public Chart Chart { get; } = new();

    private string Place => $"{game.Scene} {UIManager.Instance.GetTopWndName()}";

    private Input Input => game.Core.World.Input;

    private Vector2 AnyPoint =>
        new(random.NextSingle() * Screen.Size.X, random.NextSingle() * Screen.Size.Y);

    public void Act()
    {
        Acts++;
        // The wheel has left it on the screen.
        game.Core.World.Pointers.Cancel(Pointers.Mouse);
        Chart.Count(Place);
        Learn();
        if (WholeGame.Box is { } box && Refused.Any(text => IsAsked(box, text)))
            box.btnCancel!.Click();
        else if (
            !isGoingBack
            && WholeGame.Box is { } fight
            && Farewells.Any(text => IsAsked(fight, text))
        )
            fight.btnOk!.Click();
        else if (!GoOn())
            Do(random.Next(20));
        game.Run(random.Next(40) == 0 ? 30 * random.NextDouble() : 0.1 + random.NextDouble());
    }

    /// <summary>
    /// Sets out for some place where it has done little, as far as it remembers the way. Fights that it gets into are fought
    /// to their end.
    /// </summary>
    public void Explore() =>
        (goal, patience, isGoingBack) = (Chart.FindGoal(Place, random), MostSteps, false);

    /// <summary>The ways that a player takes who wants to get back to his port.</summary>
    public void GoBack()
    {
        (patience, isGoingBack) = (0, true);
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

    /// <summary>Notes where its last tap has led, once that is to be seen.</summary>
    private void Learn()
    {
        if (SceneManagerEx.Instance.IsLoading || last is not { } way)
            return;
        // Nobody taps his way to the login: he was thrown out.
        if (game.Scene != GameScenes.Login)
            Chart.Learn(way.From, way.Tap, Place);
        last = null;
    }

    /// <summary>Takes the next step on its way; false where there is none.</summary>
    private bool GoOn()
    {
        if (patience == 0 || Chart.FindTap(Place, goal) is not { } next)
            return false;
        patience--;
        var world = game.Core.World;
        var thing =
            FindAll(world).Find(each => NameOf(each.Object) == next && IsFree(world, each))
            ?? world
                .FindAll<Collider>()
                .Find(each => NameOf(each.Object) == next && IsInView(each));
        if (thing != null)
            Tap(thing);
        // It may only be covered by what came or will go.
        else if (patience == 0)
            Chart.Forget(Place, next);
        return thing != null;
    }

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
        if (free.MinBy(each => tried.GetValueOrDefault(NameOf(each.Object))) is { } chosen)
            Tap(chosen);
    }

    /// <summary>A building, ship or island in the scene.</summary>
    private void TapThing()
    {
        var things = game.Core.World.FindAll<Collider>().FindAll(IsInView);
        if (things.Count > 0)
            Tap(things[random.Next(things.Count)]);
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
    private static string NameOf(SceneObject thing) => Digits().Replace(thing.Path, "");

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();

    private void Tap(Component thing)
    {
        var name = NameOf(thing.Object);
        tried[name] = tried.GetValueOrDefault(name) + 1;
        last ??= (Place, name);
        Tap(
            thing is Collider ? Hand.Seen(thing.Object.Position) : Hand.Of(thing),
            thing.Object.Path
        );
    }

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
        last = null;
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
