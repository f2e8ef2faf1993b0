/*
 * Compiles and links a ShaderText, then lists the uniforms that the linked program really has.
 * Read sorts them into Values and Textures, whose order MaterialBinder's looks follow, and keeps
 * their places by name for Set. Failures to compile or link throw a FormatException with the
 * driver's log, which Programs catches. Use must come before Set, as OpenGL writes uniforms to the
 * program in use.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>A compiled shader with the places of its values.</summary>
internal sealed class Program
{
    private readonly GL gl;
    private readonly uint id;
    private readonly Dictionary<string, int> places = [];

    public Program(GL gl, ShaderText text)
    {
        this.gl = gl;
        Text = text;
        var vertex = Compile(ShaderType.VertexShader, text.Vertex);
        var fragment = Compile(ShaderType.FragmentShader, text.Fragment);
        id = gl.CreateProgram();
        gl.AttachShader(id, vertex);
        gl.AttachShader(id, fragment);
        gl.LinkProgram(id);
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
        if (gl.GetProgram(id, ProgramPropertyARB.LinkStatus) == 0)
        {
            var log = gl.GetProgramInfoLog(id);
            Delete();
            throw new FormatException(log);
        }
        // uint.MaxValue is OpenGL's answer for a program without an active block of this name.
        var pass = gl.GetUniformBlockIndex(id, "Pass");
        if (pass != uint.MaxValue)
            gl.UniformBlockBinding(id, pass, 0);
        Read();
    }

    public ShaderText Text { get; }

    /// <summary>Values that materials fill.</summary>
    public List<(string Name, int Place)> Values { get; } = [];

    /// <summary>Textures that materials fill; the place in the list is the texture unit.</summary>
    public List<string> Textures { get; } = [];

    /// <summary>Whose values it was last given.</summary>
    public object? Filled { get; set; }

    public void Use() => gl.UseProgram(id);

    /// <summary>
    /// Names the program doesn't have are passed over, since drivers drop uniforms that don't
    /// affect the result.
    /// </summary>
    public void Set(string name, Vector4 value)
    {
        if (places.TryGetValue(name, out var place))
            gl.Uniform4(place, value.X, value.Y, value.Z, value.W);
    }

    /// <summary>
    /// Without transposing, OpenGL reads the matrix's rows as columns, so the shader multiplies
    /// matrix times vector where C# puts the vector first.
    /// </summary>
    public unsafe void Set(string name, Matrix4x4 value)
    {
        if (places.TryGetValue(name, out var place))
            gl.UniformMatrix4(place, 1, false, (float*)&value);
    }

    public void Delete() => gl.DeleteProgram(id);

    private void Read()
    {
        Use();
        var count = gl.GetProgram(id, ProgramPropertyARB.ActiveUniforms);
        for (uint i = 0; i < count; i++)
        {
            var name = gl.GetActiveUniform(id, i, out var size, out var type);
            var place = gl.GetUniformLocation(id, name);
            // Uniforms inside a block, such as Pass, have no place of their own.
            if (place < 0)
                continue;
            // Arrays are reported by their first element: "Rays[0]" with size 3 is kept as "Rays",
            // and if made of vec4 it becomes the values Rays0, Rays1 and Rays2.
            var plain = name.Replace("[0]", "");
            places[plain] = place;
            if (type == UniformType.Sampler2D)
            {
                // The program remembers the unit, so this is done just once: the first sampler
                // gets 0, the next 1.
                gl.Uniform1(place, Textures.Count);
                Textures.Add(plain);
            }
            else if (type == UniformType.Sampler2DShadow)
                gl.Uniform1(place, ShadowMap.Unit);
            else if (type == UniformType.FloatVec4 && size == 1)
                Values.Add((plain, place));
            else if (type == UniformType.FloatVec4)
                for (var at = 0; at < size; at++)
                    Values.Add(($"{plain}{at}", gl.GetUniformLocation(id, $"{plain}[{at}]")));
        }
    }

    private uint Compile(ShaderType type, string text)
    {
        var shader = gl.CreateShader(type);
        gl.ShaderSource(shader, text);
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0)
            return shader;
        var log = gl.GetShaderInfoLog(shader);
        gl.DeleteShader(shader);
        throw new FormatException(log);
    }
}
