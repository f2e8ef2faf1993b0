/*
 * Binds a material for drawing and skips OpenGL calls whose result is already in place. Bind has
 * Refresh rebuild the material's Look when its Stamp differs, uses the program, sets blending,
 * culling and depth if another shader text came last, uploads values if another look filled the
 * program, and binds the textures. This relies on the state field and Program.Filled matching what
 * OpenGL has, so Begin must be called after other code has changed those settings.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>Makes the GPU ready to draw with a material: its shader, values, textures and blending.</summary>
internal sealed class MaterialBinder(GL gl, GpuStore store, Programs programs)
{
    private readonly ConditionalWeakTable<Material, Look> looks = [];
    private ShaderText? state;

    /// <param name="texture">Goes before the material's main texture.</param>
    public Program Bind(
        Material? material,
        Shader? replacement = null,
        Texture? texture = null,
        int step = 0
    )
    {
        material ??= Material.Plain;
        var look = looks.GetValue(material, static _ => new Look());
        Refresh(look, material, replacement ?? material.Shader, step);
        var program = look.Program;
        program.Use();
        if (state != program.Text)
            SetState(program.Text);
        // A program keeps its uniforms while others are in use, so two draws in a row with one
        // look upload values once. Refresh clears Filled, as a look with new values is still the
        // same object.
        if (program.Filled != look)
        {
            program.Filled = look;
            for (var i = 0; i < look.Values.Length; i++)
            {
                ref var value = ref look.Values[i];
                gl.Uniform4(program.Values[i].Place, value.X, value.Y, value.Z, value.W);
            }
        }
        // Units belong to the context, not to the program, so textures are bound on each call.
        for (var unit = 0; unit < look.Textures.Length; unit++)
            Bind(
                texture != null && program.Textures[unit] == "MainTexture"
                    ? texture
                    : look.Textures[unit],
                unit
            );
        return program;
    }

    /// <summary>Forgets what the last frame left; others may have changed it.</summary>
    public void Begin() => state = null;

    private void Bind(Texture texture, int unit)
    {
        // Getting it may upload it, which binds it to whatever unit is active.
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        var id = store.Get(texture);
        gl.BindTexture(TextureTarget.Texture2D, id);
    }

    /// <summary>Looks everything up again only when something has changed.</summary>
    private void Refresh(Look look, Material material, Shader shader, int step)
    {
        // Everything that the look is made from has to be in the stamp, or a change to it goes
        // unnoticed. A new look's stamp has no shader and so never matches.
        var stamp = new Stamp(
            shader,
            shader.Version,
            Programs.LevelOf(shader),
            step,
            material.Properties.Version,
            Shader.Globals.Version,
            shader.IsUnloaded
        );
        if (look.Stamp == stamp)
            return;
        look.Stamp = stamp;
        var own = material.Properties;
        var shared = Shader.Globals;
        // Union names a keyword once even if both have it: FOG with FOG and WIND gives "FOG WIND".
        // The text is part of the key in Programs, so another order means another program.
        var keywords =
            own.Keywords.Count + shared.Keywords.Count == 0
                ? ""
                : string.Join(' ', own.Keywords.Union(shared.Keywords));
        // Most solid things have no picture on them, and don't pay for one.
        if (own.GetTexture("MainTexture") != null)
            keywords += " TEXTURED";
        var program = look.Program = programs.Get(shader, keywords, step);
        program.Filled = null;
        if (look.Values.Length != program.Values.Count)
            look.Values = new Vector4[program.Values.Count];
        if (look.Textures.Length != program.Textures.Count)
            look.Textures = new Texture[program.Textures.Count];
        for (var i = 0; i < look.Values.Length; i++)
            look.Values[i] = ValueOf(own, program.Values[i].Name);
        for (var i = 0; i < look.Textures.Length; i++)
            look.Textures[i] =
                own.GetTexture(program.Textures[i])
                ?? shared.GetTexture(program.Textures[i])
                ?? Texture.White;
    }

    /// <summary>
    /// The material's value goes before the global one. A name that neither has still gets a
    /// default, so that nothing remains of the look that filled the program before.
    /// </summary>
    private static Vector4 ValueOf(PropertyBag own, string name)
    {
        if (own.Values.TryGetValue(name, out var value))
            return value;
        if (Shader.Globals.Values.TryGetValue(name, out var shared))
            return shared;
        return name switch
        {
            "Color" => Vector4.One,
            "Tiling" => new Vector4(1, 1, 0, 0),
            _ => Vector4.Zero,
        };
    }

    private void SetState(ShaderText text)
    {
        state = text;
        Switch(EnableCap.CullFace, text.CullsBack);
        Switch(EnableCap.DepthTest, text.TestsDepth);
        // The mask also applies to clearing depth, so whoever clears has to turn it on first, as
        // ShadowMap.Begin does.
        gl.DepthMask(text.WritesDepth && text.TestsDepth);
        Switch(EnableCap.Blend, text.Blend != "none");
        // Any word but these and "none" blends by alpha. There the target's alpha has its own
        // factors: 0.5 over an opaque 1 gives 0.5 + 0.5 = 1, where SrcAlpha would give 0.25 + 0.5
        // = 0.75.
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

    /// <summary>What a material's look was made from.</summary>
    private readonly record struct Stamp(
        Shader? Shader,
        int ShaderVersion,
        int Level,
        int Step,
        int Properties,
        int Globals,
        bool IsUnloaded
    );

    private sealed class Look
    {
        public Stamp Stamp;
        public Program Program = null!;
        public Vector4[] Values = [];
        public Texture[] Textures = [];
    }
}
