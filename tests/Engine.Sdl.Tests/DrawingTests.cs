using System.Numerics;

namespace Saltmere.Engine.Sdl.Tests;

public sealed class DrawingTests : IDisposable
{
    private static readonly Color Red = new(1, 0, 0);
    private static readonly Color Green = new(0, 1, 0);
    private static readonly Color Blue = new(0, 0, 1);

    private readonly Studio studio = new();

    public void Dispose()
    {
        Shader.Globals.SetKeyword("BLUE", false);
        studio.Dispose();
    }

    [WindowFact]
    public void Near_things_cover_far_ones_and_light_adds_to_both()
    {
        studio.AddSheet(Red, new Vector3(-5, 5, -2), 4);
        studio.AddSheet(Blue, new Vector3(0, 5, 0), 10);
        var light = studio.AddSheet(Green, new Vector3(0, 0, -4), 10, "additive");
        light.SharedMaterials[0].Queue = 3000;
        studio.Draw();
        Assert.Equal("YC", studio.Corners()[..2]);
        light.Object.SetActive(false);
        studio.Draw();
        Assert.Equal("RB", studio.Corners()[..2]);
        Assert.Empty(studio.Errors);
    }

    [WindowFact]
    public void Solid_things_keep_the_sun_from_the_ground_behind_them()
    {
        var light = studio.World.Drawing.Lighting;
        (light.Ambient, light.SunColor) = (Color.Black, Color.White);
        light.SunDirection = Vector3.Normalize(new Vector3(1, -1, 0));
        studio.Camera.Clear = ClearKind.Sky;
        studio.Camera.Object.Position = new Vector3(0, 10, 0);
        studio.Camera.Object.LocalEuler = new Vector3(90, 0, 0);
        studio.AddSheet(Color.White, shader: "lit").Object.LocalEuler = new Vector3(90, 0, 0);
        var roof = studio.AddSheet(Color.White, new Vector3(-5, 5, 5), 2, "lit").Object;
        roof.LocalEuler = new Vector3(-90, 0, 0);
        studio.Draw();
        Assert.Equal('-', studio.At(0, 5));
        Assert.Equal("WWWW", studio.Corners());
        studio.World.Drawing.HasShadows = false;
        studio.Draw();
        Assert.Equal('W', studio.At(0, 5));
        (studio.World.Drawing.HasShadows, light.HasShadows) = (true, false);
        studio.Draw();
        Assert.Equal('W', studio.At(0, 5));
        (light.HasShadows, roof.Get<MeshRenderer>()!.ThrowsShadow) = (true, false);
        for (var i = 0; i < 10; i++)
            studio.Draw();
        Assert.Equal('W', studio.At(0, 5));
        Assert.Empty(studio.Errors);
    }

    [WindowFact]
    public void A_lit_thing_shows_its_texture_and_further_materials_lie_over_it()
    {
        studio.World.Drawing.Lighting.Ambient = Color.White;
        var sheet = studio.AddSheet(Color.White, shader: "lit");
        sheet.Material!.MainTexture = new Texture("Blue", 1, 1, [0, 0, 255, 255]);
        studio.Draw();
        Assert.Equal("BBBB", studio.Corners());
        var burn = new Material("Burn", "additive") { Color = Red, Queue = 3000 };
        sheet.Materials = [sheet.Material, burn];
        studio.Draw();
        Assert.Equal("MMMM", studio.Corners());
    }

    [WindowFact]
    public void Each_viewport_clears_and_shows_only_its_own_part()
    {
        studio.AddSheet(Red, half: 4);
        studio.Camera.Viewport = new Vector4(0, 0, 0.5f, 1);
        var second = studio.AddCamera();
        second.Viewport = new Vector4(0.5f, 0.5f, 0.5f, 0.5f);
        second.Background = Blue;
        second.Mask = 0;
        studio.Draw();
        Assert.Equal('R', studio.At(-5, 0));
        Assert.Equal("-B--", studio.Corners());
    }

    [WindowFact]
    public void A_texture_that_was_drawn_to_stands_upright_on_things_and_in_the_UI()
    {
        studio.AddSheet(Red, new Vector3(0, 5, 0), 5).Object.Layer = 3;
        var eye = studio.AddCamera();
        eye.Order = -1;
        eye.Mask = 1 << 3;
        eye.Background = Blue;
        eye.Target = new TargetTexture("Drawn", 32, 32) { IsSmooth = true };
        studio.Camera.Mask = ~(1u << 3);
        studio.AddSheet(Color.White, default, 10).SharedMaterials[0].MainTexture = eye.Target;
        studio.Draw();
        Assert.Equal('R', studio.At(0, 5));
        Assert.Equal("BB", studio.Corners()[2..]);

        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.Reference = new Vector2(64, 64);
        var picture = new SceneObject("Picture", canvas.Object).Add<Picture>();
        picture.Texture = eye.Target;
        picture.Rect.Fill(0, 0, 0, 0);
        studio.Draw();
        Assert.Equal('R', studio.At(0, 5));
        Assert.Equal("BB", studio.Corners()[2..]);
        Assert.Empty(studio.Errors);
    }

    [WindowFact]
    public void A_pattern_seen_from_afar_blends_into_one_colour()
    {
        const int width = 240,
            height = 30;
        byte[][] columns =
        [
            [255, 255, 0, 255],
            [255, 0, 255, 255],
            [0, 255, 255, 255],
        ];
        var pixels = Enumerable.Range(0, width * height).SelectMany(i => columns[i % width % 3]);
        studio.AddSheet(Color.White, half: 2.5f).SharedMaterials[0].MainTexture = new Texture(
            "Pattern",
            width,
            height,
            [.. pixels]
        )
        {
            Repeats = true,
        };
        studio.Draw();
        var seen = Enumerable.Range(-7, 15).Select(at => studio.At(at / 3.2f, at / 3.2f));
        Assert.Equal(new string('W', 15), string.Concat(seen));
    }

    [WindowFact]
    public void What_a_camera_saw_lies_in_its_place_in_coarse_pictures_too()
    {
        studio.AddSheet(Red, new Vector3(0, 5, 0), 5).Object.Layer = 3;
        var eye = studio.AddCamera();
        eye.Order = -1;
        eye.Mask = 1 << 3;
        eye.Background = Blue;
        eye.Target = new TargetTexture("Seen", 32, 32);
        studio.Camera.Mask = ~(1u << 3);
        studio.Camera.Clear = ClearKind.Sky;
        var material = studio.AddSheet(Color.White).SharedMaterials[0];
        material.Shader = new Shader(
            "Again",
            """
            [fragment]
            uniform sampler2D MainTexture;
            out vec4 result;
            void main() { result = texture(MainTexture, InPicture(gl_FragCoord.xy)); }
            """
        );
        material.MainTexture = eye.Target;
        foreach (var detail in new[] { 1, 0.6f })
        {
            studio.World.Drawing.Detail = detail;
            studio.Draw();
            Assert.Equal('R', studio.At(0, 5));
            Assert.Equal('B', studio.At(0, -5));
        }
        Assert.Empty(studio.Errors);
    }

    [WindowFact]
    public void The_sea_is_hardly_another_one_with_fewer_pixels()
    {
        new SceneObject("Sea").Add<Sea>();
        studio.AddSheet(Red, new Vector3(0, 4, 0), 2);
        studio.Camera.IsOrthographic = false;
        studio.Camera.Clear = ClearKind.Sky;
        studio.Camera.Object.Position = new Vector3(0, 8, -40);
        studio.Draw();
        var whole = studio.Window.Shoot().Pixels;
        // Another place of the same picture does differ.
        Assert.InRange(Difference(whole, whole[(Studio.Size * 4 * 8)..]), 8, 255);
        studio.World.Drawing.SeaDetail = 0.5f;
        studio.Draw();
        Assert.InRange(Difference(whole, studio.Window.Shoot().Pixels), 0.01, 3);
        Assert.Empty(studio.Errors);

        static double Difference(byte[] a, byte[] b) =>
            a.Zip(b).Average(pair => Math.Abs(pair.First - pair.Second));
    }

    [WindowFact]
    public void Mirrors_show_the_outside_of_things_and_only_what_lies_before_them()
    {
        studio.AddSheet(Red, new Vector3(-5, 5, 0), 3, "solid").Object.LocalScale = new Vector3(
            -3,
            3,
            1
        );
        studio.AddSheet(Green, new Vector3(-5, -5, 5), 3, "solid");
        studio.Camera.SetView(Matrix4x4.CreateScale(-1, 1, 1) * studio.Camera.View);
        studio.Draw();
        Assert.Equal("-R-G", studio.Corners());
        studio.Camera.SetProjection(studio.Camera.ProjectionFrom(new Vector4(0, 0, 1, -12)));
        studio.Draw();
        Assert.Equal("---G", studio.Corners());
    }

    [WindowFact]
    public void Mirrors_show_the_sky_that_lies_behind_what_they_show()
    {
        studio.World.Drawing.Lighting = new Lighting { SkyTop = Blue, SkyHorizon = Red };
        var camera = studio.Camera;
        camera.IsOrthographic = false;
        camera.Clear = ClearKind.Sky;
        camera.Object.LocalEuler = new Vector3(-25, 0, 0);
        studio.Draw();
        Assert.Equal("BBRR", studio.Corners());
        camera.SetProjection(camera.ProjectionFrom(new Vector4(0, 0.9f, 0.43f, 5)));
        studio.Draw();
        Assert.Equal("BBRR", studio.Corners());
    }

    [WindowFact]
    public void Shaders_can_be_replaced_damaged_and_mended_while_the_game_runs()
    {
        const string text = """
            [fragment]
            out vec4 result;
            void main() {
            #ifdef BLUE
              result = vec4(0, 0, 1, 1);
            #else
              result = vec4(0, 1, 0, 1);
            #endif
            }
            """;
        var sheet = studio.AddSheet(Red);
        var shader = new Shader("Mine", text);
        studio.Camera.Replacement = shader;
        studio.Draw();
        Assert.Equal("GGGG", studio.Corners());
        Shader.Globals.SetKeyword("BLUE", true);
        studio.Draw();
        Assert.Equal("BBBB", studio.Corners());
        studio.Camera.Replacement = null;
        studio.Draw();
        Assert.Equal("RRRR", studio.Corners());

        sheet.SharedMaterials[0].Shader = shader;
        shader.SetSource(text.Replace("vec4(0, 0, 1, 1)", "nonsense"));
        studio.Draw();
        studio.Draw();
        Assert.Contains("Mine", Assert.Single(studio.Errors));
        Assert.DoesNotContain('B', studio.Corners());
        shader.SetSource("blend\n" + text);
        studio.Draw();
        Assert.Equal("Shader Mine: \"blend\" isn't understood", studio.Errors[^1]);
        shader.SetSource(text.Replace("vec4(0, 0, 1, 1)", "vec4(0, 0, LEVEL > 100, 1)"));
        studio.Draw();
        Assert.Equal("BBBB", studio.Corners());
        shader.MaximumLevel = 100;
        studio.Draw();
        Assert.Equal("----", studio.Corners());
    }

    [WindowFact]
    public void Materials_name_shaders_of_the_content_too()
    {
        var writer = new BundleWriter("shader/lantern");
        writer.Add(
            new Shader("Lantern", "[fragment]\nout vec4 c; void main() { c = vec4(0, 1, 0, 1); }")
        );
        var bundle = Bundle.Open(writer.ToBytes());
        var shipped = ContentFolder.Shipped;
        ContentFolder.Shipped = new ContentFolder(
            shipped.Path,
            name => name == "shader/lantern" ? bundle : null
        );
        studio.AddSheet(Red, shader: "Lantern");
        studio.Draw();
        ContentFolder.Shipped = shipped;
        bundle!.Close(withAssets: true);
        Assert.Equal("GGGG", studio.Corners());
        Assert.Empty(studio.Errors);
    }

    [WindowFact]
    public void Image_effects_change_the_picture_one_after_another_and_a_failing_one_is_passed_over()
    {
        studio.AddSheet(Red, new Vector3(0, 5, 0), 5);
        studio.Camera.Object.Add<Swap>();
        studio.Camera.Object.Add<Failing>();
        studio.Draw();
        Assert.Equal('G', studio.At(0, 5));
        Assert.Equal('-', studio.At(0, -5));
        Assert.Contains("Failing", Assert.Single(studio.Errors));

        // A camera that doesn't clear changes what lies below it as well.
        var second = studio.AddCamera();
        second.Order = 1;
        second.Clear = ClearKind.Nothing;
        second.Mask = 0;
        second.Viewport = new Vector4(0.5f, 0.25f, 0.5f, 0.75f);
        var swap = second.Object.Add<Swap>();
        studio.Draw();
        Assert.Equal('G', studio.At(-4, 5));
        Assert.Equal('B', studio.At(4, 5));
        Assert.Equal('B', studio.At(4, 1));
        Assert.Equal('-', studio.At(4, -1));

        swap.Turn("gbr");
        studio.Draw();
        Assert.Equal('R', studio.At(4, 5));
    }

    [WindowFact]
    public void A_camera_draws_by_hand_what_it_sees_at_that_moment()
    {
        var painted = studio.AddSheet(Red, new Vector3(-5, 0, 0), 6).SharedMaterials[0];
        var eye = studio.AddCamera();
        eye.Enabled = false;
        eye.Target = new TargetTexture("Drawn", 32, 32);
        eye.Background = Blue;
        var shown = studio.AddSheet(Color.White, new Vector3(0, 0, -5));
        shown.Object.Layer = 3;
        eye.Mask = ~(1u << 3);
        shown.SharedMaterials[0].MainTexture = eye.Target;
        eye.DrawNow();
        eye.Object.Position += new Vector3(0, 100, 0);
        studio.Draw();
        Assert.Equal("RBRB", studio.Corners());

        var helper = shown.Object.Add<Helper>();
        (helper.Eye, helper.Tinted) = (eye, painted);
        studio.Draw();
        Assert.Equal('B', studio.At(-5, 0));
        Assert.Equal(1, helper.Times);
        eye.Object.Position -= new Vector3(0, 100, 0);
        studio.Draw();
        Assert.Equal("GBGB", studio.Corners());
    }

    [WindowFact]
    public void Everything_is_there_again_after_the_window_was_lost()
    {
        studio.AddSheet(Red).SharedMaterials[0].MainTexture = Texture.White;
        studio.Draw();
        studio.Window.Reopen();
        studio.Draw();
        Assert.Equal("RRRR", studio.Corners());
        Assert.Empty(studio.Errors);
    }

    /// <summary>Red turns to green, green to blue.</summary>
    private sealed class Swap : Component, IImageEffect
    {
        private readonly Material material = new("Swap", "");

        public Swap() => Turn("brg");

        /// <summary>Another shader, which takes the colours in another order.</summary>
        public void Turn(string order) =>
            material.Shader = new Shader(
                $"Swap {order}",
                $$"""
                cull off
                depth off
                [fragment]
                in vec2 Uv;
                uniform sampler2D MainTexture;
                out vec4 result;
                void main() { result = vec4(texture(MainTexture, Uv).{{order}}, 1.0); }
                """
            );

        public void Apply(Texture source, TargetTexture? target, Images images)
        {
            var half = images.Take(source.Width / 2, source.Height / 2);
            images.Draw(source, half);
            images.Draw(half, target, material);
            images.Give(half);
        }
    }

    private sealed class Failing : Component, IImageEffect
    {
        public void Apply(Texture source, TargetTexture? target, Images images) =>
            throw new InvalidOperationException("Failing on purpose");
    }

    /// <summary>Has another camera draw before its own object shows, and see a material in green.</summary>
    private sealed class Helper : Component
    {
        public Camera Eye { get; set; } = null!;

        public Material Tinted { get; set; } = null!;

        public int Times { get; private set; }

        protected override void OnBeforeDrawn(Camera camera)
        {
            Times++;
            var own = Tinted.Color;
            Tinted.Color = Green;
            Eye.DrawNow();
            Tinted.Color = own;
        }
    }
}
