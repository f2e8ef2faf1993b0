using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>
/// A ship's hull, afloat with the water at height 0 and its bow toward +z. length, beam, deck (height of the deck
/// amidships), sheer (how much the bow rises), bow and stern (the shares of the length in which it narrows),
/// transom (width of the stern as a share), flare (width of the waterline at the bow as a share of the deck), rake
/// (how far the bow hangs over), castle (length as a share, and height, of a raised foredeck), rim (the bulwark), ports
/// (how many portholes a side has).
/// </summary>
public static class HullSolid
{
    private const int Stations = 22,
        StationsFromAfar = 12;

    private const float PortSize = 0.64f;

    public static Shape Make(SolidReader read)
    {
        var form = new Form(
            read.Number("length", 100),
            read.Number("beam", 12),
            read.Number("deck", 5),
            read.Number("sheer", 3),
            read.Number("bow", 0.45f),
            read.Number("stern", 0.3f),
            read.Number("transom", 0.55f),
            read.Number("flare", 0.35f),
            read.Number("rake", 6),
            read.Pair("castle", Vector2.Zero),
            read.Error > 0 ? StationsFromAfar : Stations
        );
        var rim = read.Number("rim", 0.6f);
        var color = read.Color("color", Color.White);
        var boot = read.Color("boot", new Color(0.1f, 0.11f, 0.13f));
        var keel = read.Color("keel", new Color(0.42f, 0.14f, 0.11f));
        var deck = read.Color("deck-color", new Color(0.6f, 0.5f, 0.36f));
        var draft = read.Number("draft", 3);

        var shares = form.Shares();
        var sections = shares.Select(share => form.Section(share, rim, draft)).ToArray();
        var shape = new Shape();
        // The lower strip of the side is a darker belt.
        var belt = new Color(color.R * 0.8f, color.G * 0.8f, color.B * 0.8f, color.A);
        Color[] strips = [keel, boot, belt, color];
        for (var i = 1; i < sections.Length; i++)
        {
            var (aft, fore) = (sections[i - 1], sections[i]);
            for (var row = 0; row < strips.Length; row++)
            {
                // The right side, seen from the right, runs from the stern to the bow; the left one is its mirror.
                AddSides(shape, aft[row], aft[row + 1], fore[row + 1], fore[row], strips[row]);
            }
            var inner = strips.Length + 1;
            AddSides(shape, aft[inner - 1], aft[inner], fore[inner], fore[inner - 1], color, false);
            AddSides(shape, aft[inner], aft[inner + 1], fore[inner + 1], fore[inner], color, false);
            AddDeck(shape, aft[^1], fore[^1], deck);
        }
        AddStern(shape, sections[0], strips);
        var ports = (int)read.Number("ports", 0);
        if (read.IsSeen(PortSize, PortSize))
            AddPorts(shape, form, ports, rim, draft);
        return shape;
    }

    /// <summary>Small dark panes, a little before the side; here and there light burns behind one.</summary>
    private static void AddPorts(Shape shape, Form form, int count, float rim, float draft)
    {
        const float half = PortSize / 2;
        for (var i = 0; i < count; i++)
        {
            var share = 0.12f + 0.74f * (i + 0.5f) / count;
            Vector3[] aft = form.Section(share - half / form.Length, rim, draft),
                fore = form.Section(share + half / form.Length, rim, draft);
            var color =
                i * 7 % 5 == 0 ? new Color(1, 0.8f, 0.46f, 0.15f) : new Color(0.1f, 0.12f, 0.15f);
            AddSides(shape, At(aft, -1), At(aft, 1), At(fore, 1), At(fore, -1), color, false);
        }

        static Vector3 At(Vector3[] section, int side)
        {
            // Between the waterline and the knuckle, measured in height and not in shares.
            var (low, high) = (section[2], section[3]);
            var height = high.Y - low.Y;
            var place = Vector3.Lerp(low, high, 0.66f + side * half / MathF.Max(height, 1));
            return place with { X = place.X + 0.06f };
        }
    }

    private static void AddSides(
        Shape shape,
        Vector3 a,
        Vector3 b,
        Vector3 c,
        Vector3 d,
        Color color,
        bool isSmooth = true
    )
    {
        shape.AddQuad(a, b, c, d, color, isSmooth);
        shape.AddQuad(Mirror(d), Mirror(c), Mirror(b), Mirror(a), color, isSmooth);
    }

    private static void AddDeck(Shape shape, Vector3 aft, Vector3 fore, Color color) =>
        shape.AddQuad(aft, Mirror(aft), Mirror(fore), fore, color);

    private static void AddStern(Shape shape, Vector3[] section, Color[] strips)
    {
        for (var row = 0; row < strips.Length; row++)
            shape.AddQuad(
                Mirror(section[row]),
                Mirror(section[row + 1]),
                section[row + 1],
                section[row],
                strips[row]
            );
        shape.AddQuad(
            section[^1],
            section[^2],
            Mirror(section[^2]),
            Mirror(section[^1]),
            strips[^1]
        );
    }

    private static Vector3 Mirror(Vector3 point) => point with { X = -point.X };

    private sealed record Form(
        float Length,
        float Beam,
        float Deck,
        float Sheer,
        float Bow,
        float Stern,
        float Transom,
        float Flare,
        float Rake,
        Vector2 Castle,
        int Stations
    )
    {
        /// <summary>Where the sections stand, from 0 at the stern to 1 at the bow; closer to each other where it bends.</summary>
        public List<float> Shares()
        {
            var shares = new List<float>();
            for (var i = 0; i <= Stations; i++)
            {
                var even = i / (float)Stations;
                shares.Add(even + 0.07f * MathF.Sin(MathF.Tau * even) * -1);
            }
            if (Castle.X > 0)
            {
                // A step needs two sections close to each other.
                var step = 1 - Castle.X;
                shares.RemoveAll(share => MathF.Abs(share - step) < 0.02f);
                shares.AddRange([step - 0.001f, step + 0.001f]);
                shares.Sort();
            }
            return shares;
        }

        /// <summary>The right half from the keel up to the rim, then inside down to the deck.</summary>
        public Vector3[] Section(float share, float rim, float draft)
        {
            var toBow = Math.Clamp((share - (1 - Bow)) / Bow, 0, 1);
            var toStern = Math.Clamp((Stern - share) / Stern, 0, 1);
            var width = Beam / 2;
            width *= 1 - MathF.Pow(toBow, 2.1f) * 0.985f;
            width *= 1 - (1 - Transom) * toStern * toStern;
            var z = (share - 0.5f) * Length;
            var deck =
                Deck
                + Sheer * MathF.Pow(Math.Clamp(share * 2 - 1, 0, 1), 2)
                + (share > 1 - Castle.X ? Castle.Y : 0);
            var water = width * (1 - (1 - Flare) * MathF.Pow(toBow, 1.3f)) * (1 - 0.18f * toStern);
            // The stem leans forward, the counter back.
            var lean = -Rake * MathF.Pow(toBow, 3) + Rake * 0.5f * MathF.Pow(toStern, 3);
            var boot = MathF.Min(1.1f, Deck * 0.25f);
            var inner = MathF.Max(width - 0.35f, 0);
            return
            [
                new(water * 0.5f, -draft, z + lean * 1.3f),
                new(water * 0.97f, -0.2f, z + lean),
                new(float.Lerp(water, width, 0.1f), boot, z + lean * 0.85f),
                new(float.Lerp(water, width, 0.62f), deck * 0.68f, z + lean * 0.35f),
                new(width, deck + rim, z),
                new(inner, deck + rim, z),
                new(inner, deck, z),
            ];
        }
    }
}
