using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Features;
using Saltmere.Practice.Game.Features.Port;
using Saltmere.Practice.Game.Guilds;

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
        [RewardType.MEDAL] = "medal",
        [RewardType.PRIZE] = "prize",
        [RewardType.MILITARY_TIME] = "military_accelerate_time",
        [RewardType.GOVERNMENT_TIME] = "government_accelerate_time",
        [RewardType.MATERIAL] = "material",
        [RewardType.SILVER] = "recruit_silver",
        [RewardType.GOLDEN] = "recruit_golden",
        [RewardType.REWAED_TYPE_TICKET] = "ticket",
    };

    /// <summary>More room for ships and for arms, and which event tells of it.</summary>
    private static readonly Dictionary<int, (string Feature, string Member, string Push)> Rooms =
        new()
        {
            [RewardType.SHIPSPACE] = (
                "building",
                "buy_dock_storage",
                ProtocolEvent.ON_BUILD_CHANGE
            ),
            [RewardType.WAREHOUSESPACE] = ("bag", "buy_storage", ProtocolEvent.ON_BAG_CHANGE),
        };

    private static readonly Dictionary<int, Kind> Things = new()
    {
        [RewardType.PLANE] = Inventory.Plane,
        [RewardType.GUNS] = Inventory.Gun,
        [RewardType.EQUIP] = Inventory.Equip,
        [RewardType.SHIPSKIN] = Inventory.Skin,
    };

    /// <summary>Gives a list and has the client show it, for all that no window of its own shows.</summary>
    public static void GiveAndShow(Request request, JsonData? rewards) =>
        request.Changes.Shown.AddRange(Give(request, rewards).Items);

    /// <summary>Answers what the client may be shown: the same list, with what was in the chests.</summary>
    public static JsonData Give(Request request, JsonData? rewards)
    {
        var given = JsonData.NewArray();
        foreach (var reward in rewards.Elements())
        {
            var type = reward.Int("reward_type");
            var id = reward.Int("reward_id");
            var count = reward.Int("reward_num");
            var shown = new JsonData();
            foreach (var (name, value) in reward.Members)
                shown[name] = value;
            if (type == RewardType.CHEST)
                shown["chest_reward_list"] = Give(
                    request,
                    Chests.Open(request.Server.Tables, id, count)
                );
            else
                Give(request, type, id, count);
            given.Add(shown);
        }
        return given;
    }

    public static void Give(Request request, int type, int id, int count)
    {
        var player = request.Player;
        if (Numbers.TryGetValue(type, out var number))
        {
            Wallet.Gain(request, number, count);
            return;
        }
        if (Rooms.TryGetValue(type, out var room))
        {
            var (feature, member, push) = room;
            var bought = player[feature].Int(member) + count;
            player[feature][member] = bought;
            request.Changes.TellValue(push, member, bought);
            return;
        }
        if (type == RewardType.CHEST)
        {
            Give(request, Chests.Open(request.Server.Tables, id, count));
            return;
        }
        if (type == RewardType.SHIPSKIN && Inventory.Find(player, Inventory.Skin, id) != null)
        {
            // A second paint of a kind is worth something to those who have it.
            var back = request.Server.Tables.ShipSkin().GetItem(id)?.DiamondBack;
            Wallet.Gain(request, "diamond", JsonUtil.GetInt64(back, "diamond", 0) * count);
            return;
        }
        if (type == RewardType.BuffBuild)
        {
            Layout.AddOrnament(request, id);
            return;
        }
        if (type == RewardType.ACTIVITY_SCORE)
        {
            PointTasks.Gain(request, count);
            return;
        }
        if (type == RewardType.EXP)
        {
            RoleLevels.Gain(request, count);
            return;
        }
        if (type == RewardType.UNIONCOIN)
        {
            GuildPurse.Gain(request, count);
            return;
        }
        if (type == RewardType.UNIONCONTRIBUTION)
        {
            GuildPurse.Honour(request, count);
            return;
        }
        if (type is RewardType.CAPTAIN or RewardType.SAILOR)
        {
            for (var i = 0; i < count; i++)
                Recruits.Join(request, type, id);
            return;
        }
        for (var i = 0; i < count; i++)
            if (Things.TryGetValue(type, out var kind))
                request.Tell(kind, Inventory.Add(player, kind, id));
            else if (
                type == RewardType.SHIP
                && new Shipyard(request.Server.Tables).Build(player, id) is { } ship
            )
            {
                request.TellShip(ship);
                // She adds to his power.
                request.TellRole();
            }
            else
                throw new NotSupportedException($"No reward of type {type} with id {id}");
    }
}
