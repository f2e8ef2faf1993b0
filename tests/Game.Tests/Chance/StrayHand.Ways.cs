using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tests.Chance;

/// <summary>What comes of its deeds, and how it gets to what it has set out for.</summary>
internal sealed partial class StrayHand
{
    /// <summary>Whoever isn't there after so many acts has lost his way.</summary>
    private const int MostSteps = 10;

    /// <summary>So many acts may go into one goal.</summary>
    private const int MostActs = 30;

    /// <summary>What a tap brings often takes so many acts to come.</summary>
    private const int Delay = 2;

    /// <summary>What hasn't led on after so many tries won't.</summary>
    private const int MostTries = 3;

    private const int MostDrags = 8;

    /// <summary>What lies so near the middle of the screen is behind something.</summary>
    private const int Nearness = 20;

    private const string BackFrom = "back from ";

    /// <summary>So many deeds before an order are remembered, and so many of those that have led to where it was given.</summary>
    private const int Remembrance = 4;
    private const int MostDoors = 2;

    /// <summary>What was done before each order that is under way.</summary>
    private readonly Dictionary<string, Course> orders = [];

    /// <summary>What it has done last and in which act, but for the ways back.</summary>
    private readonly List<(string Deed, int Act)> recent = [];

    /// <summary>How often it has tried what on its way.</summary>
    private readonly Dictionary<string, int> tries = [];
    private readonly HashSet<Component> tried = [];

    /// <summary>What leads out of the game.</summary>
    private readonly HashSet<string> exits = [];

    /// <summary>What it has set out for: something to do, or an order.</summary>
    private string? goal;

    /// <summary>What to do one after the other for that, and how much of it is done.</summary>
    private Course course = new([], []);
    private List<string> steps = [];
    private int step;

    /// <summary>Acts that are left for this step, and for all of them.</summary>
    private int patience;
    private int strength;

    /// <summary>When it has come to the last thing that it had set out for.</summary>
    private int arrival;

    /// <summary>What it has done last, in which act, and whether that has brought anything or led elsewhere.</summary>
    private string? last;
    private int lastAct;
    private bool hasCome;
    private bool hasMoved;

    /// <summary>The key leads elsewhere from each window.</summary>
    private string Back => $"{BackFrom}{Window} in {game.Scene}";

    /// <summary>What may have led here.</summary>
    private string? Door => last?.StartsWith(BackFrom) == false ? last : null;

    /// <summary>An order has gone out.</summary>
    public void Order(string order) =>
        orders[order] =
            goal == order
                ? course
                : new Course(
                    [.. whereabouts.Doors.Take(MostDoors)],
                    [
                        .. recent
                            .Where(each => each.Act > whereabouts.Since)
                            .Select(each => each.Deed),
                    ]
                );

    /// <summary>The server has carried it out.</summary>
    public void Accept(string order)
    {
        if (orders.Remove(order, out var known))
            Chart.Accept(order, known, Acts);
        if (goal == order)
            goal = null;
    }

    /// <summary>What comes next isn't of its making.</summary>
    public void Rest() => last = null;

    private void SetOut()
    {
        goal = Chart.FindGoal(random, Acts, IsAtHand);
        if (goal == null)
            return;
        Chart.SetOut(goal, Acts);
        course = Chart.CourseTo(goal);
        strength = MostActs;
        Begin();
    }

    /// <summary>Something has come between.</summary>
    private void PutOff()
    {
        if (goal == null)
            return;
        // That may have been the wrong door.
        if (step == steps.Count)
            course.TryMore();
        Chart.PutOff(goal, Acts);
        goal = null;
    }

    private void Begin()
    {
        steps = course.Steps;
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
        if (IsAwaiting)
            return true;
        if (step == steps.Count)
            return Persist();
        var next = patience > 0 ? Chart.FindNext(steps[step], IsPossible) : null;
        // From most places this is a way, too.
        if (next == null && patience > 0 && IsPossible(Back))
            next = Back;
        // What the last step brings may still come.
        var leadsOn =
            hasMoved || hasCome && next != null && next != Back && !tries.ContainsKey(next);
        if (next != steps[step] && !leadsOn && Acts - lastAct <= Delay)
            return true;
        patience--;
        if (strength-- <= 0)
            patience = 0;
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
            Try(next, thing);
            if (next == steps[step] && ++step < steps.Count)
                TakeStep(step);
        }
        else
            return Uncover(next);
        if (next == goal)
            (goal, arrival) = (null, Acts);
        return true;
    }

    /// <summary>All steps are taken, but the order hasn't come about; false when there is nothing else to try.</summary>
    private bool Persist()
    {
        // It may still be under way.
        if (Acts - lastAct <= Delay)
            return true;
        var final = steps[^1];
        // Another ship may do, or another place at sea.
        if (
            !hasCome
            && !hasMoved
            && strength-- > 0
            && IsPossible(final)
            && Find(Chart.ThingOf(final)) is { } other
        )
        {
            Try(final, other);
            return true;
        }
        if (course.TryMore() && strength > 0)
        {
            Begin();
            return GoOn();
        }
        Chart.GiveUp(goal!, Acts);
        goal = null;
        return false;
    }

    private void Try(string deed, Component thing)
    {
        CountTry(deed);
        tried.Add(thing);
        Make(deed, thing, isSure: true);
    }

    private void TakeBack()
    {
        CountTry(Back);
        Press(Key.Back);
    }

    private bool IsAtHand(string deed) =>
        there.ContainsKey(Chart.ThingOf(deed)) && Chart.HomeOf(Chart.ThingOf(deed)) == Window;

    /// <summary>Whoever goes back twice from the same window goes in a circle.</summary>
    private bool IsPossible(string deed) =>
        !exits.Contains(deed)
        && tries.GetValueOrDefault(deed)
            < (
                deed == Back ? 1 : Math.Min(MostTries, there.GetValueOrDefault(Chart.ThingOf(deed)))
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
            || FindThings().Find(each => IsInScene(each) && NameOf(each) == name) is not { } thing
        )
            return false;
        var middle = Screen.Size / 2;
        for (var (drags, from) = (0, Vector2.Zero); drags < MostDrags && !thing.IsGone(); drags++)
        {
            var at = SpotOf(thing);
            if (IsSeen(thing) || at == from || Vector2.Distance(at, middle) < Nearness)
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
