namespace Saltmere.Core.Util;

/// <summary>
/// The fight's random source: two multiply-with-carry lags, so that the same seeds give the same draws on
/// every machine. All arithmetic wraps at 32 bits.
/// </summary>
public sealed class SARandom
{
    private int seed1;
    private int seed2;

    /// <summary>Tells two sources apart that would go on differently.</summary>
    public int State => unchecked(seed1 * 31 + seed2);

    public void SetSeed(int seed1, int seed2)
    {
        this.seed1 = seed1;
        this.seed2 = seed2;
    }

    public int GetNext()
    {
        unchecked
        {
            seed1 = 36969 * (seed1 & 0xFFFF) + (seed1 >> 16);
            seed2 = 18000 * (seed2 & 0xFFFF) + (seed2 >> 16);
            var combined = seed2 + (seed1 << 16);
            return combined < 0 ? -combined : combined;
        }
    }

    /// <summary>From the lower bound to below the higher one; equal bounds draw nothing.</summary>
    public int Range(int min, int max)
    {
        if (min == max)
            return min;
        var low = Math.Min(min, max);
        var span = unchecked(Math.Max(min, max) - low);
        var next = GetNext();
        // A span of -1 would make the division overflow for the one number without a positive counterpart.
        return span == -1 ? low : unchecked(low + next % span);
    }
}
