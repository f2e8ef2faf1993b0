using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Screen;

/// <summary>Marks the edges of the fight's square sea, beyond which no ship sails.</summary>
public sealed class FightBarriers : Component
{
    private const float Height = 6;

    /// <summary>One for each edge: left, top, right, low.</summary>
    public List<SceneObject> BarrierList = [];

    /// <summary>Cells in a row.</summary>
    [Derived]
    public int MapSize { get; private set; } = Const.MAP_WIDTH;

    public void InitBarriers(int size) => MapSize = size;

    /// <summary>How far up the middle of an edge lies on a sea of some length.</summary>
    public static float GetZ(int index, float size) =>
        index switch
        {
            0 or 2 => size / 2,
            1 => size,
            _ => 0,
        };

    protected override void OnStarted()
    {
        var length = MapSize * (float)GlobalConst.Instance.CELL_SIZE;
        foreach (var (at, barrier) in BarrierList.Index())
        {
            barrier.Position = new Vector3((at / 3 + at % 3) * length / 2, 0, GetZ(at, length));
            var half = at % 2 == 0 ? new Vector3(0, 0, length / 2) : new Vector3(length / 2, 0, 0);
            var up = new Vector3(0, Height, 0);
            barrier.Get<Lines>()?.Add(up - half, up + half);
        }
    }
}
