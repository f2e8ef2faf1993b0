namespace Saltmere.Engine;

/// <summary>
/// Keeps a crowd of sounds nearly as loud as a few of them. Whatever begins is heard in full: only what lasts is pressed
/// down.
/// </summary>
internal sealed class Leveller
{
    /// <summary>Mean square from which on a crowd is pressed down: about what music has.</summary>
    private const float Loud = 0.003f;

    /// <summary>How long ears take to find something loud.</summary>
    private const float Seconds = 0.25f;

    private float power;

    public void Press(Span<float> pairs)
    {
        const float step = 1 / (Seconds * Sounds.Rate);
        for (var i = 0; i < pairs.Length; i += 2)
        {
            var (left, right) = (pairs[i], pairs[i + 1]);
            power += ((left * left + right * right) / 2 - power) * step;
            if (power <= Loud)
                continue;
            // Of four decibels too many one is left.
            var root = MathF.Sqrt(MathF.Sqrt(Loud / power));
            var gain = root * MathF.Sqrt(root);
            pairs[i] = left * gain;
            pairs[i + 1] = right * gain;
        }
    }
}
