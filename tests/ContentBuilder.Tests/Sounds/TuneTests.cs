/*
 * Checks the background tunes as they are written, before any sound is made of them, and that
 * Tune.Play refuses a part whose length doesn't fit. Parts turns a tune's XML into voices with
 * half tones and starting beats, and At tells which tones a part holds at a given beat. The melody
 * test puts the two together: it gathers the chord below each note of horn and flute from strings
 * and bass, and lists the notes that fit neither the chord nor a step.
 */
using System.Runtime.CompilerServices;
using System.Xml.Linq;
using Saltmere.ContentBuilder.Sounds;

namespace Saltmere.ContentBuilder.Tests.Sounds;

public sealed class TuneTests
{
    /// <summary>
    /// Makes one test case of each XML file in the folder, so a new tune is checked without a
    /// change here.
    /// </summary>
    public static TheoryData<string> Tunes =>
        [
            .. Directory
                .GetFiles(Folder(), "*.xml")
                .Select(file => Path.GetFileNameWithoutExtension(file)),
        ];

    /// <summary>Each tone of a melody belongs to the chord below it, or leads there by a step.</summary>
    [Theory]
    [MemberData(nameof(Tunes))]
    public void Melodies_keep_to_their_chords(string tune)
    {
        // A lookup gives an empty sequence for a voice that the tune lacks, so a tune without a
        // flute needs no special case.
        var parts = Parts(tune).ToLookup(part => part.Voice, part => part.Notes);
        var chords = parts["strings"].Concat(parts["bass"]).ToList();
        var strange = new List<string>();
        foreach (var melody in parts["horn"].Concat(parts["flute"]))
            for (var i = 0; i < melody.Count; i++)
            {
                var (at, beats, tones) = melody[i];
                // The remainder by 12 drops the octave: 57 and 69 both become 9 and count as the
                // same tone.
                var below = chords.SelectMany(part => At(part, at)).Select(tone => tone % 12);
                var chord = below.ToHashSet();
                // Rests have no tones and are passed over. Of several tones struck together only
                // the first is judged.
                if (tones.Length == 0 || chord.Contains(tones[0] % 12))
                    continue;
                // An open fifth leaves the third to the melody.
                var isStep = chord.Count < 3 || beats <= 1 && (Leads(i - 1) || Leads(i + 1));
                if (!isStep)
                    strange.Add($"beat {at}: {tones[0]}");

                // A neighbour counts only if it is a single tone at most two half tones away.
                // Rests, chords and places beyond either end of the melody don't.
                bool Leads(int next) =>
                    next >= 0
                    && next < melody.Count
                    && melody[next].Tones is [var near]
                    && Math.Abs(near - tones[0]) <= 2;
            }
        Assert.Empty(strange);
    }

    [Fact]
    public void A_part_that_would_break_off_is_refused()
    {
        const string text = """
            <tune>
              <part notes="C4:4 E4:4" />
              <part notes="C4:3" />
            </tune>
            """;
        var fault = Assert.Throws<RecipeException>(() =>
            Tune.Play(new RecipeReader(XElement.Parse(text, LoadOptions.SetLineInfo)))
        );
        Assert.Equal(3, fault.Line);
    }

    private static int[] At(IReadOnlyList<(float At, float Beats, int[] Tones)> part, float beat)
    {
        var last = part[^1];
        // A part starts over when it ends, so in one of 8 beats beat 18 is beat 2. The part needs
        // at least one note.
        beat %= last.At + last.Beats;
        // The last note that has begun is the one that sounds. The small allowance catches beats
        // that rounding has put just before a note's start.
        return part.Last(note => note.At <= beat + 0.01f).Tones;
    }

    /// <summary>The parts' notes as half tones, with the beat on which each begins.</summary>
    private static IEnumerable<(
        string Voice,
        List<(float At, float Beats, int[] Tones)> Notes
    )> Parts(string tune)
    {
        var root = XElement.Load(Path.Combine(Folder(), tune + ".xml"));
        foreach (var part in root.Elements().Select(element => new RecipeReader(element)))
        {
            var notes = new List<(float, float, int[])>();
            // Notes follow one another without gaps, so each begins where the lengths before it
            // add up to.
            var at = 0f;
            foreach (var (pitches, beats) in Tune.Notes(part))
            {
                notes.Add((at, beats, [.. pitches.Select(Tone)]));
                at += beats;
            }
            yield return (part.Text("voice", ""), notes);
        }
    }

    /// <summary>
    /// Counts half tones from 440 Hz as 69, twelve to an octave: 880 gives 81 and 220 gives 57.
    /// </summary>
    private static int Tone(float pitch) => 69 + (int)MathF.Round(12 * MathF.Log2(pitch / 440));

    /// <summary>
    /// The compiler fills in the path of this source file, from which four steps up lead to the
    /// root of the repository.
    /// </summary>
    private static string Folder([CallerFilePath] string file = "") =>
        Path.GetFullPath(Path.Combine(file, "../../../../content/sounds/bgm"));
}
