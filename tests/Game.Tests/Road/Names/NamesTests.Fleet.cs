namespace Saltmere.Game.Tests.Road.Names;

public sealed partial class NamesTests
{
    private static readonly (string, string)[] Fleet = [];
}
