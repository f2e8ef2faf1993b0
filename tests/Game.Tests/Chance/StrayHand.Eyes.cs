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

    /// <summary>What has led it there, and to each other place; the way back isn't meant.</summary>
    private string entrance = "";
    private readonly Dictionary<string, string> entrances = [];

    /// <summary>How often it did what after which entrance.</summary>
    private readonly Dictionary<(string Entrance, string Deed), int> habits = [];

    /// <summary>How many things of each name are there to be touched, though others may lie above them.</summary>
    private Dictionary<string, int> there = [];

    /// <summary>Since which act each thing has been there to be touched.</summary>
    private Dictionary<Component, int> since = [];

    /// <summary>What it has chosen last in the scene, and in which act.</summary>
    private (string Name, int Act) choice = ("", 0);

    /// <summary>Whether its last two acts have brought something that it may want to go on with.</summary>
    private bool HasNews => since.ContainsValue(Acts) || since.ContainsValue(Acts - 1);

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
        var isSame = here == Place;
        here = Place;
        if (!isSame && last?.StartsWith(BackFrom) == false)
        {
            entrances[here] = last;
            // Where it has seldom been it looks about.
            if (Chart.CountOf(last) < Familiarity)
                arrival = Acts;
        }
        entrance = entrances.GetValueOrDefault(here, "");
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

    /// <summary>Notes what its last deed has brought, even if that took a while.</summary>
    private void Learn(Dictionary<string, int> now)
    {
        var news = now.Keys.Except(there.Keys).ToList();
        there = now;
        if (last == null || news.Count == 0 || game.Scene == GameScenes.Login)
            return;
        Chart.Bring(last, news, !hasCome);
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
        thing is Collider ? Hand.Seen(thing.Object.Position) : Hand.Of(thing);

    private bool IsInView(Collider thing) =>
        Camera.Main?.WorldToScreen(thing.Object.Position) is { Z: > 0 } at
        && IsOnScreen(new Vector2(at.X, at.Y))
        && game.Core.World.Pointers.Hit(new Vector2(at.X, at.Y)) == null;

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
