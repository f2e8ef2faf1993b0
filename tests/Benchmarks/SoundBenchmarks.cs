/*
 * Mixes one looping music event and forty gun events into a buffer again and again. SetUp makes
 * the sound and its bank in memory, so no sound file is read.
 */
using BenchmarkDotNet.Attributes;
using Saltmere.Engine;

namespace Saltmere.Benchmarks;

/// <summary>Twenty milliseconds of a big fight's sound: music and forty guns.</summary>
public class SoundBenchmarks
{
    /// <summary>
    /// A fiftieth of a second, two floats per moment: at a rate of 48,000 that would be 1920
    /// floats.
    /// </summary>
    private readonly float[] pairs = new float[Sounds.Rate / 50 * 2];
    private Sounds sounds = null!;

    [GlobalSetup]
    public void SetUp()
    {
        var noise = new Random(1);
        var samples = new short[Sounds.Rate * 600];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (short)noise.Next(-3000, 3000);
        var gun = new Sound("gun", Sounds.Rate, 1, samples);
        var events = Enumerable.Range(0, 40).Select(i => $"<event name='Gun{i}' sounds='gun'/>");
        sounds = new World(new ManualTime()).Sounds;
        // Set before LoadBank, which needs it to find the bank. Every event gets the same noise,
        // whatever sound it names.
        sounds.FindBank = name =>
            SoundBank.Read(
                name,
                $"<bank><event name='Music' sounds='gun' bus='music' loop='yes'/>{string.Concat(events)}</bank>",
                _ => gun
            );
        sounds.LoadBank("Fight");
        sounds.Post("Music");
        for (var i = 0; i < 40; i++)
            sounds.Post("Gun" + i);
    }

    [Benchmark]
    public void Mix() => sounds.Mix(pairs);
}
