using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A sound on its way to the ears.</summary>
internal sealed class Voice
{
    /// <summary>What was heard already can't stand for a sound with more power than this many times its own.</summary>
    private const float Drowned = 1.1f;

    /// <summary>What each further gun of a salvo adds to the power of the nearest one, and the most that all have.</summary>
    private const float Share = 0.15f;
    private const float Fullest = 1.7f;

    /// <summary>Moments in which a change of loudness comes about; at once it would click.</summary>
    private const int Glide = Sounds.Rate / 50;

    private readonly Sound sound;
    private readonly float pitch;
    private readonly SceneObject? source;

    /// <summary>Music comes and goes in the longer time; what ends early does so in the shorter one.</summary>
    private readonly float fadeSeconds;
    private Vector3? place;
    private (float Left, float Right) gain;
    private (float Left, float Right) heard;
    private float power;
    private float fullness = 1;
    private double at;
    private float fade;

    /// <param name="source">Null for what is heard everywhere alike.</param>
    public Voice(Sound sound, SoundEvent origin, float pitch, SceneObject? source, Camera? ears)
    {
        (this.sound, this.pitch, this.source, Origin) = (sound, pitch, source, origin);
        fadeSeconds = origin.Loops ? 1.2f : 0.1f;
        fade = origin.Loops ? 0 : 1;
        // What belongs to the UI is no place in the world.
        place = origin.IsFlat || source?.Rect != null ? null : source?.Position;
        gain = Hearing.At(place, ears);
        power = PowerOf(gain);
    }

    public SoundEvent Origin { get; }

    public bool IsEnding { get; private set; }

    public bool IsOver { get; private set; }

    private bool WasHeard => at > 0;

    public bool IsFrom(SceneObject place) => source == place;

    /// <summary>Fades out; what nobody has heard yet is over at once.</summary>
    public void End()
    {
        IsEnding = true;
        IsOver |= !WasHeard;
    }

    /// <summary>
    /// The same sound from many places at once is heard as one, from the loudest place and a little fuller. Answers
    /// whether the other one needs no voice of its own.
    /// </summary>
    /// <param name="moment">Seconds from the beginning of this one in which it can.</param>
    public bool TakeIn(Voice other, float moment)
    {
        if (other.Origin != Origin || Origin.Loops || IsEnding)
            return false;
        if (WasHeard && at > moment * sound.Rate)
            return false;
        var (own, others) = (PowerOf(gain), PowerOf(other.gain));
        if (WasHeard && others > own * Drowned)
            return false;
        if (others > own && !WasHeard)
            (place, gain, own) = (other.place, other.gain, others);
        power += others;
        if (own > 0)
            fullness = MathF.Sqrt(Math.Min(1 + Share * (power / own - 1), Fullest));
        return true;
    }

    /// <summary>
    /// Hears it from where the camera is now. What goes on follows its object, and ends with it; what plays once stays
    /// where it began, since its object may soon be gone or at work elsewhere.
    /// </summary>
    public void Follow(Camera? ears)
    {
        if (Origin.Loops && source is { IsDestroyed: true } && !Origin.IsFlat)
            End();
        else if (Origin.Loops && place != null)
            place = source!.Position;
        gain = Hearing.At(place, ears);
    }

    /// <summary>Adds its next moments to pairs of left and right values.</summary>
    public void Mix(Span<float> pairs, float volume)
    {
        // The mix waits for nothing; a sound that is still being unpacked begins a little later.
        if (!sound.IsReady)
            return;
        if (sound.Samples.Length / sound.Channels < 2)
        {
            IsOver = true;
            return;
        }
        var scale = volume * fullness * Origin.Volume / short.MaxValue;
        var wanted = (Left: gain.Left * scale, Right: gain.Right * scale);
        if (!WasHeard)
            heard = wanted;
        var glide = heard == wanted ? 0 : Math.Min(pairs.Length, Glide * 2);
        if (glide > 0)
            Add(
                pairs[..glide],
                ((wanted.Left - heard.Left) * 2 / glide, (wanted.Right - heard.Right) * 2 / glide)
            );
        heard = wanted;
        if (!IsOver)
            Add(pairs[glide..], (0, 0));
    }

    private static float PowerOf((float Left, float Right) gain) =>
        (gain.Left * gain.Left + gain.Right * gain.Right) / 2;

    /// <param name="change">By how much its loudness changes with each moment.</param>
    private void Add(Span<float> pairs, (float Left, float Right) change)
    {
        var samples = sound.Samples;
        var channels = sound.Channels;
        var count = samples.Length / channels;
        var end = Origin.Loops ? count : count - 1;
        var step = (double)sound.Rate / Sounds.Rate * pitch;
        var fading = (IsEnding ? -1 : 1) / (fadeSeconds * Sounds.Rate);
        var (left, right) = heard;
        for (var i = 0; i < pairs.Length; i += 2)
        {
            fade = Math.Min(fade + fading, 1);
            if (at >= end && Origin.Loops)
                at -= count;
            if (at >= end || fade <= 0)
            {
                IsOver = true;
                return;
            }
            var index = (int)at;
            var part = (float)(at - index);
            // Behind the last moment of a loop comes its first one.
            var next = index + 1 == count ? 0 : index + 1;
            float one = samples[index * channels],
                two = one;
            one += (samples[next * channels] - one) * part;
            if (channels == 1)
                two = one;
            else
            {
                two = samples[index * channels + 1];
                two += (samples[next * channels + 1] - two) * part;
            }
            left += change.Left;
            right += change.Right;
            pairs[i] += one * left * fade;
            pairs[i + 1] += two * right * fade;
            at += step;
        }
    }
}
