/*
 * Judges the shipped sounds by their samples, without playing them. The tunes come from the bank
 * BGM and the effects from Common and Fight, loaded once into static fields. One test holds the
 * loudness of the effects against the quietest tune; the other looks for jumps at the beginning,
 * the end and the seam of loops.
 */
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Tests.Sounds;

/// <summary>Listens to all sounds as they were built.</summary>
public sealed class LoudnessTests
{
    /// <summary>What distance leaves of a sound in a fight as players see it.</summary>
    private const float FromAfar = 0.31f;

    /// <summary>
    /// Events without sounds are left out because the maximum over no sounds would throw in
    /// Loudness.
    /// </summary>
    private static readonly SoundEvent[] tunes =
    [
        .. Events("BGM").Where(played => played.Name != "Init" && played.Sounds.Count > 0),
    ];

    private static readonly SoundEvent[] effects = [.. Events("Common"), .. Events("Fight")];

    [Fact]
    public void Everything_is_heard_beside_the_music_and_nothing_outdoes_it()
    {
        var music = tunes.Min(Loudness);
        // An effect may have from a tenth of the quietest tune's loudness up to all of it: 0.02 to
        // 0.2 for a tune of 0.2.
        Assert.All(
            effects.Where(played => played.Sounds.Count > 0),
            played => Assert.InRange(Loudness(played), music * 0.1f, music)
        );
    }

    [Fact]
    public void Nothing_begins_with_a_click_breaks_off_or_has_a_seam() =>
        Assert.All(
            tunes.Concat(effects).SelectMany(played => played.Sounds, (one, sound) => (one, sound)),
            each =>
            {
                int[] samples = [.. each.sound.Samples];
                var loudest = samples.Max(Math.Abs);
                if (each.one.Loops)
                {
                    var steps = samples.Zip(samples.Skip(1), (one, next) => Math.Abs(next - one));
                    // A loop goes from its last sample straight to its first, so that step may be
                    // no larger than the largest one inside the sound.
                    Assert.InRange(Math.Abs(samples[0] - samples[^1]), 0, steps.Max());
                    return;
                }
                // A sound that peaks at 20000 may start with at most 2000 in its first three
                // samples, and must stay within 1000 during its last fortieth of a second.
                Assert.InRange(samples.Take(3).Max(Math.Abs), 0, loudest * 0.1);
                Assert.InRange(samples[^(each.sound.Rate / 40)..].Max(Math.Abs), 0, loudest * 0.05);
            }
        );

    private static IEnumerable<SoundEvent> Events(string bank) =>
        ContentFolder.Shipped.Load<SoundBank>(bank)!.Events;

    /// <summary>
    /// An event counts as loud as its loudest sound. Flat ones keep their full volume, the others
    /// are weakened by distance.
    /// </summary>
    private static float Loudness(SoundEvent played) =>
        played.Sounds.Max(Loudness) * played.Volume * (played.IsFlat ? 1 : FromAfar);

    /// <summary>Of the loudest 0.4 seconds; ears hear the lowest tones less.</summary>
    private static float Loudness(Sound sound)
    {
        var (power, loudest, low) = (0f, 0f, 0f);
        var span = 0.4f * sound.Rate;
        foreach (var sample in sound.Samples)
        {
            // low trails the samples and is taken off them, which weakens deep tones. At 40000
            // samples a second it moves by 400 / 40000, a hundredth of the gap, each time. power
            // is a running mean of the squares, which forgets at the pace of span.
            low += (sample - low) * 400 / sound.Rate;
            power += ((sample - low) * (sample - low) - power) / span;
            loudest = Math.Max(loudest, power);
        }
        return MathF.Sqrt(loudest);
    }
}
