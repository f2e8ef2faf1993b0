/*
 * Checks that an island reuses its straight road pieces: a smaller count hides the surplus, and
 * new positions switch hidden ones on again. The tables must be loaded first, since the island
 * takes its type from them.
 */
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Island;

public sealed class RoadDisplayTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Straight_pieces_are_kept_and_shown_where_they_are_asked_for()
    {
        ConfigManagerBase.Instance.LoadAllConfigJson();
        var island = new IslandObject
        {
            IslandType = ConfigManager.GetInstance().Island().GetConfig().Keys.First(),
            IslandSceneObject = new SceneObject("island"),
        };
        island.SetPathCount(3);
        var pieces = island.IslandSceneObject.Find("path_container")!.Children;
        Assert.Equal(3, pieces.Count);

        island.SetPathCount(1);
        // The two surplus pieces stay in the container, inactive, so the next call can use them
        // without creating new ones.
        Assert.Equal([true, false, false], pieces.Select(piece => piece.IsActive));

        island.SetPathPos([2, 5]);
        Assert.Equal([true, true, false], pieces.Select(piece => piece.IsActive));
        Assert.Equal(
            BuildPositionUtil.CellToLocalPos(5, island.GetSize(), 0),
            pieces[1].LocalPosition
        );
    }
}
