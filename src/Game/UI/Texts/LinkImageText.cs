/*
 * Turns link and picture markup into a label's drawn text, clickable boxes and pooled child
 * images. Invalidate rebuilds the drawn text and the link list when Text has changed, Fill reads
 * link boxes and picture centres off the finished mesh, and OnLateFrame updates the images and
 * moves them to those centres. Both kinds of position rest on one rule: character n of
 * m_OutputText, tags included, owns the vertices from 4n to 4n + 3. A click is tested against the
 * boxes found by the last Fill.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>
/// A text with links and small pictures in it: <c>&lt;a href=NAME&gt;…&lt;/a&gt;</c> tells its listeners the name when
/// it is clicked, <c>&lt;quad name=SPRITE size=20 width=1 /&gt;</c> shows a picture.
/// </summary>
public partial class LinkImageText : Label, IPointerClick
{
    private readonly List<Image> m_ImagesPool = [];
    private readonly List<HrefInfo> m_HrefInfos = [];
    private readonly List<Vector2> imageCentres = [];
    /// <summary>
    /// The Text that m_OutputText was built from; Invalidate compares against it to avoid parsing
    /// the same text again.
    /// </summary>
    private string source = "";
    /// <summary>
    /// Link tags are already replaced here, but quad tags remain, so a match's index in this string
    /// leads straight to its vertices.
    /// </summary>
    private string m_OutputText = "";
    /// <summary>
    /// Set by Invalidate and cleared by UpdateImages, which puts off work on child objects until
    /// the late frame.
    /// </summary>
    private bool areImagesStale;

    public LinkImageText() => TakesHits = true;

    /// <summary>Finds the pictures by name; without it they come from the built-in ones.</summary>
    public static Func<string, Sprite?>? funLoadSprite { get; set; }

    /// <summary>Tells the name of the link that was clicked.</summary>
    public Signal<string> onHrefClick { get; } = new();

    protected override string ShownText => m_OutputText;

    public void SetVerticesDirty() => Invalidate();

    public override void Invalidate()
    {
        base.Invalidate();
        if (source == Text)
            return;
        source = Text;
        m_OutputText = GetOutputText(source);
        areImagesStale = true;
    }

    /// <summary>The text as it is drawn. Notes where its links are, in vertices, four for each character.</summary>
    public string GetOutputText(string outputText)
    {
        var built = new StringBuilder();
        m_HrefInfos.Clear();
        var at = 0;
        foreach (Match link in HrefRegex().Matches(outputText))
        {
            built.Append(outputText, at, link.Index - at).Append("<color=white>");
            var text = link.Groups[2].Value;
            // Offsets are taken from the built text, not the input, because the colour tag shifts
            // them. For "Go <a href=x>hi</a>", 3 characters plus 13 of the tag give 16, so the
            // link runs from vertex 64 to (16 + 2) * 4 - 1 = 71.
            m_HrefInfos.Add(
                new HrefInfo(
                    built.Length * 4,
                    (built.Length + text.Length) * 4 - 1,
                    link.Groups[1].Value
                )
            );
            built.Append(text).Append("</color>");
            at = link.Index + link.Length;
        }
        return built.Append(outputText, at, outputText.Length - at).ToString();
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        var at = Rect.ScreenToLocal(pointer.Position);
        if (m_HrefInfos.Find(link => link.Contains(at)) is { } clicked)
            onHrefClick.Raise(clicked.Name);
    }

    protected override void Fill(UiMesh mesh)
    {
        // The base has to fill the mesh first, since boxes and centres are read from its vertices.
        base.Fill(mesh);
        foreach (var link in m_HrefInfos)
            link.FindBoxes(mesh.Vertices);
        imageCentres.Clear();
        foreach (Match tag in ImageRegex().Matches(m_OutputText))
            if (tag.Index * 4 < mesh.Vertices.Length)
                imageCentres.Add(
                    mesh.Vertices[tag.Index * 4].Position + new Vector2(SizeOf(tag) / 2)
                );
    }

    /// <summary>Pictures follow the text once it was drawn, when their places are known.</summary>
    protected override void OnLateFrame()
    {
        if (areImagesStale)
            UpdateImages();
        for (var i = 0; i < imageCentres.Count && i < m_ImagesPool.Count; i++)
            if (m_ImagesPool[i].Rect.AnchoredPosition != imageCentres[i])
                m_ImagesPool[i].Rect.AnchoredPosition = imageCentres[i];
    }

    /// <summary>
    /// A percent sign is dropped, not applied: "20%" gives 20. The invariant culture keeps the dot
    /// as decimal separator on any device.
    /// </summary>
    private static float SizeOf(Match tag) =>
        float.Parse(tag.Groups[2].Value.TrimEnd('%'), CultureInfo.InvariantCulture);

    private void UpdateImages()
    {
        areImagesStale = false;
        m_ImagesPool.RemoveAll(image => image.IsGone());
        // An empty pool first adopts image children that already exist, inactive ones included,
        // before new ones are made.
        if (m_ImagesPool.Count == 0)
            m_ImagesPool.AddRange(Object.GetAllInChildren<Image>(inactive: true));
        var tags = ImageRegex().Matches(m_OutputText);
        for (var i = 0; i < tags.Count; i++)
        {
            if (i == m_ImagesPool.Count)
                m_ImagesPool.Add(AddImage());
            var image = m_ImagesPool[i];
            var name = tags[i].Groups[1].Value;
            // A reused image loads a sprite just when the name differs; a loader that is missing
            // or returns null falls back to the shipped content.
            if (image.Sprite?.Name != name)
                image.Sprite =
                    funLoadSprite?.Invoke(name) ?? ContentFolder.Shipped.Load<Sprite>(name);
            image.Rect.Size = new Vector2(SizeOf(tags[i]));
            image.Enabled = true;
        }
        // Surplus images are switched off and kept for a longer text: with three in the pool and
        // one tag, the second and third are disabled.
        for (var i = tags.Count; i < m_ImagesPool.Count; i++)
            m_ImagesPool[i].Enabled = false;
    }

    private Image AddImage()
    {
        var image = new SceneObject("Image", Object) { Layer = Object.Layer }.Add<Image>();
        image.TakesHits = false;
        image.Rect.Pin(Rect.Pivot);
        // A pivot in the middle makes AnchoredPosition the picture's centre, which is what
        // imageCentres holds.
        image.Rect.Pivot = new Vector2(0.5f);
        return image;
    }

    /// <summary>
    /// Attributes must come in this order with single spaces between them. Sizes such as 20, 1.5,
    /// .5 and 20% match.
    /// </summary>
    [GeneratedRegex(
        @"<quad name=(.+?) size=(\d*\.?\d+%?) width=(\d*\.?\d+%?) />",
        RegexOptions.Singleline
    )]
    private static partial Regex ImageRegex();

    /// <summary>
    /// The lazy middle group ends at the nearest closing tag, so two links in a row stay apart; a
    /// name ends at whitespace or "&gt;".
    /// </summary>
    [GeneratedRegex(@"<a href=([^>\n\s]+)>(.*?)(</a>)", RegexOptions.Singleline)]
    private static partial Regex HrefRegex();

    /// <summary>A link: its vertices in the text and the boxes that a click may hit, one a line.</summary>
    private sealed class HrefInfo(int startIndex, int endIndex, string name)
    {
        private readonly List<(Vector2 Min, Vector2 Max)> boxes = [];

        public string Name => name;

        public bool Contains(Vector2 point) =>
            boxes.Exists(box =>
                point.X >= box.Min.X
                && point.X <= box.Max.X
                && point.Y >= box.Min.Y
                && point.Y <= box.Max.Y
            );

        public void FindBoxes(ReadOnlySpan<UiVertex> vertices)
        {
            boxes.Clear();
            // Infinity makes the first visible character open a box, so boxes[^1] exists by the
            // time a later one widens it.
            var last = float.PositiveInfinity;
            for (var i = startIndex; i < endIndex && i + 3 < vertices.Length; i += 4)
            {
                Vector2 min = vertices[i].Position,
                    max = vertices[i + 2].Position;
                // Tags and blanks take no room.
                if (min == max)
                    continue;
                // A character further left than the one before it has begun a new line: left edges
                // of 10, 20, 30 and 5 give two boxes.
                if (min.X < last)
                    boxes.Add((min, max));
                else
                    boxes[^1] = (Vector2.Min(boxes[^1].Min, min), Vector2.Max(boxes[^1].Max, max));
                last = min.X;
            }
        }
    }
}
