/*
 * Turns the conditions of campaign events into watchers, grouped in one command per event id.
 * AddEvent makes the item for a condition, readies it and hands it to that event's command; from
 * then on the item's own RefreshWithContext does the checking. An item that fires shows its talk
 * through ShowDialogue and sends its request. RemoveEvent later shows the tip if asked, and either
 * rearms the event or takes it down.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Stages;

/// <summary>The events that a campaign fight watches for. What comes true is told to the server, which answers.</summary>
public sealed class FightEventManager(int carbonId, FightReplayManager? fight) : CommandBase
{
    private readonly Dictionary<int, FightEventCommand> DicEvents = [];

    /// <summary>Watches for one condition of an event.</summary>
    /// <param name="startTime">The fight's clock, from which delays count.</param>
    public void AddEvent(
        int stage,
        ConfigItemCarbonEvent configEvent,
        JsonData data,
        int startTime,
        bool isRepeat
    )
    {
        // A condition that GetFightEventItem doesn't know ends here, before a command is made, so
        // DicEvents gets no empty entry for it.
        if (GetFightEventItem(JsonUtil.GetInt32(data, "condition", 0)) is not { } item)
            return;
        if (!DicEvents.TryGetValue(configEvent.EventId, out var command))
        {
            // The first condition of an event settles isRepeat for all of it; later ones join the
            // command as it stands.
            DicEvents[configEvent.EventId] = command = new FightEventCommand(isRepeat);
            AddCommand(command);
        }
        item.Init(stage, configEvent, data, startTime);
        item.DialogueAction = ShowDialogue;
        command.AddEventItem(item);
    }

    public static FightEventItem? GetFightEventItem(int condition) =>
        condition switch
        {
            FightEventCondition.PointEnter => new FightEventShipEnter(),
            FightEventCondition.NeutralEnter => new FightEventEscortShipEnter(),
            FightEventCondition.ElapsedTime => new FightEventElapsedTime(),
            _ => null,
        };

    /// <summary>The server took note of an event.</summary>
    public void RemoveEvent(int id, bool isTip)
    {
        if (isTip)
            ShowTip(id);
        if (!DicEvents.TryGetValue(id, out var command))
            return;
        if (command.IsRepeat)
        {
            // The command stays in place. An escorted ship still inside the radius counts as a new
            // entry at the next check, and fires again.
            command.ClearData();
            return;
        }
        command.DeleteData();
        command.RemoveFromOwner();
        DicEvents.Remove(id);
    }

    public void ShowTip(int eventID)
    {
        if (ConfigCarbonService.Instance.GetCarbonEventByID(carbonId, eventID) is { } row)
            FightTipManager.Instance.ShowTip(row.EventName, row.TipType);
    }

    public void ShowDialogue(int talkId, int cameraPoint, int stage)
    {
        if (talkId != 0 || cameraPoint != 0)
            fight?.ShowEventDialogue(talkId, cameraPoint, stage);
    }
}

/// <summary>All that one event waits for.</summary>
public sealed class FightEventCommand(bool isRepeat) : CommandBase
{
    private readonly List<FightEventItem> EventList = [];

    public bool IsRepeat { get; } = isRepeat;

    public void AddEventItem(FightEventItem item)
    {
        EventList.Add(item);
        AddCommand(item);
    }

    /// <summary>Forgets the ships that have come so far.</summary>
    public void ClearData() => EventList.ForEach(item => item.ClearData());

    public void DeleteData() => EventList.ForEach(item => item.Destory());
}
