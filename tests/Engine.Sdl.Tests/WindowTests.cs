/*
 * Each test builds a scene in the world, calls Draw and compares colours at pixels worked out by
 * hand. The constructor opens a fresh window and world for each test, and Dispose takes them down
 * again. Camera and canvas are set so that one unit is one pixel: the origin lies at pixel (100,
 * 50), x grows to the right, and y grows upward while pixel rows count downward.
 */
using System.Numerics;

namespace Saltmere.Engine.Sdl.Tests;

/// <summary>Draws small scenes for real, on a window that nobody sees, and looks at single pixels.</summary>
public sealed class WindowTests : IDisposable
{
    private const int Width = 200;
    private const int Height = 100;

    private static readonly Color Red = new(1, 0, 0);
    private static readonly Color Green = new(0, 1, 0);
    private static readonly Color Blue = new(0, 0, 1);

    private readonly World world = new();
    private readonly Window window;
    private readonly List<string> errors = [];

    public WindowTests()
    {
        // Listens before the window is made, so that errors from its start are noted too.
        // Log.Written is shared by the whole process, so Dispose has to take the handler off
        // again.
        Log.Written += Note;
        Clock.TargetFrameRate = 0;
        window = new Window(world, "Test", Width, Height, hidden: true);
    }

    public void Dispose()
    {
        Log.Written -= Note;
        // The window draws the world, so it goes first.
        window.Dispose();
        world.Dispose();
    }

    private void Note(LogLevel level, string text, string? stack)
    {
        if (level >= LogLevel.Error)
            errors.Add(text);
    }

    /// <summary>Draws a frame; the pixels are asked for from the upper left corner.</summary>
    private Func<int, int, Color> Draw()
    {
        window.RunFrame();
        var (width, _, pixels) = window.Shoot();
        // The function keeps the pixels of this frame, so a later Draw doesn't change what it
        // answers.
        return (x, y) =>
        {
            // Four bytes a pixel, row after row from the top; the fourth, alpha, is left out.
            var at = (y * width + x) * 4;
            return new Color(pixels[at] / 255f, pixels[at + 1] / 255f, pixels[at + 2] / 255f);
        };
    }

    private Camera AddCamera()
    {
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Clear = ClearKind.Color;
        camera.Background = Color.Black;
        camera.IsOrthographic = true;
        // Half the height that is seen: 100 units on 100 rows.
        camera.OrthographicSize = 50;
        camera.Object.Position = new Vector3(0, 0, -100);
        return camera;
    }

    private static Image AddImage(
        SceneObject parent,
        Color color,
        float x,
        float y,
        float size = 20
    )
    {
        var image = new SceneObject("Image", parent).Add<Image>();
        image.Color = color;
        image.Rect.Size = new Vector2(size);
        image.Rect.AnchoredPosition = new Vector2(x, y);
        return image;
    }

    private Canvas AddCanvas()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.Reference = Vector2.Zero;
        return canvas;
    }

    /// <summary>A square of 20 units that looks toward -z.</summary>
    private static MeshRenderer AddSquare(Vector3 position, string shader, Color color)
    {
        // The corners run lower left, upper left, upper right, lower right. Together with the
        // indices this winding makes the side toward -z the front, the one the camera sees.
        var corners = new Vector2[] { new(-10, -10), new(-10, 10), new(10, 10), new(10, -10) };
        var vertices = corners.Select(corner => new MeshVertex(
            new Vector3(corner, 0),
            -Vector3.UnitZ,
            Vector2.Zero,
            color.Packed
        ));
        var renderer = new SceneObject("Square") { Position = position }.Add<MeshRenderer>();
        renderer.Mesh = new Mesh("Square", [.. vertices], [0, 1, 2, 0, 2, 3]);
        renderer.SharedMaterials = [new Material("Square", shader)];
        return renderer;
    }

    [WindowFact]
    public void The_ui_lies_where_it_is_placed_in_tree_order_and_is_cut_by_clip_areas()
    {
        AddCamera();
        var canvas = AddCanvas();
        // Covers columns 40 to 60 and rows 20 to 40, as y = 20 lies 20 rows above the middle. The
        // green one comes later in the tree, so it lies on top at columns 53 to 57.
        AddImage(canvas.Object, Red, -50, 20);
        AddImage(canvas.Object, Green, -45, 20, 4);
        var area = new SceneObject("Area", canvas.Object).Add<ClipArea>().Object;
        area.Rect!.Size = new Vector2(20, 20);
        AddImage(area, Blue, 0, 0, 60);
        var pixel = Draw();
        Assert.Equal(Red, pixel(42, 30));
        Assert.Equal(Green, pixel(55, 30));
        // The mirror image of the first place: it would be red if y were upside down.
        Assert.Equal(Color.Black, pixel(42, 70));
        // The blue image alone would reach from column 70 to 130, but its area ends at 110, so 108
        // is blue and 115 is not.
        Assert.Equal(Blue, pixel(108, 58));
        Assert.Equal(Color.Black, pixel(115, 50));
        Assert.Empty(errors);
    }

    [WindowFact]
    public void Nearer_things_cover_farther_ones_and_backs_are_not_drawn()
    {
        AddCamera();
        // Red is nearer but added first, so it is depth that must decide. It spans columns 95 to
        // 115 and green 90 to 110: they overlap at 100, and 92 is green alone.
        AddSquare(new Vector3(5, 0, 0), "unlit", Red);
        AddSquare(new Vector3(0, 0, 10), "unlit", Green);
        var turned = AddSquare(new Vector3(-60, 0, 0), "lit", Blue);
        // Half a turn makes its front look away from the camera.
        turned.Object.LocalEuler = new Vector3(0, 180, 0);
        var pixel = Draw();
        Assert.Equal(Red, pixel(100, 50));
        Assert.Equal(Green, pixel(92, 50));
        Assert.Equal(Color.Black, pixel(40, 50));
    }

    [WindowFact]
    public void Changed_pixels_of_a_texture_show_in_the_next_frame()
    {
        AddCamera();
        var texture = new Texture("Page", 2, 1, [255, 0, 0, 255, 255, 0, 0, 255])
        {
            IsSharp = true,
        };
        var picture = new SceneObject("Picture", AddCanvas().Object).Add<Picture>();
        picture.Texture = texture;
        picture.Rect.Size = new Vector2(100, 50);
        // This frame has already drawn the texture when its pixels change, so the change must
        // reach a texture in use. The picture spans columns 50 to 150, which puts column 140 in
        // the right one of the two texture pixels.
        Assert.Equal(Red, Draw()(140, 50));
        texture.SetPixels(1, 0, 1, 1, [0, 255, 0, 255]);
        var pixel = Draw();
        Assert.Equal(Red, pixel(60, 50));
        Assert.Equal(Green, pixel(140, 50));
        texture.Unload();
        // The picture still holds the unloaded texture and shows magenta in its place.
        Assert.Equal(new Color(1, 0, 1), Draw()(140, 50));
    }
}
