using System.Numerics;
using System.Text.RegularExpressions;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Chance;

/// <summary>
/// Taps, holds, drags, types and waits at random. Half of the time it looks at what its own last acts have brought, and else
/// at all there is; of either it prefers what it has done least. Where nothing new comes it sets out for such a thing that it
/// saw elsewhere, or for what it hasn't brought about for long.
/// </summary>
internal sealed partial class StrayHand(WholeGame game, Random random)
{
    private const int Remembered = 15;

    /// <summary>Of so many things it takes the one that it knows least.</summary>
    private const int Choices = 10;

    /// <summary>It stays for so many acts where it has come to, more or less.</summary>
    private const int ActsOfStay = 2;

    /// <summary>The key, among the things that lead from one place to another.</summary>
    private const string Back = "back";

    /// <summary>Whoever agrees to these has left the game.</summary>
    private static readonly int[] Refused = [Language.CONFIRM_EXIT_GAME, Language.CHANGE_LANGUAGE];

    /// <summary>Asked before somebody leaves a fight.</summary>
    private static readonly int[] Farewells = [Language.CONFIRM_EXIT_FIGHT, Language.RAID_END_NOW];

    private readonly Queue<string> trail = [];

    private (string From, string Tap, long Saved)? last;

    /// <summary>What it laid hands on last in the scene.</summary>
    private Component? touched;

    public int Acts { get; private set; }

    /// <summary>What it did last, a line each.</summary>
    public string Trail => string.Join("\n    ", trail);

    /// <summary>One number for all that it has done.</summary>
    public int Sum { get; private set; }

    /// <summary>Where it has been.</summary>
    public Chart Chart { get; } = new();

    /// <summary>What it has brought about.</summary>
    public Feats Feats { get; } = new();

    private string Window =>
        UIManager.Instance.GetTopWndName() is { Length: > 0 } name
            ? $"{game.Scene} {name}"
            : $"{game.Scene} {UIManager.Instance.GetTopWindowSceneObject()?.Name}";

    /// <summary>To agree to one question is another thing than to agree to the next one.</summary>
    private string Place =>
        WholeGame.Box is { } box ? $"{Window}: {Digits().Replace(box.MessageContent, "")}" : Window;

    /// <summary>When something last came about for the player.</summary>
    private long Saved => PlayRule.FindPlayer(game)?.SavedAt ?? 0;

    private Input Input => game.Core.World.Input;

    private Vector2 AnyPoint =>
        new(random.NextSingle() * Screen.Size.X, random.NextSingle() * Screen.Size.Y);

    /// <summary>Does something. Fights that it gets into are fought to their end.</summary>
    public void Act()
    {
        LookAround();
        // He was thrown out.
        if (game.Scene == GameScenes.Login)
            plan.Clear();
        else if (
            plan.Count == 0
            && game.Scene != GameScenes.Fight
            && !HasNews
            && random.Next(ActsOfStay) == 0
        )
            SetOut();
        Act(isGoingBack: false);
    }

    /// <summary>The ways that a player takes who wants to get back to his port.</summary>
    public void GoBack()
    {
        plan.Clear();
        if (WholeGame.Box == null && random.Next(3) > 0)
        {
            Press(Key.Back);
            game.Run(0.5);
        }
        else
            Act(isGoingBack: true);
    }

    private void Act(bool isGoingBack)
    {
        Acts++;
        // The wheel has left it on the screen.
        game.Core.World.Pointers.Cancel(Pointers.Mouse);
        Chart.Count(Window);
        Learn();
        if (WholeGame.Box is { } box && Refused.Any(text => IsAsked(box, text)))
            box.btnCancel!.Click();
        else if (
            !isGoingBack
            && WholeGame.Box is { } fight
            && Farewells.Any(text => IsAsked(fight, text))
        )
            fight.btnOk!.Click();
        else if (plan.Count > 0)
            GoOn();
        else
        {
            Feats.Arrive();
            Do();
        }
        game.Run(random.Next(40) == 0 ? 30 * random.NextDouble() : 0.1 + random.NextDouble());
    }

    /// <summary>Notes where its last tap has led, once that is to be seen.</summary>
    private void Learn()
    {
        if (SceneManagerEx.Instance.IsLoading || last is not { } way)
            return;
        // Nobody taps his way to the login: he was thrown out.
        if (game.Scene != GameScenes.Login)
            Chart.Learn(way.From, way.Tap, Place);
        if (Saved != way.Saved)
            Chart.Reap(way.Tap);
        last = null;
    }

    private void Do()
    {
        switch (random.Next(28))
        {
            case < 22:
                TouchSomething();
                break;
            case 22:
                Make(Gesture.TapAnywhere);
                break;
            case < 25:
                Make(Gesture.Pull);
                break;
            case 25:
                Make(Gesture.Scroll);
                break;
            case 26:
                Make(Gesture.GoBack);
                break;
            default:
                Make(Gesture.Type);
                break;
        }
    }

    /// <summary>
    /// What has come last, or anything: mostly an element of the UI, or else a building, ship or island in the scene.
    /// </summary>
    private void TouchSomething()
    {
        var isInScene = random.Next(4) == 0;
        var there =
            random.Next(2) == 0
                ? FindNews()
                : FindThings().FindAll(each => each is Collider == isInScene);
        var seen = new List<Component>();
        while (seen.Count < Choices && there.Count > 0)
        {
            var at = random.Next(there.Count);
            if (IsSeen(there[at]))
                seen.Add(there[at]);
            there.RemoveAt(at);
        }
        seen.ForEach(each => Chart.See(Place, NameOf(each)));
        if (seen.MinBy(each => Chart.CountOf(NameOf(each))) is { } chosen)
            Make(
                random.Next(12) switch
                {
                    0 => Gesture.Hold,
                    1 => Gesture.Throw,
                    _ => Gesture.Tap,
                },
                chosen
            );
    }

    private static bool IsAsked(UIMessageBoxWindow box, int text) =>
        box.MessageContent == Localization.Instance.GetString(text);
}
