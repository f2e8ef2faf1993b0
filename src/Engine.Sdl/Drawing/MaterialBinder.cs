using System.Numerics;
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>Makes the GPU ready to draw with a material: its shader, values, textures and blending.</summary>
internal sealed class MaterialBinder(GL gl, GpuStore store, Programs programs)
{
    public Program Bind(Material? material, Shader? replacement)
    {
        material ??= Material.Plain;
        var keywords = string.Join(
            ' ',
            material.Properties.Keywords.Union(Shader.Globals.Keywords)
        );
        var shader = replacement ?? material.Shader;
        return Bind(
            shader is { IsUnloaded: false } ? programs.Get(shader, keywords)
                : shader != null ? programs.Missing
                : programs.Get(material.ShaderName, keywords),
            material
        );
    }

    public Program Bind(Program program, Material? material)
    {
        program.Use();
        SetState(program.Text);
        foreach (var (name, place, unit) in program.Values)
        {
            if (unit >= 0)
            {
                var texture =
                    material?.Properties.GetTexture(name)
                    ?? Shader.Globals.GetTexture(name)
                    ?? Texture.White;
                Bind(texture, unit);
                continue;
            }
            var value = ValueOf(material, name);
            gl.Uniform4(place, value.X, value.Y, value.Z, value.W);
        }
        return program;
    }

    public void Bind(Texture texture, int unit)
    {
        // Getting it may upload it, which binds it to whatever unit is active.
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        var id = store.Get(texture);
        gl.BindTexture(TextureTarget.Texture2D, id);
    }

    public Program Get(string name, string keywords) => programs.Get(name, keywords);

    private static Vector4 ValueOf(Material? material, string name)
    {
        if (material != null && material.Properties.Values.TryGetValue(name, out var own))
            return own;
        if (Shader.Globals.Values.TryGetValue(name, out var shared))
            return shared;
        return name == "Color" ? Vector4.One : Vector4.Zero;
    }

    private void SetState(ShaderText text)
    {
        Switch(EnableCap.CullFace, text.CullsBack);
        Switch(EnableCap.DepthTest, text.TestsDepth);
        gl.DepthMask(text.WritesDepth && text.TestsDepth);
        Switch(EnableCap.Blend, text.Blend != "none");
        if (text.Blend == "add")
            gl.BlendFunc(BlendingFactor.SrcAlpha, BlendingFactor.One);
        else if (text.Blend == "mixed")
            gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        else
            gl.BlendFuncSeparate(
                BlendingFactor.SrcAlpha,
                BlendingFactor.OneMinusSrcAlpha,
                BlendingFactor.One,
                BlendingFactor.OneMinusSrcAlpha
            );
    }

    private void Switch(EnableCap what, bool on)
    {
        if (on)
            gl.Enable(what);
        else
            gl.Disable(what);
    }
}
