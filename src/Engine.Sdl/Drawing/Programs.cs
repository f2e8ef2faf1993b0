/*
 * Keeps one compiled program for each combination of shader, keywords, level and step. Get returns
 * it while the shader's version is unchanged, and otherwise compiles through Make. A shader that
 * can't be compiled or is unloaded gets the Missing program; if that one can't be compiled either,
 * Get throws.
 */
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>Compiles shaders when they are first drawn with; a damaged one is logged once and shows as missing.</summary>
internal sealed class Programs(GL gl)
{
    private readonly Dictionary<Key, (int Version, Program Program)> known = [];

    public Program Missing => Get(Shader.Own("missing"), "");

    public Program Get(Shader shader, string keywords, int step = 0)
    {
        if (shader.IsUnloaded)
            return Missing;
        var key = new Key(shader, keywords, LevelOf(shader), step);
        if (known.TryGetValue(key, out var found) && found.Version == shader.Version)
            return found.Program;
        // An old version's program is replaced; looks that still hold it notice by the shader
        // version in their stamp. A key not seen before is the occasion to drop programs of
        // unloaded shaders.
        if (found.Program != null)
            Delete(found.Program);
        else
            ForgetUnloaded();
        var program =
            Make(key)
            ?? (
                shader == Shader.Own("missing")
                    ? throw new WindowException("The graphics driver can't compile shaders")
                    : Missing
            );
        // Missing is stored too, so a damaged shader is logged once for each key and tried again
        // only when its version changes.
        known[key] = (shader.Version, program);
        return program;
    }

    /// <summary>
    /// A MaximumLevel of 0 or less sets no limit: with a general level of 300, a maximum of 200
    /// gives 200 and 0 gives 300.
    /// </summary>
    public static int LevelOf(Shader shader) =>
        shader.MaximumLevel > 0
            ? Math.Min(shader.MaximumLevel, Shader.GeneralLevel)
            : Shader.GeneralLevel;

    private Program? Make(Key key)
    {
        var text = key.Shader.Source == "" ? Find(key.Shader.Name) : key.Shader.Source;
        if (text == null)
        {
            Log.Error($"There is no shader {key.Shader.Name}");
            return null;
        }
        try
        {
            return new Program(gl, new ShaderText(text, key.Keywords, key.Level, key.Step));
        }
        catch (FormatException failure)
        {
            Log.Error($"Shader {key.Shader.Name}: {failure.Message.Trim()}");
            return null;
        }
    }

    /// <summary>Materials name the renderer's own shaders and those of the content alike.</summary>
    private static string? Find(string name) =>
        ShaderText.Find(name)
        ?? (ContentFolder.Shipped.FindAsset(typeof(Shader), name) as Shader)?.Source;

    private void ForgetUnloaded()
    {
        foreach (var (key, entry) in known)
            if (key.Shader.IsUnloaded && known.Remove(key))
                Delete(entry.Program);
    }

    private void Delete(Program program)
    {
        // Several keys may share the Missing program, so it must outlive them.
        if (program != Missing)
            program.Delete();
    }

    private readonly record struct Key(Shader Shader, string Keywords, int Level, int Step);
}
