namespace Saltmere.Engine.Tests;

public sealed class DetailTests
{
    /// <param name="still">Milliseconds that a frame takes whatever it shows.</param>
    /// <param name="pixels">Milliseconds for all pixels of the world.</param>
    [Theory]
    [InlineData(5, 10, 1)]
    [InlineData(5, 20, 0.85)]
    [InlineData(8, 60, 0.6)]
    public void A_slow_machine_draws_fewer_pixels_until_it_has_time_for_more(
        double still,
        double pixels,
        float settled
    )
    {
        var drawing = new Drawing();
        var keeper = new DetailKeeper(drawing);
        Run(pixels, 3000);
        Assert.Equal(settled, drawing.Detail);
        // Scenes that come in take long, but are soon over.
        for (var i = 0; i < 10; i++)
            keeper.Note(TimeSpan.FromMilliseconds(200));
        Run(pixels, 20);
        Assert.Equal(settled, drawing.Detail);
        Run(2, 3000);
        Assert.Equal(1, drawing.Detail);

        void Run(double whole, int frames)
        {
            for (var i = 0; i < frames; i++)
                keeper.Note(
                    TimeSpan.FromMilliseconds(still + whole * drawing.Detail * drawing.Detail)
                );
        }
    }
}
