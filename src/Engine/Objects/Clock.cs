using System.Diagnostics;

namespace Saltmere.Engine;

/// <summary>Where real time comes from; tests hand in one that they move by hand.</summary>
public interface ITimeSource
{
    double Seconds { get; }
}

/// <summary>A time source that moves only when told.</summary>
public sealed class ManualTime : ITimeSource
{
    public double Seconds { get; set; }
}

/// <summary>The machine's own steady clock.</summary>
internal sealed class SystemTime : ITimeSource
{
    private static readonly long Begin = Stopwatch.GetTimestamp();

    public double Seconds => Stopwatch.GetElapsedTime(Begin).TotalSeconds;
}

/// <summary>The times that everything in a frame shares.</summary>
public static class Clock
{
    /// <summary>The longest step that game time takes at once, so that a stall doesn't make things jump.</summary>
    public const float LongestDelta = 1f / 3;

    private static ITimeSource source = new SystemTime();
    private static double start;
    private static double physicsDebt;

    /// <summary>Scaled game time in seconds.</summary>
    public static double Now { get; private set; }

    /// <summary>Scaled seconds since the frame before.</summary>
    public static float Delta { get; private set; }

    /// <summary>Real seconds since the start, read once for the frame.</summary>
    public static double Real { get; private set; }

    /// <summary>Real seconds since the frame before.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>Real seconds since the start, read afresh; any thread may ask.</summary>
    public static double RealNow => source.Seconds - start;

    public static float Scale { get; set; } = 1;

    /// <summary>Seconds of game time between two physics steps.</summary>
    public static float FixedDelta { get; set; } = 0.02f;

    /// <summary>How much of the next physics step has passed, from 0 to 1: what moves by steps is shown between two of them.</summary>
    public static float StepShare =>
        FixedDelta <= 0 ? 1 : (float)Math.Clamp(physicsDebt / FixedDelta, 0, 1);

    /// <summary>Frames a second that the window's loop aims at; 0 or less sets no limit.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    public static int Frame { get; private set; }

    internal static void Reset(ITimeSource? with)
    {
        source = with ?? new SystemTime();
        start = with?.Seconds ?? 0;
        Now = Real = physicsDebt = 0;
        Delta = RealDelta = 0;
        Scale = 1;
        FixedDelta = 0.02f;
        Frame = 0;
    }

    internal static void Advance()
    {
        var real = RealNow;
        RealDelta = (float)Math.Max(0, real - Real);
        Real = real;
        Delta = Math.Min(RealDelta, LongestDelta) * Math.Max(0, Scale);
        Now += Delta;
        physicsDebt += Delta;
        Frame++;
    }

    internal static bool TakePhysicsStep()
    {
        // The small surplus keeps 50 steps a second at 50 frames a second despite rounding.
        if (FixedDelta <= 0 || physicsDebt < FixedDelta - 1e-6)
            return false;
        physicsDebt -= FixedDelta;
        return true;
    }
}
