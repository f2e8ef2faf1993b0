using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Stages;

/// <summary>Watches for one thing. A place fires once for each entry of a ship.</summary>
public abstract class FightEventItem : CommandTransform
{
    private readonly HashSet<int> InAreaShips = [];
    private Vector3 place;

    public float Radius { get; private set; }

    public int EventID { get; private set; }

    /// <summary>Returned to the server, which knows by it what came true.</summary>
    public int Index { get; private set; }

    public int Stage { get; private set; }

    public int TalkId { get; private set; }

    public int CameraMove { get; private set; }

    public bool IsTrigger { get; private set; }

    /// <summary>Shows a talk and a place: talk, cell, stage.</summary>
    public Action<int, int, int>? DialogueAction { get; set; }

    public override Vector3 Position
    {
        get => place;
        set => place = value;
    }

    public virtual void Init(
        int stage,
        ConfigItemCarbonEvent configEvent,
        JsonData data,
        int startTime
    )
    {
        Stage = stage;
        EventID = configEvent.EventId;
        TalkId = configEvent.TalkNum;
        CameraMove = configEvent.CameraMove;
        Index = JsonUtil.GetInt32(data, "index", 0);
        Radius = JsonUtil.GetFloat(data, "radius", 0);
        place = FightMap.Instance.GetPositionByCell((int)JsonUtil.GetFloat(data, "value", 0));
        Fight.Current?.Bind(this);
    }

    public void ClearData() => InAreaShips.Clear();

    public void Destory()
    {
        RemoveFromOwner();
        DialogueAction = null;
    }

    protected void TriggerEvent(int id)
    {
        IsTrigger = true;
        DialogueAction?.Invoke(TalkId, CameraMove, Stage);
        new FightRequest().TriggerCarbonEvent(Stage, id, Index);
    }

    /// <summary>Notes which ships are near, and fires for each that wasn't before.</summary>
    protected void Watch(CommandContext context, Func<ShipBase, bool> counts)
    {
        var ships = context.dataSources.GetShips(false);
        InAreaShips.RemoveWhere(uid => !ships.Exists(ship => ship.ShipData.ShipUid == uid));
        for (var i = 0; i < ships.Count; i++)
        {
            var ship = ships[i];
            if (!counts(ship))
                continue;
            if (GetDistance(ship) > Radius)
                InAreaShips.Remove(ship.ShipData.ShipUid);
            else if (InAreaShips.Add(ship.ShipData.ShipUid))
                TriggerEvent(EventID);
        }
    }
}

/// <summary>One of the player's ships comes near a place.</summary>
public sealed class FightEventShipEnter : FightEventItem
{
    public override void RefreshWithContext()
    {
        if (!IsTrigger)
            Watch(FrameContext!, _ => true);
    }
}

/// <summary>An escorted ship does; each that comes counts.</summary>
public sealed class FightEventEscortShipEnter : FightEventItem
{
    public override void RefreshWithContext() => Watch(FrameContext!, ship => ship is NeutralShip);
}

/// <summary>A time has passed since the stage began.</summary>
public sealed class FightEventElapsedTime : FightEventItem
{
    private float delay;
    private int begin;

    public override void Init(
        int stage,
        ConfigItemCarbonEvent configEvent,
        JsonData data,
        int startTime
    )
    {
        base.Init(stage, configEvent, data, startTime);
        begin = startTime;
        delay = JsonUtil.GetFloat(data, "value", 0) * 1000;
    }

    public void SetStarTime(int time) => begin = time;

    public override void RefreshWithContext()
    {
        if (!IsTrigger && FrameContext!.currentTime - begin >= delay)
            TriggerEvent(EventID);
    }
}
