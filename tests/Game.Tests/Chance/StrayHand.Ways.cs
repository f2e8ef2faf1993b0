using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Tests.Chance;

/// <summary>How it gets to what it has set out for.</summary>
internal sealed partial class StrayHand
{
    /// <summary>Whoever isn't there after so many acts has lost his way.</summary>
    private const int MostSteps = 15;

    /// <summary>What a tap brings often takes so many acts to come.</summary>
    private const int Delay = 2;

    /// <summary>What hasn't led on after so many taps won't.</summary>
    private const int MostTries = 2;

    /// <summary>What it has set out to do.</summary>
    private List<Step> plan = [];

    /// <summary>How often it has tried what on its way.</summary>
    private readonly Dictionary<(string Place, string Thing), int> tries = [];
    private int patience;
    private int waited;

    private void SetOut()
    {
        plan = random.Next(2) == 0 ? Feats.SetOut(random) : [];
        if (plan.Count == 0 && Chart.FindGoal(Place, random) is var (place, thing))
            plan = [new Step(place, thing, Gesture.Tap)];
        (patience, waited) = (MostSteps + plan.Count, Delay);
        tries.Clear();
    }

    /// <summary>Takes the next step on its way.</summary>
    private void GoOn()
    {
        if (SceneManagerEx.Instance.IsLoading)
            return;
        var place = Place;
        // What was done before may have led further this time.
        if (plan[0].Place != place && plan.FindIndex(step => step.Place == place) is > 0 and var at)
            plan.RemoveRange(0, at);
        var next = plan[0];
        var thing = next.Place == place ? Find(next.Thing) : null;
        if (thing != null || next.Place == place && next.Thing == "")
        {
            Make(next.Gesture, thing, isSure: plan.Count > 1);
            plan.RemoveAt(0);
            waited = 0;
        }
        else if (waited < Delay)
            waited++;
        else if (next.Place != place)
            Approach(next.Place);
        else if (!Uncover(next.Thing))
        {
            Chart.Do(next.Thing);
            plan.RemoveAt(0);
        }
        if (--patience > 0 || plan.Count == 0)
            return;
        // Others have their turn.
        Chart.Do(plan[0].Thing);
        plan.Clear();
    }

    /// <summary>Does what has led there before.</summary>
    private void Approach(string place)
    {
        var from = Place;
        string? tap;
        while ((tap = Chart.FindTap(from, place, IsClosed)) is not (null or Back))
        {
            if (Find(tap) is { } thing)
            {
                CountTry(tap);
                Make(Gesture.Tap, thing, isSure: true);
                return;
            }
            if (Uncover(tap))
                return;
            Chart.Learn(from, tap, from);
            tries[(from, tap)] = MostTries;
        }
        // From most places this is a way, too.
        if (tap == Back || !Chart.Knows(from, Back))
            TakeBack();
        else
            patience = 0;
    }

    /// <summary>
    /// Does what may bring a thing before it that is there at other times; false when there is nothing more to try.
    /// </summary>
    private bool Uncover(string thing)
    {
        if (IsClosed((Place, thing)))
            return false;
        CountTry(thing);
        if (FindChoice(thing) is { } chosen)
            Make(Gesture.Tap, chosen, isSure: true);
        else if (TurnTo(thing))
            return true;
        // What was begun here may hide it, and ends by that.
        else if (!tries.ContainsKey((Place, Back)))
            TakeBack();
        else
            return false;
        return true;
    }

    private void TakeBack()
    {
        CountTry(Back);
        Make(Gesture.GoBack);
    }

    private void CountTry(string thing) =>
        tries[(Place, thing)] = tries.GetValueOrDefault((Place, thing)) + 1;

    private bool IsClosed((string Place, string Thing) tap) =>
        tries.GetValueOrDefault(tap) >= MostTries;

    /// <summary>One of all that are the same to it.</summary>
    private Component? Find(string name)
    {
        var same = name == "" ? [] : FindThings().FindAll(each => NameOf(each) == name);
        while (same.Count > 0)
        {
            var at = random.Next(same.Count);
            if (IsSeen(same[at]))
                return same[at];
            same.RemoveAt(at);
        }
        return null;
    }

    /// <summary>What has to be chosen first, and isn't yet.</summary>
    private Component? FindChoice(string thing) =>
        OwnerOf(thing) is { } owner && owner != choice.Name ? Find(owner) : null;

    /// <summary>
    /// Draws the view to what lies outside of it, or to what that belongs to; false where there is no such thing.
    /// </summary>
    private bool TurnTo(string name)
    {
        var wanted = OwnerOf(name) ?? name;
        if (
            FindThings().Find(each => each is Collider && NameOf(each) == wanted) is not { } thing
            || IsOnScreen(PlaceOf(thing))
        )
            return false;
        var middle = Screen.Size / 2;
        var way = middle - PlaceOf(thing);
        Drag(middle, middle + way * Math.Min(1, middle.Y / way.Length()));
        return true;
    }
}
