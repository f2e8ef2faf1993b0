using System.Buffers.Binary;
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Tests.UI;

/// <summary>Something on the screen, told in words.</summary>
/// <param name="Place">Its lower left corner and its size, in pixels.</param>
/// <param name="What">Its text in quotes, or the name of its picture.</param>
/// <param name="Look">What else can be seen of it, such as an unusual colour.</param>
internal readonly record struct Sight(string Place, string What, string Look)
{
    /// <summary>What a surface without a picture is called.</summary>
    public const string Plain = "plain";

    /// <summary>Of a text on a panel.</summary>
    private const string UsualInk = "D5F3FB";

    private const string Untinted = "FFFFFF";

    private const float Faintest = 0.01f;

    public bool IsText => What[0] == '"';

    public override string ToString() => $"{Place} {What}{Look}";

    /// <summary>All that a player sees, in the order in which it is drawn.</summary>
    public static IEnumerable<Sight> FindAll(World world) =>
        world
            .FindAll<Canvas>()
            .Where(canvas => canvas.IsActiveAndEnabled && canvas.Object.Parent == null)
            .OrderBy(canvas => canvas.SortingOrder)
            .SelectMany(canvas => FindAll(canvas.Object));

    public static IEnumerable<Sight> FindAll(SceneObject part) =>
        FindAll(part, new Area(Vector2.Zero, Screen.Size));

    private static IEnumerable<Sight> FindAll(SceneObject part, Area window)
    {
        if (!part.IsActive || part.Get<Group>() is { IsActiveAndEnabled: true, Alpha: < Faintest })
            yield break;
        if (part.Rect != null)
        {
            var area = Area.Of(part.Rect);
            if (
                part.Get<Graphic>() is { IsActiveAndEnabled: true, Color.A: > Faintest } graphic
                && area.Meets(window)
                && Name(graphic) is { } what
            )
                yield return new Sight(area.ToString(), what, TellLook(graphic));
            if (part.Get<ClipArea>() is { IsActiveAndEnabled: true })
                window = window.And(area);
        }
        foreach (var child in part.Children)
        foreach (var sight in FindAll(child, window))
            yield return sight;
    }

    private static string? Name(Graphic graphic) =>
        graphic switch
        {
            HitArea or Label { Text: "" } => null,
            Label label => $"\"{label.Text.ReplaceLineEndings(" ")}\"",
            Image image => image.Sprite?.Name is { Length: > 0 } name ? name : Plain,
            Picture { Texture.Name: { Length: > 0 } name } => name,
            _ => graphic.GetType().Name,
        };

    private static string TellLook(Graphic graphic)
    {
        var color = $"{BinaryPrimitives.ReverseEndianness(graphic.Color.Packed):X8}"[..6];
        var ink =
            color == (graphic is Label or Image { Sprite: null } ? UsualInk : Untinted)
                ? ""
                : " " + color;
        var share = graphic is Image { Kind: ImageKind.Filled } bar ? $" {bar.Amount:0%}" : "";
        var state = graphic.Object.Get<Selectable>() switch
        {
            { Answers: false } => " (off)",
            { IsIdle: true } => " (idle)",
            _ => "",
        };
        return ink + share + state;
    }

    private readonly record struct Area(Vector2 Min, Vector2 Max)
    {
        public static Area Of(Rect rect)
        {
            var (a, b) = (rect.LocalToScreen(rect.Min), rect.LocalToScreen(rect.Max));
            return new Area(Vector2.Min(a, b), Vector2.Max(a, b));
        }

        public bool Meets(Area other) =>
            Min.X < other.Max.X
            && Min.Y < other.Max.Y
            && other.Min.X < Max.X
            && other.Min.Y < Max.Y;

        public Area And(Area other) =>
            new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

        public override string ToString() =>
            $"{Round(Min.X)},{Round(Min.Y)} {Round(Max.X - Min.X)}x{Round(Max.Y - Min.Y)}";

        /// <summary>Halves are common: a last bit mustn't decide where they go.</summary>
        private static float Round(float pixels) => MathF.Floor(pixels + 0.3f);
    }
}
