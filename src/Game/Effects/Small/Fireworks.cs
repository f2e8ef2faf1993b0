using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Some rockets that burst over what is celebrated. Their sparks fly apart, sink and go out.</summary>
public sealed class Fireworks : Component, INeedsRect
{
    private const float Seconds = 1.7f;
    private const float FlashSeconds = 0.5f;
    private const float Speed = 420;
    private const float Weight = 120;

    /// <summary>Units a second at which a spark is drawn as long again as it is wide.</summary>
    private const float Streak = 55;

    /// <summary>The share of a spark's speed that the air takes in a second.</summary>
    private const float Drag = 1.9f;

    private static readonly Color[] Colors =
    [
        new(1, 0.82f, 0.38f),
        new(1, 0.95f, 0.8f),
        new(0.45f, 0.8f, 1),
        new(1, 0.5f, 0.35f),
    ];

    /// <summary>What the sparks are copied from.</summary>
    public Image? Spark;

    /// <summary>Lights up where a rocket bursts.</summary>
    public Image? Flash;

    public int Rockets = 7;
    public int SparksEach = 56;

    /// <summary>Seconds until the first one, and between two.</summary>
    public float Delay = 0.35f;
    public float Between = 0.4f;

    private readonly List<(Image Image, Vector2 Way, double End)> sparks = [];
    private readonly Stack<Image> spent = [];
    private double next;
    private int burst;

    protected override void OnStarted() => next = Clock.Now + Delay;

    protected override void OnFrame()
    {
        if (burst < Rockets && Clock.Now >= next)
        {
            next = Clock.Now + Between;
            Burst(burst++);
        }
        for (var at = sparks.Count - 1; at >= 0; at--)
        {
            var (spark, way, end) = sparks[at];
            var left = (float)(end - Clock.Now) / Seconds;
            if (left <= 0)
            {
                spark.Object.SetActive(false);
                spent.Push(spark);
                sparks.RemoveAt(at);
                continue;
            }
            way *= 1 - Math.Min(1, Drag * Clock.Delta);
            way.Y -= Weight * Clock.Delta;
            spark.Object.Rect!.AnchoredPosition += way * Clock.Delta;
            Draw(spark, way);
            // They glimmer before they go out.
            var glimmer = left > 0.45f ? 1 : 0.55f + 0.45f * MathF.Sin(40 * left + at);
            spark.Color = spark.Color.WithAlpha(Math.Min(1, left * 2.2f) * glimmer);
            sparks[at] = (spark, way, end);
        }
    }

    /// <summary>To the left and the right in turn, high and low.</summary>
    private void Burst(int number)
    {
        var room = Object.Rect!.Size / 2;
        var side = number % 2 == 0 ? -1 : 1;
        var place =
            new Vector2(
                side * (0.35f + 0.55f * Dice.Shared.NextSingle()),
                0.9f - 1.1f * Dice.Shared.NextSingle()
            ) * room;
        var color = Colors[number % Colors.Length];
        Light(place, color);
        for (var i = 0; i < SparksEach; i++)
        {
            if (!spent.TryPop(out var spark))
                spark = Spark?.Object.Clone(Object).Get<Image>();
            if (spark == null)
                return;
            var (y, x) = MathF.SinCos((i + Dice.Shared.NextSingle()) * MathF.Tau / SparksEach);
            // Most fly in a shell, some fill it.
            var speed = Speed * MathF.Sqrt(0.12f + 0.88f * Dice.Shared.NextSingle());
            spark.Object.Rect!.AnchoredPosition = place;
            spark.Object.SetActive(true);
            spark.Color = color;
            Draw(spark, new Vector2(x, y) * speed);
            sparks.Add(
                (
                    spark,
                    new Vector2(x, y) * speed,
                    Clock.Now + Seconds * (0.6f + 0.4f * Dice.Shared.NextSingle())
                )
            );
        }
    }

    private void Light(Vector2 place, Color color)
    {
        if (Flash?.Object.Clone(Object).Get<Image>() is not { } flash)
            return;
        flash.Object.Rect!.AnchoredPosition = place;
        flash.Object.SetActive(true);
        Tween
            .Value(
                flash.Object,
                1,
                0,
                FlashSeconds,
                left =>
                {
                    flash.Color = color.WithAlpha(0.8f * left * left);
                    flash.Object.LocalScale = new Vector3(1.5f - left);
                }
            )
            .Ends(() => flash.Object.Destroy());
    }

    private static void Draw(Image spark, Vector2 way)
    {
        spark.Object.LocalEuler = new Vector3(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI);
        spark.Object.LocalScale = new Vector3(1 + way.Length() / Streak, 1, 1);
    }
}
