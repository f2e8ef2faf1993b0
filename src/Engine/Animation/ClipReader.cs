/*
 * Builds clips from template nodes. Plan collects them at once, going down into nested "clips",
 * and returns an action that adds them to a player later. Read makes one clip from its attributes
 * and then takes its children in order: AddTracks turns keys into a track for each channel,
 * AddCall places a method in time. A wrong element, channel or list of values is logged and
 * skipped, and the rest goes on.
 */
using System.Globalization;

namespace Saltmere.Engine;

/// <summary>
/// Reads clips out of templates. A clip holds elements "keys", which say how an object moves, and "call", which
/// name methods.
/// </summary>
internal static class ClipReader
{
    /// <summary>The clips of a player; an element "clips" may hold several, so that files can share them.</summary>
    public static Action<Component> Plan(TemplateNode node, TemplateContext context)
    {
        var clips = new List<Clip>();
        Collect(node, context, clips);
        // Players that this action runs on share the same Clip instances.
        return player => ((Animation)player).Clips.AddRange(clips);
    }

    private static void Collect(TemplateNode node, TemplateContext context, List<Clip> clips)
    {
        foreach (var child in node.Children)
            if (child.Tag == "clips")
                Collect(child, context, clips);
            else if (child.Tag == "clip" && child["name"] is { } name)
                clips.Add(Read(child, name, context.At(child)));
            else
                Log.Error($"{child.Where}: here stand clips with names, not {child.Tag}");
    }

    private static Clip Read(TemplateNode node, string name, TemplateContext context)
    {
        // Only a lower bound: tracks and calls that reach further lengthen the clip as they are
        // added.
        var length = node["length"] is { } text ? context.Read<float>(text) : 0;
        // In "when", a leading ! asks for a switch that is off: "armed !moving" becomes (armed,
        // true) and (moving, false). Empty words are removed first, so word[0] exists.
        var clip = new Clip(name, length)
        {
            Loops = node["loop"] is { } loops && context.Read<bool>(loops),
            Then = node["then"],
            When =
            [
                .. (node["when"] ?? "")
                    .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                    .Select(word => new ClipCondition(word.TrimStart('!'), word[0] != '!')),
            ],
        };
        foreach (var child in node.Children)
            if (child.Tag == "keys")
                AddTracks(clip, child);
            else if (child.Tag == "call")
                AddCall(clip, child, context.At(child));
            else
                Log.Error($"{child.Where}: a clip has keys and calls, not {child.Tag}");
        return clip;
    }

    private static void AddTracks(Clip clip, TemplateNode node)
    {
        var ease = Ease.InOutSine;
        if (node["ease"] is { } name && !Easing.TryParse(name, out ease))
            Log.Error($"{node.Where}: there is no ease {name}");
        foreach (var (attribute, text) in node.Attributes)
        {
            if (attribute is "of" or "ease")
                continue;
            if (ClipChannel.Find(attribute) is not { } channel)
                Log.Error($"{node.Where}: clips can't change {attribute}");
            else if (!Keys.TryParse(text, out var keys))
                Log.Error($"{node.Where}: can't read \"{text}\"");
            else
                clip.Add(new ClipTrack(node["of"] ?? ".", channel, keys!, ease));
        }
    }

    private static void AddCall(Clip clip, TemplateNode node, TemplateContext context)
    {
        if (node["method"] is not { } method)
        {
            Log.Error($"{node.Where}: a call needs a method");
            return;
        }
        // Without "at" the call lands on the end known so far. If that is 0.5, keys further down
        // that reach 1 don't move it.
        var time = node["at"] is { } text ? context.Read<float>(text) : clip.Length;
        clip.AddCall(time, method, Argument(node["with"]));
    }

    /// <summary>
    /// Whole numbers are tried first, since they would also pass as floats: "3" gives an int, "3.5"
    /// a float, "left" stays text and a missing attribute null.
    /// </summary>
    private static object? Argument(string? text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var whole) ? whole
        : float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number
        : text;
}
