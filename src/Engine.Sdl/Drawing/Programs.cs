using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>Compiles shaders when they are first drawn with; a damaged one is logged once and shows as missing.</summary>
internal sealed class Programs(GL gl)
{
    private readonly Dictionary<(string Name, string Keywords, int Level), Program> own = [];
    private readonly Dictionary<
        (Shader Shader, string Keywords, int Level),
        (int Version, Program Program)
    > given = [];

    public Program Missing => Get("missing", "");

    public Program Get(string name, string keywords)
    {
        var key = (name, keywords, Shader.GeneralLevel);
        if (own.TryGetValue(key, out var program))
            return program;
        program = ShaderText.Find(name) is { } text
            ? Make(text, name, keywords, key.GeneralLevel)
            : null;
        if (program == null)
            Log.Error($"There is no shader {name}, or it is damaged");
        return own[key] = program ?? Missing;
    }

    public Program Get(Shader shader, string keywords)
    {
        var level = Math.Min(
            Shader.GeneralLevel,
            shader.MaximumLevel > 0 ? shader.MaximumLevel : int.MaxValue
        );
        var key = (shader, keywords, level);
        if (given.TryGetValue(key, out var known))
        {
            if (known.Version == shader.Version)
                return known.Program;
            if (known.Program != Missing)
                known.Program.Delete();
        }
        var program = Make(shader.Source, shader.Name, keywords, level) ?? Missing;
        given[key] = (shader.Version, program);
        return program;
    }

    private Program? Make(string text, string name, string keywords, int level)
    {
        try
        {
            var words = keywords.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            return new Program(gl, new ShaderText(text, words, level));
        }
        catch (FormatException failure)
        {
            Log.Error($"Shader {name}: {failure.Message.Trim()}");
            return null;
        }
    }
}
