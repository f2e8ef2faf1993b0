using Saltmere.Core.Text;

namespace Saltmere.Core.Tests.Text;

public sealed class PlayerNameTests
{
    [Theory]
    [InlineData("Ann", 3, false)]
    [InlineData("Anna", 4, true)]
    [InlineData("Än", 3, false)]
    [InlineData("海の提督", 8, true)]
    [InlineData("海海海海海海海", 14, true)]
    [InlineData("海海海海海海海a", 15, false)]
    [InlineData("A?", 3, false)]
    [InlineData("", 0, false)]
    public void Letters_beyond_ascii_count_twice(string name, int length, bool isFit)
    {
        Assert.Equal(length, PlayerName.GetLength(name));
        Assert.Equal(isFit, PlayerName.IsLengthFit(name));
    }
}
