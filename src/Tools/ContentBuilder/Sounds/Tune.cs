using System.Globalization;

namespace Saltmere.ContentBuilder.Sounds;

/// <summary>
/// Music from notes: tempo (beats a minute), room and echo, volume. Each "part" has a voice (strings, harp, flute,
/// horn, bass, drum, bell), a volume, and notes such as "C4:2 E4+G4:1 -:1", with the length in beats behind the
/// colon; it repeats until the tune is over. The longest part sets the length, which all others fill a whole number of
/// times, and the end runs into the beginning.
/// </summary>
public static class Tune
{
    private const int Rate = 22050;
    private const float Tail = 3;

    public static Wave Play(RecipeReader read)
    {
        var beat = 60 / read.Number("tempo", 80);
        var parts = read.Children.Select(part => (Part: part, Notes: Notes(part))).ToList();
        var beats = parts.Max(part => part.Notes.Sum(note => note.Beats));
        foreach (var (part, notes) in parts)
        {
            var times = beats / notes.Sum(note => note.Beats);
            if (MathF.Abs(times - MathF.Round(times)) > 0.001f)
                throw part.Fault(
                    $"a part of {beats / times} beats breaks off in a tune of {beats}"
                );
        }
        var wave = new Wave(Rate, beats * beat + Tail);
        foreach (var (part, notes) in parts)
        {
            var voice = Voice.Find(part);
            var volume = part.Number("volume", 0.5f);
            var at = 0f;
            for (var i = 0; at < beats - 0.01f; i++)
            {
                var note = notes[i % notes.Count];
                foreach (var pitch in note.Pitches)
                    wave.Add(voice.Play(pitch, note.Beats * beat, Rate), at * beat, volume);
                at += note.Beats;
            }
        }
        wave.AddRoom(read.Number("room", 0.35f), read.Number("echo", 2));
        WrapTail(wave);
        wave.Level(read.Number("volume", 0.6f));
        return wave;
    }

    /// <summary>What still sounds behind the last beat goes on under the first ones.</summary>
    private static void WrapTail(Wave wave)
    {
        var length = wave.Samples.Length - (int)(Tail * Rate);
        for (var i = length; i < wave.Samples.Length; i++)
            wave.Samples[i - length] += wave.Samples[i];
        wave.Cut(length);
    }

    /// <summary>The notes of a part as pitches that sound together, none for a rest.</summary>
    public static IReadOnlyList<(float[] Pitches, float Beats)> Notes(RecipeReader part)
    {
        var notes = new List<(float[], float)>();
        foreach (
            var text in part.Text("notes", "")
                .Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
        )
        {
            var sides = text.Split(':');
            var beats = sides.Length > 1 ? float.Parse(sides[1], CultureInfo.InvariantCulture) : 1;
            notes.Add(
                (
                    sides[0] == "-"
                        ? []
                        : [.. sides[0].Split('+').Select(name => Pitch(name, part))],
                    beats
                )
            );
        }
        return notes.Count > 0 ? notes : throw part.Fault("a part needs notes");
    }

    /// <summary>"A4" is 440; "#" and "b" stand between name and octave.</summary>
    private static float Pitch(string name, RecipeReader part)
    {
        var step = "C D EF G A B".IndexOf(name[0]);
        if (step < 0 || !char.IsDigit(name[^1]))
            throw part.Fault($"{name} is no note");
        if (name.Length > 2)
            step += name[1] == '#' ? 1 : -1;
        return 440 * MathF.Pow(2, (step - 9) / 12f + (name[^1] - '4'));
    }
}
