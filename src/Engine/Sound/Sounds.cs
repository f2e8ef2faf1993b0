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

    /// <summary>
    /// Ears take what begins within this time for one sound. Where many go on already it grows, or a big fight would be
    /// an even roar without a single gun.
    /// </summary>
    private const float OneMoment = 0.07f;

    /// <summary>The mix gets no louder than this.</summary>
    private const float Loudest = 0.9f;

    /// <summary>After a loud moment everything is soft for a while, and comes back in this time.</summary>
    private const float SecondsToRecover = 0.8f;

    /// <summary>Silence comes and goes without a click.</summary>
    private const float SecondsToHush = 0.05f;

    private const string Music = "music";

    private readonly Lock mixing = new();
    private readonly List<Voice> voices = [];
    private readonly Dictionary<string, SoundBank> banks = [];
    private readonly Dictionary<string, float> volumes = [];
    private readonly HashSet<string> muted = [];
    private readonly Dictionary<string, string> states = [];
    private readonly Leveller leveller = new();
    private float openness = 1;
    private float presence = 1;

    internal Sounds() { }

    /// <summary>Finds a bank by name; null when there is none.</summary>
    public Func<string, SoundBank?> FindBank { get; set; } =
        name => ContentFolder.Shipped.Load<SoundBank>(name);

    /// <summary>Off, everything runs on in silence, so that nothing old is heard once somebody listens again.</summary>
    public bool IsHeard { get; set; } = true;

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
            foreach (var voice in voices)
                if (at == null || voice.IsFrom(at))
                    voice.End();
    }

    /// <summary>Fills pairs of left and right values with what is heard next; any thread may ask.</summary>
    public void Mix(Span<float> pairs)
    {
        pairs.Clear();
        lock (mixing)
        {
            // Guns press each other down, and never the music.
            Mix(pairs, isMusic: false);
            leveller.Press(pairs);
            Mix(pairs, isMusic: true);
            voices.RemoveAll(static voice => voice.IsOver);
        }
        Limit(pairs);
    }

    /// <summary>Hears everything from where the main camera is.</summary>
    internal void Follow(Camera? ears)
    {
        lock (mixing)
            foreach (var voice in voices)
                voice.Follow(ears);
    }

    private void Mix(Span<float> pairs, bool isMusic)
    {
        foreach (var voice in voices)
            if (voice.Origin.Bus == Music == isMusic)
                voice.Mix(pairs, VolumeOf(voice.Origin.Bus));
    }

    /// <summary>
    /// Whatever is too loud all the same presses the whole mix down instead of breaking. It gets softer on the way to the
    /// loudest moment, which keeps its form.
    /// </summary>
    private void Limit(Span<float> pairs)
    {
        var (loudest, at) = (0f, 0);
        for (var i = 0; i < pairs.Length; i++)
            if (MathF.Abs(pairs[i]) > loudest)
                (loudest, at) = (MathF.Abs(pairs[i]), i);
        var fall = Math.Max(0, openness - Loudest / Math.Max(loudest, Loudest)) / (at / 2 + 1);
        var step = (IsHeard ? 1 : -1) / (SecondsToHush * Rate);
        for (var i = 0; i < pairs.Length; i += 2)
        {
            var peak = Math.Max(MathF.Abs(pairs[i]), MathF.Abs(pairs[i + 1]));
            openness =
                i <= at && fall > 0
                    ? openness - fall
                    : Math.Min(openness + 1 / (SecondsToRecover * Rate), 1);
            if (peak * openness > Loudest)
                openness = Loudest / peak;
            presence = Math.Clamp(presence + step, 0, 1);
            pairs[i] *= openness * presence;
            pairs[i + 1] *= openness * presence;
        }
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
                if (voices.Exists(voice => voice.Origin == found && !voice.IsEnding))
                    return;
                foreach (var voice in voices.Where(voice => voice.Origin.Group == found.Group))
                    voice.End();
            }
            if (sound == null)
                return;
            var pitch = 1 + found.Spread * (Dice.Shared.NextSingle() * 2 - 1);
            var made = new Voice(sound, found, pitch, at, at?.World.Drawing.MainCamera);
            var moment = OneMoment * Math.Max(1, voices.Count(voice => voice.Origin == found) / 2f);
            if (voices.Exists(voice => voice.TakeIn(made, moment)))
                return;
            MakeRoom();
            voices.Add(made);
        }
    }

    private void MakeRoom()
    {
        voices.RemoveAll(static voice => voice.IsOver);
        if (voices.Count(static voice => !voice.IsEnding) >= MostVoices)
            voices.Find(static voice => !voice.IsEnding && !voice.Origin.Loops)?.End();
    }

    private float VolumeOf(string bus) =>
        muted.Contains(bus) ? 0 : volumes.GetValueOrDefault(bus, 1);
}
