using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Saltmere.Engine;

/// <summary>What happens when an event is posted: a sound begins, or a bus falls silent or is heard again.</summary>
public sealed class SoundEvent(string name, Func<IReadOnlyList<Sound>> findSounds)
{
    private readonly Lazy<IReadOnlyList<Sound>> sounds = new(findSounds);

    public string Name => name;

    /// <summary>One of them is chosen each time. They are found with its first: music lies in large files.</summary>
    public IReadOnlyList<Sound> Sounds => sounds.Value;

    public float Volume { get; init; } = 1;

    /// <summary>How far the pitch may differ each time, as a share.</summary>
    public float Spread { get; init; }

    public bool Loops { get; init; }

    /// <summary>Sounds of one bus share a volume: "effects", "music", "voices".</summary>
    public string Bus { get; init; } = "effects";

    /// <summary>Of one group only the last sound goes on; the one before fades out.</summary>
    public string Group { get; init; } = "";

    /// <summary>Heard everywhere alike, wherever the object is.</summary>
    public bool IsFlat { get; init; }

    public string? Mutes { get; init; }

    public string? Unmutes { get; init; }

    public uint Id => SoundBank.IdOf(Name);
}

/// <summary>Sound events that are loaded together, read from a short text.</summary>
public sealed class SoundBank : Asset
{
    private readonly Dictionary<uint, SoundEvent> events = [];

    public IReadOnlyCollection<SoundEvent> Events => events.Values;

    /// <summary>The number of an event, group or state, from its name without regard to letter case.</summary>
    public static uint IdOf(string name)
    {
        var id = 2166136261;
        foreach (var c in name.ToLowerInvariant())
            id = unchecked((id * 16777619) ^ (byte)c);
        return id;
    }

    /// <summary>Reads a bank; a bad event is logged and left out.</summary>
    /// <param name="find">Finds the sounds by the names that the text uses.</param>
    public static SoundBank Read(string name, string text, Func<string, Sound?> find)
    {
        var bank = new SoundBank { Name = name };
        try
        {
            foreach (var element in XElement.Parse(text, LoadOptions.SetLineInfo).Elements("event"))
                bank.Add(element, find);
        }
        catch (XmlException failure)
        {
            Log.Error($"Sound bank {name}:{failure.LineNumber}: {failure.Message}");
        }
        return bank;
    }

    public SoundEvent? Find(uint id) => events.GetValueOrDefault(id);

    private void Add(XElement element, Func<string, Sound?> find)
    {
        var name = (string?)element.Attribute("name") ?? "";
        var names = ((string?)element.Attribute("sounds") ?? "").Split(
            ' ',
            StringSplitOptions.RemoveEmptyEntries
        );
        var place = $"Sound bank {Name}:{((IXmlLineInfo)element).LineNumber}";
        if (name == "")
        {
            Log.Error($"{place}: an event lacks its name");
            return;
        }
        var made = new SoundEvent(name, FindSounds)
        {
            Volume = Number(element, "volume", 1),
            Spread = Number(element, "spread", 0),
            Loops = (string?)element.Attribute("loop") == "yes",
            Bus = (string?)element.Attribute("bus") ?? "effects",
            Group = (string?)element.Attribute("group") ?? "",
            IsFlat = (string?)element.Attribute("flat") == "yes",
            Mutes = (string?)element.Attribute("mute"),
            Unmutes = (string?)element.Attribute("unmute"),
        };
        events[made.Id] = made;

        IReadOnlyList<Sound> FindSounds()
        {
            var found = names.Select(find).OfType<Sound>().ToList();
            if (found.Count < names.Length)
                Log.Error($"{place}: event {name} lacks a sound");
            return found;
        }
    }

    private static float Number(XElement element, string attribute, float otherwise) =>
        float.TryParse(
            (string?)element.Attribute(attribute),
            CultureInfo.InvariantCulture,
            out var value
        )
            ? value
            : otherwise;
}
