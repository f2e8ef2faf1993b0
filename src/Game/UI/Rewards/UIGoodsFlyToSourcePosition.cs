using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Items;

namespace Saltmere.Game.UI;

/// <summary>Lets the rewards of a page fly to the counters and stores of the home screen.</summary>
public sealed class UIGoodsFlyToSourcePosition : Component
{
    private const float FlyTime = 1.5f;

    private static readonly Vector3 targetVector = new(0.2f);

    public SceneObject? allGoodsCellParent;

    private GoodsDisplayCell[] allData = [];

    /// <summary>Takes the page over and lets what shows on it fly. All is over in two seconds.</summary>
    public void SetGoodsParent(SceneObject page)
    {
        // The others haven't come up yet.
        allData =
        [
            .. page.GetAllInChildren<GoodsDisplayCell>()
                .Where(cell => cell.Object.LocalScale == Vector3.One),
        ];
        foreach (var cell in allData)
            cell.Object.SetParent(allGoodsCellParent, keepWorld: true);
        // By then the home screen is back at its place.
        CallLater(nameof(Fly), 0);
        CallLater(nameof(End), 2);
    }

    private void Fly()
    {
        foreach (var cell in allData)
        {
            Tween.Scale(cell.Object, targetVector, FlyTime);
            Tween.Move(cell.Object, FindTarget(cell.cellRewardType), FlyTime).With(Ease.Linear);
        }
    }

    private void End() => Object.Destroy();

    /// <summary>Over a screen that doesn't show a kind, money flies to its upper edge, and things to its lower right corner.</summary>
    private Vector3 FindTarget(int kind)
    {
        if (HomePlaces.Of(kind) is { } place)
            return place.PointToWorld(new Vector3(place.Rect!.Center, 0));
        var room = allGoodsCellParent!.Rect!;
        var isThing = kind is >= RewardType.SHIP and <= RewardType.SAILOR or RewardType.SHIPSKIN;
        var at = isThing ? new Vector2(0.95f, 0.1f) : new Vector2(0.7f, 0.95f);
        return room.Object.PointToWorld(new Vector3(room.Min + at * room.Size, 0));
    }
}
