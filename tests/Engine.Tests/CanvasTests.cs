using System.Numerics;

namespace Saltmere.Engine.Tests;

public class CanvasTests
{
    private static (Canvas, Image) Make(Action<Canvas>? prepare = null)
    {
        var canvas = new SceneObject("canvas").Add<Canvas>();
        prepare?.Invoke(canvas);
        canvas.Arrange();
        var image = new SceneObject("image", canvas.Object).Add<Image>();
        return (canvas, image);
    }

    [Theory]
    [InlineData(1136, 640, 1f, 1136, 640)]
    [InlineData(2272, 640, 1f, 2272, 640)]
    [InlineData(2272, 640, 0f, 1136, 320)]
    [InlineData(2272, 640, null, 2272, 640)]
    [InlineData(1136, 1280, null, 1136, 1280)]
    public void Its_units_follow_the_reference(
        int width,
        int height,
        float? match,
        float expectedWidth,
        float expectedHeight
    )
    {
        using var test = new TestWorld();
        var (canvas, _) = Make(made => made.Match = match);
        test.World.Drawing.Resize(new Vector2(width, height));
        Assert.Equal(new Vector2(expectedWidth, expectedHeight), canvas.Rect.Size);
    }

    [Fact]
    public void A_higher_order_is_drawn_later_whichever_canvas_is_older()
    {
        using var test = new TestWorld();
        Make(made => made.SortingOrder = 5);
        new SceneObject("below").Add<Canvas>();
        var frame = new FrameData();
        test.World.Drawing.Draw(frame);
        Assert.Equal([0, 1], frame.Passes.TakeLast(2).Select(pass => pass.Draws.Count));
    }

    [Fact]
    public void In_the_world_it_is_drawn_only_in_view()
    {
        using var test = new TestWorld();
        var camera = new SceneObject("camera").Add<Camera>();
        var (canvas, _) = Make(made => (made.Place, made.Camera) = (CanvasPlace.World, camera));
        var frame = new FrameData();
        foreach (var (x, draws) in new[] { (0, 1), (5000, 0), (100, 1) })
        {
            canvas.Object.Position = new Vector3(x, 0, 500);
            test.Step();
            test.World.Drawing.Draw(frame);
            Assert.Equal(draws, frame.Passes.Sum(pass => pass.Draws.Count));
        }
    }

    /// <summary>The mouse looks for what lies under it before the frame moves anything.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_moves_is_drawn_where_it_is(bool hasMouse)
    {
        using var test = new TestWorld();
        var (_, image) = Make();
        image.Object.Add<Walker>();
        test.World.Pointers.HasMouse = hasMouse;
        if (hasMouse)
            test.World.Pointers.Move(Pointers.Mouse, Vector2.One);
        var frame = new FrameData();
        for (var i = 0; i < 3; i++)
        {
            test.Step();
            test.World.Drawing.Draw(frame);
            var corner = frame.Passes[^1].Draws.Single().Ui!.Vertices[0].Position;
            Assert.Equal(image.Object.LocalPosition.X + image.Rect.Min.X, corner.X, 0.01f);
        }
    }

    [Fact]
    public void Labels_stay_sharp_where_the_world_has_fewer_pixels()
    {
        using var test = new TestWorld();
        var camera = new SceneObject("camera").Add<Camera>();
        var (canvas, _) = Make(made => (made.Place, made.Camera) = (CanvasPlace.World, camera));
        canvas.Object.Position = new Vector3(0, 0, 500);
        var drawing = test.World.Drawing;
        drawing.Detail = 0.5f;
        test.Step();
        var frame = new FrameData();
        drawing.Draw(frame);
        Assert.Equal(3, frame.Passes.Count);
        Assert.Equal(drawing.ScreenSize.X / 2, frame.Passes[0].Target!.Width);
        Assert.Equal(frame.Passes[0].Target, frame.Passes[1].Draws.Single().Texture);
        Assert.Null(frame.Passes[2].Target);
        Assert.NotNull(frame.Passes[2].Draws.Single().Ui);
    }

    [Fact]
    public void Stretched_rectangles_follow_their_parent()
    {
        using var test = new TestWorld();
        var (canvas, image) = Make();
        image.Rect.Fill(10, 20, 30, 40);
        Assert.Equal(new Vector2(1136 - 40, 640 - 60), image.Rect.Size);
        Assert.Equal(new Vector3(-10, -10, 0), image.Object.LocalPosition);
        var inner = new SceneObject("inner", image.Object).Add<Rect>();
        inner.Pin(Vector2.One);
        inner.AnchoredPosition = new Vector2(-5, -6);
        var before = inner.Object.Position;
        test.World.Drawing.Resize(new Vector2(2272, 1280));
        canvas.Match = 1;
        canvas.Reference = Vector2.Zero;
        canvas.Arrange();
        Assert.Equal(new Vector2(2272 - 40, 1280 - 60), image.Rect.Size);
        Assert.Equal(before + new Vector3(1136, 640, 0), inner.Object.Position);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Touches_find_what_is_drawn_there(bool withCamera)
    {
        using var test = new TestWorld();
        test.World.Drawing.Resize(new Vector2(2272, 1280));
        var (canvas, image) = Make(made =>
        {
            if (withCamera)
                made.Camera = new SceneObject("eye")
                {
                    Position = new Vector3(9, 9, 9),
                }.Add<Camera>();
        });
        image.Rect.AnchoredPosition = new Vector2(100, 50);
        image.Rect.Size = new Vector2(40, 20);
        var frame = new FrameData();
        test.World.Drawing.Draw(frame);
        var hits = new List<Graphic>();
        canvas.Hit(new Vector2(1136 + 200 + 38, 640 + 100 - 18), hits);
        Assert.Equal([image], hits);
        hits.Clear();
        canvas.Hit(new Vector2(1136 + 200 + 42, 640 + 100), hits);
        Assert.Empty(hits);

        var pass = frame.Passes[^1];
        var draw = Assert.Single(pass.Draws);
        var corner = Vector4.Transform(
            new Vector4(draw.Ui!.Vertices[2].Position, 0, 1),
            draw.World * pass.View * pass.Projection
        );
        Assert.Equal((1136 + 240) / 1136f - 1, corner.X / corner.W, 0.001f);
        Assert.Equal((640 + 120) / 640f - 1, corner.Y / corner.W, 0.001f);
    }

    [Theory]
    [InlineData(FillDirection.Horizontal, false, -50, -20, -25, 20, 0, 1, 0.25f, 0)]
    [InlineData(FillDirection.Horizontal, true, 25, -20, 50, 20, 0.75f, 1, 1, 0)]
    [InlineData(FillDirection.Vertical, false, -50, -20, 50, -10, 0, 1, 1, 0.75f)]
    [InlineData(FillDirection.Vertical, true, -50, 10, 50, 20, 0, 0.25f, 1, 0)]
    public void A_filled_image_shows_a_share_of_its_picture(
        FillDirection direction,
        bool fromEnd,
        float left,
        float low,
        float right,
        float high,
        float u,
        float v,
        float uEnd,
        float vEnd
    )
    {
        using var test = new TestWorld();
        var (_, image) = Make();
        image.Rect.Size = new Vector2(100, 40);
        (image.Kind, image.Direction, image.FromEnd) = (ImageKind.Filled, direction, fromEnd);
        image.Amount = 0.25f;
        var frame = new FrameData();
        test.World.Drawing.Draw(frame);
        var corners = Assert.Single(frame.Passes[^1].Draws).Ui!.Vertices;
        Assert.Equal(
            (new Vector2(left, low), new Vector2(u, v)),
            (corners[0].Position, corners[0].Uv)
        );
        Assert.Equal(
            (new Vector2(right, high), new Vector2(uEnd, vEnd)),
            (corners[2].Position, corners[2].Uv)
        );
    }

    [Fact]
    public void Groups_fade_and_clip_areas_cut_what_is_below_them()
    {
        using var test = new TestWorld();
        var (canvas, image) = Make();
        var area = new SceneObject("area", canvas.Object).Add<ClipArea>();
        area.Object.Rect!.Size = new Vector2(100, 100);
        var group = area.Object.Add<Group>();
        image.Object.SetParent(area.Object);
        image.Rect.Size = new Vector2(300, 20);
        group.Alpha = 0.5f;
        var frame = new FrameData();
        test.World.Drawing.Draw(frame);
        var draw = Assert.Single(frame.Passes[0].Draws);
        Assert.Equal(new Vector4(-50, -50, 50, 50), draw.Clip);
        Assert.Equal(128u, draw.Ui!.Vertices[0].Color >> 24);
        var hits = new List<Graphic>();
        canvas.Hit(new Vector2(568 + 60, 320), hits);
        Assert.Empty(hits);
        // As movements end that swing a little beyond.
        group.Alpha = 1.1f;
        test.Step();
        test.World.Drawing.Draw(frame);
        Assert.Equal(255u, frame.Passes[0].Draws[0].Ui!.Vertices[0].Color >> 24);
        group.Alpha = 0;
        test.Step();
        test.World.Drawing.Draw(frame);
        Assert.Empty(frame.Passes[0].Draws);
    }

    [Theory]
    [InlineData(1, -50, -22)]
    [InlineData(0.5f, -22, -22)]
    [InlineData(0, -22, -50)]
    public void A_list_fades_only_toward_the_edges_beyond_which_it_goes_on(
        float position,
        float above,
        float below
    )
    {
        using var test = new TestWorld();
        var (canvas, image) = Make();
        var list = new SceneObject("list", canvas.Object).Add<ScrollArea>();
        list.Object.Add<ClipArea>();
        list.Object.Rect!.Size = new Vector2(100, 100);
        image.Object.SetParent(list.Object);
        image.Rect.Size = new Vector2(80, 400);
        list.Content = image.Rect;
        list.VerticalPosition = position;
        test.Step();
        var frame = new FrameData();
        test.World.Drawing.Draw(frame);
        var draw = Assert.Single(frame.Passes[^1].Draws);
        Assert.Equal(new Vector4(-50, -50, 50, 50), draw.Clip);
        Assert.Equal(new Vector4(-50, below, 50, -above), draw.Inner);
    }

    private sealed class Walker : Component
    {
        protected override void OnLateFrame() => Object.Translate(Vector3.UnitX * 10);
    }
}
