namespace Saltmere.Engine;

/// <summary>Has the world drawn with as many pixels as the machine can draw in time.</summary>
public sealed class DetailKeeper(Drawing drawing)
{
    /// <summary>Milliseconds that the usual frame may take; rare ones take nearly twice as long.</summary>
    private const double Aim = 18;

    /// <summary>So many frames decide; single slow ones don't count.</summary>
    private const int Frames = 30;

    /// <summary>More pixels come only when there was time for them this often in a row.</summary>
    private const int Doubts = 6;

    /// <summary>
    /// The sea gives way first: it takes most of the time, and is soft anyway. Where all has few pixels, a picture of its own
    /// would cost what it saves.
    /// </summary>
    private static readonly Step[] Steps =
    [
        new(0.6f, 1, 0.57),
        new(0.7f, 0.4f, 0.63),
        new(1, 0.5f, 0.77),
        new(1, 1, 1),
    ];

    private readonly List<double> times = [];
    private int at = Steps.Length - 1;
    private int calm;

    /// <summary>Begins with less than everything: without a graphics card the first frames would be slow ones.</summary>
    public void BeginLow() => Take(Steps.Length - 2);

    public void Note(TimeSpan frame)
    {
        times.Add(frame.TotalMilliseconds);
        if (times.Count < Frames)
            return;
        times.Sort();
        var whole = times[Frames / 2] / Steps[at].Cost;
        times.Clear();
        var fitting = Math.Max(0, Array.FindLastIndex(Steps, step => whole * step.Cost <= Aim));
        calm = fitting > at ? calm + 1 : 0;
        if (fitting >= at && calm < Doubts)
            return;
        Take(Math.Min(fitting, at + 1));
    }

    private void Take(int step)
    {
        at = step;
        (drawing.Detail, drawing.SeaDetail) = (Steps[at].World, Steps[at].Sea);
        calm = 0;
    }

    /// <param name="World">See <see cref="Drawing.Detail"/>, as for the sea.</param>
    /// <param name="Cost">The time that a usual frame takes, as a share of that with all pixels.</param>
    private readonly record struct Step(float World, float Sea, double Cost);
}
