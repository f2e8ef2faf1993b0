/*
 * Fills a window from templates, then replays a set of tweens at a fixed interval or at the press
 * of a button. OnStarted clones a track for each ease and a card for each ship before it arms
 * button and timer, because Play needs the clones. Play starts dots, cards, counter and wheel
 * together. ShowCount records the counter's value in shown, and from it Play decides which way
 * counter and wheel go next.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>The window of the scene "tweens": runs through all kinds again and again.</summary>
internal sealed class TweensWindow : Component
{
    /// <summary>
    /// Leaves room for the longest movement: a dot runs for 1.2 seconds, rests for 0.3 and returns
    /// in 1.2, which makes 2.7, so half a second stays free before the next round.
    /// </summary>
    private const float Pause = 3.2f;

    private static readonly string[] Eases =
    [
        "linear",
        "easeInOutSine",
        "easeOutQuad",
        "easeInCubic",
        "easeOutExpo",
        "easeInExpo",
        "easeInOutCirc",
        "easeInOutBack",
        "easeOutBack",
        "easeOutElastic",
        "easeOutBounce",
    ];

    private static readonly (string Name, Color Color)[] Ships =
    [
        ("Gannet", new(0.73f, 0.78f, 0.82f)),
        ("Halcyon", new(0.36f, 0.75f, 0.54f)),
        ("Fair Isle", new(0.35f, 0.66f, 0.9f)),
        ("Dauntless", new(0.69f, 0.52f, 0.91f)),
        ("Albatross", new(0.94f, 0.73f, 0.27f)),
    ];

    private readonly List<SceneObject> cards = [];
    private float shown;

    public SceneObject? Track;
    public SceneObject? Tracks;
    public SceneObject? Cards;
    public SceneObject? Card;
    public Label? Count;
    public Image? Bar;
    public SceneObject? Wheel;
    public Button? BtnAgain;

    protected override void OnStarted()
    {
        foreach (var ease in Eases)
        {
            var track = Track!.Clone(Tracks);
            track.SetActive(true);
            track.Find("Name")!.Get<Label>()!.Text = ease;
        }
        for (var i = 0; i < Ships.Length; i++)
            AddCard(i);
        BtnAgain!.Clicked.Add(Play);
        CallEvery(nameof(Play), 0, Pause);
    }

    private void AddCard(int number)
    {
        var card = Card!.Clone(Cards);
        card.SetActive(true);
        card.Find("Name")!.Get<Label>()!.Text = Ships[number].Name;
        card.Find("Picture")!.Get<Image>()!.Color = Ships[number].Color;
        card.Find("Level")!.Get<Label>()!.Text = $"{number * 7 + 3}";
        cards.Add(card);
    }

    private void Play()
    {
        // Tracks and eases are matched by position, so the clones must be the first children of
        // Tracks, in the order of Eases.
        for (var i = 0; i < Eases.Length; i++)
            Run(Tracks!.Child(i).Find("Dot")!, Eases[i]);
        var middle = new Vector3(Cards!.Rect!.Center, 0);
        for (var i = 0; i < cards.Count; i++)
        {
            // Centres the row for any number of cards: five get offsets of -200, -100, 0, 100 and
            // 200. Dividing by 2f keeps the half step that an even number needs.
            var place = middle + new Vector3((i - (cards.Count - 1) / 2f) * 100, 0, 0);
            Tween
                .MoveLocal(cards[i], place, 0.5f)
                .From(place + new Vector3(0, -120, 0))
                .After(i * 0.09f);
            Tween.Fade(cards[i], 1, 0.4f).From(0).After(i * 0.09f);
            Tween
                .Scale(cards[i], Vector3.One, 0.5f)
                .From(new Vector3(0.5f))
                .After(i * 0.09f)
                .With(Ease.OutBack);
        }
        // Anything above zero counts back down, so a press in the middle of a count turns the
        // counter round from the value it has reached.
        var goal = shown > 0 ? 0 : 12500;
        Tween.Value(Object, shown, goal, 1.4f, ShowCount).With(Ease.OutCubic);
        Tween
            .RotateLocal(Wheel!, new Vector3(0, 0, shown > 0 ? 0 : 170), 1.6f)
            .With(Ease.InOutBack);
    }

    /// <summary>Sends a dot to the other end and, after a rest, back.</summary>
    private static void Run(SceneObject dot, string ease)
    {
        var rect = dot.Rect!;
        // Taking the anchored X off the local X leaves a fixed offset, so the start is the same
        // wherever the dot is when a replay interrupts it: local 300 with anchored -126 and local
        // 100 with anchored -326 both give 100.
        var start = dot.LocalPosition with
        {
            X = dot.LocalPosition.X - rect.AnchoredPosition.X - 326,
        };
        Tween
            .MoveLocal(dot, start + new Vector3(320, 0, 0), 1.2f)
            .From(start)
            .With(ease)
            .Ends(() => Tween.MoveLocal(dot, start, 1.2f).After(0.3f).With(ease));
    }

    private void ShowCount(float value)
    {
        shown = value;
        Count!.Text = $"{value:N0}";
        // 12500 is also the upper goal in Play, so the bar is full just when the count ends;
        // change the two together.
        Bar!.Amount = value / 12500;
        Bar.Color = Color.Lerp(
            new Color(0.35f, 0.66f, 0.9f),
            new Color(0.94f, 0.73f, 0.27f),
            Bar.Amount
        );
    }
}
