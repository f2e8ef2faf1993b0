namespace Saltmere.Engine;

/// <summary>Something that ends on its own time: a load, a transfer. Routines can yield it.</summary>
public interface IPending
{
    bool IsDone { get; }
}

/// <summary>What a routine can yield to go on later than the next frame.</summary>
public abstract class Wait
{
    /// <summary>Goes on when the frame has been drawn.</summary>
    public static readonly Wait FrameEnd = new EndWait();

    /// <summary>Goes on after seconds of scaled game time.</summary>
    public static Wait Seconds(float seconds) => new TimeWait(seconds, false);

    public static Wait RealSeconds(float seconds) => new TimeWait(seconds, true);

    /// <summary>Goes on in the first frame in which the condition holds.</summary>
    public static Wait Until(Func<bool> condition) => new ConditionWait(condition);

    /// <summary>Called when the routine yields it; a wait may be yielded again and again.</summary>
    internal virtual double Begin() => 0;

    internal abstract bool IsOver(double begun);

    private sealed class EndWait : Wait
    {
        internal override bool IsOver(double begun) => true;
    }

    private sealed class TimeWait(float seconds, bool real) : Wait
    {
        private double Time => real ? Clock.Real : Clock.Now;

        internal override double Begin() => Time + seconds;

        internal override bool IsOver(double begun) => Time >= begun;
    }

    private sealed class ConditionWait(Func<bool> condition) : Wait
    {
        internal override bool IsOver(double begun) => condition();
    }
}
