using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Moves;

/// <summary>A point of the route that a campaign's stage lays down for the player's ships.</summary>
public sealed class ShipOrderMoveData
{
    public int Order { get; private set; }

    /// <summary>The cell.</summary>
    public int Position { get; private set; }

    public int DelayTime { get; private set; }

    /// <summary>Nearer than this it counts as reached.</summary>
    public int Radius { get; private set; }

    public void Init(JsonData? json)
    {
        Order = JsonUtil.GetInt32(json, "order", 0);
        Position = JsonUtil.GetInt32(json, "point", 0);
        DelayTime = JsonUtil.GetInt32(json, "delayTime", 0);
        Radius = JsonUtil.GetInt32(json, "radius", 0);
    }

    public void ModifyOrder(int order) => Order = order;
}

/// <summary>Such a point in the scene.</summary>
public sealed class ShipOrderMovePointCommand : CommandTransform
{
    /// <summary>The campaign's stage that laid it.</summary>
    public int Stage;

    public ShipOrderMoveData MoveData = new();
    public bool IsDestory;

    public float GetRadius() => MoveData.Radius;

    public void Init(JsonData json, int stage)
    {
        MoveData.Init(json);
        Stage = stage;
        var marker = new SceneObject("MoveTransform");
        marker.SetParent(marker.World.Find("OrderMovePointParent"), keepWorld: false);
        marker.Position = FightMap.Instance.GetPositionByCell(MoveData.Position);
        SceneObject = marker;
    }

    public override void Run(CommandContext context) { }

    public void Destory()
    {
        IsDestory = true;
        SetRemove();
        SceneObject?.Destroy();
    }
}

/// <summary>The fight's route, point by point.</summary>
public sealed class ShipOrderMovePointManager : CommandBase
{
    public List<ShipOrderMovePointCommand> ShipMovePointList = [];
    public List<ShipOrderMovePointCommand> RemovePointList = [];

    public void AddPath(JsonData? path, int stage)
    {
        foreach (var json in path?.Items ?? [])
        {
            var point = new ShipOrderMovePointCommand();
            point.Init(json, stage);
            ShipMovePointList.Add(point);
        }
    }

    public override void Run(CommandContext context)
    {
        foreach (var point in RemovePointList)
        {
            point.Destory();
            ShipMovePointList.Remove(point);
        }
        RemovePointList.Clear();
        foreach (var point in ShipMovePointList)
            point.Run(context);
    }

    /// <summary>The points of a finished stage leave with the next step.</summary>
    public void ClearStagePoint(int stage) =>
        RemovePointList.AddRange(ShipMovePointList.Where(point => point.Stage == stage));

    public void ClearAllPoint()
    {
        foreach (var point in ShipMovePointList)
            point.Destory();
        ShipMovePointList.Clear();
    }

    /// <summary>The point nearest to a ship; 0 without any.</summary>
    public int GetRecentIndex(ShipBase ship)
    {
        var nearest = 0;
        for (var i = 1; i < ShipMovePointList.Count; i++)
            if (
                ship.GetDistance(ShipMovePointList[i])
                < ship.GetDistance(ShipMovePointList[nearest])
            )
                nearest = i;
        return nearest;
    }

    public ShipOrderMovePointCommand? GetPointByIndex(int index) =>
        index < ShipMovePointList.Count ? ShipMovePointList[index] : null;
}
