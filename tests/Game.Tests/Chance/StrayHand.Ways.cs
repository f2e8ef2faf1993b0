using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tests.Chance;

/// <summary>What comes of its deeds, and how it gets to what it has set out for.</summary>
internal sealed partial class StrayHand
{
    /// <summary>Whoever isn't there after so many acts has lost his way.</summary>
    private const int MostSteps = 10;

    /// <summary>What a tap brings often takes so many acts to come.</summary>
    private const int Delay = 2;

    /// <summary>What hasn't led on after so many tries won't.</summary>
    private const int MostTries = 3;

    private const int MostDrags = 8;
    private const string BackFrom = "back from ";

    /// <summary>So many deeds before an order are remembered as the way to it.</summary>
    private const int Remembrance = 4;

    /// <summary>What was done before each order that is under way.</summary>
    private readonly Dictionary<string, List<string>> orders = [];

    /// <summary>What it has done last, but for the ways back.</summary>
    private readonly List<string> recent = [];

    /// <summary>How often it has tried what on its way.</summary>
    private readonly Dictionary<string, int> tries = [];
    private readonly HashSet<Component> tried = [];

    /// <summary>What leads out of the game.</summary>
    private readonly HashSet<string> exits = [];

    /// <summary>What it has set out for: something to do, or an order.</summary>
    private string? goal;

    /// <summary>What to do one after the other for that, and how much of it is done.</summary>
    private List<string> plan = [];
    private int step;
    private int patience;

    /// <summary>When it has come to the last thing that it had set out for.</summary>
    private int arrival;

    /// <summary>What it has done last, in which act, and whether anything has come of it.</summary>
    private string? last;
    private int lastAct;
    private bool hasCome;

    /// <summary>The key leads elsewhere from each window.</summary>
    private string Back => BackFrom + Window;

    /// <summary>An order has gone out.</summary>
    public void Order(string order)
    {
        if (recent.Count > 0)
            orders[order] = goal == order ? plan : [.. recent];
    }

    /// <summary>The server has carried it out.</summary>
    public void Accept(string order)
    {
        if (orders.Remove(order, out var way))
            Chart.Accept(order, way, Acts);
        if (goal == order)
            goal = null;
    }

    private void SetOut()
    {
        goal = Chart.FindGoal(random, Acts);
        if (goal == null)
            return;
        plan = Chart.WayTo(goal);
        // It may come about without the first steps.
        if (random.Next(2) == 0)
            plan = plan[random.Next(plan.Count)..];
        TakeStep(0);
    }

    private void TakeStep(int next)
    {
        (step, patience) = (next, MostSteps);
        tries.Clear();
        tried.Clear();
    }

    /// <summary>Takes the next step on its way; false when there is none.</summary>
    private bool GoOn()
    {
        if (SceneManagerEx.Instance.IsLoading)
            return true;
        if (step == plan.Count)
        {
            // The order may still be under way.
            if (Acts - lastAct <= Delay)
                return true;
            Chart.GiveUp(goal!, Acts);
            goal = null;
            return false;
        }
        var next = patience > 0 ? Chart.FindNext(plan[step], IsPossible) : null;
        // From most places this is a way, too.
        if (next == null && patience > 0 && IsPossible(Back))
            next = Back;
        // What the last step brings may still come.
        var leadsOn = hasCome && next != null && next != Back && !tries.ContainsKey(next);
        if (
            next != plan[step]
            && !leadsOn
            && recent.LastOrDefault() == last
            && Acts - lastAct <= Delay
        )
            return true;
        patience--;
        if (next == null)
        {
            // It may come about without.
            TakeStep(step + 1);
            return GoOn();
        }
        if (next == Back)
            TakeBack();
        else if (Find(Chart.ThingOf(next)) is { } thing)
        {
            CountTry(next);
            tried.Add(thing);
            Make(next, thing, isSure: true);
            if (next == plan[step])
                TakeStep(step + 1);
        }
        else
            return Uncover(next);
        if (next == goal)
            (goal, arrival) = (null, Acts);
        return true;
    }

    private void TakeBack()
    {
        CountTry(Back);
        Press(Key.Back);
    }

    private bool IsPossible(string deed) =>
        !exits.Contains(deed)
        && tries.GetValueOrDefault(deed)
            < Math.Min(
                MostTries,
                deed == Back ? MostTries : there.GetValueOrDefault(Chart.ThingOf(deed))
            );

    private void CountTry(string deed) => tries[deed] = tries.GetValueOrDefault(deed) + 1;

    /// <summary>One of all that are the same to it, another one each time.</summary>
    private Component? Find(string name)
    {
        var same = FindThings().Where(each => NameOf(each) == name).ToArray();
        random.Shuffle(same);
        return same.OrderBy(tried.Contains).FirstOrDefault(IsSeen);
    }

    /// <summary>
    /// Closes what lies above a thing, or draws the view to what lies outside of it; false where chance has to help.
    /// </summary>
    private bool Uncover(string deed)
    {
        var name = Chart.ThingOf(deed);
        var isHere = (Chart.HomeOf(name) ?? Window) == Window;
        if (!isHere && IsPossible(Back))
        {
            TakeBack();
            return true;
        }
        CountTry(deed);
        if (
            !isHere
            || FindThings().OfType<Collider>().FirstOrDefault(each => NameOf(each) == name)
                is not { } thing
        )
            return false;
        var middle = Screen.Size / 2;
        for (var (drags, from) = (0, Vector2.Zero); drags < MostDrags && !thing.IsGone(); drags++)
        {
            var at = PlaceOf(thing);
            if (IsSeen(thing) || at == from)
                break;
            from = at;
            var way = (middle - at) * (IsBehind(thing) ? -1 : 1);
            Drag(middle, middle + way * Math.Min(1, middle.Y / way.Length()));
            // The view follows the finger slowly.
            game.Run(1);
        }
        return !thing.IsGone() && IsSeen(thing);
    }
}
