using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Tests.UI;

namespace Saltmere.Game.Tests.Battle;

public sealed class WorldMapControlTests
{
    [Fact]
    public void The_cell_counts_on_which_the_finger_went_down()
    {
        using var game = new WindowGame();
        FightMap.Instance.SetMapWidth(10);
        var chosen = 0;
        var map = game.Add<Image>().Object.Add<WorldMapControl>();
        map.Object.Rect!.Size = new Vector2(200, 200);
        map.SetClickAction(cell => chosen = cell);
        game.Run(0.1);
        game.World.Input.Press(1, At(45, 25));
        game.Run(0.1);
        game.World.Input.Move(1, At(250, 150));
        game.Run(0.1);
        game.World.Input.Release(1, At(250, 150));
        game.Run(0.1);
        Assert.Equal(13, chosen);
        FightMap.Instance.SetMapWidth(Const.MAP_WIDTH);

        Vector2 At(float x, float y) =>
            map.Object.Rect.LocalToScreen(map.Object.Rect.Min + new Vector2(x, y));
    }
}
