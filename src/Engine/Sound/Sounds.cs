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

    /// <summary>Up to here a sound is as loud as can be. Fights are seen from some 1,400 units away.</summary>
    private const float NearDistance = 450;
    private const float FarDistance = 8000;

    /// <summary>The mix gets no louder than this.</summary>
    private const float Loudest = 0.9f;

    /// <summary>After a loud moment everything is soft for a while, and comes back in this time.</summary>
    private const float SecondsToRecover = 0.8f;

    private readonly Lock mixing = new();
    private readonly List<(Voice Voice, SceneObject? At)> voices = [];
    private readonly Dictionary<string, SoundBank> banks = [];
    private readonly Dictionary<string, float> volumes = [];
    private readonly HashSet<string> muted = [];
    private readonly Dictionary<string, string> states = [];
    private float openness = 1;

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
        Limit(pairs);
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

    /// <summary>Many guns at once press the whole mix down instead of breaking.</summary>
    private void Limit(Span<float> pairs)
    {
        for (var i = 0; i < pairs.Length; i += 2)
        {
            var peak = Math.Max(MathF.Abs(pairs[i]), MathF.Abs(pairs[i + 1]));
            openness = Math.Min(openness + 1 / (SecondsToRecover * Rate), 1);
            if (peak * openness > Loudest)
                openness = Loudest / peak;
            pairs[i] *= openness;
            pairs[i + 1] *= openness;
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
            {
                // Music that plays already goes on.
                if (voices.Exists(entry => entry.Voice.Origin == found && !entry.Voice.IsEnding))
                    return;
                foreach (var (voice, _) in voices)
                    voice.IsEnding |= voice.Origin.Group == found.Group;
            }
            if (sound == null)
                return;
            var gain =
                found.IsFlat || at == null ? (1, 1) : GainAt(at, at.World.Drawing.MainCamera);
            if (JoinsSalvo(found, at, gain))
                return;
            MakeRoom();
            var pitch = 1 + found.Spread * (Dice.Shared.NextSingle() * 2 - 1);
            var made = new Voice(sound, found, pitch) { Gain = gain };
            voices.Add((made, at));
        }
    }

    /// <summary>The same sound from many places at once is heard as one, from the loudest place.</summary>
    private bool JoinsSalvo(SoundEvent found, SceneObject? at, (float Left, float Right) gain)
    {
        var first = voices.FindIndex(entry => entry.Voice.Origin == found && entry.Voice.IsNew);
        if (first < 0)
            return false;
        var voice = voices[first].Voice;
        if (gain.Left + gain.Right > voice.Gain.Left + voice.Gain.Right)
        {
            voice.Gain = gain;
            voices[first] = (voice, at);
        }
        return true;
    }

    private void MakeRoom()
    {
        if (voices.Count(static entry => !entry.Voice.IsEnding) < MostVoices)
            return;
        var oldest = voices.Find(static entry =>
            !entry.Voice.IsEnding && !entry.Voice.Origin.Loops
        );
        oldest.Voice?.IsEnding = true;
    }

    private float VolumeOf(string bus) =>
        muted.Contains(bus) ? 0 : volumes.GetValueOrDefault(bus, 1);
}
