using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Items;

namespace Saltmere.Game.UI;

/// <summary>Lets the rewards of a page fly to the counters and stores of the home screen.</summary>
public sealed class UIGoodsFlyToSourcePosition : Component
{
    private const string Counters = "Window/TopPanel/ResInfoPanel/";
    private const string Stores = "Window/RightButtonPanel/RB/";
    private const float FlyTime = 1.5f;

    private static readonly Vector3 targetVector = new(0.2f);

    /// <summary>
    /// Where the home screen shows a kind, and a point in its place for a screen without it: 0, 0 is the lower left corner of 1136 × 640.
    /// </summary>
    private static readonly (string Path, Vector2 Point, int[] Kinds)[] Targets =
    [
        (Counters + "MilitaryTime", new(265, 554), [RewardType.MILITARY_TIME]),
        (Counters + "GovernmentTime", new(431.5f, 554), [RewardType.GOVERNMENT_TIME]),
        (Counters + "HLayout/ResGold", new(667, 523), [RewardType.GOLD]),
        (Counters + "HLayout/ResOil", new(792, 523), [RewardType.OIL]),
        (Counters + "HLayout/ResSteel", new(910, 523), [RewardType.STEEL]),
        (Counters + "HLayout/ResAluminum", new(1021, 523), [RewardType.ALUMINUM]),
        (Stores + "BtnWarehouseShip", new(1079, 183), [RewardType.SHIP]),
        (
            Stores + "BtnWarehouseEquip",
            new(1079, 113),
            [RewardType.SHIPSKIN, RewardType.PLANE, RewardType.GUNS, RewardType.EQUIP]
        ),
        (Stores + "BtnWarehouseCommand", new(1079, 58), [RewardType.CAPTAIN, RewardType.SAILOR]),
    ];

    public SceneObject? allGoodsCellParent;

    /// <summary>Takes the page over and lets what shows on it fly. All is over in two seconds.</summary>
    public void SetGoodsParent(SceneObject page)
    {
        var parent = allGoodsCellParent!;
        page.SetParent(parent, keepWorld: true);
        foreach (var cell in page.GetAllInChildren<GoodsDisplayCell>().ToArray())
        {
            if (cell.Object.LocalScale != Vector3.One)
            {
                cell.Object.Destroy();
                continue;
            }
            cell.Object.SetParent(parent, keepWorld: true);
            Tween.Scale(cell.Object, targetVector, FlyTime);
            Tween.Move(cell.Object, FindTarget(cell.cellRewardType), FlyTime).With(Ease.Linear);
        }
        CallLater(nameof(End), 2);
    }

    private void End() => Object.Destroy();

    private Vector3 FindTarget(int kind)
    {
        var room = allGoodsCellParent!.Rect!;
        var at = Targets.FirstOrDefault(target => target.Kinds.Contains(kind));
        if (at.Path == null)
            return room.Object.PointToWorld(new Vector3(room.Center, 0));
        var home = FindHome(at.Path);
        return home?.Position
            ?? room.Object.PointToWorld(
                new Vector3(room.Min + at.Point / new Vector2(1136, 640) * room.Size, 0)
            );
    }

    private static SceneObject? FindHome(string path) =>
        World.Current.FindFirst<HomePort.UIMainWindow>()?.Object.Find(path);
}
