namespace Saltmere.Engine;

/// <summary>How a movement gathers and loses speed: a shape, at its begin (In), its end (Out) or both.</summary>
public enum Ease
{
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
}

/// <summary>Works eases out, and finds them by name.</summary>
public static class Easing
{
    /// <summary>How far past its goal a movement with "Back" swings.</summary>
    private const float Overshoot = 1.70158f;

    /// <summary>Finds an ease by name: "easeOutExpo", "OutExpo" and "out-expo" are the same.</summary>
    public static bool TryParse(string name, out Ease ease)
    {
        name = name.Replace("-", "");
        if (name.StartsWith("ease", StringComparison.OrdinalIgnoreCase))
            name = name[4..];
        return Enum.TryParse(name, ignoreCase: true, out ease) && Enum.IsDefined(ease);
    }

    /// <summary>The share of the way that is done after a share of the time.</summary>
    public static float At(this Ease ease, float time)
    {
        if (time <= 0)
            return 0;
        if (time >= 1)
            return 1;
        if (ease == Ease.Linear)
            return time;
        var shape = ((int)ease - 1) / 3;
        return (((int)ease - 1) % 3) switch
        {
            0 => In(shape, time),
            1 => 1 - In(shape, 1 - time),
            _ => time < 0.5f ? In(shape, time * 2) / 2 : 1 - In(shape, 2 - time * 2) / 2,
        };
    }

    private static float In(int shape, float t) =>
        shape switch
        {
            0 => 1 - MathF.Cos(t * MathF.PI / 2),
            1 => t * t,
            2 => t * t * t,
            3 => t * t * t * t,
            4 => t * t * t * t * t,
            5 => (MathF.Pow(2, 10 * t) - 1) / 1023,
            6 => 1 - MathF.Sqrt(1 - t * t),
            7 => t * t * ((Overshoot + 1) * t - Overshoot),
            8 => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * 2 * MathF.PI / 0.3f),
            _ => 1 - Bounce(1 - t),
        };

    private static float Bounce(float t)
    {
        const float steepness = 7.5625f;
        const float span = 2.75f;
        var (middle, floor) =
            t < 1 / span ? (0, 0)
            : t < 2 / span ? (1.5f, 0.75f)
            : t < 2.5f / span ? (2.25f, 0.9375f)
            : (2.625f, 0.984375f);
        t -= middle / span;
        return steepness * t * t + floor;
    }
}
