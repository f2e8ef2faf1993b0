using System.Numerics;
using System.Text.RegularExpressions;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Resources;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Chance;

/// <summary>
/// Taps, holds, drags, types and waits at random. Half of the time it looks at what its own last acts have brought, and else
/// at all there is; of either it prefers what it has done least in vain. Where nothing new comes it sets out for what came
/// about least of all that it knows, by the shortest way that it has learnt.
/// </summary>
internal sealed partial class StrayHand(WholeGame game, Random random)
{
    private const int Remembered = 15;

    /// <summary>Of so many things it takes the one that it knows least.</summary>
    private const int Choices = 10;

    private const int MostLooks = 20;

    /// <summary>Acts between the same and the same.</summary>
    private const int Pause = 4;

    /// <summary>It stays for at least so many acts where it has come to.</summary>
    private const int ActsOfStay = 16;

    /// <summary>Whoever agrees to these has left the game.</summary>
    private static readonly int[] Refused = [Language.CONFIRM_EXIT_GAME, Language.CHANGE_LANGUAGE];

    /// <summary>Asked before somebody leaves a fight.</summary>
    private static readonly int[] Farewells = [Language.CONFIRM_EXIT_FIGHT, Language.RAID_END_NOW];

    private readonly Queue<string> trail = [];

    /// <summary>What it laid hands on last in the scene.</summary>
    private Component? touched;

    public int Acts { get; private set; }

    /// <summary>What it did last, a line each.</summary>
    public string Trail => string.Join("\n    ", trail);

    /// <summary>One number for all that it has done.</summary>
    public int Sum { get; private set; }

    /// <summary>What it has done, and what came of it.</summary>
    public Chart Chart { get; } = new();

    private string Window =>
        UIManager.Instance.GetTopWndName() is { Length: > 0 } name
            ? name
            : UIManager.Instance.GetTopWindowSceneObject()?.Name ?? game.Scene;

    /// <summary>To agree to one question is another thing than to agree to the next one.</summary>
    private string Place =>
        WholeGame.Box is { } box
            ? $"{Window}: {Numbers().Replace(box.MessageContent, "")}"
            : Window;

    /// <summary>Fights are fought to their end once the fleet has landed, and who sees the login was thrown out.</summary>
    private bool IsBound =>
        game.Scene == GameScenes.Login
        || game.Scene == GameScenes.Fight
            && Fight.Current?.Pauses.HasFlag(FightPause.StartCell) != true;

    private bool IsAwaiting => SceneManagerEx.Instance.IsLoading || game.Line?.IsQuiet == false;

    private Input Input => game.Core.World.Input;

    private Vector2 AnyPoint =>
        new(random.NextSingle() * Screen.Size.X, random.NextSingle() * Screen.Size.Y);

    /// <summary>Does something. Fights that it gets into are fought to their end.</summary>
    public void Act()
    {
        LookAround();
        if (IsBound)
            PutOff();
        else if (goal == null && !HasNews && Acts - arrival > ActsOfStay)
            SetOut();
        Act(isGoingBack: false);
    }

    /// <summary>The ways that a player takes who wants to get back to his port.</summary>
    public void GoBack()
    {
        PutOff();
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
        if (WholeGame.Box is { } box && Refused.Any(text => IsAsked(box, text)))
        {
            exits.Add(last ?? Back);
            Rest();
            box.btnCancel!.Click();
        }
        else if (
            !isGoingBack
            && WholeGame.Box is { } fight
            && Farewells.Any(text => IsAsked(fight, text))
        )
        {
            Rest();
            fight.btnOk!.Click();
        }
        else if (goal == null || !GoOn())
            Do();
        // In fights he mostly looks on.
        var pause = (0.1 + 0.3 * random.NextDouble()) * (IsBound ? 4 : 1);
        game.Run(random.Next(80) == 0 ? 30 * random.NextDouble() : pause);
        if (random.Next(4) > 0)
            AwaitAnswer();
    }

    /// <summary>Mostly he sees first what comes of it.</summary>
    private void AwaitAnswer()
    {
        for (var looks = 0; looks < MostLooks && IsAwaiting; looks++)
            game.Run(0.2);
    }

    private void Do()
    {
        // What it has just chosen in the scene can often be moved, too.
        if (Acts - choice.Act <= 3 && random.Next(4) == 0)
            Pull();
        else
            switch (random.Next(32))
            {
                case < 4:
                    TapAnywhere();
                    break;
                case 4:
                    Pull();
                    break;
                case 5:
                    Tell("the wheel");
                    Input.Scroll(AnyPoint, new Vector2(0, random.Next(-5, 6)));
                    break;
                case 6:
                    Press(Key.Back);
                    break;
                case 7:
                    Press((Key)random.Next((int)Key.Enter, (int)Key.F1));
                    Input.Type("Ä9 ");
                    break;
                default:
                    TouchSomething();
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
                : FindThings().FindAll(each => IsInScene(each) == isInScene);
        var seen = new List<Component>();
        while (seen.Count < Choices && there.Count > 0)
        {
            var thing = there[random.Next(there.Count)];
            there.Remove(thing);
            // One of a kind will do, be there ever so many.
            if (!seen.Exists(each => NameOf(each) == NameOf(thing)) && IsSeen(thing))
                seen.Add(thing);
        }
        // It doesn't do the same again at once.
        if (
            seen.MinBy(each =>
                (
                    Acts - lately.GetValueOrDefault(NameOf(each), -Pause) < Pause,
                    Chart.VanityOf(NameOf(each))
                )
            ) is
            { } chosen
        )
            Make(
                NameOf(chosen)
                    + random.Next(12) switch
                    {
                        0 => Chart.Held,
                        1 => Chart.Dragged,
                        _ => "",
                    },
                chosen
            );
    }

    private static bool IsAsked(UIMessageBoxWindow box, int text) =>
        box.MessageContent == Localization.Instance.GetString(text);
}
