namespace Saltmere.Engine;

/// <summary>Has the world drawn with as many pixels as the machine can draw in time.</summary>
public sealed class DetailKeeper(Drawing drawing)
{
    /// <summary>Milliseconds that the usual frame may take.</summary>
    private const double Aim = 20;

    /// <summary>So many frames decide; single slow ones don't count.</summary>
    private const int Frames = 30;

    /// <summary>More pixels come only when there was time for them this often in a row.</summary>
    private const int Doubts = 6;

    private static readonly float[] Steps = [0.6f, 0.7f, 0.85f, 1];

    private readonly List<double> times = [];
    private int calm;

    public void Note(TimeSpan frame)
    {
        times.Add(frame.TotalMilliseconds);
        if (times.Count < Frames)
            return;
        times.Sort();
        var usual = times[Frames / 2];
        times.Clear();
        var now = drawing.Detail;
        // Most of a frame's time goes into its pixels.
        var fitting = Steps.LastOrDefault(
            step => usual * step * step / (now * now) <= Aim,
            Steps[0]
        );
        calm = fitting > now ? calm + 1 : 0;
        if (fitting >= now && calm < Doubts)
            return;
        drawing.Detail = fitting > now ? Steps.First(step => step > now) : fitting;
        calm = 0;
    }
}
