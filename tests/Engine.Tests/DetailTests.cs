using System.Numerics;

namespace Saltmere.Engine.Tests;

public sealed class DetailTests
{
    /// <param name="still">Milliseconds that a frame takes whatever it shows.</param>
    /// <param name="pixels">Milliseconds for all pixels of the world, half of them for the sea's.</param>
    [Theory]
    [InlineData(5, 10, 1, 1)]
    [InlineData(5, 20, 1, 0.5)]
    [InlineData(5, 30, 0.7, 0.4)]
    [InlineData(8, 60, 0.6, 1)]
    public void A_slow_machine_draws_fewer_pixels_until_it_has_time_for_more(
        double still,
        double pixels,
        float settled,
        float settledSea
    )
    {
        var drawing = new Drawing();
        var keeper = new DetailKeeper(drawing);
        Run(pixels, 3000);
        Assert.Equal((settled, settledSea), (drawing.Detail, drawing.SeaDetail));
        // Scenes that come in take long, but are soon over.
        for (var i = 0; i < 10; i++)
            keeper.Note(TimeSpan.FromMilliseconds(200));
        Run(pixels, 20);
        Assert.Equal((settled, settledSea), (drawing.Detail, drawing.SeaDetail));
        Run(2, 3000);
        Assert.Equal((1, 1), (drawing.Detail, drawing.SeaDetail));

        void Run(double whole, int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                var (world, sea) = (drawing.Detail, Math.Min(drawing.Detail, drawing.SeaDetail));
                var share = (world * world + sea * sea) / 2;
                keeper.Note(TimeSpan.FromMilliseconds(still + whole * share));
            }
        }
    }

    /// <param name="distance">Of a model whose coarser meshes are off by 0.5 and 2 units.</param>
    /// <param name="scale">Of the model itself.</param>
    [Theory]
    [InlineData(100, 1, 0)]
    [InlineData(1000, 1, 1)]
    [InlineData(1000, 10, 0)]
    [InlineData(3000, 1, 2)]
    public void What_stands_small_on_the_screen_is_drawn_coarser(
        float distance,
        float scale,
        int level
    )
    {
        using var test = new TestWorld();
        var mesh = new Mesh("Model", new MeshVertex[3], [0, 1, 2]);
        mesh.AddCoarser(0.5f, new MeshVertex[3], [0, 1, 2]);
        mesh.AddCoarser(2, new MeshVertex[3], [0, 1, 2]);
        var model = new SceneObject("Model")
        {
            Position = Vector3.UnitZ * distance,
            LocalScale = new Vector3(scale),
        };
        model.Add<MeshRenderer>().Mesh = mesh;
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.FieldOfView, camera.Far) = (60, 9000);
        test.Step();
        var frame = new FrameData();
        test.World.Drawing.Draw(frame);
        Mesh?[] levels = [mesh, mesh.Coarser, mesh.Coarser!.Coarser];
        Assert.Same(levels[level], Assert.Single(frame.Passes[0].Draws).Mesh);
    }
}
