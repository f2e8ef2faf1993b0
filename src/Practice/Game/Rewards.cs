using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game;

/// <summary>Gives players what lists of {"reward_type", "reward_id", "reward_num"} name, and tells their clients.</summary>
internal static class Rewards
{
    /// <summary>The role's member of each reward that is a plain number.</summary>
    private static readonly Dictionary<int, string> Numbers = new()
    {
        [RewardType.GOLD] = "gold",
        [RewardType.STEEL] = "steel",
        [RewardType.OIL] = "oil",
        [RewardType.ALUMINUM] = "aluminum",
        [RewardType.DIAMOND] = "diamond",
        [RewardType.EXP] = "exp",
        [RewardType.MEDAL] = "medal",
        [RewardType.PRIZE] = "prize",
        [RewardType.UNIONCOIN] = "union_point",
        [RewardType.MILITARY_TIME] = "military_accelerate_time",
        [RewardType.GOVERNMENT_TIME] = "government_accelerate_time",
        [RewardType.MATERIAL] = "material",
        [RewardType.SILVER] = "recruit_silver",
        [RewardType.GOLDEN] = "recruit_golden",
        [RewardType.REWAED_TYPE_TICKET] = "ticket",
    };

    private static readonly Dictionary<int, (Kind Kind, string Push)> Things = new()
    {
        [RewardType.PLANE] = (Inventory.Plane, ProtocolEvent.ON_BAG_CHANGE),
        [RewardType.GUNS] = (Inventory.Gun, ProtocolEvent.ON_BAG_CHANGE),
        [RewardType.EQUIP] = (Inventory.Equip, ProtocolEvent.ON_BAG_CHANGE),
        [RewardType.SHIPSKIN] = (Inventory.Skin, ProtocolEvent.ON_BAG_CHANGE),
        [RewardType.CAPTAIN] = (Inventory.Captain, ProtocolEvent.ON_CAPTAIN_CHANGE),
        [RewardType.SAILOR] = (Inventory.Sailor, ProtocolEvent.ON_SAILOR_CHANGE),
    };

    public static void Give(Request request, JsonData? rewards)
    {
        foreach (var reward in rewards is { IsArray: true } ? rewards.Items : [])
            Give(
                request,
                JsonUtil.GetInt32(reward, "reward_type", 0),
                JsonUtil.GetInt32(reward, "reward_id", 0),
                JsonUtil.GetInt32(reward, "reward_num", 0)
            );
    }

    public static void Give(Request request, int type, int id, int count)
    {
        var player = request.Player;
        if (Numbers.TryGetValue(type, out var number))
        {
            var role = player["role"];
            role[number] = JsonUtil.GetInt64(role, number, 0) + count;
            request.TellRole();
            return;
        }
        for (var i = 0; i < count; i++)
            if (Things.TryGetValue(type, out var thing))
                Tell(thing.Push, thing.Kind.List, Inventory.Add(player, thing.Kind, id));
            else if (
                type == RewardType.SHIP
                && new Shipyard(request.Server.Tables).Build(player, id) is { } ship
            )
                Tell(ProtocolEvent.ON_SHIP_CHANGE, "ship_list", ship);
            else
                throw new NotSupportedException($"No reward of type {type} with id {id}");

        void Tell(string push, string list, JsonData item) =>
            request.Connection.PushAfterReply(
                push,
                new JsonData { [list] = JsonData.NewArray(item) }
            );
    }
}
