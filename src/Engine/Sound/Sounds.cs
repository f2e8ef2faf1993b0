using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Plays what events of loaded banks ask for, and mixes it. The window takes the mix to the device; without one
/// everything runs on in silence.
/// </summary>
public sealed class Sounds
{
    public const int Rate = 44100;

    /// <summary>More at once are only noise; the oldest one-shot gives way.</summary>
    private const int MostVoices = 48;

    /// <summary>Up to here a sound is as loud as can be.</summary>
    private const float NearDistance = 25;
    private const float FarDistance = 900;

    private readonly Lock mixing = new();
    private readonly List<(Voice Voice, SceneObject? At)> voices = [];
    private readonly Dictionary<string, SoundBank> banks = [];
    private readonly Dictionary<string, float> volumes = [];
    private readonly HashSet<string> muted = [];
    private readonly Dictionary<string, string> states = [];

    internal Sounds() { }

    /// <summary>Finds a bank by name; null when there is none.</summary>
    public Func<string, SoundBank?> FindBank { get; set; } =
        name => ContentFolder.Shipped.Load<SoundBank>(name);

    /// <summary>How many sounds are heard now.</summary>
    public int Count
    {
        get
        {
            lock (mixing)
                return voices.Count;
        }
    }

    /// <summary>Loads a bank once; answers whether it is there.</summary>
    public bool LoadBank(string name)
    {
        if (banks.ContainsKey(name))
            return true;
        if (FindBank(name) is not { } bank)
            return false;
        banks[name] = bank;
        return true;
    }

    public bool Post(string name, SceneObject? at = null) => Post(SoundBank.IdOf(name), at);

    /// <summary>Has the event's sound begin at an object; answers whether a loaded bank knows the event.</summary>
    public bool Post(uint id, SceneObject? at = null)
    {
        foreach (var bank in banks.Values)
            if (bank.Find(id) is { } found)
            {
                Begin(found, at);
                return true;
            }
        return false;
    }

    /// <summary>Keeps a state of a group, for those who ask.</summary>
    public void SetState(string group, string state) => states[group] = state;

    public string? GetState(string group) => states.GetValueOrDefault(group);

    /// <summary>Also ends what an event has muted: the last word counts.</summary>
    public void SetVolume(string bus, float volume)
    {
        lock (mixing)
        {
            volumes[bus] = Math.Clamp(volume, 0, 1);
            muted.Remove(bus);
        }
    }

    public void StopAll(SceneObject? at = null)
    {
        lock (mixing)
            foreach (var (voice, place) in voices)
                if (at == null || place == at)
                    voice.IsEnding = true;
    }

    /// <summary>Fills pairs of left and right values with what is heard next; any thread may ask.</summary>
    public void Mix(Span<float> pairs)
    {
        pairs.Clear();
        lock (mixing)
        {
            foreach (var (voice, _) in voices)
                voice.Mix(pairs, Rate, VolumeOf(voice.Origin.Bus));
            voices.RemoveAll(static entry => entry.Voice.IsOver);
        }
        // Many guns at once press against the limit instead of breaking.
        foreach (ref var value in pairs)
            value =
                MathF.Abs(value) < 0.7f
                    ? value
                    : MathF.CopySign(
                        0.7f + 0.3f * MathF.Tanh((MathF.Abs(value) - 0.7f) / 0.3f),
                        value
                    );
    }

    /// <summary>Follows the objects that sound, as the main camera hears them; what would go on for ever ends with its object.</summary>
    internal void Follow(Camera? ears)
    {
        lock (mixing)
            foreach (var (voice, at) in voices)
                if (at != null && !voice.Origin.IsFlat)
                {
                    if (!at.IsDestroyed)
                        voice.Gain = GainAt(at, ears);
                    else
                        voice.IsEnding |= voice.Origin.Loops;
                }
    }

    private static (float, float) GainAt(SceneObject at, Camera? ears)
    {
        // What belongs to the UI is no place in the world.
        if (ears.IsGone() || at.Rect != null)
            return (1, 1);
        var offset = at.Position - ears.Object.Position;
        var distance = offset.Length();
        var loudness = Math.Clamp(NearDistance / Math.Max(distance, NearDistance), 0, 1);
        loudness *= Math.Clamp((FarDistance - distance) / (FarDistance * 0.2f), 0, 1);
        var side = distance < 1 ? 0 : Vector3.Dot(offset, ears.Object.Right) / distance * 0.7f;
        return (
            loudness * MathF.Sqrt((1 - side) / 2) * 1.41f,
            loudness * MathF.Sqrt((1 + side) / 2) * 1.41f
        );
    }

    private void Begin(SoundEvent found, SceneObject? at)
    {
        var sound =
            found.Sounds.Count == 0 ? null : found.Sounds[Dice.Shared.Next(found.Sounds.Count)];
        sound?.Prepare();
        lock (mixing)
        {
            if (found.Mutes != null)
                muted.Add(found.Mutes);
            if (found.Unmutes != null)
                muted.Remove(found.Unmutes);
            if (found.Group != "")
                foreach (var (voice, _) in voices)
                    voice.IsEnding |= voice.Origin.Group == found.Group;
            if (sound == null)
                return;
            if (
                voices.Count >= MostVoices
                && voices.FindIndex(entry => !entry.Voice.Origin.Loops) is var oldest and >= 0
            )
                voices.RemoveAt(oldest);
            var pitch = 1 + found.Spread * (Dice.Shared.NextSingle() * 2 - 1);
            var made = new Voice(sound, found, pitch);
            if (!found.IsFlat && at != null)
                made.Gain = GainAt(at, at.World.Drawing.MainCamera);
            voices.Add((made, at));
        }
    }

    private float VolumeOf(string bus) =>
        muted.Contains(bus) ? 0 : volumes.GetValueOrDefault(bus, 1);
}
