using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Saltmere.Engine;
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

    private readonly ConditionalWeakTable<Component, string> looks = [];

    /// <summary>
    /// How much more often an element of the UI came when something was chosen in the scene than at other times. What did so,
    /// like the buttons over a building, belongs to that.
    /// </summary>
    private readonly Dictionary<string, int> belongings = [];

    private string here = "";

    /// <summary>Whether its last deed has led back to where it had come from.</summary>
    private bool isBack;

    /// <summary>From where it has come to each place; the way back isn't meant.</summary>
    private readonly Dictionary<string, string> origins = [];

    /// <summary>In which act it did each thing last.</summary>
    private readonly Dictionary<string, int> lately = [];

    /// <summary>How many things of each name are there to be touched, though others may lie above them.</summary>
    private Dictionary<string, int> there = [];

    /// <summary>Since which act each thing has been there to be touched.</summary>
    private Dictionary<Component, int> since = [];

    /// <summary>What it has chosen last in the scene, and in which act.</summary>
    private (string Name, int Act) choice = ("", 0);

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
        var from = here;
        here = Place;
        var isSame = here == from;
        if (!isSame)
            isBack = IsOnWayTo(from);
        if (!isSame && !isBack && last != null)
        {
            origins[here] = from;
            // Where it has seldom been it looks about.
            if (Chart.CountOf(last) < Familiarity)
                arrival = Acts;
        }
        var things = FindThings().FindAll(thing => thing is not Selectable { Answers: false });
        since = things
            .Where(thing => thing is not Selectable { IsIdle: true })
            .ToDictionary(thing => thing, thing => since.GetValueOrDefault(thing, Acts));
        foreach (var (thing, act) in since)
            if (act == Acts && thing is not Collider)
                belongings[LookOf(thing)] =
                    belongings.GetValueOrDefault(LookOf(thing))
                    + (isSame && choice.Act == Acts ? 1 : -1);
        if (!SceneManagerEx.Instance.IsLoading)
            Learn(things.CountBy(NameOf).ToDictionary());
    }

    private bool IsOnWayTo(string place)
    {
        while (origins.TryGetValue(place, out var origin))
            if ((place = origin) == here)
                return true;
        return false;
    }

    /// <summary>Notes what its last deed has brought, even if that took a while.</summary>
    private void Learn(Dictionary<string, int> now)
    {
        var news = now.Keys.Except(there.Keys).ToList();
        there = now;
        if (last == null || news.Count == 0 || game.Scene == GameScenes.Login)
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

    /// <summary>All that can be touched.</summary>
    private List<Component> FindThings() =>
        [.. FindAll(game.Core.World), .. game.Core.World.FindAll<Collider>()];

    private bool IsSeen(Component thing)
    {
        var isSeen = thing is Collider shape ? IsInView(shape) : IsFree(game.Core.World, thing);
        if (isSeen)
            Chart.See(NameOf(thing), Window);
        return isSeen;
    }

    private static Vector2 PlaceOf(Component thing) =>
        thing is Collider shape ? Hand.Seen(shape.Bounds.Center) : Hand.Of(thing);

    private static bool IsBehind(Collider thing) =>
        Camera.Main?.WorldToScreen(thing.Bounds.Center).Z <= 0;

    /// <summary>Whether a finger at its middle is on it, and not on what stands before it.</summary>
    private bool IsInView(Collider thing) =>
        Camera.Main is { } eye
        && !IsBehind(thing)
        && PlaceOf(thing) is var at
        && IsOnScreen(at)
        && game.Core.World.Pointers.Hit(at) == null
        && Physics.Cast(eye.ScreenRay(at), out var hit)
        && hit.Object == thing.Object;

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
        return belongings.GetValueOrDefault(look) > 0 ? $"{look}{Of}{choice.Name}" : look;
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
        var look = thing is Collider ? thing.Object.GetInChildren<MeshRenderer>()?.Mesh?.Name : "";
        return Numbers().Replace(Surroundings().Replace(thing.Object.Path, "") + look, "");
    }

    [GeneratedRegex(@"^.*/(?=UI[^/]*\(Clone\))")]
    private static partial Regex Surroundings();

    [GeneratedRegex(@"\d+|\b(One|Two|Three|Four|Five|Six|First|Second|Third)\b")]
    private static partial Regex Numbers();
}
