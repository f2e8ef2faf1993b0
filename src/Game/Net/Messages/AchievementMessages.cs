/*
 * Describes the achievement messages as JSON: the requests write their fields in Write, and the
 * received ones copy theirs out in Read before a handler uses them. Both query replies declare no
 * fields, because their handlers work on the raw object.
 */
using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Net.Messages;

public sealed class protoC2M_ACHIEVEMENT_FINISHED_QUERY : EmptyMessage;

public sealed class protoC2M_ACHIEVEMENT_DETAIL_QUERY : EmptyMessage;

public sealed class protoC2M_ACHIEVEMENT_REWARD_GET : SentMessage
{
    public int achieve_id;
    public int activetasklist_id;

    /// <summary>
    /// Both ids go out each time; one that the caller leaves unset is sent as 0.
    /// </summary>
    protected override JsonData Write() =>
        new() { ["achieve_id"] = achieve_id, ["activetasklist_id"] = activetasklist_id };
}

/// <summary>Progress of one kind of achievement.</summary>
public sealed class protoM2C_ACHIEVEMENT_CHANGED : ReceivedMessage
{
    public int eventType;
    public int p1;
    public int p2;
    public int new_value;
    public int uid;

    protected override void Read()
    {
        eventType = GetJOInt32("eventType");
        p1 = GetJOInt32("p1");
        p2 = GetJOInt32("p2");
        new_value = GetJOInt32("new_value");
        uid = GetJOInt32("uid");
    }
}

public sealed class protoM2C_ACHIEVEMENT_FINISHED : ReceivedMessage
{
    public int achieve_id;
    public int uid;

    protected override void Read()
    {
        // The key is achievement_id here, but achieve_id in the reward reply; the field has the
        // same name in both.
        achieve_id = GetJOInt32("achievement_id");
        uid = GetJOInt32("uid");
    }
}

public sealed class protoM2C_ACHIEVEMENT_FINISHED_MULTI : ReceivedMessage
{
    public int uid;
    public readonly List<int> achieve_id_list = [];

    protected override void Read()
    {
        uid = GetJOInt32("uid");
        // A null list counts as empty. Each entry is parsed from its text, so one that isn't a
        // whole number in the int range throws and ends the reading.
        foreach (var id in GetJOList("achievement_id_list") ?? [])
            achieve_id_list.Add(int.Parse(id.ToString(), CultureInfo.InvariantCulture));
    }
}

public sealed class protoM2C_ACHIEVEMENT_REWARD_GET : ReceivedMessage
{
    public int achieve_id;
    public int uid;

    protected override void Read()
    {
        achieve_id = GetJOInt32("achieve_id");
        uid = GetJOInt32("uid");
    }
}

/// <summary>States by achievement.</summary>
public sealed class protoM2C_ACHIEVEMENT_FINISHED_QUERY : ReceivedMessage;

/// <summary>Progress by kind, first and second parameter.</summary>
public sealed class protoM2C_ACHIEVEMENT_DETAIL_QUERY : ReceivedMessage;

/// <summary>What a finished task has brought.</summary>
public abstract class AwardMessage : ReceivedMessage
{
    public int type;
    public int num;
    public int rewardid;
    public int rewardlv;
    public int buf;

    /// <summary>
    /// Shared by the achievement and the activity award, which therefore must keep the same five
    /// keys.
    /// </summary>
    protected override void Read()
    {
        type = GetJOInt32("type");
        num = GetJOInt32("num");
        rewardid = GetJOInt32("rewardid");
        rewardlv = GetJOInt32("rewardlv");
        buf = GetJOInt32("buf");
    }
}

/// <summary>
/// Adds nothing to its base, but gives the achievement award a type apart from the activity award.
/// </summary>
public sealed class protoM2C_ACHIEVEMENT_AWARD : AwardMessage;
