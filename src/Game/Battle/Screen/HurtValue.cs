using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Screen;

/// <summary>
/// A number or a word that rises for a second over what it tells of. It keeps clear of names and of other numbers, or isn't
/// seen; where there is no room, what tells of much takes the place of what tells of little.
/// </summary>
public sealed class HurtValue : Component
{
    private const float Seconds = 1;

    /// <summary>World units above its target.</summary>
    private const float Height = 180;

    /// <summary>World units from a ship to her bar, and units of the screen from there to the lowest line.</summary>
    private const float BarHeight = 100;
    private const float OverBar = 46;

    /// <summary>The same from a building's bar, which has no name over it.</summary>
    private const float OverRoof = 22;

    /// <summary>Seconds in which a word that a whole salvo calls for is shown once.</summary>
    private const float Salvo = 0.5f;

    /// <summary>What it rises, in units of the screen: enough that the next one finds its place free after half a second.</summary>
    private const float Rise = 52;

    /// <summary>The part of its time in which it fades.</summary>
    private const float Fading = 0.25f;

    /// <summary>The part of its opacity that it gains or loses in a second where a name comes in its way.</summary>
    private const float Pace = 8;

    /// <summary>Lines over its target in which it looks for room, and below the fight's bars, past the ship's own name.</summary>
    private const int Lines = 3;
    private const int LinesBelow = 5;

    /// <summary>Units of the screen between two that stand side by side, so that they read as two.</summary>
    private const float Gap = 10;

    /// <summary>How many of the latest others it gives way to.</summary>
    private const int Most = 60;

    /// <summary>What words weigh beside hit points: the name of a harm, and the end of a ship.</summary>
    private const long Harm = int.MaxValue;
    private const long End = 2 * Harm;

    public Label? Text;
    public GradientEffect? Gradient;

    private SceneObject? target;
    private Vector3 offset;
    private Vector3 lastPos;

    /// <summary>How far it gives way to others, and the room that it takes, on the screen.</summary>
    private Vector3 aside;
    private Vector2 size;
    private double begun;
    private Group? group;
    private Nameplates? names;
    private float opacity;
    private long weight;

    /// <summary>It doesn't rise, and others that do keep clear of it.</summary>
    private bool isStill;

    /// <summary>Whether it is there to be read, and doesn't rise.</summary>
    internal bool Stands =>
        isStill && opacity > 0 && Object.IsActiveInTree && Clock.Now - begun < Seconds;

    /// <summary>The room that it takes.</summary>
    internal ScreenBox Box => BoxAt(Object.Position);

    /// <summary>Shows a text for a second, when somebody watches.</summary>
    public static void Show(
        CommandContext context,
        SceneObject target,
        string text,
        int font,
        int colour,
        int size
    )
    {
        var isWord = font == HurtValueFrontType.Other && colour == HurtValueColorType.Write;
        if (
            isWord && IsShown(context.HurtValueParent, target, text)
            || Take(context) is not { } shown
        )
            return;
        shown.SetText(target, context.HurtValueParent, text, font, colour, size);
        context.BuffNamePool!.Despawn(shown.Object, Seconds);
    }

    /// <summary>The same for the name of a harm, which doesn't rise.</summary>
    public static void ShowName(CommandContext context, SceneObject target, string name)
    {
        if (Take(context) is not { } shown)
            return;
        shown.ShowDeBuffName(
            target,
            context.BuffNameParent,
            name,
            HurtValueFrontType.Other,
            HurtValueColorType.Red,
            HurtValueSizeType.Size16
        );
        context.BuffNamePool!.Despawn(shown.Object, Seconds);
    }

    public void SetText(
        SceneObject target,
        SceneObject? parent,
        string name,
        int fontType,
        int colorType,
        int iHurtValueSizeType
    )
    {
        offset = new Vector3(0, Height, 0);
        Begin(target, parent, name, colorType, iHurtValueSizeType, OnUpdate);
        weight = Weigh(name, colorType);
        isStill = weight == End;
        GiveWay();
    }

    public void ShowDeBuffName(
        SceneObject target,
        SceneObject? parent,
        string name,
        int fontType,
        int colorType,
        int iHurtValueSizeType
    )
    {
        offset = new Vector3(0, Height, 0);
        Begin(target, parent, name, colorType, iHurtValueSizeType, OnBuffNameUpdate);
        weight = Harm;
        isStill = true;
        GiveWay();
    }

    /// <summary>Where it stands on the screen over its target.</summary>
    public Vector3 GetStartPosition(SceneObject target)
    {
        var place = Overhead.Place(target.Position + offset);
        // Seen from near it would stand far off, and over somebody else.
        var (height, over) =
            target.Get<Roof>() == null ? (BarHeight, OverBar) : (Roof.HeightOf(target), OverRoof);
        var bar = Overhead.Place(target.Position + new Vector3(0, height, 0));
        return Overhead.SlideBelowBars(
            place with
            {
                Y = Math.Min(place.Y, bar.Y + over * Object.WorldScale.Y),
            },
            Object.Rect!
        );
    }

    public void OnUpdate(float value) => Update(value, isStill ? 0 : Rise * Object.WorldScale.Y);

    public void OnBuffNameUpdate(float value) => Update(value, 0);

    protected override void OnCreated() => group = Object.GetOrAdd<Group>();

    private void Update(float value, float rise)
    {
        if (!target.IsGone())
            lastPos = GetStartPosition(target) + aside;
        Object.Position = lastPos + new Vector3(0, value * rise, 0);
        var isFree = IsFree(Object.Position);
        // Who has faded stays away: others may have taken his place.
        if (opacity > 0)
            opacity = Math.Clamp(opacity + (isFree ? Pace : -Pace) * Clock.Delta, 0, 1);
        group?.Alpha = opacity * Math.Min(1, (1 - value) / Fading);
    }

    private static bool IsShown(SceneObject? parent, SceneObject target, string text)
    {
        foreach (var child in parent?.Children ?? [])
            if (
                child.Get<HurtValue>() is { } other
                && other.target == target
                && Clock.Now - other.begun < Salvo
                && other.Text?.Text == text
            )
                return true;
        return false;
    }

    /// <summary>Its hit points. Of words, those in white tell of shots that did nothing, and the others of a ship's end.</summary>
    private static long Weigh(string text, int colour)
    {
        var points = 0L;
        foreach (var letter in text)
            if (char.IsAsciiDigit(letter))
                points = points * 10 + letter - '0';
        return points > 0 ? points
            : colour == HurtValueColorType.Write ? 1
            : End;
    }

    /// <summary>
    /// Takes the first free place: its own, beside it, or in a line above. Where all is full it takes the one where the least is
    /// lost, if that weighs no more than half as much, or isn't seen.
    /// </summary>
    private void GiveWay()
    {
        size = ((Text?.Measure(Text.Text) ?? default) + new Vector2(Gap, 0)) * Object.WorldScale.X;
        // Names of harms have a parent of their own beside this one.
        var others = (Object.Parent?.Parent?.Children ?? [])
            .SelectMany(parent => parent.Children.Skip(parent.Children.Count - Most))
            .Select(child => child.Get<HurtValue>())
            .OfType<HurtValue>()
            .Where(other => other != this && other.opacity > 0 && Clock.Now - other.begun < Seconds)
            .ToList();
        var start = lastPos;
        // Right below the fight's bars the only room is further down.
        var hangs = MathF.Abs(Overhead.RoomBelowBars(start, Object.Rect!)) < 1;
        isStill |= hangs;
        var (lines, up) = hangs ? (LinesBelow, -size.Y) : (Lines, size.Y);
        var (loss, best) = (weight / 2 + 1, (Vector3?)null);
        for (var line = 0; line < lines && loss > 0; line++)
        for (var place = 0; place < 3 - line % 2 && loss > 0; place++)
        {
            // Lines stand like bricks, so that a salvo is no table.
            var half = line % 2 * 0.5f;
            var side = place == 2 - line % 2 ? half - 1 : place + half;
            var way = new Vector3(size.X * side, up * line, 0);
            lastPos = start + way;
            if (!IsBelowBars(lastPos) || names?.Covers(BoxAt(lastPos)) == true)
                continue;
            var lost = 0L;
            foreach (var other in others)
                if (Covers(other))
                    lost += other.weight;
            if (lost < loss)
                (loss, best) = (lost, way);
        }
        aside = best ?? default;
        lastPos = start + aside;
        if (best == null)
        {
            Vanish();
            return;
        }
        foreach (var other in others)
            if (Covers(other))
                other.Vanish();
        Appear();
    }

    private void Appear()
    {
        Object.Position = lastPos;
        group?.Alpha = opacity = 1;
        if (isStill)
            names?.Add(this);
    }

    private void Vanish() => group?.Alpha = opacity = 0;

    private bool Covers(HurtValue other)
    {
        var (away, room) = (lastPos - other.Object.Position, (size + other.size) / 2);
        return MathF.Abs(away.X) < room.X - 1 && MathF.Abs(away.Y) < room.Y - 1;
    }

    /// <summary>Whether neither a name nor the fight's bars lie there.</summary>
    private bool IsFree(Vector3 place) =>
        IsBelowBars(place) && names?.Covers(BoxAt(place), this) != true;

    private bool IsBelowBars(Vector3 place) => Overhead.RoomBelowBars(place, Object.Rect!) >= 0;

    private ScreenBox BoxAt(Vector3 place)
    {
        var (at, half) = (new Vector2(place.X, place.Y), size / 2);
        return new ScreenBox(at - half, at + half);
    }

    private static HurtValue? Take(CommandContext context) =>
        context.BuffNamePool?.GetTransform("HurtValue")?.Get<HurtValue>();

    private void Begin(
        SceneObject target,
        SceneObject? parent,
        string name,
        int colour,
        int size,
        Action<float> update
    )
    {
        Object.SetParent(parent, keepWorld: false);
        Object.LocalScale = Vector3.One;
        this.target = target;
        (begun, aside, isStill) = (Clock.Now, default, false);
        names = Nameplates.On(parent);
        Object.Position = lastPos = GetStartPosition(target);
        Text?.Text = name;
        Text?.FontSize = HurtValueFontManager.GetFontSize(size);
        var (top, bottom) = (Color.White, Color.White);
        HurtValueFontManager.GetColor(ref top, ref bottom, colour);
        Gradient?.SetColor(top, bottom);
        Tween.StopAll(Object);
        Tween.Value(Object, 0, 1, Seconds, update).With(Ease.Linear);
    }
}
