using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Tests.Road;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Chance;

/// <summary>What it sees, and since when.</summary>
internal sealed partial class StrayHand
{
    /// <summary>Stands between a thing and what it belongs to.</summary>
    private const string Of = " of ";

    /// <summary>Who has done something so often knows the place to which it leads.</summary>
    private const int Familiarity = 5;

    /// <summary>What comes more than so many acts after a deed has come by itself.</summary>
    private const int Latest = 4;

    /// <summary>Points at which it looks in each act.</summary>
    private const int Glances = 20;

    private readonly ConditionalWeakTable<Component, string> looks = [];

    /// <summary>
    /// How much more often an element of the UI came when something was chosen in the scene than at other times. What did so,
    /// like the buttons over a building, belongs to that.
    /// </summary>
    private readonly Dictionary<string, int> belongings = [];

    private readonly Whereabouts whereabouts = new();

    /// <summary>Whether its last deed has led back to where it had come from.</summary>
    private bool isBack;

    /// <summary>In which act it did each thing last.</summary>
    private readonly Dictionary<string, int> lately = [];

    /// <summary>How many things of each name are there to be touched, though others may lie above them.</summary>
    private Dictionary<string, int> there = [];

    /// <summary>Since which act each thing has been there to be touched.</summary>
    private Dictionary<Component, int> since = [];

    private string scene = "";

    /// <summary>What it has chosen last in the scene, and in which act.</summary>
    private (string Name, int Act) choice = ("", 0);

    /// <summary>Where it sees things that are too large or too hidden to be touched in their middle.</summary>
    private readonly Dictionary<Component, Vector2> glimpses = [];

    /// <summary>Whether its last two acts have brought something that it has never touched.</summary>
    private bool HasNews =>
        since.Any(each => each.Value >= Acts - 1 && Chart.CountOf(NameOf(each.Key)) == 0);

    /// <summary>All that a tap at its middle is for.</summary>
    public static List<Component> FindFree(World world) =>
        FindAll(world).FindAll(each => IsFree(world, each));

    private static List<Component> FindAll(World world) =>
        [.. world.FindAll<Component>().Where(TakesTaps)];

    /// <summary>Tabs and other boxes that one checks answer when the finger is lifted, and not to clicks.</summary>
    private static bool TakesTaps(Component part) => part is IPointerClick or Selectable;

    /// <summary>Notes what has come or was switched on since the last act, and where it came from.</summary>
    private void LookAround()
    {
        var isSame = whereabouts.Here == Place;
        if (!isSame)
            Arrive();
        Glance();
        var things = FindThings().FindAll(thing => thing is not Selectable { Answers: false });
        since = things
            .Where(thing => thing is not Selectable { IsIdle: true })
            .ToDictionary(thing => thing, thing => since.GetValueOrDefault(thing, Acts));
        var news = since.Where(each => each.Value == Acts && !IsInScene(each.Key));
        foreach (var look in news.Select(each => LookOf(each.Key)))
            belongings[look] =
                belongings.GetValueOrDefault(look) + (isSame && choice.Act == Acts ? 1 : -1);
        // Things in the scene can be chosen from a list, too.
        if (
            isSame
            && choice.Act != Acts
            && Door is { } door
            && news.Any(each => belongings[LookOf(each.Key)] > 0)
        )
            choice = (Chart.ThingOf(door).Split(Of)[0], Acts);
        if (!SceneManagerEx.Instance.IsLoading)
            Learn(things.CountBy(NameOf).ToDictionary());
    }

    private void Arrive()
    {
        hasMoved = true;
        var before = recent.Select(each => each.Deed).LastOrDefault(deed => deed != last);
        isBack = !whereabouts.Come(Place, (Door, before), Acts);
        // Where it has seldom been it looks about.
        if (!isBack && last != null && Chart.CountOf(last) < Familiarity)
            arrival = Acts;
        if (scene != game.Scene)
            (scene, choice) = (game.Scene, ("", 0));
    }

    /// <summary>Finds what is to be seen at some points of the scene.</summary>
    private void Glance()
    {
        glimpses.Clear();
        for (var looks = 0; looks < Glances; looks++)
        {
            var at = AnyPoint;
            if (FindUnder(at) is Collider thing)
                glimpses[thing] = at;
        }
    }

    /// <summary>Notes what its last deed has brought, even if that took a while.</summary>
    private void Learn(Dictionary<string, int> now)
    {
        var news = now.Keys.Except(there.Keys).ToList();
        there = now;
        if (last == null || Acts - lastAct > Latest || news.Count == 0 || IsBound)
            return;
        Chart.Bring(last, news, !hasCome && !isBack);
        hasCome = true;
    }

    /// <summary>What has come last of all that he sees; the ways back only if there is nothing else.</summary>
    private List<Component> FindNews()
    {
        var news =
            since
                .ToLookup(each => each.Value, each => each.Key)
                .OrderByDescending(same => same.Key)
                .Select(same => same.Where(thing => !thing.IsGone() && IsSeen(thing)).ToList())
                .FirstOrDefault(seen => seen.Count > 0)
            ?? [];
        var further = news.FindAll(thing => !Chart.IsBarren(NameOf(thing)));
        return further.Count > 0 ? further : news;
    }

    /// <summary>What a tap there is for.</summary>
    private Component? FindUnder(Vector2 at)
    {
        if (game.Core.World.Pointers.Hit(at) is { } hit)
            return WhoseTap(hit.Object)?.GetAll<Component>().Find(TakesTaps);
        return Camera.Main is { } eye && Physics.Cast(eye.ScreenRay(at), out var thing)
            ? thing.Object.GetAll<Collider>().FirstOrDefault()
            : null;
    }

    /// <summary>All that can be touched, and the cells that are lit on the ground as something may stand there.</summary>
    private List<Component> FindThings()
    {
        var world = game.Core.World;
        return [.. FindAll(world), .. world.FindAll<Collider>(), .. world.FindAll<GridTile>()];
    }

    private static bool IsInScene(Component thing) => thing is Collider or GridTile;

    private bool IsSeen(Component thing)
    {
        var isSeen = IsInScene(thing)
            ? IsInView(thing) || glimpses.ContainsKey(thing)
            : IsFree(game.Core.World, thing);
        if (isSeen && !IsBound)
            Chart.See(NameOf(thing), Window);
        return isSeen;
    }

    private Vector2 PlaceOf(Component thing) =>
        !IsInScene(thing) ? Hand.Of(thing)
        : IsInView(thing) ? SpotOf(thing)
        : glimpses.GetValueOrDefault(thing, SpotOf(thing));

    /// <summary>Where the middle of what is in the scene would be seen.</summary>
    private static Vector2 SpotOf(Component thing) => Hand.Seen(MiddleOf(thing));

    private static Vector3 MiddleOf(Component thing) =>
        thing is Collider shape ? shape.Bounds.Center : thing.Object.Position;

    private static bool IsBehind(Component thing) =>
        Camera.Main?.WorldToScreen(MiddleOf(thing)).Z <= 0;

    /// <summary>Whether a finger at its middle is on it, and not on what stands before it.</summary>
    private bool IsInView(Component thing) =>
        Camera.Main is { } eye
        && !IsBehind(thing)
        && SpotOf(thing) is var at
        && IsOnScreen(at)
        && game.Core.World.Pointers.Hit(at) == null
        && (
            thing is GridTile
            || Physics.Cast(eye.ScreenRay(at), out var hit) && hit.Object == thing.Object
        );

    private static bool IsOnScreen(Vector2 at) =>
        at is { X: > 0, Y: > 0 } && at.X < Screen.Size.X && at.Y < Screen.Size.Y;

    /// <summary>Whether a tap at its middle is for it.</summary>
    public static bool IsFree(World world, Component element) =>
        element.Object.Rect != null
        && element is not Selectable { Answers: false }
        && Hand.Of(element) is var at
        && IsOnScreen(at)
        && WhoseTap(world.Pointers.Hit(at)?.Object) == element.Object;

    private static SceneObject? WhoseTap(SceneObject? hit)
    {
        while (
            hit?.GetAll<Component>().Exists(part => part.IsActiveAndEnabled && TakesTaps(part))
            == false
        )
            hit = hit.Parent;
        return hit;
    }

    /// <summary>By its looks, and by what it belongs to: the way into a building is another one for each of them.</summary>
    private string NameOf(Component thing)
    {
        var look = LookOf(thing);
        return IsInScene(thing) ? $"{look} ({Window})"
            : belongings.GetValueOrDefault(look) > 0 ? $"{look}{Of}{choice.Name}"
            : look;
    }

    /// <summary>
    /// Cells of a list are one and the same thing, and so is what many windows have in common; in the scene looks count.
    /// </summary>
    private string LookOf(Component thing)
    {
        var look = looks.GetValue(thing, Describe);
        return thing.Object.GetInParents<UIMessageBoxWindow>() is { } box
            ? Numbers().Replace(box.MessageContent, "") + look
            : look;
    }

    private static string Describe(Component thing)
    {
        var look =
            thing is Collider ? thing.Object.GetInChildren<MeshRenderer>()?.Mesh?.Name
            : thing is Button && thing.Object.GetAllInChildren<Label>() is [var caption]
                ? $" \"{caption.Text}\""
            : "";
        return Numbers().Replace(Surroundings().Replace(thing.Object.Path, "") + look, "");
    }

    [GeneratedRegex(@"^.*/(?=UI[^/]*\(Clone\))")]
    private static partial Regex Surroundings();

    [GeneratedRegex(@"\d+|\b(One|Two|Three|Four|Five|Six|First|Second|Third)\b")]
    private static partial Regex Numbers();
}
