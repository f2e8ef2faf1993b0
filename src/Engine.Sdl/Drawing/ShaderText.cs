/*
 * Splits a shader's text into drawing settings and the two GLSL sources that Program compiles. The
 * constructor reads the head line by line, then puts version, defines and the common part before
 * each stage. Find looks for the renderer's own shaders in the assembly's resources. A missing
 * fragment part or an unknown head line throws a FormatException, which Programs logs.
 */
using System.Reflection;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>
/// A shader as people write it: lines such as "blend alpha" about how it is drawn, then the vertex and the fragment
/// part behind "[vertex]" and "[fragment]". A missing vertex part takes the usual one.
/// </summary>
internal sealed class ShaderText
{
    private static readonly string Common = Read("common.glsl");
    private static readonly string UsualVertex = Read("vertex.glsl");

    public string Vertex { get; }

    public string Fragment { get; }

    public string Blend { get; } = "none";

    public bool CullsBack { get; } = true;

    public bool TestsDepth { get; } = true;

    public bool WritesDepth { get; } = true;

    public ShaderText(string text, string keywords, int level, int step)
    {
        var fragmentAt = text.IndexOf("[fragment]", StringComparison.Ordinal);
        if (fragmentAt < 0)
            throw new FormatException("There is no [fragment] part");
        var vertexAt = text.IndexOf("[vertex]", StringComparison.Ordinal);
        // The head ends at the first part. [vertex] has to stand before [fragment], as its part is
        // cut out between the two marks.
        var head = text[..(vertexAt < 0 ? fragmentAt : vertexAt)];
        foreach (
            var line in head.Split(
                '\n',
                StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries
            )
        )
        {
            // Words are parted by exactly one space, so a comment needs one between its slashes
            // and its text.
            switch (line.Split(' '))
            {
                // The word isn't checked here; MaterialBinder takes unknown ones for alpha
                // blending.
                case ["blend", var blend]:
                    Blend = blend;
                    break;
                case ["cull", var cull]:
                    CullsBack = cull != "off";
                    break;
                case ["depth", var depth]:
                    // "on" tests and writes, "off" does neither, and any other word tests without
                    // writing.
                    TestsDepth = depth != "off";
                    WritesDepth = depth == "on";
                    break;
                case ["//", ..]:
                    break;
                default:
                    throw new FormatException($"\"{line}\" isn't understood");
            }
        }
        var defines = string.Concat(
            keywords
                .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(keyword => $"#define {keyword} 1\n")
        );
        // GLSL wants #version first, and the defines go before the common part so that it can
        // depend on them. "TEXTURED FOG" becomes two lines, "#define TEXTURED 1" and "#define FOG
        // 1".
        var start = $"#version 330 core\n#define LEVEL {level}\n#define STEP {step}\n{defines}";
        var vertex = vertexAt < 0 ? UsualVertex : text[(vertexAt + "[vertex]".Length)..fragmentAt];
        // Only this stage defines VERTEX, which lets shared text tell the stages apart.
        Vertex = $"{start}#define VERTEX 1\n{Common}\n{vertex}";
        Fragment = $"{start}{Common}\n{text[(fragmentAt + "[fragment]".Length)..]}";
    }

    /// <summary>One of the renderer's own shaders; null when there is none of this name.</summary>
    public static string? Find(string name) => TryRead($"{name.ToLowerInvariant()}.glsl");

    private static string Read(string file) =>
        TryRead(file)
        ?? throw new InvalidOperationException($"The program lacks its shader {file}");

    private static string? TryRead(string file)
    {
        using var stream = Assembly
            .GetExecutingAssembly()
            .GetManifestResourceStream($"Shaders/{file}");
        if (stream == null)
            return null;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
