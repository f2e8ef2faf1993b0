namespace Saltmere.ContentBuilder.Sounds;

/// <summary>An instrument: overtones that fade each at its own pace, and a little unrest.</summary>
public sealed record Voice(
    float[] Overtones,
    float Attack,
    float Decay,
    float Release,
    float Unrest = 0,
    float Fall = 1,
    float Breath = 0
)
{
    private static readonly Dictionary<string, Voice> Known = new()
    {
        ["strings"] = new([1, 0.6f, 0.42f, 0.25f, 0.18f, 0.1f, 0.06f], 0.35f, 20, 0.9f, 0.006f),
        ["horn"] = new([1, 0.8f, 0.5f, 0.22f, 0.1f, 0.04f], 0.09f, 6, 0.35f, 0.003f),
        ["flute"] = new([1, 0.22f, 0.1f, 0.03f], 0.07f, 8, 0.25f, 0.005f, 1, 0.03f),
        ["harp"] = new([1, 0.45f, 0.3f, 0.14f, 0.08f, 0.05f], 0.004f, 1.3f, 1.2f),
        ["bell"] = new([1, 0, 0.5f, 0, 0.3f, 0, 0, 0.18f], 0.002f, 2.4f, 2),
        ["bass"] = new([1, 0.55f, 0.2f, 0.08f], 0.03f, 3, 0.25f),
        ["drum"] = new([1, 0.3f], 0.003f, 0.45f, 0.4f, 0, 0.55f, 0.12f),
    };

    public static Voice Find(RecipeReader part) =>
        Known.GetValueOrDefault(part.Text("voice", "strings"))
        ?? throw part.Fault($"there is no voice {part.Text("voice", "")}");

    public float[] Play(float pitch, float seconds, int rate)
    {
        var samples = new float[(int)((seconds + Release) * rate)];
        var random = new Random((int)pitch);
        var start = random.NextSingle();
        // How fast the wave runs at each moment is the same for all overtones.
        var paces = new float[samples.Length];
        for (var i = 0; i < paces.Length; i++)
        {
            var now = i / (float)rate;
            var shake = Unrest == 0 ? 1 : 1 + Unrest * MathF.Sin((now * 5.2f + start) * MathF.Tau);
            var fall = Fall == 1 ? 1 : Fall + (1 - Fall) * MathF.Exp(-now * 18);
            paces[i] = pitch * shake * fall * MathF.Tau / rate;
        }
        for (var tone = 0; tone < Overtones.Length; tone++)
        {
            if (Overtones[tone] == 0 || pitch * (tone + 1) > rate * 0.45f)
                continue;
            var phase = random.NextSingle() * MathF.Tau;
            var level = Overtones[tone];
            var fade = MathF.Exp(-(1 + tone * 0.5f) * 2 / Decay / rate);
            for (var i = 0; i < samples.Length; i++, level *= fade)
            {
                phase += paces[i] * (tone + 1);
                if (phase > MathF.Tau)
                    phase -= MathF.Tau;
                samples[i] += MathF.Sin(phase) * level;
            }
        }
        for (var i = 0; i < samples.Length; i++)
        {
            var now = i / (float)rate;
            var level = Math.Min(1, now / Attack);
            if (now > seconds)
                level *= MathF.Pow(1 - (now - seconds) / Release, 2);
            var breath = Breath * MathF.Exp(-now * 9 / Decay) * (random.NextSingle() * 2 - 1);
            samples[i] = (samples[i] + breath) * level / 3;
        }
        return samples;
    }
}
