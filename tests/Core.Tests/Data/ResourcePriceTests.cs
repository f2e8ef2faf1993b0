/*
 * Checks what a shortfall of resources costs in diamonds. The constructor fills a conversion table
 * with three rows, and the tests ask it for the price of one resource or of a whole set.
 */
using Saltmere.Core.Data;

namespace Saltmere.Core.Tests.Data;

public sealed class ResourcePriceTests
{
    private readonly ConfigResourceConversion table = new ConfigManager().ResourceConversion();

    public ResourcePriceTests() =>
        table.Fill(
            "Id;Base;UnreducedDiamond;Exponent",
            "1;100;50;1.2",
            "2;1000;50;1.2",
            "3;0;50;1.2"
        );

    /// <summary>
    /// Up to 50 units of Base the price is the shortfall divided by Base, rounded up: 250 / 100
    /// gives 3. Beyond that the whole quotient is raised to Exponent: 50.01^1.2 is about 109.4 and
    /// gives 110. A need of 0 costs nothing even if the stock is negative.
    /// </summary>
    [Theory]
    [InlineData(0, -5, 0)]
    [InlineData(100, 100, 0)]
    [InlineData(250, 0, 3)]
    [InlineData(5000, 0, 50)]
    [InlineData(5001, 0, 110)]
    [InlineData(6100, 100, 137)]
    public void A_shortfall_has_a_price_that_jumps_beyond_the_threshold(
        long need,
        long have,
        long price
    ) => Assert.Equal(price, table.InDiamonds(1, need, have));

    [Fact]
    public void Each_resource_is_rounded_up_on_its_own()
    {
        // One gold and one steel are missing, and each is rounded up to 1; rounding their sum
        // would give 1 in all. The oil left over is no credit and needs no price, though a
        // shortfall of oil throws with these rows.
        Assert.Equal(2, table.InDiamonds(new(Gold: 1, Steel: 5), new(Steel: 4, Oil: 9)));
        Assert.Throws<InvalidDataException>(() => table.InDiamonds(new(Oil: 10), new(Oil: 9)));
        Assert.Throws<InvalidDataException>(() => table.InDiamonds(new(Aluminum: 1), new()));
    }
}
