/*
 * Asks the open bundles for a shader in turn and remembers the names that weren't found.
 */
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>Finds shaders by name and reports each missing one once.</summary>
public sealed class CShaderUtil
{
    private readonly HashSet<string> shader_not_found_list = [];

    private CShaderUtil() { }

    public static CShaderUtil Instance { get; } = new();

    public Shader? FindShader(string str)
    {
        // Select is lazy, so the search stops at the first bundle that has the shader.
        var shader = Bundle
            .AllOpen.Select(bundle => bundle.Load<Shader>(str))
            .FirstOrDefault(found => found != null);
        // Add is false for a name already reported, which silences repeats; the search itself runs
        // again.
        if (shader == null && shader_not_found_list.Add(str))
            DebugHelp.LogWarning(
                "[shader_not_found_list count:{0}] failed to find Shader:{1}",
                shader_not_found_list.Count,
                str
            );
        return shader;
    }
}
