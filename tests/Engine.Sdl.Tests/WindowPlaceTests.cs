/*
 * Checks how WindowPlace.Fit treats a remembered window place on two displays, the second of which
 * lies left of the first and 200 lower.
 */
using SDL;

namespace Saltmere.Engine.Sdl.Tests;

public sealed class WindowPlaceTests
{
    private static readonly SDL_Rect[] displays =
    [
        Rect(0, 0, 1920, 1040),
        Rect(-1280, 200, 1280, 800),
    ];

    /// <summary>
    /// The third row keeps its corner but shrinks to the second display's 1280 by 800. The last is
    /// refused although its lower part would show, since its top edge at 50 lies above that
    /// display's 200.
    /// </summary>
    [Theory]
    [InlineData(300, 200, 1000, 600, "300 200 1000 600")]
    [InlineData(-1100, 300, 1000, 600, "-1100 300 1000 600")]
    [InlineData(-1200, 210, 1900, 1000, "-1200 210 1280 800")]
    [InlineData(1950, 100, 1000, 600, null)]
    [InlineData(300, -700, 1000, 600, null)]
    [InlineData(-900, 50, 800, 600, null)]
    public void It_opens_where_it_was_unless_nobody_could_take_hold_of_it_there(
        int x,
        int y,
        int width,
        int height,
        string? expected
    ) =>
        Assert.Equal(
            expected,
            WindowPlace.Fit(Rect(x, y, width, height), displays) is { } place
                ? $"{place.x} {place.y} {place.w} {place.h}"
                : null
        );

    private static SDL_Rect Rect(int x, int y, int width, int height) =>
        new()
        {
            x = x,
            y = y,
            w = width,
            h = height,
        };
}
